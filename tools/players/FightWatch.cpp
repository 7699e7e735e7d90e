#include "FightWatch.h"

#include "ShotSight.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Object.h"
#include "engine/ui/Label.h"
#include "projectiles/Arrow.h"
#include "units/Unit.h"

#include <algorithm>
#include <utility>

static constexpr float kJustNow = 1; // seconds: foes outside of the picture take their turns now and then

static bool Strikes(const Unit& unit, int) { return unit.attackTargetThisFrame; }
// Some strike the air when nobody comes; that counts for nothing.
static bool Strikes(const Enemy& enemy, int blowsBefore) { return enemy.attackCount > blowsBefore && enemy.meetTarget; }

static bool Warns(const Unit&) { return false; }
static bool Warns(const Enemy& enemy) { return enemy.SecondsToSaidBlow() < kFarthest; }

// Pushes keep others from striking, but not for good a great foe.
static bool StrikesInTheEnd(const Unit&) { return false; }
static bool StrikesInTheEnd(const Enemy& enemy) { return enemy.originalEnemyData->alwaysHPBar; }

static std::span<const Question<SoldierSight>> QuestionsOf(const Unit&) { return QuestionsOfSoldiers(); }
static std::span<const Question<FoeSight>> QuestionsOf(const Enemy&) { return QuestionsOfFoes(); }

void FightWatch::Look(float seconds)
{
    if (battle.viewEndDirection || !battle.object->IsActive())
        return;
    screen.Look(seconds);
    screenDoubts.Ask(QuestionsOfScreen(), screen, seconds, breaches);
    paid.Look();

    const float passed = battle.playBatteTime - std::exchange(time, battle.playBatteTime);
    if (battle.viewStartDirection || battle.viewNextWaveDirection || battle.viewSpawnUnitDirection)
        return Forget(); // scenes move everybody as they like
    if (passed <= 0)
        return;
    std::erase_if(landings, [this](const Landing& landing) { return landing.time < time - kJustNow; });
    LookAtShots(passed); // first: whom they hit is hurt in the same step
    LookAt(battle.battleUnitList, soldiers, passed);
    LookAt(battle.enemyList, foes, passed);
}

void FightWatch::Forget()
{
    soldiers.clear();
    foes.clear();
    shots.clear();
}

template <class Fighter>
void FightWatch::LookAt(const std::vector<Fighter*>& fighters, std::map<int, Known>& known, float seconds)
{
    for (const Fighter* fighter : fighters)
    {
        const bool isNew = !known.contains(fighter->uniqueInstanceID);
        Known& memory = known[fighter->uniqueInstanceID];
        const FighterMoment now = ::Look(*fighter);
        memory.sinceBlow += seconds;
        if (!isNew)
            memory.course.Note(memory.moment, now, seconds);
        FighterSight<Fighter> sight{battle,
                                    *fighter,
                                    memory.moment,
                                    now,
                                    seconds,
                                    memory.course,
                                    memory.sinceBlow,
                                    !isNew && Strikes(*fighter, memory.blows),
                                    IsShotAt(now.place)};
        constexpr float kAway = 1, kSilent = 0.3f; // seconds: so long is a blink; nobody strikes while he is held
        const float free = sight.now.isHeld ? 0 : seconds;
        const bool isDue = IsToStrike(sight);
        memory.blow.Note(isDue, sight.strikes || (!isDue && !StrikesInTheEnd(*fighter)), free, kAway);
        const std::string& words = fighter->Texts()[0]->Text();
        const bool isOther = !words.empty() && std::exchange(memory.words, words) != words;
        memory.warning.Note(Warns(*fighter), sight.strikes || isOther, free, kSilent);
        sight.owesBlow = memory.blow.Seconds();
        sight.warns = memory.warning.Seconds();
        if (!isNew)
            memory.doubts.Ask(QuestionsOf(*fighter), sight, seconds, breaches);
        if (sight.strikes)
            memory.sinceBlow = 0;
        memory.moment = now;
        memory.blows = fighter->attackCount;
    }
}

void FightWatch::LookAtShots(float seconds)
{
    std::map<const Arrow*, Shot> flying;
    for (const Arrow* arrow : battle.arrowList)
    {
        const Vec3 place = arrow->object->LocalPosition();
        const auto known = shots.find(arrow);
        Shot& shot = flying[arrow];
        if (known == shots.end() || !(known->second.start == arrow->startPos)) // one that was used before flies again
        {
            if (known != shots.end())
                landings.push_back({known->second.place, time});
            shot = {arrow->startPos, place, {}};
        }
        else
        {
            shot = std::move(known->second);
            shot.doubts.Ask(QuestionsOfShots(), ShotSight{*arrow, shot.place, seconds}, seconds, breaches);
            shot.place = place;
        }
    }
    for (const auto& [arrow, shot] : shots)
        if (!flying.contains(arrow) || arrow->isDone)
            landings.push_back({shot.place, time});
    shots = std::move(flying);
}

bool FightWatch::IsShotAt(Vec3 place) const
{
    constexpr float kBeside = 150;
    return std::ranges::any_of(landings,
                               [=](const Landing& landing) { return (landing.place - place).XY().Length() < kBeside; });
}
