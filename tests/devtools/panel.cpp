/*
 * Plays a journey with the developer's panel open and tries each of its buttons, then the harder
 * moments: leaving while a battle or story runs, showing all knots in four languages, and a player
 * without the developer setting. The fixture brings the journey to the camp and notes the panel's
 * buttons. Tests either click through Press, which finds the button's page, or call the panel's
 * handlers directly. The journey, the save and the game data are shared by the whole program, so
 * the fixture clears them away afterwards.
 */
#include "app/Register.h"
#include "area/PlayData_Area.h"
#include "battle/GameProcess.h"
#include "devtools/DevRuntimeManager.h"
#include "devtools/KnotNames.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Widget.h"
#include "explore/ExploreProcess.h"
#include "explore/Journey.h"
#include "framework/Localize.h"
#include "framework/LowSpecControlUI.h"
#include "framework/WindowMessageBox.h"
#include "frontend/GameStart.h"
#include "gamedata/FileHelper.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Achievement.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "persistence/AchievementManager.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/ExploreState.h"
#include "runstate/GameModes.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/StoryState.h"
#include "runstate/UserDataManager.h"
#include "screens/MapViews.h"
#include "screens/WindowBattleResult.h"
#include "screens/map/MapScreen.h"
#include "screens/march/MarchManager.h"
#include "screens/march/March_Unit.h"
#include "story/Window_StoryEncounter.h"

#include <gtest/gtest.h>

#include <set>

TEST(KnotNames, KeepTheirOrder)
{
    // What stands in braces is a choice of endings parted by bars, and an empty one gives the bare
    // name. So a{_0||_1} becomes a_0, a and a_1. Commas and line ends part the names.
    EXPECT_EQ(UnfoldNames("a{_0||_1}, b\nc{|_2}\n"), (std::vector<std::string>{"a_0", "a", "a_1", "b", "c", "c_2"}));
    const std::vector<std::string> names = ReadKnotNames();
    // Stops here when the number is wrong, as the places looked up below might not exist.
    ASSERT_EQ(names.size(), 2711u);
    EXPECT_EQ(std::set(names.begin(), names.end()).size(), names.size());
    // A name near the beginning and one near the end: if something is put in or taken out between
    // them, one of the two moves.
    EXPECT_EQ(names[1], "se_initialize3_5");
    EXPECT_EQ(names[2711 - 2], "se_devil_battle_5");
}

namespace {

// A new journey, as a developer plays it.
class DeveloperPanel : public GameStart, public MapWatcher
{
protected:
    DeveloperPanel()
    {
        // Has to be set before the scene opens, since without it the scene has no
        // DevRuntimeManager, and panel would be null.
        GameSettings().SetInt("developer", 1);
        Open("ingame");
        ComesToTheLobby();
        Lobby::Instance->OnClick_GameStart({});
        SetsOut();
        panel = DevRuntimeManager::Instance;
        std::vector<Button*> buttons;
        panel->object->Collect(buttons);
        // Press() strikes the names off again. What is left at the end of the first test is a
        // button that nobody tried.
        for (const Button* button : buttons)
            if (button->object->Name().starts_with("button_"))
                unpressed.insert(button->object->Name());
        ReachCamp();
    }
    ~DeveloperPanel() override
    {
        // The journey ends before its save is deleted and the data it was played with is dropped.
        Journey::End();
        SaveLoadHelper::DeleteSave(SaveLoadHelper::kSlot);
        GameDataManager::Dispose();
    }
    // Keeps the first of the sites that the map is told to highlight, so the list must not be
    // empty.
    void HighlightSite(const std::vector<PlayData_SiteInArea*>& sites, bool) override { highlighted = sites.front(); }

    static UserDataManager& Run() { return ::Run(); } // not the test's own
    // On whichever page it is
    void Press(const std::string& button)
    {
        unpressed.erase("button_" + button);
        // Looks at the page that is open and turns to the next until the button can be clicked, at
        // most once round all pages. A button two pages on is clicked in the third round.
        for (std::size_t i = 0; i < panel->list_ingamePanel.size(); ++i)
        {
            if (host.Click("button_" + button))
                return;
            ASSERT_TRUE(host.Click("button_NextPage_InGame"));
        }
        ADD_FAILURE() << button << " can't be pressed";
    }
    template <class Value>
    void Changes(const std::string& button, int by, Value value)
    {
        // The value is asked for again after the press, so it has to be a function and not a
        // number. by is the difference with its sign: 30 gold that become 0 are -30.
        const int before = value();
        Press(button);
        EXPECT_EQ(value() - before, by) << button;
    }
    void Write(TextInput* input, const std::string& text) { input->SetValue(text); }

    DevRuntimeManager* panel = nullptr;
    std::set<std::string> unpressed;
    PlayData_SiteInArea* highlighted = nullptr;
};

TEST_F(DeveloperPanel, EveryButtonWorksInARunningJourney)
{
    EXPECT_FALSE(panel->IsViewLabel());
    ASSERT_TRUE(host.Click("toolLog"));
    EXPECT_TRUE(panel->IsViewLabel());
    EXPECT_EQ(panel->label_area->Text(), Explore().currentArea->areaID);
    Press("PrevPage_InGame");
    // Going back from the first page leads to the last, so there are seven, from 0 to 6.
    EXPECT_EQ(panel->ingamePanel_viewIdx(), 6);
    Press("NextPage_InGame");
    EXPECT_EQ(panel->ingamePanel_viewIdx(), 0);

    // The run
    Run().SetFatigue(50);
    Run().SetGold(30);
    const auto gold = [] { return Run().gold(); };
    const auto powder = [] { return Run().powder(); };
    const auto potion = [] { return Run().potion(); };
    const auto fatigue = [] { return Run().fatigue(); };
    Changes("GoldSub_InGame", -30, gold);
    Changes("GoldAdd_InGame", 50, gold);
    Changes("PowderAdd_InGame", 1, powder);
    Changes("PowderSub_InGame", -1, powder);
    Changes("PotionAdd_InGame", 1, potion);
    Changes("PotionSub_InGame", -1, potion);
    Changes("FatigueAdd_InGame", 10, fatigue);
    Changes("FatigueSub_InGame", -10, fatigue);
    // An older save would make the next check pass even if the button did nothing.
    SaveLoadHelper::DeleteSave(SaveLoadHelper::kSlot);
    Press("SaveTest");
    EXPECT_TRUE(SaveLoadHelper::IsSaved(SaveLoadHelper::kSlot));
    Press("Test1");
    EXPECT_EQ(highlighted, Explore().currentArea->mainRouteSiteList.back());
    Press("Test2");
    EXPECT_EQ(highlighted, Explore().currentArea->mainRouteSiteList.front());

    // Tags and kills
    const auto output = [&] { return ParseInt(panel->label_Output->Text()); };
    Press("TagAdd_InGame");
    EXPECT_EQ(panel->label_Output->Text(), ""); // nothing was written
    // The blanks and the capital letter are there on purpose: the tag has to be counted as bold.
    Write(panel->inputField, " Bold ");
    Changes("TagAdd_InGame", 1, output);
    EXPECT_EQ(Run().GetTagCount("bold"), 1);
    Press("GetTagCount_InGame");
    EXPECT_EQ(output(), 1);
    Changes("TagSubt_InGame", -1, output);
    const auto kills = [&] { return ParseInt(panel->label_EnemyTag->Text()); };
    Write(panel->inputField_EnemyTag, " wolf ");
    Changes("TagEnemyAdd100_InGame", 100, kills);
    Changes("TagEnemyAdd10_InGame", 10, kills);
    Changes("TagEnemyAdd_InGame", 1, kills);
    // 100 + 10 + 1 kills. Afterwards 1, 10 and 100 are taken away again, and at 0 the wolf has to
    // vanish from the list. The press in between only reads and changes nothing.
    EXPECT_NE(panel->label_CurrentGetEnemyTag->Text().find("wolf : 111"), std::string::npos);
    Changes("TagEnemySub_InGame", -1, kills);
    Changes("TagEnemySub10_InGame", -10, kills);
    Changes("GetEnemyTagCount_InGame", 0, kills);
    Changes("TagEnemySub100_InGame", -100, kills);
    EXPECT_EQ(panel->label_CurrentGetEnemyTag->Text().find("wolf"), std::string::npos);

    // Relics and the party
    std::string relic;
    // Takes the first relic that the run may get and doesn't have yet. With one that it had
    // already, adding would prove nothing.
    for (const auto& [id, row] : GameDataManager::Instance().relicDict)
        if (relic.empty() && Run().AbleGetRelic(id, false) && !Run().hasRelic(id))
            relic = id;
    Write(panel->inputField2, relic);
    Press("AddRelic");
    EXPECT_TRUE(Run().hasRelic(relic));
    Write(panel->inputField2, relic);
    Press("RemoveRelic");
    EXPECT_FALSE(Run().hasRelic(relic));
    const auto party = [] { return static_cast<int>(Run().unitList.size()); };
    // A soldier who is in the party already, so the same one must be able to join twice.
    Write(panel->inputField2, Run().unitList.front()->originalUnitDataID);
    Changes("AddUnit", 1, party);
    Press("UnitPrev");
    const auto last = Run().unitList.back();
    EXPECT_EQ(panel->label_Unit->Text(), last->originalUnitDataID);
    // From full health the tenth can be taken away and then given back whole.
    last->SetHP(last->maxHP());
    const auto health = [&] { return last->hp(); };
    // Cut down to a whole number, as the buttons do it: a tenth of 125 is 12.
    const int tenth = static_cast<int>(static_cast<float>(last->maxHP()) * 0.1f);
    Changes("HPMinus", -tenth, health);
    Changes("HPPlus", tenth, health);
    Changes("RemoveUnit", -1, party);
    Press("UnitNext");
    EXPECT_EQ(panel->label_Unit->Text(), Run().unitList[1]->originalUnitDataID);

    // What outlasts the run
    const std::string deed = GameDataManager::Instance().achievementList.back()->id;
    // The last achievement, because going back with none selected leads there. One step on from it
    // comes the first again.
    const auto cleared = [&] { return AchievementManager::Instance().GetAchievement_Clear(deed); };
    Press("SetAchievementGet"); // none is selected
    EXPECT_FALSE(cleared());
    Press("PrevAchievement");
    EXPECT_EQ(panel->label_achievementIdx->Text(), deed);
    Press("SetAchievementGet");
    EXPECT_TRUE(cleared());
    Press("SetAchievementClear");
    EXPECT_FALSE(cleared());
    Write(panel->inputField_achievementValue, "100000");
    Press("SetAchievementValue");
    EXPECT_EQ(AchievementManager::Instance().GetAchievement_Value(deed), 100000);
    Press("NextAchievement");
    EXPECT_EQ(panel->label_achievementIdx->Text(), GameDataManager::Instance().achievementList.front()->id);
    Press("SetAchievementAllGet");
    EXPECT_TRUE(cleared());
    Press("NextGameMode");
    // The first in the list, which NextGameMode selects when none was selected before.
    const std::string mode = GameDataManager::Instance().gameModeList_OnlyLegacy.front()->id;
    Press("SetGameModeReset");
    EXPECT_EQ(panel->label_gamemodeValue->Text(), "(없음)" + mode);
    Press("SetGameModeValue");
    EXPECT_EQ(panel->label_gamemodeValue->Text(), "소유중 " + mode);
    Press("SetGameModeClear");
    EXPECT_FALSE(GameModes::HasMode(mode));
    Press("SetGameModeAllGet");
    EXPECT_TRUE(GameModes::HasMode(mode));
    Press("PrevGameMode");

    // Chapters, areas and encounters
    const auto& areas = GameDataManager::Instance().areaDict;
    // The areas go round in a ring: before the first comes the last, and after the last the first.
    const std::string first = areas.begin()->first;
    Write(panel->inputField, first);
    Press("ViewArea_InGame");
    EXPECT_EQ(Explore().currentArea->areaID, first);
    ReachCamp();
    host.Step(2);
    EXPECT_TRUE(IsShown<MapScreen>());
    Press("PrevtArea_InGame");
    EXPECT_EQ(Explore().currentArea->areaID, (areas.end() - 1)->first);
    ReachCamp();
    Press("NextArea_InGame");
    EXPECT_EQ(Explore().currentArea->areaID, first);
    ReachCamp();
    const auto old = Explore().currentArea;
    Press("RefreshsArea_InGame");
    // The area keeps its id but is made anew, so it is another object.
    EXPECT_NE(Explore().currentArea, old);
    EXPECT_EQ(Explore().currentArea->areaID, first);
    ReachCamp();
    const auto chapter = [] { return Run().chapter; };
    Changes("PrevtChapter_InGame", 0, chapter); // there is none
    // One chapter on, the same one again, and one back: the run ends up where it was.
    Changes("NextChapter_InGame", 1, chapter);
    ReachCamp();
    Changes("RefreshsChpater_InGame", 0, chapter);
    ReachCamp();
    Changes("PrevtChapter_InGame", -1, chapter);
    ReachCamp();
    for (const char* encounter : {"moor_ferry", "moor_01"})
    {
        Write(panel->inputField, encounter);
        Press("AllocEncounter");
        Write(panel->inputField, encounter);
        Press("AddDynamicEncounter_InGame");
    }
    // The newest stands in front: moor_ferry was added first and so comes last.
    EXPECT_EQ(Run().debug_changeEncounterList, (std::vector<std::string>{"moor_01", "moor_ferry"}));
    // This button takes its encounter from the panel's field and not from what is written in the
    // input. CallEncounter below does the same with callEncounterID.
    panel->debug_allocDynamicEncounter2 = "inn";
    Press("AddDynamicEncounter");
    EXPECT_EQ(Run().debug_allocDynamicEncounterList, (std::vector<std::string>{"inn", "moor_01", "moor_ferry"}));
    Write(panel->inputField, "moor_ferry");
    Press("CallEncounter_InGame");
    EXPECT_EQ(Explore().encounter, "moor_ferry");
    host.Step(30);
    Press("KnotView_Prev"); // takes the place of the story that the journey waits for
    EXPECT_TRUE(panel->label_currentKnot->Text().starts_with("0/"));
    // Closing the view ends the showing of knots, so the journey can go on to the camp. Then it is
    // opened again, as the buttons can't be clicked without it.
    EXPECT_TRUE(host.Click("view"));
    ReachCamp();
    EXPECT_TRUE(host.Click("view"));
    panel->callEncounterID = "moor_01";
    Press("CallEncounter");
    EXPECT_EQ(Explore().encounter, "moor_01");
    ReachCamp();

    // Battles
    Press("BattlePreviewSave");
    Press("BattlePreview2");
    Press("BattlePreview1");
    EXPECT_TRUE(panel->label_spanwID->Text().starts_with("0 - "));
    EXPECT_TRUE(FileHelper::readStringFromGamedataFile("previewSpawnList"));
    // The x of the unit that stands farthest to the right. There must be at least one, since the
    // greatest of none is undefined.
    const auto farthest = [] { return std::ranges::max(FindComponents<March_Unit>(), {}, &March_Unit::x)->x(); };
    const float before = farthest();
    // Goes through the values until the label names the wanted one, so this would never end if
    // that value were taken out.
    while (panel->label_previewValue->Text() != "previewAddX")
        Press("PreviewValue");
    Write(panel->inputField_previewValue, "60");
    // No step is made between writing and measuring, so the units have to move at once.
    EXPECT_FLOAT_EQ(farthest() - before, 60) << "while one writes";
    host.Step(200);
    GameProcess& battle = *GameProcess::sInstance;
    EXPECT_TRUE(battle.testModePause());
    EXPECT_FALSE(ExploreProcess::sInstance->defaultNoPlaceMenu->object->IsActive());
    EXPECT_FALSE(battle.enemyList.empty());
    std::vector<LowSpecControlUI*> effects;
    battle.object->Collect(effects);
    EXPECT_EQ(effects.size(), 1u);
    // A previewed battle must not cost the party anything, so the health is compared after it.
    const int health2 = Run().unitList.front()->hp();
    battle.OnClick_Clear();
    // The battle is held by the test mode, and it can only come to its end when that is let go.
    battle.SetTestModePause(false);
    EXPECT_TRUE(host.StepUntil([&] { return !battle.object->IsActive(); }, 20));
    EXPECT_TRUE(IsAtCamp());
    EXPECT_TRUE(ExploreProcess::sInstance->UI->object->IsActive());
    EXPECT_EQ(Run().unitList.front()->hp(), health2);
    for (const char* march : {"March_MoveLeft", "March_MoveCenter", "March_MoveRight"})
    {
        Press(march);
        EXPECT_TRUE(MarchManager::marchManager_main->IsPartyWalking()) << march;
    }

    // Stories
    Press("KnotView_Next");
    EXPECT_TRUE(panel->label_currentKnot->Text().starts_with("1/"));
    EXPECT_TRUE(IsShown<Window_StoryEncounter>());
    Press("KnotView_ReadyDiffCheck");
    Press("KnotView_HasUnitMode");
    EXPECT_EQ(panel->label_KnotView_HasUnitMode->Text(), "모든기사소유");
    Press("KnotView_HasUnitMode");
    EXPECT_EQ(panel->label_KnotView_HasUnitMode->Text(), "기사0명");
    ASSERT_TRUE(host.Click("view"));
    EXPECT_FALSE(StoryShown().DebugKnotViewMode);
    ReachCamp();
    ASSERT_TRUE(host.Click("view"));

    // The worst comes last.
    Press("AllHP0_Hero");
    EXPECT_EQ(Run().GetAliveUnitCount(), 0);
    // Takes back the achievements and with them the journey and its save, so nothing that needs a
    // run can follow.
    Press("SetAchievementReset");
    EXPECT_FALSE(cleared());
    EXPECT_EQ(Journey::sInstance, nullptr);
    EXPECT_FALSE(SaveLoadHelper::IsSaved(SaveLoadHelper::kSlot));
    EXPECT_EQ(unpressed, std::set<std::string>());
}

TEST_F(DeveloperPanel, LeadsTheJourneyOnFromWhateverPlays)
{
    panel->ViewClick_View(true);
    // The battle is left once right after its start and once when it has run for 100 steps.
    // NextArea has to close it both times.
    const std::function<void()> plays[] = {[&] { panel->OnClick_BattlePreview1(); }, // a moment ago
                                           [&] {
                                               panel->OnClick_BattlePreview1();
                                               host.Step(100);
                                           }};
    for (const auto& play : plays)
    {
        play();
        panel->OnClick_NextArea_InGame();
        EXPECT_FALSE(GameProcess::sInstance->object->IsActive());
        ReachCamp();
    }

    // What must not outlast the journey
    for (const char* encounter : {"moor_ferry", "moor_01"})
    {
        Write(panel->inputField, encounter);
        panel->OnClick_CallEncounter_InGame();
        host.Step(100);
        panel->OnClick_SetAchievementReset();
        // Gives anything that was still waiting to begin the time to show itself before the check
        // that nothing is open.
        host.Step(100);
        EXPECT_FALSE(IsShown<Window_StoryEncounter>() || GameProcess::sInstance->object->IsActive()) << encounter;
        EXPECT_EQ(Journey::sInstance, nullptr);
        EXPECT_FALSE(SaveLoadHelper::IsSaved(SaveLoadHelper::kSlot));
        // The reset ended the journey, so the next round needs a new one.
        Lobby::Instance->OnClick_GameStart({});
        SetsOut();
        ReachCamp();
    }
}

TEST_F(DeveloperPanel, ShowsEveryKnotOfEveryLanguage)
{
    std::vector<std::string> faults;
    // Notes the knot that was on show with each error, since the message alone may not tell which
    // one it was.
    SetLogListener([&](LogLevel level, std::string_view line) {
        if (level == LogLevel::Error)
            faults.push_back(panel->label_currentKnot->Text() + ": " + std::string(line));
    });
    // Gives the run a tag, so that there is something to lose. Showing the knots runs their
    // commands, and neither the tags nor the site may be changed by it afterwards.
    Run().OnTag("bold");
    const auto tags = std::vector(Run().tagDict.begin(), Run().tagDict.end());
    const PlayData_SiteInArea* site = Explore().currentSite;
    const std::string soldier = Run().unitList.front()->originalUnitDataID;
    panel->ViewClick_View(true);
    for (eLanguages language :
         {eLanguages::KOREAN, eLanguages::ENGLISH, eLanguages::JAPANESE, eLanguages::CHINESE_SIMPLIFIED})
    {
        ChangeLanguage(language);
        // The texts and stories have to be read again in the new language before the first knot is
        // shown.
        GameDataManager::Instance().AllLoadGameDataTable(true);
        int shown = 0;
        do
        {
            while (Run().unitList.size() < 3) // stories take some of them
                Run().CreateUnit(soldier);
            panel->OnClick_KnotView_Next();
            host.Step();
            ++shown;
        } while (!panel->label_currentKnot->Text().starts_with("0/") || shown == 1);
        // Guards against a loop that came round too early, which would leave faults empty for want
        // of knots.
        EXPECT_GT(shown, 300);
    }
    EXPECT_EQ(faults, std::vector<std::string>());
    EXPECT_EQ(std::vector(Run().tagDict.begin(), Run().tagDict.end()), tags);
    EXPECT_EQ(Explore().currentSite.get(), site);

    panel->ViewClick_View(false);
    ReachCamp();
    // The listener refers to faults, which is gone when the test ends, so it must not be called
    // after that.
    SetLogListener({});
}

TEST_F(DeveloperPanel, IsNotForPlayers)
{
    panel->ViewClick_View(true);
    // Taken away while the view is open: one step later it has to be shut and its button out of
    // reach.
    GameSettings().SetInt("developer", 0);
    host.Step();
    EXPECT_FALSE(panel->IsViewLabel());
    EXPECT_FALSE(host.Click("view"));
    const int gold = Run().gold(), chapter = Run().chapter;
    // The handlers are called past the buttons here, and each has to refuse by itself.
    panel->ViewClick_View(true);
    panel->OnClick_GoldAdd_InGame();
    panel->OnClick_NextChapter_InGame();
    panel->OnClick_NextAchievement();
    panel->OnClick_KnotView_Next();
    EXPECT_FALSE(panel->IsViewLabel());
    EXPECT_EQ(Run().gold(), gold);
    EXPECT_EQ(Run().chapter, chapter);
    // Both labels in one: the sum is empty only if neither was written to.
    EXPECT_EQ(panel->label_achievementIdx->Text() + panel->label_currentKnot->Text(), "");

    // The first loading replaces the scene whose panel was open, the second one a scene that had
    // none.
    for (int i = 0; i < 2; ++i) // a console that was never seen leaves nothing behind
    {
        LoadScene("ingame");
        host.Step(2);
        EXPECT_EQ(DevRuntimeManager::Instance, nullptr);
    }
}

} // namespace
