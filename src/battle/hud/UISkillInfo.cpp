#include "battle/hud/UISkillInfo.h"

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
#include "units/Healing.h"
#include "units/Unit.h"

// While others are called onto the empty field
static bool NobodyStands() { return GameProcess::sInstance && GameProcess::sInstance->viewUnit0Window; }

bool UISkillInfo::ShowSkill()
{
    const std::vector<std::string>& skills = GameProcess::playerData().skills;
    if (!originalSkillData && skillIdx < static_cast<int>(skills.size()))
        originalSkillData = Run().GetSkillData(skills[static_cast<std::size_t>(skillIdx)], false);
    if (originalSkillData)
        label->SetText(GameDataManager::Instance().CheckAndSetLanguageStr(originalSkillData->name()));
    object->Get<Widget>()->SetAlpha(originalSkillData ? 1 : 0);
    return originalSkillData != nullptr;
}

float UISkillInfo::ShareOfCoolTime() const
{
    const UserDataManager& run = Run();
    const bool* isFirst = run.skillFirstUseDict.Get(originalSkillData->id());
    const float* wait = run.skillWaitTimeDict.Get(originalSkillData->id());
    const float start = originalSkillData->startCoolTime();
    const float whole = isFirst && *isFirst && start > 0 ? start : originalSkillData->coolTime();
    return wait && whole > 0 ? *wait / whole : 0;
}

void UISkillInfo::Update()
{
    if (!UserDataManager::sInstance || (!originalSkillData && !ShowSkill()))
        return;
    const float wait = ShareOfCoolTime();
    sprite_CoolTime->SetFillAmount(1 - wait);
    sprite_CoolTime->object->SetActive(wait > 0);

    const int left = Run().skillRemainCountDict[originalSkillData->id()];
    labelCount->object->SetActive(left != kNoLimit);
    ShowCount(*labelCount, ToText(left));
    const bool isOfUse = left > 0 && !NobodyStands();
    parent_OnOff->SetActive(isOfUse);
    parent_Off2->SetActive(!isOfUse);
}

void UISkillInfo::OnClick()
{
    if (!originalSkillData)
        return;
    if (Run().skillRemainCountDict[originalSkillData->id()] <= 0)
        return GameProcess::sInstance->Refuse("text_refusal_none_left");
    if (NobodyStands())
        return GameProcess::sInstance->Refuse("text_refusal_nobody_stands");
    if (const float wait = Run().skillWaitTimeDict[originalSkillData->id()]; wait > 0)
        return GameProcess::sInstance->Refuse("text_refusal_wait", wait);
    if (!GameProcess::sInstance->ReadyUseSkill(originalSkillData))
        GameProcess::sInstance->Refuse("text_refusal_nobody_hurt");
    BattleHostNow().CheckTutorial(eResume_Condition::TouchUIButton);
}

bool UISkillInfo::IsOfUse() const
{
    const GameProcess* battle = GameProcess::sInstance;
    if (!battle || !originalSkillData || NobodyStands())
        return false;
    const std::string& id = originalSkillData->id();
    return Run().skillRemainCountDict[id] > 0 && Run().skillWaitTimeDict[id] <= 0 &&
           !HelpsNobody(*originalSkillData, battle->battleUnitList_all);
}

void UISkillInfo::Describe(TypeBuilder<UISkillInfo>& type)
{
    FIELDS(type, skillIdx, sprite_CoolTime, label, labelCount, parent_OnOff, parent_Off2);
    HANDLERS(type, OnClick);
}
