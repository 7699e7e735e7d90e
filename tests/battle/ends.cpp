#include "battle/BattleFixture.h"

#include "area/PlayData_Area.h"
#include "enemies/Enemy.h"
#include "engine/draw/Camera.h"
#include "runstate/PlayData_Relic.h"

#include <algorithm>

// How battles end, and what the run is told.

class BattleEnds : public BattleFixture
{
protected:
    void KillAll()
    {
        for (Unit* unit : std::vector(battle->battleUnitList))
            unit->Kill(false);
    }
    using Names = std::vector<std::string>;
};

TEST_F(BattleEnds, EachWayHandsTheRightListsOverOnce)
{
    PutRows("StageTable",
            R"({"id": "empty", "stageTimes": [30]}, {"id": "calm", "stageTimes": [0], "wave1List": ["far"]},
                             {"id": "broken", "wave1List": ["nobody", "nobody"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "far", "enemyID": "Enemy_Raider", "x": 3000})");
    StartRun({"Unit_Captain", "Unit_Archer"});
    const std::string captain = "Unit_Captain:" + std::to_string(run->unitList[0]->hp());
    const std::string archer = "Unit_Archer:" + std::to_string(run->unitList[1]->hp());
    const Names both = {archer, captain}, bothFallen = {"Unit_Archer:0", "Unit_Captain:0"};

    struct Case
    {
        const char* name;
        const char* stage;
        std::function<void()> act;
        bool win;
        Names left, fled, fallen, lost;
    };
    auto clear = [this] { battle->OnClick_Clear(); };
    const Case cases[] = {
        {"all foes fall", "calm", clear, true, both, {}, {}, {}},
        {"all soldiers fall", "calm", [this] { KillAll(); }, false, {}, {}, bothFallen, {}},
        {"all retreat", "calm", [this] { battle->RunawayAllUnit(); }, false, {}, both, {}, {}},
        {"given up", "calm", [this] { battle->GameOver(), battle->GameOver(); }, false, {}, {}, bothFallen, {}},
        {"one falls, one flees, foes fall",
         "calm",
         [this] {
             battle->battleUnitList[0]->Kill(false);
             battle->battleUnitList[1]->SetBackAction(true);
             battle->OnClick_Clear();
         },
         true,
         {},
         {captain},
         {"Unit_Archer:0"},
         {}},
        {"a retreat that is called off",
         "calm",
         [this] {
             battle->RunawayAllUnit();
             for (Unit* unit : battle->battleUnitList)
                 unit->SetBackAction(false);
             battle->OnClick_Clear();
         },
         true,
         both,
         {},
         {},
         {}},
        {"a stage without foes", "empty", [] {}, true, both, {}, {}, {}},
        {"foes that no table knows", "broken", [] {}, true, both, {}, {}, {}},
        {"a stage that no table knows", "nowhere", [] {}, true, both, {}, {}, {}},
    };
    for (const Case& it : cases)
    {
        SCOPED_TRACE(it.name);
        LogCapture log;
        StartBattle(it.stage);
        host->StepUntil([this] { return !battle->pause() || !outcomes.empty(); });
        it.act();
        ASSERT_TRUE(StepToEnd(60));
        EXPECT_EQ(outcomes[0].stage, it.stage);
        EXPECT_EQ(outcomes[0].win, it.win);
        auto sorted = [](Names names) {
            std::ranges::sort(names);
            return names;
        };
        EXPECT_EQ(sorted(outcomes[0].left), it.left);
        EXPECT_EQ(sorted(outcomes[0].fled), it.fled);
        EXPECT_EQ(sorted(outcomes[0].fallen), it.fallen);
        EXPECT_EQ(outcomes[0].lost, it.lost);
        battle->GameOver(); // comes too late
        battle->EndBattle_SpeedCheckOnly();
        battle->OnClick_Unit0Retreat();
        host->Step(60);
        EXPECT_EQ(outcomes.size(), 1u);
        EXPECT_FALSE(battle->object->IsActive());
        EXPECT_EQ(PoolInUse("Pool"), 0);
        outcomes.clear();
    }
}

// The last foe burns, and bursts a moment after his fall: it is too late to lose.
TEST_F(BattleEnds, WhatIsWonCantBeLostAnyMore)
{
    PutRows("StageTable", R"({"id": "duel", "stageTimes": [100], "wave1List": ["foe"], "wave2List": ["foe"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "foe", "enemyID": "Enemy_Raider", "x": 200})");
    StartRun({"Unit_Captain", "Unit_Archer"});
    run->AddRelic("Relic_WolfTooth", false, true);
    run->Upgrade("poison", 1, true, true);
    auto flee = [this] {
        for (Unit* unit : std::vector(battle->battleUnitList))
            battle->OnRunawayUnit(*unit);
    };
    struct Case
    {
        const char* name;
        std::function<void()> act;
        std::size_t left, fallen;
    };
    for (const Case& it :
         {Case{"given up", [this] { battle->GameOver(); }, 2, 0}, Case{"all fall", [this] { KillAll(); }, 0, 2},
          Case{"the next wave is due", [this] { battle->NextWave(); }, 2, 0}, Case{"all flee", flee, 0, 0}})
    {
        SCOPED_TRACE(it.name);
        ASSERT_TRUE(StartFight("duel"));
        Enemy& foe = *battle->enemyList.at(0);
        foe.AddStatusEffect(eStatusEffect::FIRE, 60, eStatusEffect_Overlapping::MAX, false);
        foe.SetDamage(foe.hp + 100, eStatusEffect::NONE, true);
        host->Step(2);
        ASSERT_TRUE(foe.checkCoWaitAndProcessKill);
        EXPECT_FALSE(battle->UseRelic("Relic_WolfTooth"));
        it.act();
        ASSERT_TRUE(StepToEnd(5));
        EXPECT_TRUE(outcomes.back().win);
        EXPECT_EQ(outcomes.back().left.size(), it.left);
        EXPECT_EQ(outcomes.back().fallen.size(), it.fallen);
        host->Step(5);
    }
}

// The band falls a moment after he has agreed. Nothing that he presses meanwhile is spent, or calls the fight back.
TEST_F(BattleEnds, WhatIsGivenUpIsLost)
{
    PutRows("StageTable", R"({"id": "calm", "stageTimes": [0], "wave1List": ["far"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "far", "enemyID": "Enemy_Raider", "x": 200})");
    StartRun({"Unit_Captain", "Unit_Archer"});
    run->SetBattleSlotUnitAndCallCount("swordman", 3);
    run->AddRelic("Relic_EmberHorn", false, true);
    ASSERT_TRUE(StartFight("calm"));
    Unit& gone = *battle->battleUnitList[0];
    gone.SetHP(10);
    battle->OnRunawayUnit(gone);
    run->battleSlotDict["swordman"]->waitCoolTime = 0;
    const int potions = run->potion();

    battle->GameOver();
    battle->SpawnUnit("swordman");
    EXPECT_FALSE(battle->UseRelic("Relic_EmberHorn"));
    EXPECT_FALSE(battle->ReadyUseSkill(run->GetSkillData("skill02", true)));
    ASSERT_TRUE(StepToEnd(1));
    EXPECT_FALSE(outcomes[0].win);
    EXPECT_EQ(run->battleSlotDict["swordman"]->mUnitCount, 3);
    EXPECT_FALSE(run->relicDict["Relic_EmberHorn"]->useInBattle);
    EXPECT_EQ(run->potion(), potions);
}

TEST_F(BattleEnds, ABattleThatIsLeftInTheMiddleLeavesNothingBehind)
{
    StartRun({"Unit_Captain", "Unit_Archer"});
    ASSERT_TRUE(StartFight("moor_01"));
    host->Step(300);
    battle->object->SetActive(false);
    EXPECT_EQ(PoolInUse("Pool"), 0);
    host->Step(30); // what was to follow is dropped
    ASSERT_TRUE(StartFight("moor_02"));
    EXPECT_EQ(battle->battleUnitList.size(), 2u);
    ASSERT_TRUE(StepToEnd());
    EXPECT_EQ(outcomes.size(), 1u);
}

TEST_F(BattleEnds, TheRunRemembersHowItWent)
{
    PutRows("StageTable", R"({"id": "calm", "stageTimes": [0], "wave1List": ["far"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "far", "enemyID": "Enemy_Raider", "x": 3000})");
    StartRun({"Unit_Captain", "Unit_Archer"});
    run->SetBattleSlotUnitAndCallCount("swordman", 3);
    auto area = std::make_shared<PlayData_Area>("nowhere");
    area->allSiteInAreaList.push_back(std::make_unique<PlayData_SiteInArea>());
    Explore().currentArea = area;
    Explore().currentSite = area->allSiteInAreaList[0].get();
    run->chapter = run->maxChapter();
    auto fight = [&](const std::function<void()>& act) {
        ASSERT_TRUE(StartFight("calm"));
        act();
        ASSERT_TRUE(StepToEnd(10));
        host->Step(5);
    };
    fight([this] { battle->OnClick_Clear(); });
    EXPECT_EQ(run->winningstreak_count, 1);
    EXPECT_TRUE(run->chapter10BattleClear_NoDeadUnit && run->chapter10BattleClear_1waveclear);
    EXPECT_FALSE(run->chapter10BattleClear_8battleunit) << "a small party";

    fight([this] {
        battle->SpawnUnit("swordman");
        ASSERT_TRUE(host->StepUntil([this] { return !battle->pause(); }, 30));
        for (const char* fallen : {"Unit_Captain", "Unit_Militia"})
            for (Unit* unit : std::vector(battle->battleUnitList))
                if (unit->originalUnitDataID == fallen)
                {
                    unit->Kill(false);
                    break;
                }
        battle->OnClick_Clear();
    });
    EXPECT_EQ(run->winningstreak_count, 2);
    EXPECT_EQ(run->battleSlotDict["swordman"]->mUnitCount, 2) << "one of those who were called has fallen";
    EXPECT_FALSE(run->chapter10BattleClear_NoDeadUnit || run->chapter10BattleClear_NoDeadNattleslot);

    fight([this] { battle->RunawayAllUnit(); });
    EXPECT_EQ(run->winningstreak_count, 0);
    EXPECT_EQ(run->winningstreak_max, 2);
    EXPECT_EQ(run->failcount, 1);
    Explore() = {};
}

// Nobody comes to its help any more, and those who stand there are easily beaten, also after a single great blow.
TEST_F(BattleEnds, TheFallOfAGreatFoeDecidesItsFight)
{
    StartRun({"Unit_Captain", "Unit_Swordsman", "Unit_Hammer", "Unit_Archer"});
    int fights = 0;
    for (const auto& [id, stage] : GameDataManager::Instance().stageDict)
    {
        ASSERT_TRUE(StartFight(id)) << id;
        const std::vector<Enemy*>& foes = battle->enemyList;
        const auto great =
            std::ranges::find_if(foes, [](const Enemy* foe) { return foe->originalEnemyData->alwaysHPBar; });
        if (great == foes.end())
            continue;
        ++fights;
        (*great)->SetDamage(1'000'000'000, eStatusEffect::NONE, true);
        ASSERT_TRUE(host->StepUntil([&, lord = *great] { return std::ranges::count(foes, lord) == 0; }, 1)) << id;
        for (const Enemy* foe : foes)
        {
            EXPECT_LT(foe->object->Position().x, battle->camera_Unit->Right() + foe->size()) << id;
            EXPECT_LT(foe->armor(), -50) << id;
        }
    }
    EXPECT_GE(fights, 12);
}

// As a developer may do it.
TEST_F(BattleEnds, ABattleGivesWayToTheNextWhileItOpens)
{
    StartRun({"Unit_Captain", "Unit_Archer"});
    isStoryShown = true;
    StartBattle("moor_01");
    host->Step(5);
    isStoryShown = false;
    battle->PreStartStage();
    host->Step(5);
    ASSERT_TRUE(StartFight("moor_02"));
    EXPECT_EQ(battle->battleUnitList.size(), 2u);
    EXPECT_TRUE(outcomes.empty());
}

// The tip of a lost run is about whoever stands when the last soldier has fallen.
TEST_F(BattleEnds, ARunRemembersTheFoesThatItFellTo)
{
    PutRows("EnemyTable", R"({"id": "Widow", "enemyTag": "named_larva", "prefab": "Enemy", "hp": 10},
                             {"id": "Hound", "enemyTag": "named_ghostknight", "prefab": "Enemy", "hp": 10})");
    PutRows("EnemyStateTable", R"({"enemyID": "Widow", "enum_state": "DEFAULT"},
                                  {"enemyID": "Hound", "enum_state": "DEFAULT"})");
    PutRows("StageTable", R"({"id": "both", "stageTimes": [0], "wave1List": ["both"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "both", "enemyID": "Widow", "x": 250},
                                      {"id": "both", "enemyID": "Hound", "x": 280})");
    StartRun({"Unit_Captain"});
    const ExploreState& met = Explore();
    StartFight("both");
    battle->enemyList[0]->Kill(true, false, false);
    KillAll();
    ASSERT_TRUE(StepToEnd(5));
    EXPECT_EQ(met.tmp_tipcheck_meet_naemdAndBoss, (Names{"named_ghostknight"}));
    EXPECT_EQ(met.tipcheck_runaway_naemdAndBoss, (Names{"named_ghostknight"}));

    host->Step(60);
    StartFight("both");
    battle->OnClick_Clear();
    ASSERT_TRUE(StepToEnd(5));
    EXPECT_EQ(met.tmp_tipcheck_meet_naemdAndBoss, Names());
    EXPECT_EQ(met.tipcheck_runaway_naemdAndBoss, Names()) << "they are beaten";
}
