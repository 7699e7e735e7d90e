#include "runstate/StoryState.h"

#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/KoreanParticles.h"
#include "gamedata/NameList.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/RowValues.h"

#include <utility>

ShownStoryState storyState;

std::string BattleNotes::SlotLoss::Told() const
{
    if (!text.empty())
        return text;
    const char* key = dead > 0 ? "text_battleslot_wounded" : "text_battleslot_alive";
    return Format(GameDataManager::Instance().GetText(key), wounded, dead);
}

std::string BattleNotes::Told() const
{
    GameDataManager& data = GameDataManager::Instance();
    SlotLoss all;
    std::string names, told;
    for (const SlotLoss& loss : battleSlotBadDetails)
    {
        all.wounded += loss.wounded;
        all.dead += loss.dead;
    }
    for (const std::string& id : killedUnits)
        AddName(names, data.CheckAndSetLanguageStr(OrEmptyRow(data.GetUnitData(id, true))->name));
    if (all.wounded > 0)
        told = Format(data.GetText("text_battleslot_all"), all.Told() + "[-]");
    if (!names.empty())
        told += (told.empty() ? "" : "\n") +
                FixKoreanParticles(Format(data.GetLanguageText("text_dead_hero", false, true), names));
    return told;
}

std::string TellOfBattle(const std::string& text)
{
    const std::string cost = std::exchange(UntoldBattles(), {}).Told();
    return text.empty() || cost.empty() ? text + cost : text + "\n" + cost;
}
