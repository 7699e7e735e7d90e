#include "battle/hud/UICallUnit.h"

#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/ui/HitArea.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/ButtonReactionControl.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/UserDataManager.h"

#include <algorithm>

void UICallUnit::OnCreate()
{
    buttonReactionControl = object->GetInChildren<ButtonReactionControl>();
    if (auto* area = object->GetInChildren<HitArea>())
        area->OnPress([this](bool down, const Pointer&) { ShowPress(down); });
}

void UICallUnit::Show(const std::string& slotID)
{
    relictID.clear();
    battleSlotPlayID = slotID;
    playData = Run().battleSlotDict[slotID];
    object->SetActive(true);
    sprite->SetPicture(playData->originalGameData->icon2);
    label->SetText(GameDataManager::Instance().CheckAndSetLanguageStr(playData->originalGameData->text));
}

void UICallUnit::Show_Relic(const std::string& id)
{
    if (const auto slot = Run().OpenBattleSlotOfRelic(id))
    {
        Show(slot->key());
        relictID = id;
    }
}

// --- Each frame

void UICallUnit::Update()
{
    if (!playData)
        return;
    const bool gathers = playData->originalGameData->accumulate;
    const bool isEmpty = gathers && GameProcess::sInstance->ableSpawnUnitCountSlot(battleSlotPlayID) <= 0;
    sprite_coolTime->object->SetActive(!isEmpty && playData->waitCoolTime > 0);
    if (const float whole = playData->maxCoolTime(); whole > 0)
        sprite_coolTime->SetFillAmount(playData->waitCoolTime / whole);
    if (gathers)
        return ShowWaiting();
    label_count->SetText(ToText(playData->callCount));
    label_count->object->SetActive(playData->callCount > 1);
}

// How many wait; when all were called, how many of them still fight.
void UICallUnit::ShowWaiting()
{
    constexpr Colour kGrey{0.5f, 0.5f, 0.5f, 1};
    const GameProcess& battle = *GameProcess::sInstance;
    const int waiting = battle.ableSpawnUnitCountSlot(battleSlotPlayID);
    const Colour tint = waiting > 0 ? Colour::white : kGrey;
    sprite->SetTint(tint);
    label->SetTint(tint);
    label_count->object->SetActive(true);
    ShowCount(*label_count, waiting > 0 ? ToText(waiting)
                                        : Format("{0}/{1}", battle.liveCountSpawnedUnit(battleSlotPlayID),
                                                 battle.spawnMaxUnitCountSlot(battleSlotPlayID)));
    if (sprite_PressedImg)
        sprite_PressedImg->object->SetActive(waiting > 0);
}

void ShowCount(Label& badge, const std::string& count)
{
    constexpr float kTwoSigns = 40, kSign = 12;
    badge.SetWidth(kTwoSigns + kSign * static_cast<float>(std::max<std::size_t>(count.size(), 2) - 2));
    badge.SetText(count);
}

void UICallUnit::ShowPress(bool down)
{
    if (!viewMouseDownObject || !buttonReactionControl)
        return;
    if (!down)
        viewMouseDownObject->SetAlpha(0);
    else if (playData && playData->waitCoolTime <= 0)
        viewMouseDownObject->SetAlpha(buttonReactionControl->pressedAlpha);
}

// --- The call

void UICallUnit::OnClickSpawn()
{
    if (!playData)
        return;
    GameProcess& battle = *GameProcess::sInstance;
    const bool canCall = battle.CanCallUnits(*playData);
    if (playData->originalGameData->accumulate && battle.ableSpawnUnitCountSlot(battleSlotPlayID) <= 0)
        battle.Refuse("text_refusal_all_came");
    else if (!canCall)
        RefuseCall(*playData);
    if (!canCall)
        return;
    if (!relictID.empty())
        Run().UseRelic(relictID);
    battle.SpawnUnit(battleSlotPlayID);
}

void RefuseCall(const PlayData_BattleSlot& slot)
{
    if (slot.waitCoolTime > 0)
        GameProcess::sInstance->Refuse("text_refusal_wait", slot.waitCoolTime);
    else
        GameProcess::sInstance->Refuse("text_refusal_no_foe");
}

void UICallUnit::Describe(TypeBuilder<UICallUnit>& type)
{
    FIELDS(type, sprite, sprite_coolTime, sprite_PressedImg, label, label_count, viewMouseDownObject);
    HANDLERS(type, OnClickSpawn);
}
