#include "explore/CampRest.h"

#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"

#include <utility>

static std::string Phrase(const char* key) { return GameDataManager::Instance().GetLanguageText(key, false, false); }

static std::string AbilityOf(const PlayData_Unit& unit)
{
    return GameDataManager::Instance().CheckAndSetLanguageStr(unit.originalGameData->abilityText);
}

static void AddLine(std::string& text, const std::string& line)
{
    text += text.empty() || line.empty() ? line : "\n" + line;
}

// Changes the health of the living; true if that made a difference to anybody.
static bool ChangeHealth(float share)
{
    bool changed = false;
    for (const auto& unit : Run().unitList)
    {
        const int before = unit->hp();
        if (before > 0)
            Run().UnitHealAndDamage(*unit, share);
        changed |= unit->hp() != before;
    }
    return changed;
}

// A healer's words replace those of the fire, also where nobody needs him.
static std::string Heal(bool& healthChanged)
{
    std::string healer;
    for (const auto& unit : Run().unitList)
        if (unit->hp() > 0 && unit->originalGameData->nextStage_healRatio > 0)
            healer = AbilityOf(*unit);
    healthChanged = ChangeHealth(Run().nextStage_healRatio());
    return !healer.empty() || !healthChanged ? healer : Phrase("text_camping_healHP");
}

static std::string Harm(bool& healthChanged)
{
    Run().noDamageUnit_fatigue = false;
    healthChanged = ChangeHealth(-Run().nextStage_Damage_healRatio());
    return healthChanged ? Phrase("text_camping_MinusHP") : "";
}

static std::string Warning()
{
    const bool followers = Run().GetAllBattleSlotUnitCount() > 0, soldiers = Run().GetAliveUnitCount() > 0;
    if (followers && Run().fatigue() >= Run().fatigueMax)
        return Phrase("text_camping_fatigueMax");
    if (Run().fatigue() < Run().warning_Fatigue() || (!followers && !soldiers))
        return {};
    return Phrase(followers && soldiers ? "text_camping_warning_Fatigue1"
                  : soldiers            ? "text_camping_warning_Fatigue2"
                                        : "text_camping_warning_Fatigue3");
}

void CampRest::Owe()
{
    Explore().allowCampingHeal = true;
    Explore().prevFatigue = Run().fatigue();
}

CampRest CampRest::TakeOwed()
{
    return std::exchange(Explore().allowCampingHeal, false) ? Take(Explore().prevFatigue) : CampRest();
}

CampRest CampRest::Take(int fatigueBeforeMarch)
{
    CampRest rest;
    if (const int more = Run().nextStage_addFatigue(); more != 0 && Run().fatigue() < Run().fatigueMax)
    {
        for (const auto& unit : Run().unitList)
            if (unit->hp() > 0 && unit->nextStage_addFatigue() != 0)
                rest.tiring.push_back(unit);
        rest.message = AbilityOf(*rest.tiring.back());
        Run().SetFatigue(Run().fatigue() + more);
    }
    const bool canRest = fatigueBeforeMarch < Run().fatigueMax || Run().fatigue() < Run().fatigueMax;
    AddLine(rest.message, canRest ? Heal(rest.healthChanged) : Harm(rest.healthChanged));
    AddLine(rest.message, Warning());
    return rest;
}
