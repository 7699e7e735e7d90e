#include "battle/BattleFixture.h"

#include "battle/InputManager.h"
#include "battle/hud/KeptTap.h"
#include "battle/hud/UIRelicButton.h"
#include "battle/hud/UISkills2Info.h"
#include "enemies/Enemy.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/SpriteRange.h"
#include "gamedata/OriginalGameData_EnemyActionPattern.h"
#include "gamedata/OriginalGameData_EnemySkill.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Projectile.h"
#include "projectiles/ArrowGhost4.h"

#include <algorithm>
#include <utility>

// The battle's screen follows the battle, and its buttons reach it.
TEST_F(BattleFixture, TheScreenShowsWavesScenesAndTheEmptyField)
{
    PutRows("StageTable", R"({"id": "calm", "stageTimes": [10, 0], "wave1List": ["far"], "startText_Wave2": "More!"})");
    PutRows("StageSpawnInfoTable", R"({"id": "far", "enemyID": "Enemy_Raider", "x": 3000})");
    withScreen = true;
    StartRun({"Unit_Captain"});
    run->SetBattleSlotUnitAndCallCount("swordman", 1);
    GameDataManager::Instance().selectLanguage = eLanguages::ENGLISH;
    StartBattle("calm");
    EXPECT_TRUE(battle->hudCover->object->IsActive()) << "nobody presses what can't be used";
    ASSERT_TRUE(host->StepUntil([this] { return !battle->pause(); }));
    host->Step(250);
    EXPECT_EQ(battle->panel_UI->Alpha(), 1);
    EXPECT_FALSE(battle->hudCover->object->IsActive());
    EXPECT_NEAR(battle->sprite_StageTime->FillAmount(), 0.5f, 0.01f);

    ASSERT_TRUE(host->StepUntil([this] { return battle->viewNextWaveDirection; }, 6));
    EXPECT_TRUE(battle->hudCover->object->IsActive()) << "nobody presses what can't be used";
    EXPECT_TRUE(battle->label_NextWave2->object->IsActive() && !battle->label_NextWave->object->IsActive());
    EXPECT_EQ(battle->label_NextWave2->Text(), "More!");
    ASSERT_TRUE(host->StepUntil([this] { return !battle->pause(); }, 6));
    EXPECT_FALSE(battle->label_NextWave2->object->IsActive());

    battle->battleUnitList[0]->Kill(false);
    ASSERT_TRUE(host->StepUntil([this] { return battle->unit0Window->IsActive(); }, 1));
    EXPECT_EQ(battle->label_Unit0RetreatInfo->Text(),
              "Retreat now, and Mara will not come back.\nWhoever you call can carry them out.");
    EXPECT_EQ(battle->unit0Panel->object->Child("unit0Text")->Get<Label>()->Text(),
              "Retreat now, and the journey ends.\nCall your reserves in.");
    host->Click("unit0Window_RetreatButton");
    EXPECT_FALSE(battle->unit0Retreat) << "nobody has read it yet";
    host->Step(60);
    EXPECT_TRUE(host->Click("unit0Window_RetreatButton"));
    EXPECT_TRUE(StepToEnd(1));
    GameDataManager::Instance().selectLanguage = eLanguages::KOREAN;
}

// A scene plays to its end without him, the fight doesn't.
TEST_F(BattleFixture, NobodyFightsWhoLooksAtAnotherWindow)
{
    PutRows("StageTable", R"({"id": "two", "stageTimes": [2, 0], "wave1List": ["far"], "wave2List": ["far"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "far", "enemyID": "Enemy_Raider", "x": 3000})");
    StartRun({"Unit_Captain"});
    StartBattle("two");
    for (const int scene : {1, 2})
    {
        host->Focus(false);
        host->Step();
        EXPECT_EQ(menus, scene - 1);
        ASSERT_TRUE(host->StepUntil([&] { return menus == scene; }, 10));
        EXPECT_LT(battle->stageTime, 0.2f);
        host->Focus(true);
        ASSERT_TRUE(host->StepUntil([this] { return battle->viewNextWaveDirection; }, 3) || scene == 2);
    }
}

TEST_F(BattleFixture, ARingTellsWhenToRaiseTheShields)
{
    PutRows("StageTable", R"({"id": "toll", "stageTimes": [0], "wave1List": ["toll"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "toll", "enemyID": "Enemy_Raider", "x": 3000})");
    withScreen = true;
    StartRun({"Unit_Captain"});
    StartFight("toll");
    host->Step(2);
    EXPECT_FALSE(battle->parryReady->object->IsActive());
    Enemy& raider = *battle->enemyList[0];
    raider.SetState(eEnemyState_Type::RUSH);
    raider.object->SetLocalPosition(battle->battleUnitList[0]->object->LocalPosition() + Vec3(160, 0));
    host->Step(2);
    EXPECT_TRUE(battle->parryReady->object->IsActive()) << "a charge comes near";
    ASSERT_TRUE(battle->ring.OnGround());
    EXPECT_EQ(battle->ring.OnGround()->object->LocalPosition(), battle->battleUnitList[0]->object->LocalPosition());
    const float wide = battle->parryReady->object->LocalScale().x;
    battle->GiveOrder(eUnit_Type::MILITIA, eUnitState_Type::SHIELD);
    host->Step(5);
    EXPECT_EQ(battle->parrying.LogCount(), 0) << "too early";
    EXPECT_TRUE(battle->parryReady->object->IsActive()) << "they can be raised anew";
    EXPECT_LT(battle->parryReady->object->LocalScale().x, wide);
    ASSERT_TRUE(host->StepUntil([this] { return battle->parryReady->object->LocalScale().x <= 1; }, 1));
    battle->GiveOrder(eUnit_Type::MILITIA, eUnitState_Type::SHIELD);
    host->Step(2);
    EXPECT_EQ(battle->parrying.LogCount(), 1) << "it had closed";
    EXPECT_FALSE(battle->parryReady->object->IsActive() || battle->ring.OnGround()) << "they have to rest";
}

// A raider charges at Mara from the right.
class Rings : public BattleFixture
{
protected:
    void Begin(const std::vector<std::string>& party = {"Unit_Captain"}, int ironRims = 0)
    {
        PutRows("StageTable", R"({"id": "toll", "stageTimes": [0], "wave1List": ["toll"]})");
        PutRows("StageSpawnInfoTable", R"({"id": "toll", "enemyID": "Enemy_Raider", "x": 3000})");
        withScreen = true;
        StartRun(party);
        if (ironRims > 0)
            run->Upgrade("shield", ironRims, true, true);
        ASSERT_TRUE(StartFight("toll"));
        host->Step(2);
    }
    void LetCharge(int later = 0) // frames
    {
        Enemy& raider = *battle->enemyList[0];
        raider.SetState(eEnemyState_Type::RUSH);
        const float way = 330 + static_cast<float>(later) * kFixedStep * raider.moveSpeed();
        raider.object->SetLocalPosition(battle->battleUnitList[0]->object->LocalPosition() + Vec3(way, 0));
    }
    // The captain stands so far aside of its way.
    const Arrow* LetShootAtArcher(float aside)
    {
        Unit &captain = *battle->battleUnitList[1], &archer = *battle->battleUnitList[0];
        EXPECT_EQ(archer.type(), eUnit_Type::ARCHER);
        archer.object->SetLocalPosition({-250, -100});
        captain.object->SetLocalPosition({-100, -100 + aside});
        Enemy& foe = *battle->enemyList[0];
        foe.object->SetLocalPosition({250, -100});
        foe.hp = foe.maxHP(); // what is thrown back strikes it
        return battle->CreateProjectile(foe, archer, "FoeArrow");
    }
    void LetGhostStrike(Unit& unit)
    {
        auto* ghost = dynamic_cast<ArrowGhost4*>(battle->CreateProjectile_Ghost3(unit, unit.object->LocalPosition()));
        ghost->Preview(1);
        battle->CallInBattle(
            1, [ghost] { ghost->SetShootAbleParrying(); }, ghost->object);
    }
    void RaiseShields() { battle->GiveOrder(eUnit_Type::MILITIA, eUnitState_Type::SHIELD); }
    void Hammer(int times, int frames)
    {
        for (int i = 0; i < times; ++i)
        {
            RaiseShields();
            host->Step(frames);
        }
    }
    bool Show_RelicInBattle(const std::string& /*id*/, std::function<void()> /*yes*/,
                            std::function<void()> /*no*/) override
    {
        return true;
    }
    bool IsRingShown() const { return battle->parryReady->object->IsActive(); }
    bool HasRingClosed() const { return IsRingShown() && battle->parryReady->object->LocalScale().x <= 1; }
};

// Who presses slowly throws nothing back either once he has been at it for a while, whenever the charge comes.
TEST_F(Rings, WhoHammersTheShieldThrowsNothingBack)
{
    struct Case
    {
        int frames, before; // from one press to the next, and how many come before the charge
    };
    for (const auto& [frames, before] : {Case{7, 0}, {16, 0}, {24, 0}, {50, 5}, {100, 5}})
        for (int later = 0; later < (before > 0 ? frames : 1); later += 10)
        {
            SCOPED_TRACE(Format("{0} {1}", frames, later));
            Begin();
            Hammer(before, frames);
            LetCharge(later);
            const int health = battle->battleUnitList[0]->hp;
            for (int i = 0; i < 400 / frames && battle->battleUnitList[0]->hp == health; ++i)
                Hammer(1, frames);
            EXPECT_LT(battle->battleUnitList[0]->hp, health);
            EXPECT_EQ(battle->parrying.LogCount(), 0);
        }
}

// It frees them of what was parried before, but not of hammering.
TEST_F(Rings, WhatIsAnnouncedFindsOnlyCalmShieldsReady)
{
    for (const bool hammers : {false, true})
    {
        SCOPED_TRACE(hammers);
        Begin();
        if (hammers)
            Hammer(6, 50);
        Unit& captain = *battle->battleUnitList[0];
        Enemy& raider = *battle->enemyList[0];
        raider.object->SetLocalPosition(captain.object->LocalPosition() + Vec3(300, 0));
        battle->NoteAnnounced(*battle->CreateProjectile(raider, captain, "FoeArrow"));
        ASSERT_TRUE(host->StepUntil([&] { return captain.GetParryingAbleAndDis(false, true) != kNotSet; }, 2));
        RaiseShields();
        host->Step(2);
        EXPECT_EQ(battle->parrying.LogCount(), hammers ? 0 : 1);
    }
}

TEST_F(Rings, WhoWasTooEarlyOnceCanStillBeInTime)
{
    Begin();
    LetCharge();
    ASSERT_TRUE(host->StepUntil([this] { return battle->ring.Seconds() < 0.48f; }, 3));
    EXPECT_EQ(battle->parryMissed->Alpha(), 0);
    RaiseShields();
    EXPECT_EQ(battle->parryMissed->Alpha(), 1) << "he sees that it was too early,";
    EXPECT_GT(battle->parryMissed->object->LocalScale().x, 1) << "and by how much";
    ASSERT_TRUE(host->StepUntil([this] { return HasRingClosed(); }, 3));
    battle->parryMissed->SetAlpha(0);
    RaiseShields();
    host->Step(2);
    EXPECT_EQ(battle->parrying.LogCount(), 1);
    EXPECT_EQ(battle->parryMissed->Alpha(), 0);
}

TEST_F(Rings, WhoLetsTimePassSlowlyGainsNothing)
{
    Begin({"Unit_Captain", "Unit_Archer"});
    LetCharge();
    battle->enemyList[0]->object->SetLocalPosition(battle->battleUnitList[1]->object->LocalPosition() + Vec3(330, 0));
    ASSERT_TRUE(host->StepUntil([this] { return IsRingShown(); }, 3));
    battle->skill2Button1->OnClick_ViewSkills();
    const Unit& captain = *battle->battleUnitList[1];
    auto isNear = [&] { return battle->enemyList[0]->GetDistance(captain.object->LocalPosition()) < 50; };
    ASSERT_TRUE(host->StepUntil(isNear, 60));
    EXPECT_FALSE(IsRingShown()) << "nobody can throw it back now";
    RaiseShields();
    host->Step(2);
    EXPECT_EQ(battle->parrying.LogCount(), 0);
}

TEST_F(Rings, AppearAMomentAfterOneHasLookedRound)
{
    constexpr float kMoment = 0.2f;
    Begin({"Unit_Captain", "Unit_Archer"});
    for (const bool forRelics : {true, false})
    {
        SCOPED_TRACE(forRelics);
        auto press = [&] { forRelics ? battle->OnClickRelcPanel() : battle->skill2Button1->OnClick_ViewSkills(); };
        host->Step(100);
        press();
        host->Step(100);
        EXPECT_FALSE(battle->IsAbleParraying());
        press();
        host->Step(2);
        EXPECT_FALSE(battle->IsAbleParraying());
        Seconds(kMoment);
        EXPECT_TRUE(battle->IsAbleParraying());
    }
}

TEST_F(Rings, EachIronRimHurtsMore)
{
    for (const char* soldier : {"Unit_Captain", "Unit_Hanne"})
        for (int rims = 0, before = 0; rims <= 2; ++rims)
        {
            SCOPED_TRACE(Format("{0} {1}", soldier, rims));
            Begin({soldier}, rims);
            LetCharge();
            ASSERT_TRUE(host->StepUntil([this] { return HasRingClosed(); }, 3));
            const int health = battle->enemyList[0]->hp;
            RaiseShields();
            host->Step(3);
            const int hurt = health - battle->enemyList[0]->hp;
            EXPECT_GT(hurt, std::exchange(before, hurt));
        }
}

// In the menu, or when he is asked about a relic
TEST_F(Rings, WhoWaitsForHisMomentInAPauseMissesIt)
{
    for (const bool inMenu : {true, false})
    {
        SCOPED_TRACE(inMenu);
        Begin();
        run->AddRelic("Relic_WolfTooth", false, true);
        UIRelicButton& relic = *battle->battleSlot2aList[0];
        relic.Show_Relic("Relic_WolfTooth");
        LetCharge();
        ASSERT_TRUE(host->StepUntil([this] { return HasRingClosed(); }, 3));
        inMenu ? battle->OnClick_Config() : relic.OnClickSpawn();
        host->Step();
        RaiseShields();
        host->Step(2);
        EXPECT_EQ(battle->parrying.LogCount(), 0);
    }
}

TEST_F(Rings, CloseOnlyAboutWhoCanRaiseHisShield)
{
    Begin();
    Unit& captain = *battle->battleUnitList[0];
    LetCharge();
    ASSERT_TRUE(host->StepUntil([this] { return IsRingShown(); }, 3));
    captain.KnockBackAndStun({}, 0.6f, 0);
    ASSERT_TRUE(host->StepUntil([this] { return HasRingClosed(); }, 3));
    EXPECT_FALSE(captain.isStun());
    RaiseShields();
    host->Step(2);
    EXPECT_EQ(battle->parrying.LogCount(), 1);
}

TEST_F(Rings, CountForWhoIsPushedForABlink)
{
    Begin();
    LetCharge();
    ASSERT_TRUE(host->StepUntil([this] { return HasRingClosed(); }, 3));
    battle->battleUnitList[0]->KnockBackAndStun({0, 40}, 0, 1);
    ASSERT_TRUE(battle->battleUnitList[0]->isKnockBack());
    RaiseShields();
    Seconds(0.16f);
    EXPECT_EQ(battle->parrying.LogCount(), 1);
}

// Shields are free for what a great foe announces: nothing else gets a ring until then, and whatever was parried before
// doesn't count.
TEST_F(Rings, BelongToWhatIsAnnounced)
{
    PutRows("StageTable", R"({"id": "knives", "stageTimes": [0], "wave1List": ["knives"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "knives", "enemyID": "Enemy_KnifeDancer", "x": 200})");
    withScreen = true;
    StartRun({"Unit_Captain"});
    for (const bool isSpent : {false, true})
    {
        SCOPED_TRACE(isSpent);
        ASSERT_TRUE(StartFight("knives"));
        Unit& captain = *battle->battleUnitList[0];
        Enemy& dancer = *battle->enemyList[0];
        auto steps = [&](auto until) {
            return [&, until] {
                captain.hp = captain.maxHP();
                return until();
            };
        };
        ASSERT_TRUE(host->StepUntil(steps([&] { return dancer.AnnouncesThrow() && !IsRingShown(); }), 20));
        while (isSpent && battle->parrying.AbleCount() > 0)
        {
            battle->RequestProjectileParrying(captain);
            battle->parrying.Process(*battle);
        }
        const int before = battle->parrying.LogCount();
        const Arrow* arrow = battle->CreateProjectile(dancer, captain, "FoeArrow");
        while (std::ranges::count(battle->arrowList, arrow) > 0)
        {
            EXPECT_FALSE(IsRingShown());
            host->Step();
        }
        ASSERT_TRUE(host->StepUntil(steps([&] { return HasRingClosed(); }), 5));
        RaiseShields();
        host->Step(2);
        EXPECT_EQ(battle->parrying.LogCount(), before + 1);
    }
}

static std::vector<std::string> WhoThrowsAtMany()
{
    const GameDataManager& tables = GameDataManager::Instance();
    auto isFan = [&](const std::string& id) {
        const auto skill = tables.GetEnemySkill(id, false);
        const auto thrown = skill ? tables.GetProjectileData(skill->projectileID, false) : nullptr;
        return thrown && thrown->CanBeParried() && skill->targetMaxCount != 1;
    };
    std::vector<std::string> throwers;
    for (const auto& [id, row] : OrderedMap(tables.enemyDict))
        if (row->projectile_TargetCount > 1 ||
            std::ranges::any_of(tables.GetEnemyActionPatterns(id), [&](const auto& each) {
                return std::ranges::any_of(each->executeSkillList_Order, isFan);
            }))
            throwers.emplace_back(id);
    return throwers;
}

// However many stand there to be thrown at: what comes back hurts, but beats nobody.
TEST_F(Rings, DecideNoFightWithOnePress)
{
    constexpr float kMostOfLord = 0.2f, kMostOfOthers = 0.8f; // of its health
    GameDataManager::Instance().AllLoadGameDataTable(true);
    const std::vector<std::string> throwers = WhoThrowsAtMany();
    EXPECT_GE(throwers.size(), 8u);
    for (const std::string& foe : throwers)
    {
        PutRows("StageTable", Format(R"({"id": "{0}", "stageTimes": [0], "wave1List": ["{0}"]})", foe));
        PutRows("StageSpawnInfoTable", Format(R"({"id": "{0}", "enemyID": "{0}", "x": 200})", foe));
    }
    withScreen = true;
    StartRun(std::vector<std::string>(10, "Unit_Swordsman"));
    for (const std::string& foe : throwers)
    {
        SCOPED_TRACE(foe);
        ASSERT_TRUE(StartFight(foe));
        Enemy& enemy = *battle->enemyList[0];
        const bool isLord = enemy.originalEnemyData->alwaysHPBar;
        const int health = enemy.maxHP() * (isLord ? 45 : 100) / 100; // lords throw most when they are hurt
        auto throwsAtAll = [&] {
            enemy.hp = health;
            enemy.object->SetLocalPosition({150, 0});
            float y = -65;
            for (Unit* unit : battle->battleUnitList)
            {
                unit->hp = unit->maxHP();
                unit->object->SetLocalPosition({-60, y += 12});
            }
            return HasRingClosed();
        };
        for (int press = 0; press < 3; ++press)
        {
            ASSERT_TRUE(host->StepUntil(throwsAtAll, 40));
            RaiseShields();
            Seconds(1.5f);
            const float lost = static_cast<float>(health - enemy.hp) / static_cast<float>(enemy.maxHP());
            ASSERT_LT(lost, isLord ? kMostOfLord : kMostOfOthers);
            battle->GiveOrder(eUnit_Type::MILITIA, eUnitState_Type::DEFAULT);
        }
    }
}

// Each alone reaches it for a blink only.
TEST_F(Rings, CloseForWhatFliesPastOneShieldAfterTheOther)
{
    Begin({"Unit_Captain", "Unit_Archer", "Unit_Hanne"});
    std::vector<Unit*>& units = battle->battleUnitList;
    std::ranges::stable_partition(units, [](const Unit* unit) { return unit->type() == eUnit_Type::ARCHER; });
    for (const bool isAlone : {true, false})
    {
        LetShootAtArcher(60);
        units[2]->object->SetLocalPosition({-150, isAlone ? 100.0f : -160.0f});
        bool isShown = false;
        for (int i = 0; i < 60; ++i, host->Step())
            isShown |= IsRingShown();
        EXPECT_NE(isShown, isAlone);
    }
}

// An arrow at the archer behind the shield. Far from it, or past its edge for a blink, it promises nothing.
TEST_F(Rings, CloseForWhatFliesPastTheShieldAtSomebodyElse)
{
    Begin({"Unit_Captain", "Unit_Archer"});
    for (const float aside : {200.0f, 67.0f, 0.0f})
    {
        SCOPED_TRACE(aside);
        const Arrow* arrow = LetShootAtArcher(aside);
        bool isShown = false;
        for (int i = 0; i < 100 && std::ranges::count(battle->arrowList, arrow) > 0 && !HasRingClosed(); ++i)
        {
            host->Step();
            isShown |= IsRingShown();
        }
        EXPECT_EQ(isShown, aside == 0);
    }
    RaiseShields();
    host->Step(2);
    EXPECT_EQ(battle->parrying.LogCount(), 1);
}

TEST_F(Rings, FollowTheFirstUntilItIsOver)
{
    Begin({"Unit_Captain", "Unit_Archer"});
    LetCharge();
    ASSERT_TRUE(host->StepUntil([this] { return IsRingShown(); }, 3));
    Enemy& other = *battle->enemyList[0];
    float size = battle->parryReady->object->LocalScale().x;
    for (int frames = 0; !HasRingClosed(); ++frames)
    {
        if (frames == 5) // another shot comes sooner
            battle->CreateProjectile(other, *battle->battleUnitList[1], "FoeKnife");
        host->Step();
        ASSERT_TRUE(IsRingShown());
        const float before = std::exchange(size, battle->parryReady->object->LocalScale().x);
        EXPECT_LE(size, before);
        EXPECT_LT(before - size, 0.05f);
    }
}

TEST_F(Rings, CloseForAnAxeThatIsThrownFromNearby)
{
    PutRows("StageTable", R"({"id": "toll2", "stageTimes": [0], "wave1List": ["toll2"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "toll2", "enemyID": "Enemy_BossBandit", "x": 200})");
    withScreen = true;
    StartRun({"Unit_Captain"});
    ASSERT_TRUE(StartFight("toll2"));
    Unit& captain = *battle->battleUnitList[0];
    int frames = 0;
    while (!HasRingClosed() && battle->playBatteTime < 20)
    {
        captain.hp = captain.maxHP();
        frames = IsRingShown() ? frames + 1 : 0;
        host->Step();
    }
    EXPECT_GE(frames, 25);
    RaiseShields();
    host->Step(2);
    EXPECT_EQ(battle->parrying.LogCount(), 1);
}

// Whatever comes: a hand that is a tenth of a second off throws it back, too.
TEST_F(Rings, ForgiveAHandThatIsOff)
{
    constexpr std::string_view kCharges = "Enemy_Raider", kGhost = "ghost";
    const auto foes = {kCharges, std::string_view("Enemy_RaiderArcher"), std::string_view("Enemy_HookThrower"),
                       std::string_view("Enemy_BossBandit"), kGhost};
    for (const std::string_view foe : foes)
    {
        PutRows("StageTable", Format(R"({"id": "{0}", "stageTimes": [0], "wave1List": ["{0}"]})", foe));
        PutRows("StageSpawnInfoTable", Format(R"({"id": "{0}", "enemyID": "{1}", "x": {2}})", foe,
                                              foe == kGhost ? kCharges : foe, foe == kGhost ? 3000 : 250));
    }
    withScreen = true;
    StartRun({"Unit_Captain"});
    for (const std::string_view foe : foes)
        for (const int framesOff : {-5, 0, 5})
        {
            SCOPED_TRACE(Format("{0} {1}", foe, framesOff));
            ASSERT_TRUE(StartFight(foe));
            Unit& captain = *battle->battleUnitList[0];
            if (foe == kCharges)
                LetCharge();
            if (foe == kGhost)
                LetGhostStrike(captain);
            const Vec3 place = captain.object->LocalPosition();
            auto isTime = [&] {
                captain.hp = captain.maxHP();
                captain.object->SetLocalPosition(place);
                return framesOff < 0 ? battle->ring.Seconds() <= 0.1f : HasRingClosed();
            };
            ASSERT_TRUE(host->StepUntil(isTime, 20));
            host->Step(std::max(framesOff, 0));
            RaiseShields();
            host->Step(2);
            EXPECT_EQ(battle->parrying.LogCount(), 1);
        }
}

TEST_F(Rings, KeepTheirWordUntilTheyAreGone)
{
    constexpr int kTimeToPress = 5; // frames
    Begin({"Unit_Captain", "Unit_Archer"});
    int thrownBack = 0;
    for (bool isClosed = true; isClosed;)
    {
        battle->GiveOrder(eUnit_Type::MILITIA, eUnitState_Type::DEFAULT);
        battle->parrying.Begin(GameProcess::playerData());
        LetShootAtArcher(0);
        ASSERT_TRUE(host->StepUntil([this] { return HasRingClosed(); }, 3));
        host->Step(thrownBack); // each time a frame later
        isClosed = HasRingClosed();
        RaiseShields();
        host->Step(2);
        thrownBack += isClosed;
        ASSERT_GE(battle->parrying.LogCount(), thrownBack);
    }
    EXPECT_GE(thrownBack, kTimeToPress);
}

TEST_F(BattleFixture, WhoFallsIsNamed)
{
    PutRows("StageTable", R"({"id": "calm", "stageTimes": [0], "wave1List": ["far"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "far", "enemyID": "Enemy_Raider", "x": 3000})");
    StartRun({"Unit_Captain", "Unit_Archer"});
    StartFight("calm");
    battle->battleUnitList[1]->SetDamage(10000, nullptr, true);
    host->Step(3);
    ASSERT_EQ(battle->fieldWords->Children().size(), 1u);
    EXPECT_EQ(battle->fieldWords->Children()[0]->Get<Label>()->Text(), "마라가 쓰러졌다");
    Seconds(4);
    EXPECT_FALSE(battle->fieldWords->Children()[0]->IsActive());
}

// What the player is told before he gives up is what happens.
TEST_F(BattleFixture, ADefeatIsCalledWhatItIs)
{
    using enum GameProcess::Defeat;
    PutRows("StageTable", R"({"id": "calm", "stageTimes": [0], "wave1List": ["far"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "far", "enemyID": "Enemy_Raider", "x": 3000})");
    StartRun({"Unit_Captain", "Unit_Archer"});
    StartFight("calm");
    EXPECT_EQ(battle->WhatDefeatIs(false), EndsJourney);
    battle->battleUnitList[0]->SetBackAction(true);
    EXPECT_EQ(battle->WhatDefeatIs(false), EndsJourney) << "who hasn't got away yet falls with the others";
    ASSERT_TRUE(host->StepUntil([this] { return battle->battleUnitList.size() == 1; }, 5));
    EXPECT_EQ(battle->WhatDefeatIs(false), GoesOn);
    Tutorial().tutorialIdx = 1;
    EXPECT_EQ(battle->WhatDefeatIs(false), ComesAgain);
    Tutorial() = {};
    battle->GameOver();
    ASSERT_TRUE(StepToEnd(5));
    EXPECT_EQ(outcomes[0].fled.size(), 1u);
}

// Where the band can retreat by itself, it takes its fallen along.
TEST_F(BattleFixture, AnEmptyFieldSaysWhatARetreatCosts)
{
    PutRows("StageTable", R"({"id": "calm", "stageTimes": [0], "wave1List": ["far"], "allowBack": true})");
    PutRows("StageSpawnInfoTable", R"({"id": "far", "enemyID": "Enemy_Raider", "x": 3000})");
    GameDataManager::Instance().selectLanguage = eLanguages::ENGLISH;
    for (const bool canRetreat : {true, false})
    {
        withScreen = true;
        StartRun({"Unit_Captain"});
        for (const char* slot : {"people", "swordman"})
            run->SetBattleSlotUnitAndCallCount(slot, 1);
        StartFight("calm");
        battle->SpawnUnit("people");
        ASSERT_TRUE(host->StepUntil([this] { return !battle->pause(); }, 5));
        battle->OnRunawayUnit(*battle->battleUnitList.back());
        battle->playBatteTime = canRetreat ? GameProcess::playerData().backWaitTime : 1;
        battle->battleUnitList[0]->Kill(false);
        ASSERT_TRUE(host->StepUntil([this] { return battle->viewUnit0Window; }, 1));
        EXPECT_EQ(battle->unit0Panel->object->Child("unit0Text")->Get<Label>()->Text(),
                  canRetreat ? "Call your reserves in, or retreat."
                             : "Retreat now, and the journey ends.\nCall your reserves in.");
    }
    GameDataManager::Instance().selectLanguage = eLanguages::KOREAN;
}

TEST_F(BattleFixture, AGiantsBlowIsFeltForAMoment)
{
    PutRows("StageTable", R"({"id": "calm", "stageTimes": [0], "wave1List": ["giant"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "giant", "enemyID": "Enemy_Giant", "x": 100})");
    StartRun({"Unit_Captain"});
    StartFight("calm");
    battle->battleUnitList[0]->hp = 1'000'000;
    auto isShaken = [this] { return battle->camera_Unit->viewportY != 0; };
    EXPECT_TRUE(host->StepUntil(isShaken, 20));
    EXPECT_TRUE(host->StepUntil([&] { return !isShaken(); }, 1));
}

TEST(InputManager, TellsFingersThatStayFromThoseThatComeAndGo)
{
    Host host;
    host.Press({10, 0}, 4);
    host.Press({20, 0}, 7);
    host.Step();
    EXPECT_TRUE(InputManager::GetTouchDown() && !InputManager::IsMultiTouch());
    host.Move({15, 0}, 4);
    host.Step();
    EXPECT_TRUE(!InputManager::GetTouchDown() && InputManager::IsMultiTouch());
    EXPECT_EQ(InputManager::GetTouchID(), 4);
    EXPECT_EQ(InputManager::InputPosition(), (Vec2{15, 0}));
    host.Release({15, 0}, 4);
    host.Step();
    EXPECT_TRUE(InputManager::GetTouchUp() && !InputManager::IsMultiTouch());
    EXPECT_EQ(InputManager::InputPosition(), (Vec2{20, 0}));
}
