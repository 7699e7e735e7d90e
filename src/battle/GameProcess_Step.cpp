#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "battle/TargetDispersal.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_UnitSkill.h"
#include "projectiles/Arrow.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/TutorialState.h"
#include "runstate/UserDataManager.h"
#include "units/Unit.h"

#include <algorithm>

// Lets each act. Whoever acts may take himself off the list.
template <class Actor, class Act>
static void LetEachAct(std::vector<Actor*>& list, Act act)
{
    for (std::size_t i = 0; i < list.size();)
    {
        std::size_t count = list.size();
        act(*list[i]);
        if (list.size() >= count)
            ++i;
    }
}

static void CountDown(float& seconds) { seconds = std::max(seconds - DeltaTime(), 0.0f); }

void GameProcess::FixedUpdate()
{
    sounds.BeginStep();
    if (pause())
        return PassTimeOnEmptyField();

    playBatteTime += DeltaTime();
    stageTime += DeltaTime();
    if (!IsDecided() && currentWaveMaxStageTime > 0 && stageTime >= currentWaveMaxStageTime)
        return ChangeWave(); // nothing else moves in this step

    parrying.Advance(playerData(), DeltaTime());
    AdvanceWeather();
    ProcessDisperseTarget_Unit(false);
    SpreadEnemies();
    TellSoldiers();
    TakeOffOneWhoIsGone();
    CoolDownBattleSlots();
    alwaysBuffs.ForgetTheDead();
    StepProjectiles();
    LetEachAct(battleUnitList, [](Unit& unit) { unit.Process(false, false); });
    GiveParryingHints();
    parrying.Process(*this);
    StepEnemies();
    CoolDownSkills();
}

// While the field is empty and soldiers wait in slots, their time goes on: else nobody could ever be called.
void GameProcess::PassTimeOnEmptyField()
{
    if (viewUnit0Window && !Tutorial().pause() && !PausedBesidesUnit0Window())
        CoolDownBattleSlots();
}

void GameProcess::SpreadEnemies()
{
    int count = static_cast<int>(enemyList.size());
    bool isDue = RequestDisperseTarget_Enemy_UnitDead || RequestDisperseTarget_Enemy_EnemyHugeProcess ||
                 count <= enemyDeleyCount;
    allEnemiesKeepTargets = isDue && count > enemyDeleyCount;
    if (!isDue)
        return;
    ProcessDisperseTarget_Enemy();
    RequestDisperseTarget_Enemy_UnitDead = RequestDisperseTarget_Enemy_EnemyHugeProcess = false;
}

// What soldiers' skills go by
void GameProcess::TellSoldiers()
{
    int stunned = 0, burning = 0, inDanger = 0;
    for (const Enemy* enemy : enemyList)
        if (enemy->hp > 0)
        {
            stunned += enemy->isStun();
            burning += enemy->isStatusEffect(eStatusEffect::FIRE);
        }
    for (Unit* unit : battleUnitList)
    {
        inDanger += unit->hp > 0 && unit->originalUnitData->ableUnitSkilTarget && unit->warningView();
        unit->CheckEnemyStun |= RequestCheckEnemyStun;
        unit->CheckEnemyStatusEffect_Fire |= RequestCheckEnemyStatusEffect_Fire;
        unit->CheckUnitWarning |= RequestCheckUnitWarning;
    }
    UnitSkill_CheckStatusDict[eUnitSkill_ConditionType::CHECKENEMY_STUN] = stunned;
    UnitSkill_CheckStatusDict[eUnitSkill_ConditionType::CHECKENEMY_FIRE] = burning;
    UnitSkill_CheckStatusDict[eUnitSkill_ConditionType::CHECK_WARNIGUNIT] = inDanger;
    RequestCheckEnemyStun = RequestCheckEnemyStatusEffect_Fire = false; // a warning holds for the rest of the battle
}

// A soldier who was switched off without a report still has to be counted.
void GameProcess::TakeOffOneWhoIsGone()
{
    auto gone = std::ranges::find_if(
        battleUnitList, [](const Unit* unit) { return !unit->object->IsActiveSelf() && !unit->requestKill; });
    if (gone == battleUnitList.end())
        return;
    Unit& unit = **gone;
    debug_checkUnit2 = true;
    debug_checkUnit2_str = unit.hp > 0 ? "runaway" : "dead";
    if (unit.hp > 0)
        OnRunawayUnit(unit);
    else
        OnDeadUnit(unit, false);
}

void GameProcess::CoolDownBattleSlots()
{
    for (auto& [id, slot] : Run().battleSlotDict)
        CountDown(slot->waitCoolTime);
}

void GameProcess::StepProjectiles()
{
    bool hadSome = !arrowList.empty();
    bool skillArrowFlies = false;
    LetEachAct(arrowList, [&](Arrow& arrow) {
        std::size_t count = arrowList.size();
        bool isSkillArrow = arrow.skillArrow;
        arrow.Process();
        skillArrowFlies |= isSkillArrow && arrowList.size() == count;
    });
    if (hadSome && arrowList.empty())
        BattleHostNow().CheckTutorial(eResume_Condition::ArrowEnd);
    if (skillArrowFlies)
        BattleHostNow().CheckTutorial(eResume_Condition::SkillArrowEnd);
}

// The tutorial waits for the first chance to parry.
void GameProcess::GiveParryingHints()
{
    if (!IsAbleParraying())
        return;
    constexpr float kMonsterIsNear = 10, kProjectileIsNear = 30;
    auto isNear = [this](bool monster, float limit) {
        return std::ranges::any_of(battleUnitList, [=](Unit* unit) {
            float distance = unit->GetParryingAbleAndDis(monster, !monster);
            return distance > kNotSet && distance <= limit;
        });
    };
    if (Tutorial().NeedCheckParryingAble_Monster() && isNear(true, kMonsterIsNear))
        BattleHostNow().CheckTutorial(eResume_Condition::ParryingAble_Monster);
    if (Tutorial().NeedCheckParryingAble_Arrow() && isNear(false, kProjectileIsNear))
        BattleHostNow().CheckTutorial(eResume_Condition::ParryingAble_Arrow);
}

// Looking for targets is heavy work: in a crowd only some do it in each step, in turn.
void GameProcess::StepEnemies()
{
    std::size_t count = enemyList.size();
    enemyDeleyCount = static_cast<int>(count);
    if (count > 3)
        enemyDeleyCount =
            std::max(enemyDeleyMinCount,
                     static_cast<int>(std::min(static_cast<float>(count) / 3, static_cast<float>(enemyDeleyMaxCount))));
    std::size_t start = count > 0 ? static_cast<std::size_t>(enemyDeleyIndex) % count : 0;
    int looked = 0;
    for (std::size_t i = start; !enemyList.empty() && i < start + enemyList.size();)
    {
        count = enemyList.size();
        Enemy& enemy = *enemyList[i % count];
        enemy.Delay_HugeProcess = allEnemiesKeepTargets || looked >= enemyDeleyCount;
        if (!enemy.Delay_HugeProcess && ++looked == enemyDeleyCount)
            PassTurnOn(i + 1);
        enemy.Process(false);
        if (enemyList.size() >= count)
            ++i;
    }
}

// The next step begins with this one. After a full turn everybody's targets are spread anew.
void GameProcess::PassTurnOn(std::size_t next)
{
    std::size_t count = enemyList.size();
    RequestDisperseTarget_Enemy_EnemyHugeProcess |= next >= count;
    enemyDeleyIndex = static_cast<int>(next % count);
}

void GameProcess::CoolDownSkills()
{
    UserDataManager& run = Run();
    for (const auto* ids : {&playerData().skills, &playerData().skills2})
        for (const std::string& id : *ids)
            if (float* seconds = run.skillWaitTimeDict.Get(id))
                CountDown(*seconds);
}
