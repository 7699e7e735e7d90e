#include "battle/hud/UIRelicButton.h"

#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "battle/hud/UICallUnit.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"

#include <algorithm>

static GameProcess& Battle() { return *GameProcess::sInstance; }
static int MagicArrowsUsed() { return Battle().useArrow_Fire + Battle().useArrowThunder; }

void UIRelicButton::Show_Relic(const std::string& relicID)
{
    const auto* held = Run().relicDict.Get(relicID);
    playData = held ? *held : nullptr;
    if (!playData)
        return;
    const OriginalGameData_Relic& row = *playData->originalGameData;
    battleSlotPlayData = BattleSlotOfRelic(relicID);
    sprite->SetPicture(battleSlotPlayData ? battleSlotPlayData->originalGameData->icon2 : row.icon);
    sprite->SetNaturalSize();
    label->SetText(GameDataManager::Instance().CheckAndSetLanguageStr(row.textInBattle));
    object->SetActive(true);
    Update();
}

void UIRelicButton::Update()
{
    if (!playData || !Battle().currentBattleStagedata)
        return;
    const OriginalGameData_Relic& row = *playData->originalGameData;
    const bool isUsed = playData->useInBattle;
    const bool lacksArrows = row.addMagicArrow > 0 && MagicArrowsUsed() <= 0;
    const bool lacksRetreat = row.retreat && !Battle().currentBattleStagedata->allowBack;
    able = !isUsed && !lacksArrows && !lacksRetreat;

    sprite_disable_arrow->object->SetActive(!isUsed && lacksArrows);
    sprite_disable_retreat->object->SetActive(!isUsed && !lacksArrows && lacksRetreat);
    label_count->object->SetActive(playData->count > 0);
    label_count->SetText(ToText(playData->count));
    sprite_coolTime->object->SetActive(false);
    constexpr Colour kDark{0.25f, 0.25f, 0.25f, 1};
    for (Widget* part : std::initializer_list<Widget*>{sprite, sprite_BG, label, label_count})
        part->SetTint(able ? Colour::white : kDark);
}

void UIRelicButton::OnClickSpawn()
{
    if (!playData)
        return;
    if (playData->useInBattle || !able || (battleSlotPlayData && !CanCallUnits(*battleSlotPlayData)))
        return PlayDeniedSound();
    auto use = [button = Ref<UIRelicButton>(this)] {
        if (button)
            button->OnClickSpawn2();
    };
    auto leave = [] {
        if (Battle().viewRelicPanel) // the retreat button asks without it
            Battle().OnClickRelcPanel();
    };
    if (!GameProcess::playerData().askUseRelicInBattle ||
        !BattleHostNow().Show_RelicInBattle(playData->originalGameDataID, use, leave))
        OnClickSpawn2();
}

// --- Use

void UIRelicButton::OnClickSpawn2()
{
    if (battleSlotPlayData)
    {
        if (!CanCallUnits(*battleSlotPlayData))
            return;
        const std::string slotID = battleSlotPlayData->key();
        Spend();
        Battle().SpawnUnit(slotID);
    }
    else
    {
        if (HasEffect())
        {
            TakeEffect();
            Spend();
        }
        Battle().RefreshBattleSlotButton();
    }
}

static void ShowArrowAdd()
{
    if (Object* glow = Battle().particle_ArrowAdd)
    {
        glow->SetActive(false); // it plays from its beginning
        glow->SetActive(true);
    }
}

bool UIRelicButton::HasEffect() const
{
    const OriginalGameData_Relic& row = *playData->originalGameData;
    return row.retreat || row.addMagicArrow > 0 || !row.skills.empty() || !row.unitBuffs.empty();
}

void UIRelicButton::TakeEffect() const
{
    const OriginalGameData_Relic& row = *playData->originalGameData;
    UserDataManager& run = Run();
    if (row.retreat)
        Battle().RunawayAllUnit();
    if (row.addMagicArrow > 0)
    {
        run.SetTotalArrow(run.totalArrow() + std::min(row.addMagicArrow, MagicArrowsUsed()));
        ShowArrowAdd();
    }
    for (const std::string& skill : row.skills)
        Battle().UseSkill_Relic(skill, row);
    if (row.skills.empty() && !row.unitBuffs.empty())
        Battle().UseSkill_Relic("", row);
}

void UIRelicButton::Spend() const
{
    playData->useInBattle = true;
    Battle().useRelicList.push_back(playData->originalGameData->logCode);
    Run().UseRelic(playData->originalGameDataID);
}

void UIRelicButton::Describe(TypeBuilder<UIRelicButton>& type)
{
    FIELDS(type, sprite, sprite_coolTime, sprite_BG, label, label_count, sprite_disable_retreat, sprite_disable_arrow);
    HANDLERS(type, OnClickSpawn);
}
