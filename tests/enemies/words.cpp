#include "enemies/EnemyField.h"

#include "engine/draw/Figure.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

// The words over a foe: what is announced comes, and nothing is asked for longer than it helps.

class EnemyWords : public EnemyField
{
protected:
    static bool Says(const Enemy& foe, std::string_view text = "")
    {
        const Label& words = *foe.Texts()[0];
        return words.IsEnabled() && (text.empty() ? !words.Text().empty() : words.Text() == text);
    }
    static std::string Text(std::string_view key) { return GameDataManager::Instance().GetText(key); }
    void MeetSoldier() { battle->battleUnitList.at(0)->object->SetLocalPosition({-50, 0}); }
    void Throws(const std::string& seconds)
    {
        PutRows("EnemyActionPatternTable", R"({"EnemyID": "foe", "executeSkillList_Order":
            ["wait", ")" + seconds + R"(", "0", "throw", "0.02", "0", "still", "2", "0"]})");
        PutRows("EnemySkillTable", R"({"id": "wait"}, {"id": "still", "enum_targetType": "THIS", "buffs": ["still"]},
            {"id": "throw", "enum_targetType": "UNIT_FAR", "projectileID": "FoeAxe", "delayExecuteSkill": 1,
             "prevViewText": "foe_axe"})");
        PutRows("EnemyBuffTable", R"({"id": "still", "changeValueNames": ["attackSpeed_LastMul"],
            "changeValueOverlaps": ["REPLACE"], "changeValue": [0]})");
    }
};

TEST_F(EnemyWords, ABlowIsAnnouncedOnlyIfItComes)
{
    PutFoe("foe", R"("attack": 1, "attackSpeed": 2.2, "range": 50, "minWaitAttackTime": 0.4)",
           {{"DEFAULT", R"("attackReadyText": "foe_swing")"}});
    Throws("3.7");
    Begin({"Unit_Swordsman"});
    battle->battleUnitList[0]->SetHP(1000);
    MeetSoldier();
    const Enemy& foe = Put("foe");
    int announced = 0;
    for (; announced < 4; ++announced)
    {
        ASSERT_TRUE(host->StepUntil([&] { return Says(foe, Text("foe_swing")); }, 15));
        const int blows = foe.attackCount;
        ASSERT_TRUE(host->StepUntil([&] { return !Says(foe, Text("foe_swing")); }, 5));
        EXPECT_EQ(foe.attackCount, blows + 1) << announced;
    }
}

TEST_F(EnemyWords, WhoseManIsGoneFallsSilent)
{
    PutFoe("foe", R"("attack": 1, "attackSpeed": 2, "range": 50, "moveSpeed": 20)",
           {{"DEFAULT", R"("attackReadyText": "foe_swing")"}});
    Begin({"Unit_Swordsman"});
    MeetSoldier();
    const Enemy& foe = Put("foe");
    ASSERT_TRUE(host->StepUntil([&] { return Says(foe); }, 5));
    battle->battleUnitList[0]->object->SetLocalPosition({-280, 0});
    Seconds(1.2f);
    EXPECT_FALSE(Says(foe));
}

TEST_F(EnemyWords, AThrowIsAnnouncedUntilItHasHit)
{
    PutFoe("foe", R"("attack": 1, "range": 50)");
    Throws("0.1");
    Begin({"Unit_Swordsman"});
    battle->battleUnitList[0]->object->SetLocalPosition({-280, 0});
    const Enemy& foe = Put("foe", 100);
    ASSERT_TRUE(host->StepUntil([&] { return !battle->arrowList.empty(); }, 5));
    host->Step(20);
    EXPECT_TRUE(Says(foe, Text("foe_axe")));
    ASSERT_TRUE(host->StepUntil([&] { return battle->arrowList.empty(); }, 5));
    host->Step(2);
    EXPECT_FALSE(Says(foe));
}

TEST_F(EnemyWords, WhoIsKeptFromStrikingDoesNotAskForShieldsAllTheTime)
{
    PutFoe("foe", R"("attack": 1, "attackSpeed": 2, "range": 80, "minWaitAttackTime": 0.8)",
           {{"DEFAULT", R"("attackReadyText": "foe_swing", "sufferKnockbackWeight": 0.1)"}});
    Begin({"Unit_Swordsman"});
    MeetSoldier();
    Enemy& foe = Put("foe");
    ASSERT_TRUE(host->StepUntil([&] { return Says(foe); }, 5));
    float said = 0, longest = 0; // seconds
    for (float time = 0; time < 12; time += 0.3f)
    {
        foe.KnockBackAndStun({1, 0}, 0, 1);
        Seconds(0.3f);
        said = Says(foe) ? said + 0.3f : 0;
        longest = std::max(longest, said);
    }
    EXPECT_EQ(foe.attackCount, 0);
    EXPECT_LT(longest, 4);
}

// The next blow, then what somebody is about to do, then what is always so
TEST_F(EnemyWords, OneThingIsSaidAtATime)
{
    for (const char* foe : {"late", "soon", "caller", "sleeper"})
        PutFoe(foe);
    PutRows("EnemyActionPatternTable",
            R"({"EnemyID": "late", "executeSkillList_Order": ["late", "9", "0"]},
               {"EnemyID": "soon", "executeSkillList_Order": ["soon", "9", "0"]},
               {"EnemyID": "caller", "executeSkillList_Order": ["call", "9", "0"]},
               {"EnemyID": "sleeper", "executeSkillList_Order": ["sleep", "9", "0"]})");
    PutRows("EnemySkillTable",
            R"({"id": "late", "enum_targetType": "UNIT_ALL", "delayExecuteSkill": 2, "prevViewText": "foe_quake"},
               {"id": "soon", "enum_targetType": "UNIT_ALL", "delayExecuteSkill": 1, "prevViewText": "foe_fog"},
               {"id": "call", "enum_targetType": "NONE", "delayExecuteSkill": 3, "prevViewText": "foe_bell"},
               {"id": "sleep", "enum_targetType": "THIS", "buffs": ["sleep"]})");
    PutRows("EnemyBuffTable", R"({"id": "sleep", "alwaysText": "foebuff_sleep"})");
    Begin();
    const std::array foes{&Put("sleeper", 0, 100), &Put("caller"), &Put("late", 0, 50), &Put("soon", 0, -50)};
    for (std::size_t next = foes.size(); next-- > 0; Seconds(1))
    {
        Seconds(next == 3 || next == 0 ? 0.5f : 0);
        for (std::size_t i = 0; i < foes.size(); ++i)
            EXPECT_EQ(Says(*foes[i]), i == next) << i << " beside " << next;
    }
}

TEST_F(EnemyWords, WhoHasFallenLeavesTheWordToOthers)
{
    for (const char* foe : {"late", "soon"})
        PutFoe(foe);
    PutRows("EnemyActionPatternTable",
            R"({"EnemyID": "late", "executeSkillList_Order": ["late", "9", "0"]},
               {"EnemyID": "soon", "executeSkillList_Order": ["soon", "9", "0"]})");
    PutRows("EnemySkillTable",
            R"({"id": "late", "enum_targetType": "UNIT_ALL", "delayExecuteSkill": 3, "prevViewText": "foe_quake"},
               {"id": "soon", "enum_targetType": "UNIT_ALL", "delayExecuteSkill": 2, "prevViewText": "foe_fog"})");
    Begin();
    run->Upgrade("poison", 1, true, true);
    const Enemy& late = Put("late", 0, 50);
    Enemy& soon = Put("soon", 0, -50);
    Seconds(0.5f);
    ASSERT_TRUE(Says(soon) && !Says(late));
    soon.AddStatusEffect(eStatusEffect::FIRE, 60, eStatusEffect_Overlapping::MAX, false);
    soon.SetDamage(1000, eStatusEffect::NONE, true);
    host->Step(3);
    ASSERT_TRUE(soon.checkCoWaitAndProcessKill) << "it only waits to burst";
    EXPECT_TRUE(Says(late) && !Says(soon));
}

// Only words that are said explain why shields go up.
TEST_F(EnemyWords, WhoIsTooEarlyForAThrowSeesItWhateverOthersKeepToThemselves)
{
    withScreen = true;
    PutFoe("foe", R"("range": 50)");
    PutFoe("late");
    PutRows("EnemyActionPatternTable", R"({"EnemyID": "foe", "executeSkillList_Order": ["throw", "9", "0"]},
                                          {"EnemyID": "late", "executeSkillList_Order": ["late", "9", "0"]})");
    PutRows("EnemySkillTable", R"({"id": "throw", "enum_targetType": "UNIT_FAR", "projectileID": "FoeAxe",
                                   "delayExecuteSkill": 2, "prevViewText": "foe_axe"},
        {"id": "late", "enum_targetType": "UNIT_ALL", "delayExecuteSkill": 3, "prevViewText": "foe_quake"})");
    Begin();
    battle->battleUnitList[0]->object->SetLocalPosition({-100, 0});
    const Enemy &foe = Put("foe", 100), &late = Put("late", 100, 80);
    ASSERT_TRUE(host->StepUntil([&] { return battle->ring.Seconds() < 0.45f; }, 5));
    ASSERT_TRUE(Says(foe) && !Says(late));
    battle->GiveOrder(eUnit_Type::MILITIA, eUnitState_Type::SHIELD);
    EXPECT_EQ(battle->parryMissed->Alpha(), 1);
}

TEST_F(EnemyWords, WhatShieldsHaveToTakeShowsWhenItFalls)
{
    PutFoe("foe", R"("attack": 1, "attackSpeed": 2.2, "range": 50)",
           {{"DEFAULT", R"("attackReadyText": "foe_swing")"}});
    Throws("3.7");
    Begin({"Unit_Swordsman"});
    battle->battleUnitList[0]->SetHP(1000);
    MeetSoldier();
    const Enemy& foe = Put("foe");
    const Object& sign = *foe.Texts()[0]->object->Children().at(0);
    const Sprite& ring = *sign.Children().at(0)->Get<Sprite>();
    ASSERT_TRUE(host->StepUntil([&] { return sign.IsActive(); }, 5));
    EXPECT_LT(ring.FillAmount(), 0.1f);
    ASSERT_TRUE(host->StepUntil([&] { return ring.FillAmount() > 0.95f; }, 2));
    EXPECT_EQ(foe.attackCount, 0);
    Seconds(0.1f);
    EXPECT_EQ(foe.attackCount, 1);
    ASSERT_TRUE(host->StepUntil([&] { return Says(foe, Text("foe_axe")); }, 5));
    host->Step();
    EXPECT_FALSE(sign.IsActive()) << "a throw has its ring";
}

TEST_F(EnemyWords, WhoSpeaksHidesNobodysFace)
{
    withScreen = true;
    PutFoe("idler");
    PutFoe("foe");
    PutRows("EnemyActionPatternTable", R"({"EnemyID": "foe", "executeSkillList_Order": ["quake", "9", "0"]})");
    PutRows("EnemySkillTable", R"({"id": "quake", "enum_targetType": "UNIT_ALL", "delayExecuteSkill": 3,
                                   "prevViewText": "foe_quake"})");
    Begin();
    for (const float behind : {40.0f, 70.0f, 100.0f})
    {
        const std::array others{&Put("idler", -20, behind - 60), &Put("idler", 60, behind - 20)};
        Enemy& foe = Put("foe", 0, -60);
        Seconds(1);
        ASSERT_TRUE(Says(foe, Text("foe_quake")));
        const Label& words = *foe.Texts()[0];
        const Object& sign = *words.object->Children().at(0);
        ASSERT_TRUE(sign.IsActive());
        const Vec2 said = words.object->Position().XY() + words.Offset(), size = sign.Get<Sprite>()->Size();
        for (const Enemy* other : others)
        {
            const Vec2 face = other->gauges->object->Position().XY() - Vec2(0, 20),
                       toSign = sign.Position().XY() - face;
            EXPECT_FALSE(std::abs(said.x - face.x) < words.PrintedWidth() / 2 && std::abs(said.y - face.y) < 12)
                << behind;
            EXPECT_FALSE(std::abs(toSign.x) < size.x / 2 && std::abs(toSign.y) < size.y / 2) << behind;
        }
        EXPECT_LT((said - foe.gauges->object->Position().XY()).Length(), 180) << "it is still his";
        for (Enemy* enemy : {others[0], others[1], &foe})
            enemy->Kill(true, true, false);
        Seconds(1);
    }
}

TEST_F(EnemyWords, ANameIsSeenOverItsOwnerAlone)
{
    withScreen = true;
    PutFoe("idler");
    PutFoe("foe");
    PutRows("EnemyBuffTable", R"({"id": "name", "alwaysText": "foebuff_sleep"})");
    Begin();
    Enemy& foe = Put("foe");
    foe.AddBuff(nullptr, &foe, "name", 100);
    Seconds(1);
    ASSERT_TRUE(Says(foe));
    Enemy& behind = Put("idler", -24, 40);
    Seconds(1);
    EXPECT_FALSE(Says(foe)) << "it would name the one behind";
    behind.Kill(true, true, false);
    Seconds(2);
    EXPECT_TRUE(Says(foe));
}

TEST_F(EnemyWords, WhoSpeaksLeavesTheBandItsLantern)
{
    withScreen = true;
    PutFoe("foe");
    PutRows("EnemyActionPatternTable", R"({"EnemyID": "foe", "executeSkillList_Order": ["quake", "9", "0"]})");
    PutRows("EnemySkillTable", R"({"id": "quake", "enum_targetType": "UNIT_ALL", "delayExecuteSkill": 3,
                                   "prevViewText": "foe_quake"})");
    Begin({"Unit_Captain"});
    Unit& captain = *battle->battleUnitList.at(0);
    const Enemy& foe = Put("foe", -20, 0);
    Seconds(1);
    const Label& words = *foe.Texts()[0];
    for (const float x : {0, 40, 80, 120})
    {
        captain.object->SetLocalPosition({x, -20});
        host->Step(20);
        ASSERT_TRUE(Says(foe));
        const Vec2 flame = captain.anim2_Upper->BonePosition("light").XY();
        const Vec2 way = words.object->Position().XY() + words.Offset() - flame;
        EXPECT_FALSE(std::abs(way.x) < words.PrintedWidth() / 2 && std::abs(way.y) < 12) << x;
    }
}

TEST_F(EnemyWords, ACallTakesTheTimeThatIsLeftAndGivesItBackIfItIsPrevented)
{
    PutFoe("caller");
    PutRows("EnemyActionPatternTable", R"({"EnemyID": "caller", "executeSkillList_Order": ["call", "9", "0"]})");
    PutRows("EnemySkillTable", R"({"id": "call", "enum_targetType": "NONE", "delayExecuteSkill": 3, "nextWave": true,
                                   "prevViewText": "foe_horn"})");
    PutRows("StageTable", R"({"id": "two", "stageTimes": [100, 0], "wave1List": ["far"], "wave2List": ["far"]})");
    Begin({"Unit_Captain"}, "two");
    Sprite& bar = Object::Create("bar", Object::Create("frame"))->Add<Sprite>();
    battle->sprite_StageTime = &bar;
    for (const bool isPrevented : {true, false})
    {
        Enemy& caller = Put("caller");
        Seconds(2);
        EXPECT_TRUE(Says(caller, Text("foe_horn")));
        EXPECT_LT(bar.FillAmount(), 0.4f);
        if (isPrevented)
            caller.Kill(true, true, false);
        Seconds(2);
        EXPECT_EQ(battle->currentWave, isPrevented ? 1 : 2);
        EXPECT_EQ(bar.FillAmount() > 0.9f, isPrevented);
    }
    ASSERT_TRUE(host->StepUntil([&] { return !battle->pause(); }, 20));
    const Enemy& inVain = Put("caller");
    Seconds(1);
    EXPECT_FALSE(Says(inVain)) << "nobody is left to come";
}
