#include "analytics/AnalyticsGate.h"
#include "analytics/BattleEvents.h"
#include "battle/BattleFixture.h"
#include "enemies/Enemy.h"
#include "engine/services/Analytics.h"
#include "gamedata/OriginalGameData_Enemy.h"

#include <algorithm>

using Texts = std::vector<std::string>;

class BattleEventsTest : public BattleFixture
{
protected:
    void SetUp() override
    {
        AnalyticsGate::firebaseInit = true;
        GameAnalytics().listener = [this](std::string_view name, const auto& parameters) {
            std::string& keys = events.emplace_back(std::string(name) + ":");
            for (const AnalyticsParameter& parameter : parameters)
            {
                keys += " " + parameter.name;
                if (const auto* text = std::get_if<std::string>(&parameter.value))
                    texts[parameter.name] = *text;
            }
        };
        StartRun({"Unit_Swordsman", "Unit_Swordsman", "Unit_Archer", "Unit_Archer"});
    }
    void TearDown() override
    {
        AnalyticsGate::firebaseInit = false;
        GameAnalytics().listener = {};
    }
    void Log_FireBase_BattleStart() override { BattleEvents::Log_FireBase_BattleStart(*battle); }
    void Log_FireBase_BattleResult(bool win) override { BattleEvents::Log_FireBase_BattleResult(*battle, win); }

    Texts events;
    std::map<std::string, std::string> texts; // the last value of each key
};

TEST_F(BattleEventsTest, ComeOnceAtTheStartAndTwiceAtTheEnd)
{
    StartFight("moor_01");
    ASSERT_TRUE(StepToEnd());
    const std::string soldiers = " unitdesc_0 unitdesc_1 unitdesc_2 unitdesc_3";
    const std::string course = " weather wave useSkill_Thunder useSkill_Fire usePotion";
    EXPECT_EQ(
        events,
        (Texts{"BattleStart: replayCount chapter currentSite stage" + course + soldiers + " upgrade ver relic mode",
               "BattleResult: replayCount result chapter currentSite stage playtime" + course + soldiers +
                   " upgrade ver relic mode",
               "BattleResult: replayCount result chapter currentSite stage playtime totalDamage "
               "totalDamage_militiaShield totalDamage_militiaNoShield totalCount totalCount_militiaShield "
               "totalCount_militiaNoShield parryingSuccessCount"}));
}

// Whoever fell after the player had given up is found, too.
TEST_F(BattleEventsTest, TellWhatHasBecomeOfEachSoldier)
{
    StartFight("moor_01");
    std::vector<Unit*> party = battle->battleUnitList;
    ASSERT_EQ(party.size(), 4u);
    std::ranges::sort(party, {}, &Unit::playDataUniqueID); // as the run lists them
    battle->log = {};
    Enemy& foe = *battle->enemyList.front();
    foe.state = eEnemyState_Type::DEFAULT;
    party[0]->state = eUnitState_Type::SHIELD;
    battle->LogUnitDamage(&foe, 5, *party[0]);
    party[0]->state = eUnitState_Type::DEFAULT;
    battle->LogUnitDamage(&foe, 7, *party[0]);
    battle->LogUnitDamage(&foe, 0, *party[0]);
    foe.state = eEnemyState_Type::RUSH;
    battle->LogUnitDamage(&foe, 11, *party[2]);
    battle->LogUnitDamage(nullptr, 2, *party[2]);

    party[0]->hp = 3;
    party[1]->hp = 4;
    battle->battleUnitList = {party[0]};
    battle->runaway_unitList = {party[1]};
    battle->dead_unitList = {party[2]};
    battle->dead_unitList2 = {party[3]};
    LogCapture log;
    Log_FireBase_BattleResult(false);
    EXPECT_EQ(log.Count("숫자안맞음"), 0);

    const auto line = [&](int soldier, std::string_view kind, int hp, std::string_view mark) {
        const PlayData_Unit& unit = *run->unitList[static_cast<std::size_t>(soldier)];
        const int max = party[static_cast<std::size_t>(soldier)]->maxHP();
        return Format("{0} {1} : {2}/{3}{4}    {5}->{2}", kind, unit.originalGameData->name, hp, max, mark, unit.mHP);
    };
    EXPECT_EQ(texts["unitdesc_0"], line(0, "근접", 3, ""));
    EXPECT_EQ(texts["unitdesc_1"], line(1, "근접", 4, " *** 도망 ***"));
    EXPECT_EQ(texts["unitdesc_2"], line(2, "궁병", 0, " [사망]"));
    EXPECT_EQ(texts["unitdesc_3"], line(3, "궁병", 0, " [사망2]"));
    const std::string id = foe.originalEnemyData->id;
    EXPECT_EQ(texts["totalDamage"], id + ",12," + id + "_rush,11,none,2");
    EXPECT_EQ(texts["totalCount"], id + ",2," + id + "_rush,1,none,1");
    EXPECT_EQ(texts["totalDamage_militiaShield"], id + ",5");
    EXPECT_EQ(texts["totalDamage_militiaNoShield"], id + ",7");

    const std::string text = battle->GetBattleLogText(false);
    for (int soldier = 0; soldier < 4; ++soldier)
        EXPECT_NE(text.find("\n" + texts["unitdesc_" + ToText(soldier)] + "[" +
                            ToText(run->unitList[static_cast<std::size_t>(soldier)]->uniqueID) + "]"),
                  std::string::npos)
            << text;
}
