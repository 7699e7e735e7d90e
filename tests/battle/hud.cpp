#include "battle/BattleFixture.h"

#include "battle/hud/KeptTap.h"
#include "battle/hud/UIAllBack.h"
#include "battle/hud/UICallUnit.h"
#include "battle/hud/UIRelicButton.h"
#include "battle/hud/UISkillInfo.h"
#include "battle/hud/UISkills2Info.h"
#include "battle/hud/UIUnitInfo.h"
#include "enemies/Enemy.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Scenery.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/UserData_Skill.h"

// What the player does with a thumb or a mouse, and what the screen shows for it.
class BattleHud : public BattleFixture
{
protected:
    // A fight that leaves time: the foe stands in sight and does nothing.
    void Begin(const std::vector<std::string>& party, const std::function<void()>& prepare = {})
    {
        PutRows("StageTable", R"({"id": "calm", "stageTimes": [0], "wave1List": ["one"], "allowBack": true})");
        PutRows("StageSpawnInfoTable", R"({"id": "one", "enemyID": "Enemy_Raider", "x": 300})");
        withScreen = true;
        StartRun(party);
        if (prepare)
            prepare();
        ASSERT_TRUE(StartFight("calm"));
        Foe().hp = 1000000;
        Foe().KnockBackAndStun({}, 1000, 0);
        host->Step(5);
    }
    Enemy& Foe() { return *battle->enemyList.front(); }

    template <class T>
    T& Part(std::string_view name)
    {
        return *battle->object->Find(name)->Get<T>();
    }
    void Press(const Component& button) { host->Click(button.object->Position().XY()); }
};

TEST_F(BattleHud, OrdersGoToTheSwordsmen)
{
    using enum eUnitState_Type;
    Begin({"Unit_Captain", "Unit_Swordsman", "Unit_Archer"});
    auto& hold = Part<UIUnitInfo>("UIUnitInfo[0]");
    auto& shield = Part<UIUnitInfo>("UIUnitInfo[1]");
    EXPECT_TRUE(host->Click("UIUnitInfo[1]"));
    for (const Unit* unit : battle->battleUnitList)
        EXPECT_EQ(unit->state, unit->type() == eUnit_Type::MILITIA ? SHIELD : DEFAULT) << unit->originalUnitDataID;
    host->Step();
    EXPECT_TRUE(shield.onAction->IsActive() && hold.offAction->IsActive());
    EXPECT_FALSE(shield.offAction->IsActive() || hold.onAction->IsActive());
    EXPECT_EQ(hold.labelCount.front()->Text(), "2");
    EXPECT_EQ(hold.spriteHighlight->Alpha(), 1);

    for (Unit* unit : std::vector(battle->battleUnitList))
        if (unit->type() == eUnit_Type::MILITIA)
            unit->Kill(false);
    host->Step(10);
    EXPECT_LT(hold.spriteHighlight->Alpha(), 0.5f) << "nobody is left who could obey";
}

TEST_F(BattleHud, WhatIsPressedInASceneHappensOnceWhenItIsOver)
{
    PutRows("StageTable", R"({"id": "two", "stageTimes": [1, 0], "wave1List": ["one"], "wave2List": ["one"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "one", "enemyID": "Enemy_Raider", "x": 300})");
    withScreen = true;
    StartRun({"Unit_Captain"});
    run->SetPotion(3);
    ASSERT_TRUE(StartFight("two"));
    battle->battleUnitList[0]->SetHP(10);
    ASSERT_TRUE(host->StepUntil([this] { return battle->viewNextWaveDirection; }, 2));
    host->Step();
    const Component& potion = Part<UISkillInfo>("UISkillInfo[0]");
    Press(Part<UIUnitInfo>("UIUnitInfo[1]"));
    for (int i = 0; i < 3; ++i)
        Press(potion);
    EXPECT_TRUE(battle->hudCover->marks[1]->object->IsActive());
    EXPECT_EQ(battle->panel_UI->Alpha(), 1) << "they look as if they listened";
    EXPECT_EQ(run->potion(), 3);

    ASSERT_TRUE(host->StepUntil([this] { return !battle->pause(); }, 10));
    host->Step();
    EXPECT_EQ(run->potion(), 2);
    EXPECT_EQ(battle->battleUnitList[0]->state, eUnitState_Type::SHIELD);
    Press(potion);
    EXPECT_EQ(run->potion(), 2) << "an impatient finger";
    EXPECT_EQ(battle->label_Refusal->Alpha(), 1);
    EXPECT_NE(battle->label_Refusal->Text().find('8'), std::string::npos) << "for so many seconds";
}

TEST_F(BattleHud, ArrowSkillsShareACoolDownAndGoOverToWhatIsLeft)
{
    Begin({"Unit_Archer", "Unit_Archer"}, [this] {
        run->SetArrow_fire(3);
        run->SetArrow_thunder(1);
    });
    auto& panel = Part<UISkills2Info>("skill2Button1");
    Press(panel);
    EXPECT_TRUE(panel.Sprite_viewSkillsBG->object->IsActive());
    host->Step(20);
    EXPECT_LT(TimeScale(), 0.2f) << "the player has time to choose";

    EXPECT_TRUE(host->Click("skill2Button1.elementList[1].button"));
    host->Step(2);
    EXPECT_FALSE(panel.Sprite_viewSkillsBG->object->IsActive());
    EXPECT_EQ(TimeScale(), 1);
    EXPECT_EQ(run->arrow_thunder(), 0);
    EXPECT_EQ(panel.selectedSkillData()->id(), "skill03") << "thunder is used up";
    EXPECT_EQ(panel.maxCoolTime, run->GetSkillData("skill03", true)->coolTime());
    Press(panel);
    EXPECT_FALSE(panel.Sprite_viewSkillsBG->object->IsActive()) << "it rests";
    EXPECT_EQ(panel.labelCount_on->Text(), "3");

    battle->battleUnitList[0]->Kill(false);
    battle->battleUnitList[1]->hp = 0;
    host->Step(2);
    EXPECT_EQ(panel.labelCount_off2->Text(), "-");
    EXPECT_TRUE(panel.spriteParent_off2->object->IsActive());

    battle->OnClick_Clear();
    ASSERT_TRUE(StepToEnd(5));
    StartBattle("calm");
    EXPECT_EQ(panel.labelCount_on->Text(), "3") << "already while the next battle opens";
}

// Lessons point at a button only then.
TEST_F(BattleHud, APotionIsOfUseToTheHurtAndArrowsToWhoCanShoot)
{
    Begin({"Unit_Archer"}, [this] {
        run->SetPotion(2);
        run->SetArrow_fire(1);
    });
    const auto& potion = Part<UISkillInfo>("UISkillInfo[0]");
    const auto& arrows = Part<UISkills2Info>("skill2Button1");
    EXPECT_FALSE(potion.IsOfUse());
    EXPECT_TRUE(arrows.IsOfUse());
    battle->battleUnitList[0]->SetHP(10);
    EXPECT_TRUE(potion.IsOfUse());
    Press(potion);
    battle->battleUnitList[0]->SetHP(10);
    EXPECT_FALSE(potion.IsOfUse()) << "it rests";
    battle->battleUnitList[0]->hp = 0;
    host->Step(2);
    EXPECT_FALSE(arrows.IsOfUse());
}

TEST_F(BattleHud, TheArrowButtonNamesWhatIsLeft)
{
    Begin({"Unit_Archer"}, [this] {
        run->SetArrow_fire(0);
        run->SetArrow_thunder(2);
    });
    const auto& panel = Part<UISkills2Info>("skill2Button1");
    EXPECT_EQ(panel.selectedSkillData()->id(), "skill04");
    EXPECT_EQ(panel.labelCount_on->Text(), "2");
    EXPECT_TRUE(panel.Button_UseSKill->IsActive());
}

TEST_F(BattleHud, ABandThatWalksOffCanBeCalledBack)
{
    Begin({"Unit_Captain", "Unit_Archer"});
    EXPECT_FALSE(battle->callBackButton->IsActive());
    battle->playBatteTime = GameProcess::playerData().backWaitTime;
    EXPECT_TRUE(host->Click("retreatButton"));
    Seconds(1);
    ASSERT_TRUE(battle->callBackButton->IsActive());
    EXPECT_TRUE(host->Click("callBackButton"));
    Seconds(4);
    EXPECT_FALSE(battle->callBackButton->IsActive());
    ASSERT_EQ(battle->battleUnitList.size(), 2u);
    for (const Unit* unit : battle->battleUnitList)
        EXPECT_TRUE(!unit->backAction && unit->state != eUnitState_Type::BACK) << unit->originalUnitDataID;
    EXPECT_TRUE(outcomes.empty());

    battle->RunawayAllUnit();
    battle->OnRunawayUnit(*battle->battleUnitList[0]);
    battle->battleUnitList[0]->SetBackAction(false); // as reserves who are called meanwhile
    host->Step();
    EXPECT_FALSE(battle->callBackButton->IsActive()) << "nobody is left to call back";
}

TEST_F(BattleHud, TheChoiceOfArrowsClosesAlsoWhenNobodyIsLeftToShoot)
{
    Begin({"Unit_Captain", "Unit_Archer"});
    auto& panel = Part<UISkills2Info>("skill2Button1");
    Press(panel);
    ASSERT_TRUE(panel.Sprite_viewSkillsBG->object->IsActive());
    for (Unit* unit : std::vector(battle->battleUnitList))
        if (unit->type() == eUnit_Type::ARCHER)
            unit->Kill(false);
    host->Step(20);
    Press(panel);
    EXPECT_FALSE(panel.Sprite_viewSkillsBG->object->IsActive());
    host->Step();
    EXPECT_EQ(TimeScale(), 1) << "the battle goes on at its own pace";
}

TEST_F(BattleHud, ASkillWithAPlaceWaitsForATapOnTheGround)
{
    PutRows("SkillTable", R"({"id": "spring", "range": 30, "heal": 10})");
    Begin({"Unit_Captain", "Unit_Archer"});
    Unit& near = *battle->battleUnitList[0];
    Unit& far = *battle->battleUnitList[1];
    near.hp = far.hp = 20;
    near.object->SetLocalPosition({0, 120});
    const Vec2 ground = battle->camera_Unit->ToCanvas(near.object->Position()).XY();
    host->Click(ground);
    EXPECT_EQ(near.hp, 20) << "no skill is ready";

    battle->ReadyUseSkill(run->GetSkillData("spring", true));
    host->Step();
    host->Click(ground);
    EXPECT_EQ(near.hp, 30);
    EXPECT_EQ(far.hp, 20);
    EXPECT_FALSE(battle->readySkillData);
}

TEST_F(BattleHud, ReservesComeWhenTheyAreReady)
{
    Begin({"Unit_Captain"}, [this] { run->SetBattleSlotUnitAndCallCount("swordman", 2); });
    UICallUnit& call = *battle->battleSlot1List[0];
    EXPECT_FALSE(battle->battleSlot1List[1]->object->IsActive());
    EXPECT_TRUE(call.sprite_coolTime->object->IsActive());
    Press(call);
    EXPECT_EQ(battle->battleUnitList.size(), 1u) << "too early";

    host->Step(250);
    EXPECT_EQ(call.label_count->Text(), "2");
    Foe().hp = 0;
    call.OnClickSpawn();
    EXPECT_EQ(battle->battleUnitList.size(), 1u) << "nobody is there to fight";
    Foe().hp = 1000000;
    Press(call);
    EXPECT_EQ(battle->battleUnitList.size(), 3u);
    host->Step();
    EXPECT_EQ(call.label_count->Text(), "2/2") << "who still fight";
}

TEST_F(BattleHud, WhatAStoryOnTheFieldGivesTakesPart)
{
    PutRows("StageChangeBGTable", R"({"id": "moor_01", "condition_HasTags": ["bell"], "battleBG": ["graveyard"],
                                      "unitDefaultOverlayColor": "2A1E3A40"})");
    isStoryShown = true;
    withScreen = true;
    StartRun({"Unit_Captain", "Unit_Archer"});
    StartBattle("moor_01");
    host->Step(50);
    EXPECT_FALSE(battle->enemyList.empty()) << "they speak";
    const int hurt = run->unitList[0]->hp() - 7;
    run->unitList[0]->SetHP(hurt);
    run->SetBattleSlotUnitAndCallCount("swordman", 2);
    run->AddRelic("Relic_RedThread", false, true);
    run->SetPotion(run->potion() + 1);
    run->SetTotalArrow(run->totalArrow() + 4);
    run->AddTagCount("bell", 1);
    isStoryShown = false;
    host->Step(2);
    EXPECT_EQ(Part<UISkills2Info>("skill2Button1").labelCount_on->Text(), ToText(run->arrow_fire()));
    ASSERT_TRUE(host->StepUntil([this] { return !battle->pause(); }));
    EXPECT_EQ(battle->battleUnitList.size(), 2u);
    EXPECT_EQ(battle->battleUnitList.back()->hp, hurt);
    EXPECT_EQ(battle->ableSpawnUnitCountSlot("swordman"), 2);
    EXPECT_TRUE(battle->battleSlot1List[0]->object->IsActive());
    EXPECT_EQ(battle->label_RelicCount->Text(), "1");
    EXPECT_EQ(battle->startPotion, run->potion()) << "nobody has drunk any";
    EXPECT_EQ(battle->ground->Place(), "graveyard");
    EXPECT_EQ(battle->enemyList[0]->GetOverlayColor(), battle->unitDefaultOverlayColor);
}

TEST_F(BattleHud, AnEmptyFieldWaitsForNoChoice)
{
    Begin({"Unit_Archer"}, [this] { run->SetBattleSlotUnitAndCallCount("swordman", 2); });
    auto& panel = Part<UISkills2Info>("skill2Button1");
    Press(panel);
    host->Step(20);
    ASSERT_LT(TimeScale(), 0.2f);
    battle->battleUnitList[0]->Kill(false);
    ASSERT_TRUE(host->StepUntil([this] { return battle->viewUnit0Window; }, 10));
    EXPECT_EQ(TimeScale(), 1) << "the reserves take as long as ever";
    EXPECT_FALSE(panel.Sprite_viewSkillsBG->object->IsActive());
    Press(panel);
    EXPECT_FALSE(panel.Sprite_viewSkillsBG->object->IsActive()) << "nobody is there to shoot";
}

// Time stands still there: nothing that has to wait would ever be ready.
TEST_F(BattleHud, OnAnEmptyFieldTheRetreatButtonDoesWhatTheWindowsOwnDoes)
{
    Begin({"Unit_Captain"}, [this] { run->SetBattleSlotUnitAndCallCount("swordman", 2); });
    battle->battleUnitList[0]->Kill(false);
    ASSERT_TRUE(host->StepUntil([this] { return battle->viewUnit0Window; }, 10));
    ASSERT_TRUE(host->Click("retreatButton"));
    EXPECT_FALSE(battle->viewEndDirection) << "nobody has read yet whom it costs";
    host->Step(60);
    ASSERT_TRUE(host->Click("retreatButton"));
    ASSERT_TRUE(StepToEnd(10));
    EXPECT_EQ(outcomes[0].lost, std::vector<std::string>{"Unit_Captain:0"});

    StartRun({"Unit_Captain"}).unitList[0]->SetHP(0);
    run->SetBattleSlotUnitAndCallCount("swordman", 2);
    StartBattle("calm");
    ASSERT_TRUE(host->StepUntil([this] { return battle->viewUnit0Window; }, 10));
    host->Step(60);
    ASSERT_TRUE(host->Click("retreatButton"));
    EXPECT_EQ(battle->label_Refusal->Text(),
              GameDataManager::Instance().GetLanguageText("text_refusal_call_first", true, false));
}

TEST_F(BattleHud, NobodyGivesUpAFieldThatHasJustBecomeEmpty)
{
    Begin({"Unit_Captain"}, [this] { run->SetBattleSlotUnitAndCallCount("swordman", 2); });
    battle->playBatteTime = GameProcess::playerData().backWaitTime;
    battle->battleUnitList[0]->Kill(false);
    ASSERT_TRUE(host->StepUntil([this] { return battle->viewUnit0Window; }, 10));
    ASSERT_TRUE(host->Click("retreatButton"));
    host->Step(60);
    EXPECT_FALSE(battle->viewEndDirection);
    ASSERT_TRUE(host->Click("retreatButton"));
    EXPECT_TRUE(StepToEnd(10));
}

TEST_F(BattleHud, EachRelicHelpsOnceWhenItCan)
{
    Begin({"Unit_Captain", "Unit_Archer"}, [this] {
        for (const char* relic : {"Relic_RedThread", "Relic_RedThread", "Relic_IronWick"})
            run->AddRelic(relic, false, true);
    });
    UIRelicButton &thread = *battle->battleSlot2aList[0], &wick = *battle->battleSlot2aList[1];
    battle->battleUnitList[0]->hp = 10;
    EXPECT_EQ(battle->label_RelicCount->Text(), "2");
    EXPECT_TRUE(host->Click("relicButton"));
    Part<UISkills2Info>("skill2Button1").HideViewButton(); // as each scene does
    host->Step(20);
    EXPECT_LT(TimeScale(), 0.2f) << "the player is still choosing";
    EXPECT_TRUE(wick.sprite_disable_arrow->object->IsActive());
    Press(wick);
    EXPECT_TRUE(run->hasRelic("Relic_IronWick")) << "no arrow was shot that it could give back";

    Press(thread);
    host->Step(2);
    EXPECT_GT(battle->battleUnitList[0]->hp, 10);
    EXPECT_EQ(run->relicDict["Relic_RedThread"]->count, 1);
    EXPECT_FALSE(battle->relicPanel->IsActive());
    EXPECT_EQ(TimeScale(), 1);
    EXPECT_EQ(battle->label_RelicCount->Text(), "1/2");
    EXPECT_TRUE(host->Click("relicButton"));
    Press(thread);
    EXPECT_EQ(run->relicDict["Relic_RedThread"]->count, 1) << "one for each battle";
}

TEST_F(BattleHud, WhomARelicCallsComesInHisTime)
{
    PutRows("BattleSlotTable", R"({"id": "late", "accumulate": false, "unitID": "Unit_Militia", "maxCount": 1,
                                   "posList": [-100, 0], "startCoolTime": 3, "coolTime": 9})");
    PutRows("RelicTable", R"({"id": "Relic_Late", "inBattle": true, "callBattleSlotID": "late"})");
    Begin({"Unit_Captain"}, [this] { run->AddRelic("Relic_Late", false, true); });
    UIRelicButton& relic = *battle->battleSlot2aList[0];
    relic.OnClickSpawn();
    EXPECT_TRUE(run->hasRelic("Relic_Late"));
    EXPECT_EQ(battle->label_Refusal->Text(),
              Format(GameDataManager::Instance().GetLanguageText("text_refusal_wait", true, false), 3));
    Seconds(3);
    relic.OnClickSpawn();
    EXPECT_FALSE(run->hasRelic("Relic_Late"));
    EXPECT_EQ(battle->battleUnitList.size(), 2u);
}

TEST_F(BattleHud, TheWoundedGoBackAndEverybodyRetreats)
{
    Begin({"Unit_Captain", "Unit_Archer"}, [this] { run->AddRelic("Relic_FoxMask", false, true); });
    auto& back = Part<UIAllBack>("backButton");
    Unit& captain = *battle->battleUnitList[1];
    captain.hp = 1;
    host->Step();
    EXPECT_EQ(back.object->Get<Widget>()->Alpha(), 0) << "not yet";
    battle->playBatteTime = GameProcess::playerData().backWaitTime;
    host->Step();
    EXPECT_EQ(back.object->Get<Widget>()->Alpha(), 1);
    Press(back);
    EXPECT_TRUE(captain.backAction);

    Unit& archer = *battle->battleUnitList[0];
    archer.hp = 1;
    battle->playBatteTime = 3;
    host->Step();
    host->Click(battle->camera_Unit->ToCanvas(archer.object->Position()).XY());
    EXPECT_NE(battle->label_Refusal->Text().find('7'), std::string::npos) << "the button comes in so many seconds";

    battle->playBatteTime = 0;
    EXPECT_FALSE(battle->retreatButton->IsActive());
    EXPECT_TRUE(host->Click("retreatButton_Relic"));
    EXPECT_FALSE(run->hasRelic("Relic_FoxMask")) << "it opens the way before its time";
    ASSERT_TRUE(StepToEnd(10));
    EXPECT_EQ(outcomes.back().fled.size(), 2u);
}
