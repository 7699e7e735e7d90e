#include "area/PlayData_Area.h"
#include "battle/GameProcess.h"
#include "engine/draw/Figure.h"
#include "engine/ui/Label.h"
#include "explore/GameoverTip.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/SafeModeManager.h"
#include "screens/GameClearScreen.h"
#include "screens/GameOverScreen.h"
#include "screens/ScreenTest.h"

class GameOver : public ScreenTest
{
public:
    GameOver() : over(Add<GameOverScreen>("GameOverScreen")) {}
    ~GameOver() override { SafeModeManager::InitSafeMode(); }

    std::string Pictures() const // those shown
    {
        std::string names;
        for (Object* child : over.object->Children())
            if (child->IsActive() && (StartsWith(child->Name(), "texture_") || StartsWith(child->Name(), "text_tip_")))
                names += child->Name();
        return names;
    }

    int GetGameOverCount() const override { return lostJourneys; }

    GameOverScreen& over;
    int lostJourneys = 2;
};

TEST_F(GameOver, ShowsThePartyInItsOrder)
{
    for (const char* id : {"Unit_Alisi", "Unit_Ivan", "Unit_Noel", "Unit_Joseph", "Unit_Captain"})
        Explore().lastHeroList.push_back(std::make_shared<PlayData_Unit>(id));
    for (const auto& unit : Explore().lastHeroList)
        unit->militiaPos = unit->originalUnitDataID != "Unit_Alisi" && unit->originalUnitDataID != "Unit_Noel";
    over.Show({});
    std::string party;
    for (const Figure* figure : over.marchUnit)
        if (figure->object->IsActive())
            party += Format("{0} {1}, ", figure->Asset(), figure->object->LocalPosition().x);
    EXPECT_EQ(party, "ivan 0, joseph -42, captain -84, alisi -162, noel -204, ");
    const Object& row = *over.marchUnit[0]->object->Parent();
    EXPECT_FLOAT_EQ(row.LocalPosition().x, 102 * row.LocalScale().x);
}

TEST_F(GameOver, TeachesByWhatThePartyMet)
{
    ExploreState& met = Explore();
    run.chapter = 3;
    met.tipcheck_meet_ableparyying = true;
    met.tipcheck_paryying_prob = 0.2f;
    over.Show(GetGameoverTip());
    EXPECT_EQ(Pictures(), "texture_parrying");
    run.chapter = 4;
    EXPECT_EQ(GetGameoverTip()[0], "text_tip_random_fire") << "whoever is this far knows how to parry";

    met.tipcheck_meet_larva = true;
    met.tmp_tipcheck_meet_naemdAndBoss = {"boss_badnit", "named_larva"};
    over.Show(GetGameoverTip());
    EXPECT_EQ(Pictures(), "text_tip_boss_bandit");
    EXPECT_TRUE(StartsWith(over.label_Tip2a_List[0]->Text(), "The king of the marauders"));

    over.Show({"Just words"});
    EXPECT_EQ(Pictures(), "");
    EXPECT_EQ(over.label_Tip->Text(), "Just words");
}

TEST_F(GameOver, TellsHowFarTheJourneyCameAndWhatNobodyUsed)
{
    auto area = Explore().currentArea = std::make_shared<PlayData_Area>("Area_AshMoor");
    for (const char* site : {"site_moor_road", "site_ashford", "site_moor_end"})
    {
        PlayData_SiteInArea* before = area->mainRouteSiteList.empty() ? nullptr : area->mainRouteSiteList.back();
        auto& added = area->Add(std::make_unique<PlayData_SiteInArea>(eSiteRouteType::MAIN, nullptr, site));
        area->mainRouteSiteList.push_back(&added);
        if (before)
            before->nextSite = &added;
    }
    Explore().playedEncounterDict = {{"moor_01", 3}, {"moor_ferry", 1}, {"bridge_king", 2}, {"tutorial_a_1", 1}};
    run.failcount = 2;
    run.day = 4;
    run.battleSlotDict.clear();
    run.SetPotion(2);
    run.SetTotalArrow(0);
    run.SetPowder(0);

    const char* lines[] = {
        "Causeway, day 5. Fights won: 3\nThe toll bridge was 2 places away.\n",
        "Ashford, day 5. Fights won: 3\nThe toll bridge was the next place.\n",
        "The toll bridge, day 5. Fights won: 3\nOne more win, and this road would have been behind you.\n"};
    for (std::size_t i = 0; i < std::size(lines); ++i)
    {
        Explore().currentSite = area->mainRouteSiteList[i];
        over.Show({});
        EXPECT_EQ(over.label_Journey->Text(), lines[i] + std::string("[ffc467]Potions nobody drank: 2[-]"));
    }
    run.SetPotion(0);
    Explore().prevFatigue = run.fatigueMax;
    over.Show({});
    EXPECT_TRUE(over.label_Journey->Text().ends_with("[ffc467]You set out tired. Villages have beds.[-]"));

    auto& battle = Object::Create("battle", &Canvas())->Add<GameProcess>();
    battle.SetEnabled(false);
    battle.currentBattleStagedata = GameDataManager::Instance().GetStageData("moor_01", true);
    Explore().SetWinSite(false);
    const std::string back = "[ffc467]Had you sent one back, the journey would go on.[-]";
    lostJourneys = 1;
    over.Show({});
    EXPECT_FALSE(over.label_Journey->Text().ends_with(back)) << "nobody can be sent back so early";
    battle.playBatteTime = run.playerData->backWaitTime;
    over.Show({});
    EXPECT_TRUE(over.label_Journey->Text().ends_with(back));
    lostJourneys = 2;
    over.Show({});
    EXPECT_FALSE(over.label_Journey->Text().ends_with(back)) << "who knows it hears what is new";
    Explore().prevFatigue = 0;
    over.Show({});
    EXPECT_TRUE(over.label_Journey->Text().ends_with(back)) << "nothing else was left";

    run.SetBattleSlotUnitAndCallCount("people", 5);
    run.SetBattleSlotUnitAndCallCount("swordman", 3);
    battle.spawnBattleSlotIDList = {"swordman"};
    over.Show({});
    EXPECT_TRUE(over.label_Journey->Text().ends_with("[ffc467]Reserves nobody called: 5[-]"));
    over.Show({}, true);
    EXPECT_TRUE(
        over.label_Journey->Text().ends_with("[ffc467]Had you carried the fallen, the journey would go on.[-]"));
}

// The game's own texts leave no time for it: it stood on the screen before.
static constexpr float kTipStays = 2;

TEST_F(GameOver, ShowsItsTipOnceMoreOnTheWayOut)
{
    over.Show({"Just words"});
    over.time2 = kTipStays;
    over.OnClick_SkipTip();
    host.Step(10);
    EXPECT_TRUE(told.empty()) << "nobody has chosen a way";

    host.Click("button_SelectMode");
    EXPECT_FALSE(over.tipBG->IsActive()) << "that tap was meant for the battle";
    host.Step(60);
    ASSERT_TRUE(host.Click("button_SelectMode"));
    EXPECT_FALSE(host.Click("tipSkipButton")) << "it comes later";
    host.Step(30);
    EXPECT_TRUE(host.Click("tipSkipButton"));
    host.Step(50);
    EXPECT_EQ(told, std::vector<std::string>{"Restart"});

    over.Show({"Just words"});
    over.time2 = kTipStays;
    host.Step(60);
    ASSERT_TRUE(host.Click("button_MainMenu"));
    EXPECT_TRUE(host.StepUntil([this] { return told.size() > 1; }, over.time2 + 0.1f));
    EXPECT_EQ(told.back(), "GotoMainMenu");
}

TEST_F(GameOver, LeavesOverARestartWhenThatIsDue)
{
    SafeModeManager::safeMode = true;
    SafeModeManager::safeMode_MaxLobbyCount = 3;
    SafeModeManager::lobbyCount = 1;
    for (const char* way : {"", "LoadSafeModeScene"})
    {
        over.Show({"Just words"});
        over.time2 = kTipStays;
        host.Step(60);
        ASSERT_TRUE(host.Click("button_MainMenu"));
        EXPECT_EQ(told.empty() ? "" : told.back(), way);
    }
    EXPECT_EQ(SafeModeManager::afterGotoScreen, eSafeMode_GotoScreen::LOBBY);
    EXPECT_EQ(SafeModeManager::viewTextTip, "Just words");
}

TEST_F(GameOver, AClearedRunRemembersWhoArrivedAndWhatBecameOfTheFire)
{
    for (const char* id : {"Unit_Captain", "Unit_Joseph", "Unit_Alisi"})
        run.unitList.push_back(std::make_shared<PlayData_Unit>(id));
    run.unitList[1]->SetHP(0);
    run.OnTag("end_oil");
    const auto& end = Add<GameClearScreen>("gameover_Clear");
    std::string party;
    for (const Figure* figure : end.marchUnit)
        if (figure->object->IsActive())
            party += Format("{0}{1} ", figure->Asset(), figure->FlipX() ? " looks back," : ",");
    EXPECT_EQ(party, "captain, alisi looks back, ");
    EXPECT_EQ(end.label_Ending->Text(), "There is a light in every window, as far as the moor.");
}
