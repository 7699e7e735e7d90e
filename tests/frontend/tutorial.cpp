#include "app/Register.h"
#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/scene/Layout.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "explore/ExploreProcess.h"
#include "explore/Journey.h"
#include "framework/Localize.h"
#include "frontend/GameStart.h"
#include "frontend/TutorialManager.h"
#include "frontend/TutorialPageView.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/StoryState.h"
#include "runstate/UserDataManager.h"
#include "units/Unit.h"

#include <gtest/gtest.h>

#include <map>

using enum eResume_Condition;

// ---- what content/tutorial.json says -------------------------------------------------------------------------------

static std::map<std::string, TutorialPageList> AllLists()
{
    const TutorialPages pages = TutorialPages::Read();
    std::map<std::string, TutorialPageList> lists{{"0", pages.tutorial0},     {"B", pages.tutorialB},
                                                  {"C_1", pages.tutorialC_1}, {"C_2", pages.tutorialC_2},
                                                  {"C_3", pages.tutorialC_3}, {"again", pages.tutorialAgain},
                                                  {"D", pages.tutorialD}};
    for (std::size_t i = 0; i < pages.tutorialAList.size(); ++i)
        lists["A " + std::to_string(i + 1)] = pages.tutorialAList[i];
    return lists;
}

// A page that breaks one of these can hold the player for ever.
TEST(TutorialContent, AlwaysLeadsOn)
{
    Host host;
    GameDataManager& data = GameDataManager::Instance();
    data.LoadTextGameData();
    const auto lists = AllLists();
    EXPECT_EQ(lists.size(), 10u);
    for (const auto& [name, list] : lists)
    {
        ASSERT_FALSE(list.empty()) << name;
        EXPECT_FALSE(list.front().pausePlaying && !list.front().whenLit) << name << ": the battle has to march in";
        EXPECT_NE(list.back().resume_Condition, WIN) << name << ": nobody would read what comes after the victory";
        for (std::size_t i = 0; i < list.size(); ++i)
        {
            const TutorialSheet& page = list[i];
            SCOPED_TRACE(name + ", page " + std::to_string(i + 1));
            const bool isBroughtByTheFight = page.resume_Condition != NONE && page.resume_Condition != TouchUIButton &&
                                             page.resume_Condition != TouchUI2Button;
            EXPECT_FALSE(isBroughtByTheFight && page.pausePlaying) << "the fight stands still";
            EXPECT_TRUE(page.resume_Time > 0 || page.resume_AnyScreenTouch || isBroughtByTheFight)
                << "who doesn't find the button stays here";
            EXPECT_FALSE(page.cover && page.light.empty());
            EXPECT_TRUE(page.text.empty() || data.languageDict.contains(page.text)) << page.text;
            EXPECT_FALSE(name[0] != 'A' && page.pausePlaying && !page.whenLit) << "there is no fight to hold";
        }
    }
    GameDataManager::Dispose();
}

// ---- the pages ----------------------------------------------------------------------------------------------------

// The tutorial over an empty screen. The test brings about what its pages wait for.
class TutorialFlow : public testing::Test
{
protected:
    TutorialFlow()
    {
        RegisterGame();
        GameDataManager::Instance().AllLoadGameDataTable(true);
        run = std::make_unique<UserDataManager>();
        run->Init({"MODE_Tutorial"});
        Explore() = {};
        Layouts::Build("TutorialManager");
        Object* battle = Object::Create("GameProcess", &Canvas());
        for (const char* ofUse : {"backButton", "UISkillInfo[0]", "skill2Button1"}) // somebody is always badly hurt
            Object::Create(ofUse, battle);
    }
    ~TutorialFlow() override
    {
        run.reset();
        Explore() = {};
        GameDataManager::Dispose();
    }

    TutorialManager& tutorial() { return *TutorialManager::Instance; }
    void Tell(eTutorialEvent event) { tutorial().Heed(event); }
    void TellStage(int stage, eTutorialEvent event)
    {
        Tutorial().tutorialIdx = stage;
        Tell(event);
    }
    void Lesson(int number)
    {
        Tell(eTutorialEvent::LessonsBegin);
        for (int i = 0; i < number; ++i)
            Tell(eTutorialEvent::EncounterBegins);
        tutorial().ShowTutorial(true);
    }

    // As the player, the fight or time would
    void Turn()
    {
        const TutorialPage page = *Tutorial().currentPage;
        host.Step(25);
        if (page.resume_AnyScreenTouch)
            host.Click(Vec2{0, 0});
        else if (page.resume_Condition == WIN)
            tutorial().CheckWIN();
        else if (page.resume_Condition != NONE)
            tutorial().Heed(page.resume_Condition);
        else
            host.Step(static_cast<int>(page.resume_Time * 50));
        host.Step(static_cast<int>(page.resume_DelayTime * 50) + 2);
    }

    // Nothing holds the game, and nothing is left that could still come.
    void ExpectNothingIsLeft()
    {
        for (int seconds = 0; seconds < 2; ++seconds)
        {
            EXPECT_FALSE(Tutorial().currentPage);
            EXPECT_FALSE(Tutorial().pause() || Tutorial().WaitEndGame || Tutorial().viewSkipButton());
            EXPECT_EQ(TimeScale(), 1);
            EXPECT_FALSE(tutorial().blackScreen_WaitViewTime->IsActive() || tutorial().buttonNextPage->IsActive() ||
                         tutorial().buttonNextPage2->IsActive());
            host.Step(50);
        }
    }

    struct Part
    {
        const char* name;
        std::function<void()> open;
        int pages;
    };
    std::vector<Part> Parts()
    {
        using enum eTutorialEvent;
        return {{"A 1", [this] { Lesson(1); }, 9},
                {"A 2", [this] { Lesson(2); }, 6},
                {"A 3", [this] { Lesson(3); }, 6},
                {"0",
                 [this] {
                     GameSettings().Delete("played_Tutorial0");
                     Tell(FirstCamp);
                 },
                 2},
                {"B",
                 [this] {
                     Tutorial().tutorialIdx = 1;
                     tutorial().ProcessTutorialB();
                     host.Step(60);
                 },
                 1},
                {"C",
                 [this] {
                     TellStage(2, BattleIsNext);
                     tutorial().ShowTutorial(true);
                 },
                 4},
                {"D",
                 [this] {
                     TellStage(2, BattleEnds);
                     Tell(CampOnTheWay);
                 },
                 4}};
    }

    GameProcess& Battle()
    {
        auto& battle = Object::Create("battle", &Canvas())->Add<GameProcess>();
        battle.SetEnabled(false); // it only has to be there
        return battle;
    }

    Host host;
    LogCapture quiet;
    std::unique_ptr<UserDataManager> run;
};

TEST_F(TutorialFlow, LeavesNoPauseBehindWhereverItIsLeft)
{
    struct Way
    {
        const char* name;
        void (*leave)();
    };
    const Way ways[] = {{"the last page was read", [] {}},
                        {"back to the title", [] { TutorialManager::Instance->SetTutorialMode(false); }},
                        {"the battle was lost", [] { TutorialManager::Instance->CheckFail(); }}};
    for (const Part& part : Parts())
        for (int left = 1; left <= part.pages; ++left)
            for (const Way& way : ways)
            {
                const bool isRead = &way == ways;
                if (isRead && left < part.pages)
                    continue;
                SCOPED_TRACE(std::string(part.name) + ", page " + std::to_string(left) + ", " + way.name);
                for (const bool on : {true, false}) // as if nothing had ever been heard
                    tutorial().SetTutorialMode(on);
                part.open();
                for (int page = 1; page < left; ++page)
                    Turn();
                ASSERT_TRUE(Tutorial().currentPage);
                if (isRead)
                    Turn();
                way.leave();
                ExpectNothingIsLeft();
            }
}

TEST_F(TutorialFlow, EndsWithItsScreenThoughNothingWasLitThere)
{
    Object* band = Object::Create("UnitPosScreen", &Canvas());
    Object::Create("neighbour", band)->SetActive(false); // nobody stands beside the chosen one
    Parts().back().open();
    Turn();
    Turn();
    host.Step(2);
    EXPECT_TRUE(Tutorial().currentPage);
    band->SetActive(false);
    host.Step(2);
    EXPECT_FALSE(Tutorial().currentPage);
}

// To read about a soldier is to choose nobody: then the lesson about places asks for one again.
TEST_F(TutorialFlow, GoesBackWhereItsLightGoesOut)
{
    Object* neighbour = Object::Create("neighbour", Object::Create("UnitPosScreen", &Canvas()));
    Parts().back().open();
    Turn();
    const std::string choose = tutorial().page->text->Text();
    Turn();
    const std::string chooseAnother = tutorial().page->text->Text();
    neighbour->SetActive(false);
    host.Step(3);
    EXPECT_EQ(tutorial().page->text->Text(), choose);
    neighbour->SetActive(true);
    Turn();
    EXPECT_EQ(tutorial().page->text->Text(), chooseAnother);
}

TEST_F(TutorialFlow, TurnsOnePageHoweverMuchHappens)
{
    GameProcess& battle = Battle();
    Lesson(1);
    Turn();
    battle.onActionUnitType[eUnit_Type::MILITIA] = eUnitState_Type::SHIELD;
    Turn(); // "Think of it as rain", until a second after the first hit
    for (int hit = 0; hit < 10; ++hit)
    {
        tutorial().Heed(DamageUnit);
        host.Step(2);
    }
    EXPECT_EQ(Tutorial().currentPage->resume_Condition, DamageUnit);
    host.Step(40);
    EXPECT_EQ(Tutorial().currentPage->resume_Condition, TouchUIButton);
    EXPECT_EQ(TimeScale(), 0) << "now the fight waits for the sword";
}

TEST_F(TutorialFlow, PraisesNoShieldThatIsntUp)
{
    GameProcess& battle = Battle();
    for (const eUnitState_Type order : {eUnitState_Type::SHIELD, eUnitState_Type::DEFAULT})
    {
        battle.onActionUnitType[eUnit_Type::MILITIA] = eUnitState_Type::DEFAULT;
        Lesson(1);
        Turn();
        battle.onActionUnitType[eUnit_Type::MILITIA] = order;
        Turn();
        const bool isUp = order == eUnitState_Type::SHIELD;
        EXPECT_EQ(tutorial().page->text->Text(), isUp ? GameDataManager::Instance().GetText("tutorial_a1_hold") : "");
        Turn();
        EXPECT_EQ(tutorial().page->text->Text(), GameDataManager::Instance().GetText("tutorial_a1_sword"));
    }
}

TEST_F(TutorialFlow, HasLastWordsForWhoWinsBeforeTheyAreDue)
{
    Lesson(1);
    EXPECT_TRUE(tutorial().CheckWIN());
    EXPECT_TRUE(Tutorial().currentPage->resume_AnyScreenTouch);
    Turn();
    ExpectNothingIsLeft();
    EXPECT_FALSE(tutorial().CheckWIN()) << "all was said";
}

TEST_F(TutorialFlow, GivesBackWhatItsBattlesCost)
{
    const auto soldier = run->unitList.front();
    const int arrows = run->totalArrow();
    for (int lost = 1; lost <= 3; ++lost)
    {
        const std::string battle = "tutorial_a_" + std::to_string(lost);
        SCOPED_TRACE(battle);
        run->SetPotion(3);
        Lesson(lost);
        Explore().executeEncounterList.erase(Explore().executeEncounterList.begin(),
                                             Explore().executeEncounterList.begin() + lost - 1); // they were fought
        soldier->SetHP(0);
        run->SetPotion(1);
        run->SetTotalArrow(arrows - 1);
        tutorial().CheckFail();
        EXPECT_TRUE(tutorial().ProcessFail(battle));
        EXPECT_EQ(Explore().executeEncounterList.front(), battle);
        Tell(eTutorialEvent::EncounterBegins);
        Tell(eTutorialEvent::BattleIsNext);
        EXPECT_EQ(soldier->hp(), soldier->maxHP());
        EXPECT_EQ(run->potion(), 1);
        EXPECT_TRUE(Tutorial().currentPage);

        tutorial().CancelBattleTutorial();
        EXPECT_EQ(run->potion(), 3);
        EXPECT_EQ(run->totalArrow(), arrows);
        EXPECT_TRUE(Explore().executeEncounterList.empty());
    }

    // The first fight comes again, too. What was found on the way to it stays.
    run->SetPotion(5);
    Tell(eTutorialEvent::EncounterBegins);
    Tell(eTutorialEvent::BattleIsNext);
    run->SetPotion(2);
    EXPECT_TRUE(tutorial().ProcessFail("moor_01"));
    Tell(eTutorialEvent::EncounterBegins);
    EXPECT_EQ(run->potion(), 5);
}

TEST_F(TutorialFlow, TellsNobodyWhatHeHasDone)
{
    struct Case
    {
        bool hasCalled, hasShot;
        std::vector<std::string> told;
    };
    const std::string people = "tutorial_c_people", arrows = "tutorial_c_arrows", wounded = "tutorial_c_back";

    GameProcess& battle = Battle();
    for (const Case& before : std::initializer_list<Case>{{false, false, {people, arrows, wounded}},
                                                          {false, true, {people, wounded}},
                                                          {true, false, {arrows, wounded}},
                                                          {true, true, {wounded}}})
    {
        tutorial().SetTutorialMode(true);
        battle.useArrow_Fire = 1; // who knows fire doesn't know thunder
        battle.useArrowThunder = before.hasShot;
        battle.spawnBattleSlotIDList.assign(before.hasCalled, "people");
        TellStage(2, eTutorialEvent::BattleEnds);
        battle.useArrowThunder = 0;
        battle.spawnBattleSlotIDList.clear();
        Tell(eTutorialEvent::BattleIsNext);
        tutorial().ShowTutorial(true);
        std::vector<std::string> told, expected;
        for (Turn(); Tutorial().currentPage; Turn())
            told.push_back(tutorial().page->text->Text());
        for (const std::string& text : before.told)
            expected.push_back(GameDataManager::Instance().GetText(text));
        EXPECT_EQ(told, expected);
    }
}

TEST_F(TutorialFlow, WordsAboutArchersGoWithThem)
{
    const GameDataManager& data = GameDataManager::Instance();
    TellStage(2, eTutorialEvent::BattleIsNext);
    tutorial().ShowTutorial(true);
    const TutorialPageView& page = *tutorial().page;
    while (page.text->Text() != data.GetText("tutorial_c_arrows"))
        Turn();
    host.Step(50);
    EXPECT_TRUE(page.object->IsActive());
    Canvas().Find("skill2Button1")->SetActive(false);
    host.Step(2);
    EXPECT_FALSE(page.object->IsActive());
    host.Step(300);
    EXPECT_TRUE(page.object->IsActive());
    EXPECT_EQ(page.text->Text(), data.GetText("tutorial_c_back"));
}

// Who wasn't badly hurt in this fight may be in the next. What was said by then isn't said again.
TEST_F(TutorialFlow, GoesOnInTheNextFight)
{
    const std::string wounded = GameDataManager::Instance().GetText("tutorial_c_back");
    for (const int before : {3, 1})
    {
        TellStage(2, eTutorialEvent::BattleIsNext);
        tutorial().ShowTutorial(true);
        for (int page = 0; page < before; ++page)
            Turn();
        ASSERT_TRUE(Tutorial().currentPage);
        EXPECT_EQ(tutorial().page->text->Text(), wounded);
        if (before == 1)
            Turn();
        Tell(eTutorialEvent::BattleEnds);
    }
    Tell(eTutorialEvent::BattleIsNext);
    EXPECT_FALSE(Tutorial().currentPage);
}

// The camp has a page of its own, and a battle that comes again leaves no time to read.
TEST_F(TutorialFlow, TellsOfTheForgeAfterTheFirstFightThatIsOver)
{
    Lesson(3);
    tutorial().CheckFail();
    Tell(eTutorialEvent::EncounterBegins);
    tutorial().ProcessTutorialB();
    EXPECT_FALSE(Tutorial().currentPage) << "only the lessons are over";

    tutorial().ProcessFail("moor_01");
    Tell(eTutorialEvent::EncounterBegins);
    Tell(eTutorialEvent::BattleIsNext);
    ASSERT_TRUE(Tutorial().currentPage) << "nobody has said why the fight begins anew";
    tutorial().CheckWIN();
    ExpectNothingIsLeft();
    tutorial().ProcessTutorialB(); // the lost battle leaves the screen while its next try begins
    EXPECT_FALSE(TutorialManager::CheckViewTutorial());

    for (const int powder : {0, 80})
    {
        SCOPED_TRACE(powder);
        run->SetPowder(powder);
        Tutorial().tutorialIdx = 1;
        tutorial().ProcessTutorialB();
        EXPECT_TRUE(TutorialManager::CheckViewTutorial());
        EXPECT_EQ(Tutorial().currentPage.has_value(), powder > 0) << "nobody is sent to buy what he can't pay";
        Tell(eTutorialEvent::CampOnTheWay);
        EXPECT_EQ(Tutorial().currentPage.has_value(), powder > 0);
        run->SetPowder(80);
        PlayData_Unit& soldier = *run->unitList.front();
        soldier.SetHP(0);
        Tell(eTutorialEvent::CampOnTheWay);
        EXPECT_EQ(Tutorial().currentPage.has_value(), powder > 0) << "somebody has to be woken first";
        soldier.SetHP(soldier.maxHP());
        Tell(eTutorialEvent::CampOnTheWay);
        EXPECT_TRUE(Tutorial().currentPage) << "now he can";
    }
}

// The first camp explains itself before anything else does.
TEST_F(TutorialFlow, SkippedLessonsLeadToAllThatFollowsThem)
{
    using enum eTutorialEvent;
    run->SetPowder(80);
    Lesson(1);
    tutorial().CancelBattleTutorial();
    tutorial().ProcessTutorialB(); // as the battle leaves the screen
    EXPECT_TRUE(TutorialManager::CheckViewTutorial());
    EXPECT_EQ(Tutorial().tutorialIdx, TutorialState::kRest);
    std::vector<std::string> told;
    for (const eTutorialEvent event : {FirstCamp, CampOnTheWay, CampOnTheWay})
    {
        Tell(event);
        told.push_back(tutorial().page->text->Text());
        if (told.size() > 1)
            tutorial().Heed(TouchUI2Button), host.Step(60), Turn();
    }
    EXPECT_EQ(told[0], GameDataManager::Instance().GetText("tutorial_0_march"));
    EXPECT_EQ(told[1], told[0]);
    EXPECT_EQ(told[2], GameDataManager::Instance().GetText("tutorial_b_forge"));
}

// Who follows the band is told once, in whatever journey he is first there.
TEST_F(TutorialFlow, TellsTheRestInLaterJourneys)
{
    struct Case
    {
        const char* name;
        int militia, people;
        std::vector<int> seen; // when all was said: C_1, C_2, C_3
    };
    const Case journeys[] = {{"nobody follows", 0, 0, {0, 0, 0}},
                             {"people", 0, 3, {0, 1, 0}},
                             {"both, people are known", 2, 3, {0, 1, 1}},
                             {"all is known", 2, 3, {0, 1, 1}}};
    GameSettings().SetInt("played_TutorialB", 1);
    int told = 0;
    for (const Case& journey : journeys)
    {
        SCOPED_TRACE(journey.name);
        tutorial().SetTutorialMode(false);
        run->SetBattleSlotUnitAndCallCount("swordman", journey.militia);
        run->SetBattleSlotUnitAndCallCount("people", journey.people);
        Tell(eTutorialEvent::RunStarts);
        Tell(eTutorialEvent::BattleIsNext);
        tutorial().ShowTutorial(true);
        told += Tutorial().currentPage.has_value();
        while (Tutorial().currentPage)
            Turn();
        const Settings& kept = GameSettings();
        EXPECT_EQ((std::vector{kept.GetInt("played_TutorialC_1"), kept.GetInt("played_TutorialC_2"),
                               kept.GetInt("played_TutorialC_3")}),
                  journey.seen);
        Tell(eTutorialEvent::BattleEnds);
        EXPECT_FALSE(Tutorial().currentPage);
    }
    EXPECT_EQ(told, 2);
}

// Nobody loses what he hadn't heard to the end, and no fight is free a second time.
TEST_F(TutorialFlow, TellsAgainWhatWasLeftInTheMiddle)
{
    using enum eTutorialEvent;
    struct Case
    {
        const char* name;
        std::function<void()> open;
        eTutorialEvent again;
    };
    const Case cases[] = {{"forge", [this] { tutorial().ProcessTutorialB(); }, CampOnTheWay},
                          {"reserves", [this] { TellStage(2, BattleIsNext); }, BattleIsNext},
                          {"retreat",
                           [this] {
                               TellStage(2, BattleIsNext);
                               tutorial().ShowTutorial(true);
                               for (int page = 0; page < 3; ++page)
                                   Turn();
                           },
                           BattleIsNext},
                          {"places",
                           [this] {
                               TellStage(2, BattleEnds);
                               Tell(CampOnTheWay);
                           },
                           CampOnTheWay}};
    for (const Case& part : cases)
    {
        SCOPED_TRACE(part.name);
        tutorial().SetTutorialMode(true);
        GameSettings().SetInt("played_TutorialB", 1);
        Tutorial().tutorialIdx = 1;
        part.open();
        for (const bool isHeard : {false, true})
        {
            ASSERT_TRUE(Tutorial().currentPage);
            tutorial().ShowTutorial(true);
            while (isHeard && Tutorial().currentPage)
                Turn();
            tutorial().SetTutorialMode(false); // the game is closed, and the journey continued
            Tell(RunStarts);
            EXPECT_FALSE(Tutorial().lostFightsComeAgain());
            Tell(part.again);
        }
        EXPECT_FALSE(Tutorial().currentPage) << "it was said";
    }
}

// ---- the journey that teaches ---------------------------------------------------------------------------------------

// From its first battle to its first camp, with the hands of several players.
class Lessons : public GameStart
{
protected:
    Lessons()
    {
        Open("ingame");
        ComesToTheLobby();
        Lobby::Instance->OnClick_GameStart({"MODE_Tutorial"});
        SetsOut();
    }

    static const TutorialManager& tutorial() { return *TutorialManager::Instance; }
    void TouchWhatIsLit()
    {
        if (tutorial().page->spot->IsActive())
        {
            const Vec3 at = tutorial().page->spot->Position();
            host.Click({at.x, at.y});
        }
    }
    // How many battles that was
    int PlayUntilTheCamp(const std::function<void()>& act)
    {
        const double begun = GameTime();
        std::string battle;
        int battles = 0;
        while (Explore().phase != Phase::Orders && GameTime() < begun + 600)
        {
            host.Step(20);
            if (Explore().playing == Playing::Battle &&
                std::exchange(battle, Explore().encounter) != Explore().encounter)
                ++battles;
            act();
            if (Explore().playing == Playing::Story) // who they are, and where they are going
                host.Click("sprite_buttonBGs[0]");
            if (tutorial().buttonNextPage->IsActive() || tutorial().buttonNextPage2->IsActive())
                host.Click(Vec2{0, 0});
        }
        return battles;
    }
};

TEST_F(Lessons, EndAtTheCampWhateverThePlayerDoes)
{
    struct Player
    {
        const char* name;
        std::function<void()> act;
        int battles;
    };
    const Player players[] = {
        {"does what is said", [this] { TouchWhatIsLit(); }, 3},
        {"only calls everybody",
         [this] {
             for (const char* order : {"battleSlot1List[0]/button", "battleSlot1List[1]/button", "UIUnitInfo[0]"})
                 host.Click(order);
         },
         3},
        {"touches everything",
         [this] {
             static int turn = 0;
             const char* buttons[] = {"UIUnitInfo[1]", "UISkillInfo[0]", "battleSlot1List[0]/button",
                                      "UIUnitInfo[2]", "skill2Button1",  "UIUnitInfo[0]"};
             host.Click(buttons[turn++ % 6]);
         },
         3},
        {"skips",
         [this] {
             host.Click("skipButton");
             host.Click("labelText_Button_Yes");
         },
         1}};
    for (const Player& player : players)
    {
        SCOPED_TRACE(player.name);
        ExploreProcess::sInstance->Start2({"MODE_Tutorial"});
        const int potions = ::Run().potion();
        EXPECT_EQ(PlayUntilTheCamp(player.act), player.battles);
        EXPECT_TRUE(Explore().IsPlayedEncounter("lessons_last_watch"));
        ASSERT_EQ(Explore().phase, Phase::Orders);
        EXPECT_EQ(::Run().potion(), potions);
        EXPECT_EQ(TimeScale(), 1);
        EXPECT_FALSE(GameProcess::sInstance->object->IsActive()); // it would lie over the camp
        for (const auto& soldier : ::Run().unitList)
            EXPECT_EQ(soldier->hp(), soldier->maxHP());
    }
}

// Lost, won or skipped; nor does the first fight after them, until it is won.
TEST_F(Lessons, CostNobodyAndCountForNothing)
{
    GameProcess& battle = *GameProcess::sInstance;
    UserDataManager& run = ::Run();
    const auto comesTo = [this](const std::function<bool()>& test) {
        for (int i = 0; i < 300 && !test(); ++i)
        {
            host.Click("sprite_buttonBGs[0]"); // of a story
            host.Step(10);
            host.Click(Vec2{0, 0}); // the last words of a lesson
            host.Step(10);
        }
        return test();
    };
    const auto band = run.unitList;
    const int militia = run.GetBattleSlotUnitAndCallCount("swordman");
    ASSERT_GT(militia, 0);
    const auto expectNothing = [&](const char* after) {
        SCOPED_TRACE(after);
        EXPECT_EQ(run.unitList, band);
        EXPECT_EQ(run.GetAliveUnitCount(), std::ssize(band));
        EXPECT_EQ(run.GetBattleSlotUnitAndCallCount("swordman"), militia);
        EXPECT_EQ(run.GetTagCount("$killbattleslot:swordman") + run.failcount + run.winningstreak_max, 0);
        EXPECT_TRUE(run.killEnemyTagCountDict.empty());
        EXPECT_EQ(UntoldBattles().Told(), "");
    };
    const auto fight = [&](const std::string& stage, const std::function<void()>& end) {
        ASSERT_TRUE(comesTo([&] {
            return Explore().encounter == stage && !battle.viewEndDirection && !battle.enemyList.empty() &&
                   !battle.pause();
        })) << stage;
        ASSERT_TRUE(comesTo([&] {
            const bool isThere = battle.liveCountSpawnedUnit("swordman") > 0;
            if (!isThere)
                battle.SpawnUnit("swordman");
            return isThere && !battle.pause();
        }));
        for (Unit* unit : std::vector(battle.battleUnitList))
            if (!unit->battleSlotID.empty())
                unit->Die();
        battle.battleUnitList.front()->Die();
        end();
        host.Step(5);
    };
    const auto lose = [&] { battle.OnClick_Unit0Retreat(); };
    const auto win = [&] { battle.OnClick_Clear(); };
    fight("tutorial_a_1", lose);
    fight("tutorial_a_1", win);
    fight("tutorial_a_2", [&] {
        expectNothing("the first lesson");
        win();
    });
    fight("tutorial_a_3", win);
    ASSERT_TRUE(comesTo([] { return Explore().phase == Phase::Orders; }));
    expectNothing("the lessons");
    Journey::sInstance->PlayEncounter("moor_01");
    fight("moor_01", lose);
    fight("moor_01", [&] {
        expectNothing("a first fight that was lost");
        win();
    });
    ASSERT_TRUE(comesTo([&] { return run.winningstreak_max > 0; }));
    EXPECT_EQ(Explore().playedEncounterDict["moor_01"], 1);
    EXPECT_GT(run.GetTagCount("$killbattleslot:swordman"), 0);
    EXPECT_FALSE(run.killEnemyTagCountDict.empty());
}

// The first journey lasts from its first camp on.
TEST_F(Lessons, AreSavedWithTheCampThatFollowsThem)
{
    ::Run().SetPotion(3);
    EXPECT_FALSE(SaveLoadHelper::Save(true, SaveLoadHelper::kSlot)) << "inside the lessons";
    PlayUntilTheCamp([this] { TouchWhatIsLit(); });
    EXPECT_TRUE(SaveLoadHelper::ProcessSave());
    EXPECT_TRUE(SaveLoadHelper::IsSaved(SaveLoadHelper::kSlot));
    RunHostNow().GotoMainMenu();
    ASSERT_TRUE(ComesToTheLobby());
    for (const bool on : {true, false}) // he takes the lessons once more, and leaves them
        TutorialManager::Instance->SetTutorialMode(on);
    ASSERT_TRUE(Wait([] {
        Lobby::Instance->OnClick_Continue(); // heeded once all is told that was achieved
        return !Lobby::Instance->object->IsActive();
    }));
    EXPECT_EQ(Tutorial().tutorialIdx, 1);

    // The first battle is lost. It comes again, takes nothing, and ends with what the tutorial says after it.
    EXPECT_TRUE(TutorialManager::Instance->ProcessFail("moor_01"));
    RunHostNow().TutorialEvent(eTutorialEvent::EncounterBegins);
    EXPECT_EQ(::Run().potion(), 3);
    for (const bool isWon : {false, true})
    {
        TutorialManager::Instance->ProcessTutorialB();
        EXPECT_EQ(TutorialManager::CheckViewTutorial(), isWon);
    }
}

// He may choose his journey, and hears there what the lessons hadn't come to.
TEST_F(Lessons, AreNotForcedOnWhoHasLeftThem)
{
    ASSERT_TRUE(Wait([] { return Tutorial().tutorialIdx == 0; }));
    RunHostNow().GotoMainMenu();
    ASSERT_TRUE(ComesToTheLobby());
    host.Step(60);
    for (const char* button : {"panel_Top/buttonStart", "button_Start_Normal", "buttonBack", "button_Start_Normal",
                               "buttonStart", "buttonStart"})
    {
        ASSERT_TRUE(host.Click(button)) << button;
        host.Step(2);
    }
    ASSERT_TRUE(SetsOut());
    EXPECT_FALSE(::Run().IsOnTag("TUTORIAL"));
    EXPECT_EQ(Tutorial().tutorialIdx, 2);
}

TEST_F(Lessons, GoOnAfterAFightThatWasOverBeforeItBegan)
{
    ASSERT_TRUE(
        Wait([] { return Explore().playing == Playing::Battle && GameProcess::sInstance->viewStartDirection; }));
    host.Step(5);
    const std::string first = Explore().encounter;
    GameProcess::sInstance->OnClick_Clear();
    for (int i = 0; i < 100 && Explore().encounter == first; ++i)
    {
        host.Click(Vec2{0, 0});
        host.Step(20);
    }
    EXPECT_NE(Explore().encounter, first);
}

TEST_F(Lessons, HeedTheFirstTouchOfWhatIsLit)
{
    ASSERT_TRUE(host.StepUntil([] { return tutorial().page->darkness.front()->object->IsActive(); }, 30));
    TouchWhatIsLit();
    host.Step();
    EXPECT_EQ(GameProcess::sInstance->onActionUnitType[eUnit_Type::MILITIA], eUnitState_Type::SHIELD);
}

// Nobody is praised for what he didn't do, or told to do what he has done.
TEST_F(Lessons, SpeakOfAChargeAsItWas)
{
    GameProcess& battle = *GameProcess::sInstance;
    const std::string praise = GameDataManager::Instance().GetText("tutorial_a2_thrown");
    const auto canThrowBack = [&battle] {
        return std::ranges::any_of(battle.battleUnitList,
                                   [](const Unit* unit) { return unit->GetParryingAbleAndDis(true, false) >= 0; });
    };
    for (const bool isInTime : {true, false})
    {
        SCOPED_TRACE(isInTime ? "in time" : "too early");
        ExploreProcess::sInstance->Start2({"MODE_Tutorial"});
        ASSERT_TRUE(Wait([&] {
            if (Explore().encounter == "tutorial_a_1" && battle.viewStartDirection)
            {
                battle.parrying.AskAgainstProjectiles(*battle.battleUnitList.front()); // that was another fight
                battle.parrying.Process(battle);
                battle.OnClick_Clear();
            }
            host.Click(Vec2{0, 0});
            return Explore().encounter == "tutorial_a_2" && !battle.enemyList.empty() && !battle.viewStartDirection;
        }));
        ASSERT_TRUE(!isInTime || host.StepUntil(canThrowBack, 20));
        battle.GiveOrder(eUnit_Type::MILITIA, eUnitState_Type::SHIELD);
        const bool isPraised = host.StepUntil([&] { return tutorial().page->text->Text() == praise; }, 12);
        EXPECT_EQ(isPraised, isInTime);
        EXPECT_EQ(battle.parrying.LogCount() > 0, isInTime);
    }
}

TEST_F(Lessons, CanBeSkippedWhileAPageCoversTheScreen)
{
    ASSERT_TRUE(host.StepUntil([] { return tutorial().page->darkness.front()->object->IsActive(); }, 30));
    EXPECT_TRUE(host.Click("skipButton"));
    host.Step(2);
    EXPECT_TRUE(IsShown<WindowMessageBox>());
}

// A touch beside the light may be a slip; the second one isn't.
TEST_F(Lessons, LetGoWhoWantsSomethingElse)
{
    constexpr Vec2 kSword{124, -528};
    const auto isCovered = [] { return tutorial().page->darkness.front()->object->IsActive(); };
    ASSERT_TRUE(host.StepUntil(isCovered, 30));
    host.Step(30);
    host.Click(kSword);
    EXPECT_TRUE(isCovered());
    host.Click(kSword);
    host.Step();
    EXPECT_FALSE(isCovered());
    EXPECT_EQ(TimeScale(), 1);
}

// Whoever goes elsewhere leaves the lesson behind.
TEST_F(Lessons, StayWithTheScreenTheyAreAbout)
{
    for (const double end = GameTime() + 60; Explore().phase != Phase::Orders && GameTime() < end;)
        for (const char* button : {"skipButton", "labelText_Button_Yes", "sprite_buttonBGs[0]"})
        {
            host.Click(button);
            host.Step(20);
        }
    host.Step(50);
    ASSERT_TRUE(Tutorial().currentPage);
    ASSERT_TRUE(host.Click("button_Move"));
    host.Step(50);
    EXPECT_TRUE(Tutorial().currentPage) << "it goes on upon the map";
    ASSERT_TRUE(host.Click("backButton"));
    host.Step(25);
    EXPECT_FALSE(Tutorial().currentPage);
}

// Who closes the game while the camp explains itself finds it doing so when he comes back, until he has heard it.
TEST_F(Lessons, OfTheFirstCampWaitForWhoComesBack)
{
    for (const double end = GameTime() + 60; Explore().phase != Phase::Orders && GameTime() < end;)
        for (const char* button : {"skipButton", "labelText_Button_Yes", "sprite_buttonBGs[0]"})
        {
            host.Click(button);
            host.Step(20);
        }
    for (const bool isHeard : {false, true, true})
    {
        host.Step(50);
        const bool isTold = tutorial().page->text->Text() == GameDataManager::Instance().GetText("tutorial_0_march");
        EXPECT_EQ(isTold && Tutorial().currentPage, !isHeard || !GameSettings().Has("played_Tutorial0"));
        if (isHeard)
            for (int touch = 0; touch < 4; ++touch, host.Step(50))
                TutorialManager::Instance->OnClick_BesideLight();
        ASSERT_TRUE(SaveLoadHelper::ProcessSave());
        Open("ingame");
        ASSERT_TRUE(ComesToTheLobby());
        ASSERT_TRUE(Wait([] {
            Lobby::Instance->OnClick_Continue();
            return !Lobby::Instance->object->IsActive();
        }));
    }
    host.Step(50);
    EXPECT_FALSE(Tutorial().currentPage);
}

// How the wounded are sent back is told once somebody is: until then nothing stands still, and then the fight does.
TEST_F(GameStart, TheLessonAboutTheWoundedHoldsTheFightWhileItIsRead)
{
    Open("ingame");
    ASSERT_TRUE(ComesToTheLobby());
    for (const char* done : {"played_MagicArrow", "played_CallPeople"})
        GameSettings().SetInt(done, 1);
    Lobby::Instance->OnClick_GameStart({"MODE_OldRoad"});
    ASSERT_TRUE(SetsOut());
    ReachCamp();
    Journey::sInstance->PlayEncounter("moor_01");
    ReadOn(IsFighting);
    const GameProcess& battle = *GameProcess::sInstance;
    const auto passes = [&] {
        const float begun = battle.playBatteTime;
        host.Step(50);
        return battle.playBatteTime > begun;
    };
    ASSERT_TRUE(Wait([&] { return battle.playBatteTime > GameProcess::playerData().backWaitTime + 2; }, 30));
    EXPECT_TRUE(passes());
    ASSERT_TRUE(Tutorial().currentPage);
    battle.battleUnitList.front()->hp = 1;
    host.Step(5);
    EXPECT_FALSE(passes());

    const Object& page = *TutorialManager::Instance->page->object;
    EXPECT_TRUE(page.IsActive());
    for (bool* speaks : {&GameProcess::sInstance->viewUnit0Window, &GameProcess::sInstance->viewNextWaveDirection})
    {
        *speaks = true;
        host.Step(5);
        EXPECT_FALSE(page.IsActive()) << "the field has words of its own";
        *speaks = false;
        host.Step(5);
    }
    ASSERT_TRUE(host.Click("backButton"));
    host.Step(5);
    EXPECT_EQ(battle.battleUnitList.front()->state, eUnitState_Type::BACK);
    EXPECT_TRUE(passes());
}
