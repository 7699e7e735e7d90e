#pragma once

#include "gamedata/RowModel.h"

#include <optional>

// One use of a skill, with its animations and its sound.
struct OriginalGameData_EnemyActionPattern_ActionPart
{
    std::string enemySkillID;
    float time = 0;
    int maxCount = 0;
    std::string addAnimNamePrefix, setAnim, setAnim_Start;
    float setAnim_StartTime = 0;
    std::string setAnim_End;
    float setAnim_EndTime = 0;
    std::string sound;
    float sound_delayTime = 0;
};

// The skills an enemy uses while its health is in a range.
struct OriginalGameData_EnemyActionPattern : iOriginalGameData
{
    std::string EnemyID;
    std::vector<float> hp = {0, 1}; // share of the health [from, to]

    // Skills: groups of (skill, seconds, most uses)
    std::vector<std::string> executeFirstSkill, executeSkillList_RandomPick, executeSkillList_RandomOnce;
    std::vector<std::string> executeSkillList_Order;

    // Their animations: groups of (prefix, animation, start, seconds, end, seconds)
    std::vector<std::string> executeFirstSkill_anim, executeSkill_anim;

    // Their sounds: groups of (sound, delay)
    std::vector<std::string> executeFirstSkill_sound, executeSkill_sound;

    // Made by Init.
    MinMax value_hp;
    std::optional<OriginalGameData_EnemyActionPattern_ActionPart> value_executeFirstSkill;
    std::vector<OriginalGameData_EnemyActionPattern_ActionPart> value_executeSkillList_RandomPick;
    std::vector<OriginalGameData_EnemyActionPattern_ActionPart> value_executeSkillList_RandomOnce;
    std::vector<OriginalGameData_EnemyActionPattern_ActionPart> value_executeSkillList_Order;
    std::string mKey;

    void Init() override;
    std::string_view key() const override { return mKey; }
    static const Columns& columns();

private:
    std::vector<OriginalGameData_EnemyActionPattern_ActionPart> Parts(std::string_view column,
                                                                      const std::vector<std::string>& skills) const;
};
