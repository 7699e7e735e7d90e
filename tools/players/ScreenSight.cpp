/*
 * Watches a running battle and judges whether what the screen shows agrees with the state behind
 * it. Look has to run at each step before the questions are asked: it compares the battle with
 * what was kept from the last look and turns the differences into counters. The questions at the
 * end test these counters, or compare buttons, words and pace directly with the battle and the
 * run.
 */
#include "ScreenSight.h"

#include "battle/GameProcess.h"
#include "battle/hud/UICallUnit.h"
#include "battle/hud/UISkillInfo.h"
#include "battle/hud/UISkills2Info.h"
#include "battle/hud/UIUnitInfo.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/WindowManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/UserDataManager.h"
#include "runstate/UserData_Skill.h"
#include "units/Unit.h"

#include <algorithm>
#include <cmath>
#include <utility>

ScreenSight::ScreenSight(GameProcess& battle) : battle(battle)
{
    battle.object->Collect(orders, false);
    battle.object->Collect(potions, false);
}

void ScreenSight::Look(float seconds)
{
    int left = 0;
    for (const Unit* unit : battle.battleUnitList)
        left += unit->hp;
    for (const Enemy* enemy : battle.enemyList)
        left += enemy->hp;
    // Battle time, not the caller's seconds: where it doesn't advance, the counters that are fed
    // with it don't grow either.
    const float passed = battle.playBatteTime - std::exchange(time, battle.playBatteTime);
    const bool waits = battle.viewUnit0Window || WindowManager::instance->IsShowChild();
    // Any progress of the battle clears it, while an open window only keeps it from growing: after
    // 20 seconds of standstill, 10 more behind a window leave it at 20.
    stoodStill = passed > 0 ? 0 : stoodStill + (waits ? 0 : seconds);
    // Only the sum of all health is compared, so healing or a newcomer ends the quiet just as a
    // wound does.
    unhurt = std::exchange(health, left) != left ? 0 : unhurt + passed;
    // Has to come before the shields: it needs ringHadClosed from the last look, which
    // LookAtShields overwrites. The other way round, a ring that closed and then vanished would
    // count as one in vain.
    LookAtRing();
    LookAtShields(passed);
    LookAtCalls(passed);
}

bool ScreenSight::HasRingClosed() const
{
    // A hidden ring isn't closed, whatever its scale.
    return battle.parryReady->object->IsActive() && battle.parryReady->object->LocalScale().x <= 1;
}

void ScreenSight::LookAtRing()
{
    const bool isShown = battle.parryReady->object->IsActive(), wasShown = std::exchange(ringWasShown, isShown);
    // Counts failures in a row: one closed ring clears them. A ring that vanishes unclosed adds to
    // them only while a parry is possible and nothing is paused.
    if (HasRingClosed())
        ringsInVain = 0;
    else if (wasShown && !isShown && !ringHadClosed && battle.IsAbleParraying() && !battle.pause())
        ++ringsInVain;
}

void ScreenSight::LookAtShields(float passed)
{
    const bool areUp = battle.onActionUnitType[eUnit_Type::MILITIA] == eUnitState_Type::SHIELD;
    const bool goUp = !std::exchange(shieldsWereUp, areUp) && areUp;
    const bool thrown = std::exchange(parries, battle.parrying.LogCount()) != parries;
    const bool hadClosed = std::exchange(ringHadClosed, HasRingClosed());
    // A debt can begin only in the step in which the shields go up, and only if the ring had
    // closed at the look before. From then on it lasts while they stay up and nothing is thrown
    // back.
    const bool owes = areUp && !thrown && (goUp ? hadClosed : owesParry > 0);
    owesParry = owes ? owesParry + passed : 0;
}

void ScreenSight::LookAtCalls(float passed)
{
    constexpr float kNearlyOver = 0.02f; // of the time that a call takes
    // The caller was picked at the last look, with less than 0.02 of his call left. If the share
    // is 1 now, the call has run out: 0.01 at one look, 1 at the next.
    const bool hasCalled = caller && caller->hp > 0 && caller->ShareOfCallLeft() == 1;
    owesFoes = Enemy::count > foes ? 0 : hasCalled || owesFoes > 0 ? owesFoes + passed : 0;
    // Leaves foes as it was before the call, for that is the number to be exceeded. Taking the
    // present count at each step would move the mark while the debt runs.
    if (hasCalled || owesFoes > 0)
        return void(caller = nullptr);
    foes = Enemy::count;
    const auto found = std::ranges::find_if(battle.enemyList,
                                            [](const Enemy* enemy) { return enemy->ShareOfCallLeft() < kNearlyOver; });
    caller = found != battle.enemyList.end() ? *found : nullptr;
}

std::string ScreenSight::Who() const { return battle.stageID; }

std::string ScreenSight::How() const
{
    return Format("{0} soldiers, {1} foes, wave {2}, pace {3}, {4} potions, {5} arrows", battle.battleUnitList.size(),
                  battle.enemyList.size(), battle.currentWave, TimeScale(), Run().potion(), Run().totalArrow());
}

namespace {

bool LightsTheOrder(const ScreenSight& sight)
{
    // Wrong either way: a dark button whose order stands, or a lit one whose order doesn't.
    return std::ranges::all_of(sight.orders, [&](const UIUnitInfo* button) {
        return button->onAction->IsActiveSelf() ==
               (sight.battle.onActionUnitType[button->unitType] == button->setState);
    });
}

bool ShowsPotions(const ScreenSight& sight)
{
    return std::ranges::all_of(sight.potions, [](const UISkillInfo* button) {
        return !button->labelCount->object->IsActive() || button->labelCount->Text() == ToText(Run().potion());
    });
}

bool ShowsArrows(const ScreenSight& sight)
{
    const UISkills2Info* button = sight.battle.skill2Button1;
    if (!button || !button->selectedSkillData() || sight.battle.pause_tutorialIgnore()) // it stands still in a pause
        return true;
    const int* left = Run().skillRemainCountDict.Get(button->selectedSkillData()->id());
    const bool hasArchers = sight.battle.skillAbleLiveCount() > 0;
    // A dash stands for no living archers as well as for a skill without an entry. With archers
    // and 3 left it must read "3".
    return button->labelCount_on->Text() == (hasArchers && left ? ToText(*left) : "-");
}

bool CountsFromZero(const ScreenSight&)
{
    const UserDataManager& run = Run();
    return run.potion() >= 0 && run.arrow_fire() >= 0 && run.arrow_thunder() >= 0 && run.totalArrow() >= 0 &&
           std::ranges::all_of(run.battleSlotDict,
                               [&](const auto& slot) { return run.GetBattleSlotUnitAndCallCount(slot.first) >= 0; });
}

bool KeepsReservesTogether(const ScreenSight& sight)
{
    return std::ranges::all_of(sight.battle.battleSlot1List, [&](const UICallUnit* button) {
        const std::string& slot = button->battleSlotPlayID;
        // With room for 10, 4 alive and 6 still to come are right; 5 alive and 6 to come are one
        // too many.
        return !button->object->IsActive() ||
               sight.battle.ableSpawnUnitCountSlot(slot) + sight.battle.liveCountSpawnedUnit(slot) <=
                   sight.battle.spawnMaxUnitCountSlot(slot);
    });
}

// Numbers and the names of the fallen stand beside it.
bool SaysOneThingAtATime(const ScreenSight& sight)
{
    const auto isSaid = [](const Label* words) {
        return words && words->IsEnabled() && words->object->IsActive() && !words->Text().empty() && words->Alpha() > 0;
    };
    const auto speaks = [&](const Unit* unit) { return std::ranges::any_of(unit->Texts(), isSaid); };
    // Counts speakers, not labels: a soldier with two texts is one. Of a foe only the first text
    // counts, so his list must not be empty.
    return std::ranges::count_if(sight.battle.battleUnitList, speaks) +
               std::ranges::count_if(sight.battle.enemyList,
                                     [&](const Enemy* enemy) { return isSaid(enemy->Texts().front()); }) <=
           1;
}

// It slows down while arrows or relics are chosen.
bool HasItsOwnPace(const ScreenSight& sight)
{
    constexpr float kSeen = 0.01f;
    const GameProcess& battle = sight.battle;
    const bool chooses = battle.viewRelicPanel || battle.skill2Button1->Sprite_viewSkillsBG->object->IsActive();
    return chooses || std::abs(TimeScale() - 1) < kSeen;
}

// The last number is the patience that Doubts grants; without it, a breach is told at the first
// step in which the rule fails. Limits inside the lambdas apply to counters that have already
// added up over many looks, such as the fifth ring in vain.
constexpr Question<ScreenSight> kQuestions[] = {
    {"The order that stands is lit", LightsTheOrder, 0.1f},
    {"The potion's button tells how many are left", ShowsPotions, 0.1f},
    {"The arrows' button tells how many are left", ShowsArrows, 0.2f},
    {"Nothing is counted below zero", CountsFromZero},
    {"No more reserves come than there were", KeepsReservesTogether, 0.1f},
    // Now and then a foe falls or is pushed before.
    {"A ring that is shown closes", [](const ScreenSight& sight) { return sight.ringsInVain < 5; }},
    {"Who fights says one thing at a time", SaysOneThingAtATime, 0.1f},
    {"Who is called comes", [](const ScreenSight& sight) { return sight.owesFoes < 1; }},
    {"Shields that go up as the ring closes throw something back",
     [](const ScreenSight& sight) { return sight.owesParry < 0.1f; }},
    {"Time goes at its own pace unless somebody chooses", HasItsOwnPace, 1},
    {"A fight doesn't stand still", [](const ScreenSight& sight) { return sight.stoodStill < 30; }},
    {"In a fight somebody is hurt", [](const ScreenSight& sight) { return sight.unhurt < 30; }},
    {"A fight ends", [](const ScreenSight& sight) { return sight.battle.playBatteTime < 300; }},
};

} // namespace

// Doubts keeps its times by position, so the order has to stay the same from one step to the next.
std::span<const Question<ScreenSight>> QuestionsOfScreen() { return kQuestions; }
