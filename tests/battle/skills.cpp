#include "battle/BattleFixture.h"

#include "enemies/Enemy.h"
#include "engine/draw/Camera.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "projectiles/ProjectileFixture.h"
#include "runstate/PlayData_Relic.h"

#include <algorithm>

// What the player's skills and relics do, lightning, and ghosts.

class Skills : public ProjectileFixture
{
protected:
    void BeginWithArcher(bool sharesArrows)
    {
        hasArcher = true;
        PutRows("UnitTable", R"({"id": "Bow", "prefab": "Unit", "animSkeleton": "archer", "enum_type": "ARCHER",
                                 "hp": 100, "range": 600, "ableArrowSkill": true})");
        PutRows("UnitStateTable", R"({"unitID": "Bow", "enum_state": "DEFAULT"})");
        Begin(R"({"id": "None"})", {{0, 0}}, {{200, 0}, {200, 60}});
        auto data = std::make_shared<OriginalGameData_PlayerData>(*run->playerData);
        data->shareSkill2Count = sharesArrows;
        run->playerData = data;
        run->skillRemainCountDict["skill03"] = 5;
        run->skillRemainCountDict["skill04"] = 3;
    }
    void BeforeFight() override
    {
        if (hasArcher)
            run->unitList.push_back(std::make_shared<PlayData_Unit>("Bow"));
    }
    bool hasArcher = false;
    bool Use(const char* skill) { return battle->ReadyUseSkill(run->GetSkillData(skill, true)); }
};

struct Quiver
{
    bool isShared;
    const char* skill;
    int fire, thunder; // left of 5 and 3
};
class MagicArrows : public Skills, public testing::WithParamInterface<Quiver>
{};

TEST_P(MagicArrows, AreSpentByTheirKind)
{
    const auto [isShared, skill, fire, thunder] = GetParam();
    BeginWithArcher(isShared);
    ASSERT_TRUE(host->StepUntil([&] { return Use(skill); }, 2)) << "the archer finds no target";
    EXPECT_EQ(run->arrow_fire(), fire);
    EXPECT_EQ(run->arrow_thunder(), thunder);
    ASSERT_EQ(battle->arrowList.size(), 1u);
    const bool isFire = std::string(skill) == "skill03";
    EXPECT_EQ(battle->arrowList[0]->skillArrow_Fire, isFire);
    EXPECT_EQ(battle->arrowList[0]->skillArrow_Thunder, !isFire);
    EXPECT_EQ(battle->useArrow_Fire, isFire);
    EXPECT_EQ(battle->useArrowThunder, !isFire);

    for (Unit* unit : battle->battleUnitList)
        unit->target = nullptr;
    EXPECT_FALSE(Use(skill)) << "nobody has a target";
    EXPECT_EQ(run->arrow_thunder(), thunder);
}
INSTANTIATE_TEST_SUITE_P(, MagicArrows,
                         testing::Values(Quiver{true, "skill03", 2, 2}, Quiver{true, "skill04", 2, 2},
                                         Quiver{false, "skill03", 4, 3}, Quiver{false, "skill04", 5, 2}));

TEST_F(Skills, AMagicArrowCanBeSwallowed)
{
    BeginWithArcher(true);
    ASSERT_TRUE(host->StepUntil([&] { return Use("skill03"); }, 2));
    for (std::size_t i : {0, 1})
        foe(i).enemyBuff_absorb_arrowfire_counterProjectileID = "FoeSwallowedFire";
    Arrow& arrow = *battle->arrowList[0];
    const int health = std::exchange(foe(1).hp, 0);
    EXPECT_TRUE(battle->CheckAndProcessAbsorbArrow(arrow));
    EXPECT_EQ(arrow.absorbEnemy, &foe(0)) << "who has fallen swallows nothing";
    foe(1).hp = health;
    EXPECT_TRUE(battle->CheckAndProcessAbsorbArrow(arrow));
    EXPECT_EQ(arrow.absorbEnemy, &foe(1)) << "the last of them";
    arrow.target_Enemy = nullptr;
    ASSERT_TRUE(host->StepUntil([&] { return arrow.absorb2; }, 3));
    EXPECT_EQ(LostByFoes(), (Losses{0, 0}));
    Seconds(1);
    EXPECT_EQ(std::ranges::count(battle->arrowList, &arrow), 0) << "it stays on the field for ever";
}

TEST_F(Skills, NoMagicArrowFliesAtWhomNobodySees)
{
    BeginWithArcher(false);
    Seconds(1);
    foe(0).spawnScreenOut = foe(1).spawnScreenOut = true;
    EXPECT_FALSE(Use("skill03"));
    EXPECT_EQ(battle->WhyNobodyShoots(), "text_refusal_no_foe");
    EXPECT_EQ(run->arrow_fire(), 5);
}

TEST_F(Skills, ThePlayerHearsWhyNobodyShoots)
{
    BeginWithArcher(false);
    Seconds(1);
    Unit& archer = **std::ranges::find(battle->battleUnitList, eUnit_Type::ARCHER, &Unit::type);
    archer.KnockBackAndStun({}, 1, 1);
    EXPECT_FALSE(Use("skill03"));
    EXPECT_EQ(battle->WhyNobodyShoots(), "text_refusal_archers_held");
    archer.hp = 0;
    EXPECT_EQ(battle->WhyNobodyShoots(), "text_refusal_no_archer");
}

TEST_F(Skills, AMagicArrowFliesAtWhomOneSees)
{
    BeginWithArcher(false);
    Seconds(1);
    Unit& archer = **std::ranges::find(battle->battleUnitList, eUnit_Type::ARCHER, &Unit::type);
    foe(0).object->SetLocalX(battle->camera_Unit->Right() + 20);
    for (const bool comesIn : {false, true})
    {
        foe(0).spawnScreenOut = comesIn;
        archer.target = &foe(0);
        ASSERT_TRUE(Use("skill03"));
        EXPECT_EQ(battle->arrowList.back()->target_Enemy, &foe(1));
    }
}

TEST_F(Skills, APotionHealsThoseOnTheFieldAndThoseWhoFledOnce)
{
    Begin(R"({"id": "None"})", {{0, 0}, {0, 100}, {0, 200}}, {{300, 0}});
    EXPECT_FALSE(Use("skill02")) << "nobody is hurt";
    for (std::size_t i : {0, 1, 2})
        man(i).SetHP(100);
    man(1).SetBackAction(true); // on his way out, and still here
    Unit& gone = man(2);
    gone.SetBackAction(true);
    battle->OnRunawayUnit(gone);
    const int potions = run->potion();
    ASSERT_TRUE(Use("skill02"));
    const int healed = man(0).hp;
    EXPECT_GT(healed, 100);
    EXPECT_EQ(man(1).hp, healed);
    EXPECT_EQ(gone.hp, healed);
    EXPECT_EQ(run->potion(), potions - 1);
}

TEST_F(Skills, ARelicReachesAsManyAsItMay)
{
    PutRows("SkillTable", R"({"id": "Smite", "damage": 10, "stunTime": 2, "resetShield": true,
                              "splashRadius": 50, "splashDamage": 3})");
    Begin(R"({"id": "None"})", {{0, 0}}, {{200, 0}, {200, 300}, {200, -300}, {230, 0}});
    foe(1).SetState(eEnemyState_Type::SHIELD);
    foe(1).mShellRemainCount = 1;
    OriginalGameData_Relic relic;
    relic.skillTarget_Enemy = true;
    battle->UseSkill_Relic("Smite", relic);
    host->Step();
    EXPECT_EQ(LostByFoes(), (Losses{13, 10, 10, 13}));
    EXPECT_TRUE(foe(0).isStun());
    EXPECT_FALSE(foe(1).isStun()) << "his shield wards it off";
    EXPECT_EQ(foe(1).state, eEnemyState_Type::SHIELD) << "the blow broke only his shell";

    relic.skillTargetMaxCount = 2;
    for (const std::vector<std::string>& groups : {std::vector<std::string>{"strangers"}, {}})
    {
        relic.skillTargetGroups = groups;
        battle->UseSkill_Relic("Smite", relic);
        host->Step();
        EXPECT_EQ(LostByFoes(), (Losses{13, 10, 10, 13}));
    }

    relic.skillTargetGroups.reset();
    std::vector<int> before = LostByFoes();
    battle->UseSkill_Relic("Smite", relic);
    host->Step();
    const std::vector<int> after = LostByFoes();
    long struck = 0;
    for (std::size_t i = 0; i < after.size(); ++i)
        struck += after[i] - before[i] >= 10;
    EXPECT_EQ(struck, 2) << "nobody sees the one far away";
}

TEST_F(Skills, LightningStrikesAsManyAsItIsTold)
{
    Begin(R"({"id": "None"})", {{0, 0}}, {{200, 0}, {200, 100}, {200, 200}, {200, 300}});
    auto countStruck = [this] {
        Seconds(2.5f);
        long struck = std::ranges::count_if(battle->enemyList, [](Enemy* enemy) { return enemy->hp < 1000; });
        for (Enemy* enemy : battle->enemyList)
            enemy->hp = 1000;
        return struck;
    };
    battle->TargetLightning(foe(1), true);
    battle->CallLightning(3, false, false);
    EXPECT_EQ(countStruck(), 0) << "without rain";
    battle->LightningEnemy(foe(0), true);
    battle->LightningEnemy(foe(2), true);
    EXPECT_EQ(countStruck(), 2);

    Explore().weather = eWeather::RAIN;
    battle->TargetLightning(foe(1), true);
    battle->CallLightning(3, false, false);
    EXPECT_EQ(countStruck(), 3);
    battle->CallLightning(3, true, false);
    EXPECT_EQ(countStruck(), 1);
    battle->CallLightning(9, false, false);
    EXPECT_EQ(countStruck(), 4) << "one hasn't come in yet";
}

TEST_F(Skills, GhostsComeAgainWhenTheFirstHasGone)
{
    PutRows("StageTable", R"({"id": "dark", "stageTimes": [0], "wave1List": ["foes"], "allowEvil": true})");
    Explore().weather = eWeather::EVIL;
    Begin(R"({"id": "None"})", {{0, 0}, {0, 100}}, {{300, 0}});
    battle->currentBattleStagedata = GameDataManager::Instance().GetStageData("dark", true);
    OriginalGameData_PlayerData rules = *run->playerData;
    rules.evil_count = 2;
    rules.value_evil_startprieod = rules.value_evil_period = {0.1f, 0.1f};
    battle->ghosts.Schedule(rules);
    run->playerData = std::make_shared<OriginalGameData_PlayerData>(rules);
    Seconds(0.2f);
    EXPECT_EQ(battle->arrowList.size(), 2u);
    EXPECT_EQ(battle->ghosts.Left(), 1);
    ASSERT_TRUE(host->StepUntil([this] { return battle->ghosts.Left() == 0; }, 10));
    EXPECT_GT(LostByMen()[0], 0) << "the second volley comes before the first has struck";
    EXPECT_GT(LostByMen()[1], 0);
}

TEST_F(Skills, AListOfSoundsPlaysInTurnAndOnceInAStep)
{
    BattleSounds sounds;
    const std::vector<std::string> turns{"#turns", "A", "B"};
    for (const char* next : {"A", "B", "A"})
        EXPECT_EQ(sounds.Choose(turns), next);
    EXPECT_TRUE(sounds.Play("A"));
    EXPECT_FALSE(sounds.Play("A"));
    sounds.BeginStep();
    EXPECT_TRUE(sounds.Play("A"));
}

TEST_F(Skills, ManyWhoParryShareOneChargeAndEachFoeIsParriedOnce)
{
    Begin(R"({"id": "None"})", {{0, 0}, {0, 60}}, {{30, 0}, {30, 60}});
    const int charges = battle->parrying.AbleCount();
    battle->RequestEnemyParrying(man(0));
    battle->RequestEnemyParrying(man(1));
    battle->RequestEnemyParrying(man(0));
    host->Step();
    EXPECT_EQ(battle->parrying.AbleCount(), charges - 1);
    EXPECT_EQ(battle->parrying.LogCount(), 1);
    EXPECT_FALSE(battle->IsAbleParraying());
    EXPECT_EQ(LostByFoes(), (Losses{5, 5}));
    Seconds(GameProcess::playerData().parryingAddCountTime + 0.1f);
    EXPECT_EQ(battle->parrying.AbleCount(), charges);
}

TEST_F(Skills, ARelicThatWouldReachNobodyIsKept)
{
    using enum GameProcess::RelicState;
    Begin(R"({"id": "None"})", {{0, 0}}, {{300, 0}});
    auto check = [this](const char* relic, GameProcess::RelicState state) {
        SCOPED_TRACE(relic);
        run->AddRelic(relic, false, true);
        EXPECT_EQ(battle->StateOfRelic(*run->relicDict[relic]), state);
        if (state != Ready)
        {
            EXPECT_FALSE(battle->UseRelic(relic));
            EXPECT_TRUE(run->hasRelic(relic));
        }
    };
    check("Relic_SaltPouch", LacksFoes);    // no undead
    check("Relic_FarGlass", LacksSoldiers); // no archers
    check("Relic_RedThread", LacksWounded);
    check("Relic_StormGlass", Ready);
    check("Relic_WolfTooth", Ready);
    man().SetHP(10);
    check("Relic_RedThread", Ready);
    check("Relic_SlowSand", Ready);
    foe().SetState(eEnemyState_Type::SHIELD);
    check("Relic_SlowSand", LacksFoes); // a raised shield wards it off
    check("Relic_StormGlass", Ready);
    foe().spawnScreenOut = true;
    check("Relic_StormGlass", LacksFoes);
    check("Relic_EmberHorn", Ready);
    man().SetBackAction(true);
    check("Relic_FoxMask", LacksSoldiers); // they run already
    man().SetBackAction(false);
    man().Kill(false);
    check("Relic_FoxMask", LacksSoldiers);
    check("Relic_WolfTooth", LacksSoldiers);
    check("Relic_EmberHorn", Ready);
}

TEST_F(Skills, ARelicChoosesThoseOnWhomItTells)
{
    PutRows("EnemyTable", R"({"id": "Damp", "prefab": "Enemy", "animSkeleton": "raider", "hp": 1000, "size": 20,
                              "fireTime_LastMul": 0})");
    PutRows("EnemyStateTable", R"({"enemyID": "Damp", "enum_state": "DEFAULT"})");
    std::string damp;
    for (int i = 0; i < 8; ++i)
        damp += R"({"id": "foes", "enemyID": "Damp", "x": 100, "y": )" + std::to_string(40 * i - 160) + "}, ";
    PutRows("StageSpawnInfoTable", damp.substr(0, damp.size() - 2));
    Begin(R"({"id": "None"})", {{-200, 0}}, {{200, 0}, {200, 100}, {200, -100}, {150, 150}});
    run->AddRelic("Relic_BlackCandle", false, true);
    const PlayData_Relic& candle = *run->relicDict["Relic_BlackCandle"];
    battle->UseSkill_Relic("relic_blaze", *candle.originalGameData);
    host->Step();
    EXPECT_EQ(std::ranges::count_if(battle->enemyList,
                                    [](const Enemy* enemy) { return enemy->isStatusEffect(eStatusEffect::FIRE); }),
              4);
    for (Enemy* enemy : std::vector(battle->enemyList))
        if (enemy->fireTime_LastMul() > 0)
            enemy->spawnScreenOut = true;
    EXPECT_EQ(battle->StateOfRelic(candle), GameProcess::RelicState::LacksFoes);
}

TEST_F(Skills, TheStagCrownThrowsBackWhomItHits)
{
    Begin(R"({"id": "None"})", {{0, 0}}, {{200, 0}, {200, 100}, {200, -100}});
    run->AddRelic("Relic_StagCrown", false, true);
    ASSERT_TRUE(battle->UseRelic("Relic_StagCrown"));
    Seconds(0.4f);
    for (int i = 0; i < 3; ++i)
        EXPECT_GT(foe(i).object->LocalPosition().x, 240) << i;
}

TEST_F(Skills, TheIronWickGivesBackTheArrowsThatWereShot)
{
    Begin(R"({"id": "None"})", {{0, 0}}, {{300, 0}});
    const int fire = run->arrow_fire(), thunder = run->arrow_thunder();
    struct Case
    {
        int shotFire, shotThunder, fire, thunder;
    };
    for (const Case& each : {Case{3, 0, 2, 0}, Case{1, 1, 1, 1}, Case{2, 3, 0, 2}, Case{1, 0, 1, 0}})
    {
        run->SetArrow_fire(fire);
        run->SetArrow_thunder(thunder);
        run->AddRelic("Relic_IronWick", false, true);
        run->relicDict["Relic_IronWick"]->useInBattle = false;
        battle->useArrow_Fire = each.shotFire;
        battle->useArrowThunder = each.shotThunder;
        ASSERT_TRUE(battle->UseRelic("Relic_IronWick"));
        EXPECT_EQ(run->arrow_fire(), fire + each.fire);
        EXPECT_EQ(run->arrow_thunder(), thunder + each.thunder);
    }
}

TEST_F(Skills, ARelicThatHelpsInAFightIsSpentWhateverItAsksForOnTheRoad)
{
    PutRows("RelicTable", R"({"id": "flask", "inBattle": true, "enum_condition_use": "HP0",
                              "unitBuffs": ["Buff_WolfTooth"], "unitBufftimes": [15], "skillTaragetExeucteProb": 1})");
    Begin(R"({"id": "None"})", {{0, 0}}, {{300, 0}});
    run->AddRelic("flask", false, true);
    ASSERT_FALSE(run->relicDict["flask"]->IsAble());
    EXPECT_TRUE(battle->UseRelic("flask"));
    EXPECT_FALSE(run->hasRelic("flask"));
}

TEST_F(Skills, ARelicNeedsNoButton)
{
    Begin(R"({"id": "None"})", {{0, 0}}, {{300, 0}});
    for (const char* relic : {"Relic_RedThread", "Relic_RedThread", "Relic_IronWick"})
        run->AddRelic(relic, false, true);
    man().SetHP(10);
    EXPECT_FALSE(battle->UseRelic("Relic_IronWick")) << "no arrow was shot that it could give back";
    EXPECT_TRUE(battle->UseRelic("Relic_RedThread"));
    EXPECT_GT(man().hp, 10);
    EXPECT_FALSE(battle->UseRelic("Relic_RedThread")) << "one for each battle";
    EXPECT_EQ(run->relicDict["Relic_RedThread"]->count, 1);
    EXPECT_EQ(battle->useRelicList.size(), 1u);
}
