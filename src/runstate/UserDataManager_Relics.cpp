/*
 * Adds, removes and uses the relics of a run. relicDict holds what is owned now, with a count for
 * each relic, while hadAndHasRelicList keeps an id even after the relic is gone. Adding goes
 * through AbleGetRelic for a relic that is not held or may be owned only once. Using one spends it
 * outside battleViewMode and then carries out the effects its row asks for.
 */
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/GameModes.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"
#include "runstate/WeatherDeck.h"

bool UserDataManager::IsUnlockRelic(std::string_view id)
{
    auto row = GameDataManager::Instance().GetRelic(id, true);
    return row && (row->condition_ModeID.empty() || GameModes::HasMode(row->condition_ModeID));
}

bool UserDataManager::AbleGetRelic(std::string_view id, bool checkHad) const
{
    // Only a row with onlyOne is limited: it must be neither held nor reserved and, with checkHad,
    // never have been owned. Another relic just needs its row.
    auto row = GameDataManager::Instance().GetRelic(id, false);
    return row && (!row->onlyOne || (!hasRelic(id) && !(checkHad && Contains(hadAndHasRelicList, id)) &&
                                     !Contains(ReserveGetRelicList, id)));
}

bool UserDataManager::AddRelic(std::string_view id, bool checkHad, bool initRelic)
{
    auto row = GameDataManager::Instance().GetRelic(id, false);
    if (!row)
        return false;
    // Has to be worked out before the id is appended to the list below; after that it would be
    // found there in any case.
    const bool comesBack = !checkHad && Contains(hadAndHasRelicList, row->id); // counted and told when it was found
    // A held onlyOne relic comes in here too and is refused by AbleGetRelic, so its entry is not
    // overwritten. Other held relics only gain in count.
    if (!hasRelic(id) || row->onlyOne)
    {
        if (!AbleGetRelic(id, checkHad))
            return false;
        relicDict[row->id] = std::make_shared<PlayData_Relic>(row->id);
        hadAndHasRelicList.push_back(row->id);
    }
    else
        ++relicDict[row->id]->count;
    // A mark that is already set stays; a relic that comes back does not set it anew.
    relicDict[row->id]->newMark |= !comesBack;
    getRelicCount += initRelic || comesBack ? 0 : 1;
    CheckNewModes();
    if (!comesBack)
        addAppellationNoticeList.push_back({.topAppellation = false, .text = {}, .getRelicID = row->id});
    return true;
}

bool UserDataManager::RemoveRelic(std::string_view id)
{
    auto row = id.empty() ? nullptr : GameDataManager::Instance().GetRelic(id, true);
    auto* relic = row ? relicDict.Get(id) : nullptr;
    if (!relic)
        return false;
    (*relic)->newMark = false;
    // A count of 2 falls to 1 and the entry stays; from 1 it falls to 0 and the entry goes, so a
    // held relic has at least 1.
    if (--(*relic)->count <= 0)
        relicDict.erase(row->id);
    return true;
}

bool UserDataManager::UseRelic(std::string_view id)
{
    auto* held = relicDict.Get(id);
    if (!held)
        return false;
    auto row = (*held)->originalGameData; // the relic itself may be gone after this
    // In battleViewMode the relic is kept, yet its effects below still take place.
    if (!Explore().battleViewMode)
        RemoveRelic(id);
    RunHost& game = RunHostNow();
    game.PlaySound(row->sound);
    if (!row->callEncounter.empty())
    {
        game.OnclickMenu_Default();
        game.PlayEncounter(row->callEncounter);
    }
    if (row->fatigue != 0)
        SetFatigue(fatigue() + row->fatigue);
    // RANDOM in the row means that the relic leaves the weather alone.
    if (row->setWeather != eWeather::RANDOM)
        WeatherDeck::SetByRelic(row->setWeather, row->keepWeatherCount, row->icon, row->desc_mapscreen,
                                row->desc_mapscreen2);
    return true;
}

std::shared_ptr<PlayData_BattleSlot> UserDataManager::OpenBattleSlotOfRelic(std::string_view id)
{
    const auto* relic = relicDict.Get(id);
    const std::string slotID = relic ? (*relic)->originalGameData->callBattleSlotID : "";
    if (slotID.empty())
        return nullptr;
    if (!battleSlotDict.contains(slotID))
        AddBattleSlotUnitAndCallCount(slotID, (*relic)->count);
    // Looked up again, as the call above adds nothing if the table has no such slot. A slot that
    // is found then gets the relic's count as its callCount on each opening: with 3 relics, a slot
    // at 1 call goes back to 3.
    const auto* slot = battleSlotDict.Get(slotID);
    if (!slot)
        return nullptr;
    (*slot)->callCount = (*relic)->count;
    return *slot;
}

bool UserDataManager::GetNewRelic() const
{
    return std::any_of(relicDict.begin(), relicDict.end(), [](const auto& held) { return held.second->newMark; });
}

bool UserDataManager::GetRecommandRelic() const
{
    return std::any_of(relicDict.begin(), relicDict.end(), [](const auto& held) { return held.second->IsRecommand(); });
}

int UserDataManager::GetAllRelicCount(bool onlyOutGame) const
{
    int count = 0;
    // Adds up counts, not entries: two relics with counts 2 and 3 make 5. With onlyOutGame, those
    // that open a battle slot are passed over.
    for (const auto& [id, relic] : relicDict)
        if (!onlyOutGame || relic->originalGameData->callBattleSlotID.empty())
            count += relic->count;
    return count;
}
