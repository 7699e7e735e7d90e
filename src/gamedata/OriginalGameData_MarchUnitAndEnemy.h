#pragma once

#include "gamedata/RowModel.h"

// The figure of a soldier or an enemy in the march view.
struct OriginalGameData_MarchUnitAndEnemy : iOriginalGameData
{
    std::string linkID; // of the soldier or the enemy
    bool enemy = false;

    // A figure of pictures
    std::string atlasName, glowAtlasName;
    float scale = 1;
    bool defaultFlip = false;

    // A figure with bones
    std::string spineName, spineName_Upgrade, skinName, idleAnimName, moveAnimName, shieldAnimName;
    float idleAnim_timeScale = 1, moveAnim_timeScale = 1, shieldAnim_timeScale = 1;

    // The pictures' animations
    std::string animNamePrefix_Idle, animNamePrefix_Move, animNamePrefix_Rush, animNamePrefix_Shield;
    std::vector<float> pivot_Idle, pivot_Move, pivot_Rush, pivot_Shield;
    int fps_Idle = 15, fps_Move = 15, fps_Rush = 15, fps_Shield = 15;

    // Made by Init.
    std::string spineName_lower;
    std::string mKey;

    static std::string GetKey(bool enemy, std::string_view linkID);
    void Init() override;
    std::string_view key() const override { return mKey; }
    static const Columns& columns();
};
