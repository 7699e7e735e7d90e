#include "battle/hud/UISkills2Info.h"

#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "battle/hud/UICallUnit.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/UserDataManager.h"
#include "runstate/UserData_Skill.h"

#include <array>

static int UsesLeft(const UserData_Skill& skill) { return Run().skillRemainCountDict[skill.id()]; }

static const char* LevelMark(const UserData_Skill& skill)
{
    if (Run().GetUpgradeLv(skill.originalData->TextLv3_Condition_Upgrade) > 0)
        return "LV 3";
    return Run().GetUpgradeLv(skill.originalData->TextLv2_Condition_Upgrade) > 0 ? "LV 2" : "";
}

// --- One choice

void UISkills2_ElementInfo::Init(const std::string& id)
{
    originalSkillData = Run().GetSkillData(id, true);
    if (!originalSkillData)
        return;
    label->SetText(GameDataManager::Instance().CheckAndSetLanguageStr(originalSkillData->name()));
    sprite->SetPicture(originalSkillData->originalData->sprite_Icon3);
}

void UISkills2_ElementInfo::Show()
{
    constexpr Colour kNone{1, 0, 0, 1}, kSome{0.8f, 0.8f, 0.8f, 0.8f};
    const int left = UsesLeft(*originalSkillData);
    label_LV->SetText(LevelMark(*originalSkillData));
    ShowCount(*labelCount, left > 0 ? ToText(left) : "-");
    labelCount->SetInk(left > 0 ? kSome : kNone);
    label->SetAlpha(left > 0 ? 1 : 0.5f);
    object->SetActive(true);
}

void UISkills2_ElementInfo::Describe(TypeBuilder<UISkills2_ElementInfo>& type)
{
    FIELDS(type, label, labelCount, label_LV, sprite);
}

// --- A battle begins

void UISkills2Info::Reset(bool resetValue)
{
    ListSkills();
    const auto& first = elementList.front()->originalSkillData;
    SetSelectedSkillData(first);
    if (first && (resetValue || GameProcess::playerData().nextstage_resetcooltime))
        coolTime = maxCoolTime = first->startCoolTime();
    if (!first)
        return;
    PassTime(); // the battle stands still for its opening scene, in which the button is seen
    ShowUses();
}

void UISkills2Info::ListSkills()
{
    const std::vector<std::string>& skills = GameProcess::playerData().skills2;
    for (std::size_t i = 0; i < elementList.size(); ++i)
    {
        elementList[i]->originalSkillData = nullptr;
        if (i < skills.size())
            elementList[i]->Init(skills[i]);
        elementList[i]->object->SetActive(false);
    }
    Sprite_viewSkillsBG->object->SetActive(false);

    constexpr std::array<float, 4> kFanOfFour{75, 25, -25, -75};
    for (std::size_t i = 0; skills.size() == kFanOfFour.size() && i < elementList.size(); ++i)
        elementList[i]->object->SetLocalRotation(kFanOfFour.at(i));
}

void UISkills2Info::SetSelectedSkillData(std::shared_ptr<UserData_Skill> skill)
{
    mSelectedSkillData = std::move(skill);
    for (Label* mark : {label_LV, label_LV2, label_LV3})
        mark->SetText(mSelectedSkillData ? LevelMark(*mSelectedSkillData) : "");
    if (!mSelectedSkillData)
        return;
    label->SetText(GameDataManager::Instance().CheckAndSetLanguageStr(mSelectedSkillData->name()));
    for (Sprite* icon : {sprite_on, sprite_off, sprite_off2})
        icon->SetPicture(mSelectedSkillData->originalData->sprite_Icon1);
}

// --- Each frame

void UISkills2Info::Update()
{
    const GameProcess* battle = GameProcess::sInstance;
    if (!battle || !mSelectedSkillData)
        return;
    if (!battle->pause_tutorialIgnore())
        PassTime();
    if (!battle->pause_tutorialIgnore() || battle->viewUnit0Window) // nobody is left to shoot
        ShowUses();
}

void UISkills2Info::PassTime()
{
    Sprite_Cooltime->object->SetActive(coolTime > 0);
    if (coolTime > 0 && !GameProcess::sInstance->pause())
    {
        coolTime = std::max(coolTime - DeltaTime(), 0.0f);
        if (coolTime <= 0)
            BattleHostNow().CheckTutorial(eResume_Condition::SkillCoolTime);
    }
    Sprite_Cooltime->SetFillAmount(coolTime > 0 && maxCoolTime > 0 ? 1 - coolTime / maxCoolTime : 1);
}

void UISkills2Info::ShowUses()
{
    if (UsesLeft(*mSelectedSkillData) <= 0)
        SelectOther();
    const bool hasArchers = GameProcess::sInstance->skillAbleLiveCount() > 0;
    const int left = UsesLeft(*mSelectedSkillData);
    for (Label* count : {labelCount_on, labelCount_off, labelCount_off2})
        ShowCount(*count, hasArchers ? ToText(left) : "-");
    spriteParent_off2->object->SetActive(!hasArchers || left <= 0);
    Button_UseSKill->SetActive(hasArchers && left > 0);
}

// --- Choosing

void UISkills2Info::OnClick()
{
    const GameProcess& battle = *GameProcess::sInstance;
    if (Button_viewSkills)
        OnClick_UseSkill();
    else if (Sprite_viewSkillsBG->object->IsActive())
        OnClick_ViewSkills();
    else if (battle.skillAbleLiveCount() <= 0)
        battle.Refuse("text_refusal_no_archer");
    else if (coolTime > 0)
        battle.Refuse("text_refusal_wait", coolTime);
    else
        OnClick_ViewSkills();
}

bool UISkills2Info::IsOfUse() const { return coolTime <= 0 && Button_UseSKill->IsActiveSelf(); }

// The battle slows or stands still while the player chooses, as the run's rules say.
static void HoldBattle(bool on)
{
    GameProcess& battle = *GameProcess::sInstance;
    const OriginalGameData_PlayerData& data = GameProcess::playerData();
    if (!data.pauseSkill2Select && !data.pauseSkill2Select_Black)
    {
        battle.slowPlay = on || battle.viewRelicPanel;
        if (!battle.slowPlay)
            SetTimeScale(1); // also if a window opens just now
    }
    else if (data.pauseSkill2Select_Slow)
        battle.SetPause_SelectSkill2(on);
}

void UISkills2Info::OnClick_ViewSkills()
{
    if (Sprite_viewSkillsBG->object->IsActive())
        HideViewButton();
    else
    {
        if (Button_viewSkills)
            Button_viewSkills->SetActive(false);
        Sprite_viewSkillsBG->object->SetActive(true);
        for (UISkills2_ElementInfo* element : elementList)
            if (element->originalSkillData)
                element->Show();
        HoldBattle(true);
    }
    BattleHostNow().CheckTutorial(eResume_Condition::TouchUIButton);
}

void UISkills2Info::HideViewButton()
{
    if (Button_viewSkills)
        Button_viewSkills->SetActive(true);
    Sprite_viewSkillsBG->object->SetActive(false);
    for (UISkills2_ElementInfo* element : elementList)
        element->object->SetActive(false);
    HoldBattle(false);
}

void UISkills2Info::OnClick_SelectedSkill(Object& sender)
{
    SetSelectedSkillData(sender.GetInParents<UISkills2_ElementInfo>()->originalSkillData);
    if (Sprite_viewSkillsBG->object->IsActive()) // another finger may have closed it
        OnClick_ViewSkills();
    if (!Button_viewSkills)
        OnClick_UseSkill();
}

// --- Use

void UISkills2Info::OnClick_UseSkill()
{
    GameProcess& battle = *GameProcess::sInstance;
    if (!mSelectedSkillData || UsesLeft(*mSelectedSkillData) <= 0)
        return battle.Refuse("text_refusal_none_left");
    if (coolTime > 0)
        return battle.Refuse("text_refusal_wait", coolTime);
    if (battle.ReadyUseSkill(mSelectedSkillData))
        coolTime = maxCoolTime = elementList.front()->originalSkillData->coolTime();
    else
        battle.Refuse(battle.WhyNobodyShoots());
    ShowUses();
    BattleHostNow().CheckTutorial(eResume_Condition::TouchUIButton);
}

// The last one that still has uses
void UISkills2Info::SelectOther()
{
    for (const UISkills2_ElementInfo* element : elementList)
        if (const auto& skill = element->originalSkillData;
            skill && skill->id() != mSelectedSkillData->id() && UsesLeft(*skill) > 0)
            SetSelectedSkillData(skill);
}

void UISkills2Info::Describe(TypeBuilder<UISkills2Info>& type)
{
    FIELDS(type, elementList, Button_UseSKill, Button_viewSkills, Sprite_viewSkillsBG, Sprite_Cooltime, label,
           sprite_on, sprite_off, sprite_off2, spriteParent_off2, labelCount_on, labelCount_off, labelCount_off2,
           label_LV, label_LV2, label_LV3);
    HANDLERS(type, OnClick, OnClick_ViewSkills, OnClick_SelectedSkill, OnClick_UseSkill);
}

// --- What lies around the fan

void UISkills2_VisibleControlOtherUI::Fade(float to) const
{
    for (Sprite* sprite : viewControlUIList)
        sprite->SetAlpha(to);
}

void UISkills2_VisibleControlOtherUI::Describe(TypeBuilder<UISkills2_VisibleControlOtherUI>& type)
{
    FIELDS(type, alpha, viewControlUIList);
}
