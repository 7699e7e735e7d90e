#include "explore/RoadLosses.h"

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/KoreanParticles.h"
#include "gamedata/NameList.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"

// Particles are chosen only once the names are in.
static std::string Phrase(const std::string& key)
{
    return GameDataManager::Instance().GetLanguageText(key, false, true);
}

// How many of a slot's soldiers leave. A group of numbers (from, to, fewest, most) stands for the slots of that size;
// one that applied takes those of larger slots out of the question.
static int DrawLeavers(const PlayData_BattleSlot& slot)
{
    const std::vector<int>& groups = slot.originalGameData->exitCountInBattles;
    int size = slot.unitCount(), leave = 0;
    for (std::size_t i = 0; i + 3 < groups.size(); i += 4)
    {
        if (size < groups[i] || size > groups[i + 1])
            continue;
        leave = RandomInt(groups[i + 2], groups[i + 3] + 1);
        if (leave >= 0)
            size = std::min(size, groups[i]);
    }
    return std::clamp(leave, 0, slot.unitCount());
}

RoadLosses RoadLosses::Draw()
{
    RoadLosses losses;
    const float deadProb = Run().nextStage_subUnitDeadProb();
    for (const auto& unit : Run().unitList)
    {
        if (unit->nextStage_subUnitDeadProb() > 0)
        {
            losses.sparedText = Phrase(unit->originalGameData->abilityText2);
            losses.bothText = Phrase(unit->originalGameData->abilityText3);
            losses.deadText = Phrase(unit->originalGameData->abilityText4);
        }
        if (unit->hp() == 0)
            (deadProb > 0 && deadProb <= RandomFloat(0, 1) ? losses.spared : losses.dead).push_back(unit);
    }
    if (Run().fatigue() < Run().fatigueMax)
        return losses;
    for (const auto& [id, slot] : Run().battleSlotDict)
        if (slot->originalGameData->accumulate && slot->unitCount() > 0)
        {
            losses.followersWereTried = true;
            if (int count = DrawLeavers(*slot))
                losses.leavers.push_back({id, count});
        }
    return losses;
}

void RoadLosses::TakeDead() const
{
    for (const auto& unit : dead)
        Run().RemoveUnit(unit->uniqueID, true);
    if (!dead.empty())
        Run().noDamageUnit_fatigue = false;
}

void RoadLosses::TakeLeavers() const
{
    for (const Leavers& leaving : leavers)
    {
        Run().RemoveBattleSlotUnitAndCallCount(leaving.battleSlotID, leaving.count);
        Run().CheckAndAddBattleSlotUnitAndCallCount(leaving.battleSlotID, leaving.count); // they are lost
    }
    if (!leavers.empty())
        Run().noExitBattleslot_fatigue = false;
}

static std::string Names(const std::vector<std::shared_ptr<PlayData_Unit>>& units)
{
    std::string names;
    for (const auto& unit : units)
        AddName(names, GameDataManager::Instance().CheckAndSetLanguageStr(unit->originalGameData->name));
    return names;
}

std::string RoadLosses::DeathText() const
{
    if (dead.empty() && spared.empty())
        return {};
    if (dead.empty() && !sparedText.empty())
        return FixKoreanParticles(Format(sparedText, Names(spared)));
    if (spared.empty() && !deadText.empty())
        return FixKoreanParticles(Format(deadText, Names(dead)));
    if (!bothText.empty())
        return FixKoreanParticles(Format(bothText, Names(spared), Names(dead)));
    return dead.empty() ? "" : FixKoreanParticles(Format(Phrase("text_dead_hero"), Names(dead)));
}

std::string RoadLosses::LeaveText() const
{
    if (!followersWereTried)
        return {};
    if (leavers.empty())
        return Phrase("text_exit_0_battleslot");
    GameDataManager& data = GameDataManager::Instance();
    std::string parts;
    for (const Leavers& leaving : leavers)
    {
        auto row = data.GetBattleSlotData(leaving.battleSlotID, false);
        AddName(parts, Format(Phrase("text_exit_battleslot2"), data.CheckAndSetLanguageStr(row->text), leaving.count));
    }
    return Format(Phrase("text_exit_battleslot"), parts);
}
