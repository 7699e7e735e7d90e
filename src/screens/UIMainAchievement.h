#pragma once

#include "engine/core/Component.h"

#include <string>

class Label;
class Sprite;
struct OriginalGameData_Achievement;
template <class T>
class TypeBuilder;

// One of the great deeds. Two achievements stand for it: clearing the first makes it known, clearing the second is the
// deed itself.
class UIMainAchievement : public Component
{
public:
    bool IsClear() const;
    bool IsUnlock() const;
    bool IsUnlock_BeforeThisPlay() const; // when the run began
    bool IsClear_BeforeThisPlay() const;
    void Refresh();
    void OnClick_Info();
    static void Describe(TypeBuilder<UIMainAchievement>& type);

    std::string achievementID_locked, achievementID_unlocked;
    bool InGamePlayView = false;      // tells how the deed stands in the run
    bool noUseBeforeThisPlay = false; // there is no run that could have begun
    Label *label_title = nullptr, *label_desc = nullptr;
    Sprite* sprite_Icon = nullptr;
    Object* gameobject_Clear = nullptr;

private:
    void ShowRow(const OriginalGameData_Achievement& row, const std::string& desc, bool isClear);
    void ShowFailure(const OriginalGameData_Achievement& row);
};
