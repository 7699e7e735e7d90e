#include "runstate/StoryState.h"

#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/KoreanParticles.h"
#include "gamedata/NameList.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RowValues.h"
#include "runstate/UserDataManager.h"

#include <algorithm>
#include <functional>
#include <utility>

ShownStoryState storyState;

static void AddLine(std::string& text, const std::string& line) { text += (text.empty() ? "" : "\n") + line; }

std::string BattleNotes::SlotLoss::Told() const
{
    if (!text.empty())
        return text;
    const char* key = dead > 0 ? "text_battleslot_wounded" : "text_battleslot_alive";
    return Format(GameDataManager::Instance().GetText(key), wounded, dead);
}

static std::string Names(const std::vector<std::string>& units)
{
    const GameDataManager& data = GameDataManager::Instance();
    std::string names;
    for (const std::string& id : units)
        AddName(names, data.CheckAndSetLanguageStr(OrEmptyRow(data.GetUnitData(id, true))->name));
    return names;
}

static bool LiesThere(const std::string& unit)
{
    return std::ranges::any_of(
        Run().unitList, [&](const auto& soldier) { return soldier->originalUnitDataID == unit && soldier->hp() <= 0; });
}

std::string BattleNotes::Fallen() const
{
    std::vector<std::string> lying = fallenUnits;
    std::erase_if(lying, std::not_fn(LiesThere)); // what followed the battle may have woken them
    return lying.empty() ? "" : Format(GameDataManager::Instance().GetText("text_fallen_hero"), Names(lying));
}

void BattleNotes::NoteLoss(const std::string& battleSlotID, int wounded, int dead)
{
    const auto isOfSlot = [&](const SlotLoss& loss) { return loss.battleSlotID == battleSlotID && loss.text.empty(); };
    auto loss = std::ranges::find_if(battleSlotBadDetails, isOfSlot);
    if (loss == battleSlotBadDetails.end())
        loss = battleSlotBadDetails.insert(loss, {battleSlotID, "", 0, 0});
    loss->wounded += wounded;
    loss->dead += dead;
}

std::string BattleNotes::Told() const
{
    const GameDataManager& data = GameDataManager::Instance();
    SlotLoss all;
    for (const SlotLoss& loss : battleSlotBadDetails)
    {
        all.wounded += loss.wounded;
        all.dead += loss.dead;
    }
    std::string told = Fallen();
    if (all.wounded > 0)
        AddLine(told, Format(data.GetText("text_battleslot_all"), all.Told() + "[-]"));
    if (!killedUnits.empty())
        AddLine(told,
                FixKoreanParticles(Format(data.GetLanguageText("text_dead_hero", false, true), Names(killedUnits))));
    return told;
}

std::string TellOfBattle(const std::string& text)
{
    std::string told = text;
    if (const std::string cost = std::exchange(UntoldBattles(), {}).Told(); !cost.empty())
        AddLine(told, cost);
    return told;
}
