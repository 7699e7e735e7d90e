#include "Tour.h"

#include "engine/core/Random.h"
#include "explore/JourneySave.h"
#include "persistence/AchievementManager.h"
#include "persistence/SaveLoadHelper.h"
#include "persistence/SavedAllData.h"
#include "runstate/PlayData_Place.h"
#include "runstate/PlayData_Store.h"
#include "runstate/SafeModeManager.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <regex>

class SavedRoad : public Road
{
public:
    SavedRoad()
    {
        tables.BuiltIn("StoreTable", R"([{"id": "pedlar", "buyUnitList": ["mage"]}])");
        tables.BuiltIn("PlaceTable", R"([{"id": "mill"}])");
        SaveLoadHelper::DeleteSave(slot);
    }
    ~SavedRoad() override { SaveLoadHelper::DeleteSave(slot); }
    void FillSave(SavedAllData& data) override { JourneySave::FillSave(data); }

    Journey& Rest()
    {
        Journey& journey = SetOut();
        Explore().currentArea->layout.DrawMap(*Explore().currentArea, 0);
        Explore().currentSite = &At(2);
        journey.Enter(Phase::Orders);
        return journey;
    }
    static SavedAllData Saved()
    {
        EXPECT_TRUE(SaveLoadHelper::Save(true, slot));
        SavedAllData data;
        EXPECT_EQ(SaveLoadHelper::LoadData(slot, data), eSaveState::GOOD);
        return data;
    }
    // All of it but the hours of its records.
    static std::string Text(const SavedAllData& data)
    {
        return std::regex_replace(WriteRecord(data), std::regex(R"("DevCreateDate":"[^"]*")"), "");
    }

    static constexpr std::string_view slot = SaveLoadHelper::kSlot;
};

TEST(ContinuedJourney, GoesOnAsTheInterruptedOneWouldHave)
{
    SavedRoad game;
    game.Rest();
    ExploreState& now = Explore();
    now.prevSite = &game.At(1);
    now.storeDict["pedlar"] = std::make_shared<PlayData_Store>("pedlar");
    now.storeDict["pedlar"]->BG = "cart";
    now.currentPlace = std::make_shared<PlayData_Place>("mill");
    now.currentPlace->button2Text = "grind";
    now.playedEncounterDict["ford"] = 2;
    now.executeEncounterList = {"b", "a"};
    now.weatherList = {eWeather::WIND, eWeather::RAIN};
    now.weather = eWeather::EVIL;
    now.allowCampingHeal = true;
    now.reserveBattleRunawayReward = "flight";
    now.supportBattleUnit = std::make_shared<SupportArrow>(SupportArrow{"Bow", 1, 2});
    now.gamePlayTime = 12.5f;
    game.At(1).SetState(ePlayDataSiteInAreaState::COMPLETE, true);
    game.At(3).AddLabel("well");
    game.run->OnTag("kind");
    game.run->SetGold(77);
    game.run->discardUnit = {std::make_shared<PlayData_Unit>("mage")}; // the next story makes room, or not
    const std::string before = SavedRoad::Text(SavedRoad::Saved());
    const int nextDraw = RandomInt(0, 1 << 30);

    Journey::End();
    game.run->Init();
    now.ResetJourney();
    ASSERT_TRUE(JourneySave::Load(SavedRoad::slot));
    EXPECT_EQ(RandomInt(0, 1 << 30), nextDraw) << "luck can't be tried twice";
    EXPECT_EQ(now.prevSite.get(), &game.At(1));
    EXPECT_EQ(now.ChosenWay(), &game.At(3)) << "only one way leads on";
    ASSERT_EQ(game.run->discardUnit.size(), 1u);
    EXPECT_EQ(now.lastHeroList, game.run->unitList) << "the score so far shows the band";
    Journey::Begin(game, nullptr).Continue();
    EXPECT_TRUE(now.readyUserOrderInCamping());
    SavedAllData after = SavedRoad::Saved();
    RandomInt(0, 2);
    std::string text = SavedRoad::Text(after);
    auto withoutLuck = [](const std::string& saved) { return saved.substr(0, saved.find("\"ruleRandom\"")); };
    EXPECT_EQ(withoutLuck(text), withoutLuck(before));
}

TEST(ContinuedJourney, PlaysWhatTheSiteStillHolds)
{
    SavedRoad game;
    Journey& journey = game.Rest();
    Explore().executeEncounterList = {"story of the road"};
    journey.Enter(Phase::Site);
    Explore().playing = Playing::Store;
    Explore().encounter = "story of a pedlar";
    Explore().playedEncounterDict["story of a pedlar"] = 1;
    Explore().playedEncounter_DynamicStoryEncounter_CheckEncounter_List = {"story of a pedlar", "its end"};
    SavedRoad::Saved(); // the player leaves for the title
    Journey::End();
    ASSERT_TRUE(JourneySave::Load(SavedRoad::slot));
    Journey::Begin(game, nullptr).Continue();
    ASSERT_TRUE(game.host.StepUntil([&] { return !game.played.empty(); }));
    EXPECT_EQ(game.played[0], "story of a pedlar") << "it opens again";
    EXPECT_EQ(Explore().playedEncounterDict["story of a pedlar"], 1);
    EXPECT_THAT(Explore().playedEncounter_DynamicStoryEncounter_CheckEncounter_List,
                testing::ElementsAre("its end", "story of a pedlar"));
    Journey::sInstance->EndSite();
    ASSERT_TRUE(game.host.StepUntil([&] { return game.played.size() > 1; }));
    EXPECT_EQ(game.played[1], "story of the road");
}

TEST(ContinuedJourney, HasTheAchievementsOfItsOwnTables)
{
    SavedRoad game;
    game.Rest();
    AchievementManager& achievements = AchievementManager::Instance();
    EXPECT_FALSE(achievements.GetAchievement("far"));
    SavedRoad::Saved();
    game.tables.BuiltIn("AchievementTable", R"([{"id": "far"}])");
    ASSERT_TRUE(JourneySave::Load(SavedRoad::slot));
    EXPECT_TRUE(achievements.GetAchievement("far"));
    AchievementManager::Dispose();
}

TEST(ContinuedJourney, BeginsWithTheChapterThatWasReached)
{
    struct SavedTour : Tour
    {
        void FillSave(SavedAllData& data) override { JourneySave::FillSave(data); }
        void ShowStory(const std::string& id, const StoryOpening& opening) override
        {
            if (id == "story_edge") // the first of the second chapter, which the player is reading
                played.push_back(id);
            else
                Tour::ShowStory(id, opening);
        }
    } game;
    Journey& journey = game.Begin();
    ASSERT_TRUE(game.host.StepUntil([] { return Explore().phase == Phase::Orders; }));
    journey.PlayEncounter("map");
    auto isThere = [&] { return game.played.back() == "story_edge"; };
    ASSERT_TRUE(game.host.StepUntil(isThere));
    Journey::End();
    game.played = {""};
    ASSERT_TRUE(JourneySave::Load(SavedRoad::slot));
    EXPECT_EQ(game.run->chapter, 2);
    Journey::Begin(game, nullptr).Continue();
    EXPECT_TRUE(game.host.StepUntil(isThere));
}

TEST(ContinuedJourney, IsRefusedIfItsMapDoesntHoldTogether)
{
    SavedRoad game;
    game.Rest();
    const SavedAllData good = SavedRoad::Saved();
    using Harm = void (*)(SavedAllData&);
    const std::pair<const char*, Harm> harms[] = {
        {"unknown chapter", [](SavedAllData& data) { data.exploreProcess.chaterID = "gone"; }},
        {"unknown area", [](SavedAllData& data) { data.exploreProcess.currentArea.areaID = "gone"; }},
        {"unknown site", [](SavedAllData& data) { data.playData_SiteInAreaList[4].siteID = "gone"; }},
        {"party nowhere", [](SavedAllData& data) { data.exploreProcess.currentSite = 99; }},
        {"no main route", [](SavedAllData& data) { data.exploreProcess.currentArea.mainRouteSiteList.clear(); }},
        {"a ring",
         [](SavedAllData& data) {
             data.playData_SiteInAreaList[3].nextSite_unitqueID = data.playData_SiteInAreaList[0].uniqueInstanceID;
         }},
        {"twins", [](SavedAllData& data) { data.playData_SiteInAreaList.push_back(data.playData_SiteInAreaList[0]); }},
        {"no way to the party",
         [](SavedAllData& data) {
             data.exploreProcess.currentSite = data.playData_SiteInAreaList[5].uniqueInstanceID;
             data.playData_SiteInAreaList[1].subRoute_Up_unitqueID = -1;
         }},
        {"far away", [](SavedAllData& data) { data.playData_SiteInAreaList[1].x = 1e30f; }},
        {"unknown state",
         [](SavedAllData& data) { data.playData_SiteInAreaList[1].state = ePlayDataSiteInAreaState(99); }},
        {"unknown soldiers",
         [](SavedAllData& data) {
             for (Saved_PlayData_Unit& soldier : data.playData_UnitList)
                 soldier.originalUnitDataID = "gone";
         }},
        {"unknown rules", [](SavedAllData& data) { data.userDataManager.playerDataID = "gone"; }}};
    game.run->SetGold(3);
    for (const auto& [name, harm] : harms)
    {
        SavedAllData data = good;
        harm(data);
        SaveFile file(SavedRoad::slot);
        ASSERT_TRUE(file.Save("SaveAllData", data));
        const std::string content = file.Content();
        EXPECT_FALSE(JourneySave::Load(SavedRoad::slot)) << name;
        EXPECT_EQ(file.Content(), content) << name;
        EXPECT_EQ(game.run->gold(), 3) << name;
    }
}

// Nobody in the band is left whom the tables of today know, or just the fallen.
TEST(ContinuedJourney, NeedsSomebodyWhoLivesOrCanBeWoken)
{
    struct Band
    {
        int hp; // of the first soldier
        bool isWhole;
        int potions;
        bool goesOn;
    };
    SavedRoad game;
    game.Rest();
    const SavedAllData good = SavedRoad::Saved();
    for (const Band& band :
         {Band{0, false, 0, false}, Band{0, false, 1, true}, Band{1, false, 0, true}, Band{0, true, 0, true}})
    {
        SavedAllData data = good;
        data.userDataManager.potion = band.potions;
        data.playData_UnitList[0].mHP = band.hp;
        data.playData_UnitList[1].mHP = 0;
        if (!band.isWhole)
            data.playData_UnitList[1].originalUnitDataID = "gone";
        ASSERT_TRUE(SaveFile(SavedRoad::slot).Save("SaveAllData", data));
        EXPECT_EQ(JourneySave::Load(SavedRoad::slot), band.goesOn) << band.hp << band.isWhole << band.potions;
    }
}

// A restart for memory's sake brings back what is on the disk.
TEST(ContinuedJourney, IsNotRestartedWithoutASave)
{
    struct Restarted : Tour
    {
        void LoadSafeModeScene(bool) override { ++restarts; }
        int restarts = 0;
    } game;
    const std::filesystem::path saves = GameFolders().data / "saves";
    for (const bool isFull : {true, false})
    {
        std::filesystem::remove_all(saves);
        if (isFull)
            WriteFileAtomically(saves, "nothing fits in here");
        Journey& journey = game.Begin();
        ASSERT_TRUE(game.host.StepUntil([] { return Explore().phase == Phase::Orders; }));
        SafeModeManager::safeMode = true;
        SafeModeManager::safeMode_BattleCountInChapters = {0};
        journey.MoveSite(*Explore().currentSite->nextSite, {});
        ASSERT_TRUE(game.host.StepUntil([&] { return game.restarts > 0 || Explore().phase == Phase::Orders; }));
        EXPECT_EQ(game.restarts, isFull ? 0 : 1);
        Journey::End();
        SafeModeManager::InitSafeMode();
    }
}
