#pragma once

#include "engine/core/Component.h"

#include <memory>

class Label;
class Sprite;
struct UserData_Skill;
template <class T>
class TypeBuilder;

// A skill of the player on a button of its own, with its cool-down and the uses left.
class UISkillInfo : public Component
{
public:
    void OnClick();
    bool IsOfUse() const;                                     // it would help somebody at once
    void OnEnable() override { originalSkillData = nullptr; } // the next battle may be another run's
    void Update() override;
    static void Describe(TypeBuilder<UISkillInfo>& type);

    int skillIdx = 0; // its place among the run's skills; a button without a skill is unseen
    Sprite* sprite_CoolTime = nullptr;
    Label *label = nullptr, *labelCount = nullptr;
    Object *parent_OnOff = nullptr, *parent_Off2 = nullptr; // the button while uses are left, and after

private:
    bool ShowSkill(); // false: there is none in its place
    float ShareOfCoolTime() const;

    std::shared_ptr<UserData_Skill> originalSkillData;
};
