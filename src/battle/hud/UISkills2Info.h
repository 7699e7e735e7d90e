#pragma once

#include "engine/core/Component.h"

#include <memory>
#include <vector>

class Label;
class Sprite;
struct UserData_Skill;
template <class T>
class TypeBuilder;

// One choice of the skill panel.
class UISkills2_ElementInfo : public Component
{
public:
    void Init(const std::string& id);
    void Show();
    static void Describe(TypeBuilder<UISkills2_ElementInfo>& type);

    std::shared_ptr<UserData_Skill> originalSkillData; // null: not part of this run
    Label *label = nullptr, *labelCount = nullptr, *label_LV = nullptr;
    Sprite* sprite = nullptr;
};

// The skill panel: a button with the skill chosen last, and a fan of all of them that opens over the battle. They share
// one cool-down. Where the layout has a second button for the fan, the first one uses the skill.
class UISkills2Info : public Component
{
public:
    void Reset(bool resetValue);
    void HideViewButton(); // closes the fan
    const std::shared_ptr<UserData_Skill>& selectedSkillData() const { return mSelectedSkillData; }
    void SetSelectedSkillData(std::shared_ptr<UserData_Skill> skill);

    void OnClick();
    void OnClick_ViewSkills();
    void OnClick_SelectedSkill(Object& sender);
    void OnClick_UseSkill();
    bool IsOfUse() const; // somebody could shoot at once

    void Update() override;
    static void Describe(TypeBuilder<UISkills2Info>& type);

    float coolTime = 0, maxCoolTime = 0; // seconds left, and of how many
    std::vector<UISkills2_ElementInfo*> elementList;

    Object *Button_UseSKill = nullptr, *Button_viewSkills = nullptr; // the second may be missing
    Sprite *Sprite_viewSkillsBG = nullptr, *Sprite_Cooltime = nullptr;
    Label* label = nullptr;
    // The button's looks: ready, resting, and of no use
    Sprite *sprite_on = nullptr, *sprite_off = nullptr, *sprite_off2 = nullptr, *spriteParent_off2 = nullptr;
    Label *labelCount_on = nullptr, *labelCount_off = nullptr, *labelCount_off2 = nullptr;
    Label *label_LV = nullptr, *label_LV2 = nullptr, *label_LV3 = nullptr;

private:
    void ListSkills();
    void PassTime();
    void ShowUses();
    void SelectOther();

    std::shared_ptr<UserData_Skill> mSelectedSkillData;
};

// Sits on the fan: while it is open, what lies around it is faint.
class UISkills2_VisibleControlOtherUI : public Component
{
public:
    void OnEnable() override { Fade(alpha); }
    void OnDisable() override { Fade(1); }
    static void Describe(TypeBuilder<UISkills2_VisibleControlOtherUI>& type);

    float alpha = 0.25f;
    std::vector<Sprite*> viewControlUIList;

private:
    void Fade(float to) const;
};
