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
#include "runstate/UserDataManager.h"

#include <algorithm>

static GameProcess& Battle() { return *GameProcess::sInstance; }

static const char* WhyNot(GameProcess::RelicState state)
{
    switch (state)
    {
        using enum GameProcess::RelicState;
    case Ready:
        break;
    case Used:
        return "text_refusal_relic_used";
    case TooLate:
        return "text_refusal_too_late";
    case LacksArrows:
        return "text_refusal_no_arrow_shot";
    case LacksRetreat:
        return "text_refusal_no_way_back";
    case LacksFoes:
        return "text_refusal_no_foe_for_it";
    case LacksSoldiers:
        return "text_refusal_nobody_to_help";
    case LacksWounded:
        return "text_refusal_nobody_hurt";
    }
    return nullptr;
}

void UIRelicButton::Show_Relic(const std::string& relicID)
{
    const auto* held = Run().relicDict.Get(relicID);
    playData = held ? *held : nullptr;
    if (!playData)
        return;
    const OriginalGameData_Relic& row = *playData->originalGameData;
    battleSlotPlayData = Run().OpenBattleSlotOfRelic(relicID);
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
    using enum GameProcess::RelicState;
    const GameProcess::RelicState state = Battle().StateOfRelic(*playData);
    sprite_disable_arrow->object->SetActive(state == LacksArrows);
    sprite_disable_retreat->object->SetActive(state == LacksRetreat);
    label_count->object->SetActive(playData->count > 0);
    ShowCount(*label_count, ToText(playData->count));
    sprite_coolTime->object->SetActive(false);
    constexpr Colour kDark{0.25f, 0.25f, 0.25f, 1};
    for (Widget* part : std::initializer_list<Widget*>{sprite, sprite_BG, label, label_count})
        part->SetTint(state == Ready ? Colour::white : kDark);
}

void UIRelicButton::OnClickSpawn()
{
    if (!playData || IsRefused())
        return;
    if (battleSlotPlayData && !Battle().CanCallUnits(*battleSlotPlayData))
        return RefuseCall(*battleSlotPlayData);
    auto use = [button = Ref<UIRelicButton>(this)] {
        if (button)
            button->OnClickSpawn2();
    };
    auto leave = [] {
        if (Battle().viewRelicPanel) // the retreat button asks without it
            Battle().OnClickRelcPanel();
    };
    const OriginalGameData_PlayerData& rules = GameProcess::playerData();
    if (rules.askUseRelicInBattle && BattleHostNow().Show_RelicInBattle(playData->originalGameDataID, use, leave))
        Battle().parrying.LoseMoment(rules); // as in the menu: the battle stands still
    else
        OnClickSpawn2();
}

// Says why.
bool UIRelicButton::IsRefused() const
{
    const char* reason = WhyNot(Battle().StateOfRelic(*playData));
    if (reason)
        Battle().Refuse(reason);
    return reason;
}

// The battle may have been won while he was asked.
void UIRelicButton::OnClickSpawn2()
{
    if (playData && !IsRefused())
        Battle().UseRelic(playData->originalGameDataID);
}

void UIRelicButton::Describe(TypeBuilder<UIRelicButton>& type)
{
    FIELDS(type, sprite, sprite_coolTime, sprite_BG, label, label_count, sprite_disable_retreat, sprite_disable_arrow);
    HANDLERS(type, OnClickSpawn);
}
