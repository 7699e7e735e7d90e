#include "Tour.h"

#include "explore/SiteQueue.h"
#include "runstate/ToldLately.h"

using Texts = std::vector<std::string>;

TEST(Journey, PlaysTheFirstSiteOfAChapterOnceWhoeverAsksForIt)
{
    const std::pair<const char*, void (*)(Journey&)> ways[] = {
        {"a story", [](Journey& journey) { journey.PlayEncounter("story_change"); }},
        {"a reward", [](Journey& journey) { journey.PlayEncounter("map"); }},
        {"the last site",
         [](Journey& journey) {
             Explore().currentSite = Explore().currentArea->mainRouteSiteList.back();
             journey.OnClickNext(false);
         }},
        {"a relic's story at the last site", [](Journey& journey) {
             Explore().currentSite = Explore().currentArea->mainRouteSiteList.back();
             journey.PlayEncounter("story_end");
         }}};
    for (const auto& [name, ask] : ways)
    {
        SCOPED_TRACE(name);
        Tour game;
        Journey& journey = game.Begin();
        game.asks["story_change"] = [&] { journey.NextChapter({}); };
        game.asks["story_end"] = [&] { journey.OnClickNext(true); };
        game.Wait(5);
        ASSERT_EQ(Explore().phase, Phase::Orders);
        EXPECT_EQ(game.played, Texts{"story_gate"});
        game.played.clear();

        // What the last march and the last fight have done is told in the new chapter.
        StoryShown().killedUnits = {"sword"};
        Explore().allowCampingHeal = true;
        game.asks["story_edge"] = [] {
            EXPECT_FALSE(UntoldBattles().killedUnits.empty());
            EXPECT_TRUE(Explore().allowCampingHeal);
        };
        ask(journey);
        game.Wait(5);
        EXPECT_EQ(Explore().phase, Phase::Orders);
        EXPECT_EQ(game.run->chapter, 2);
        std::erase(game.played, "story_change");
        std::erase(game.played, "story_end");
        EXPECT_EQ(game.played, Texts{"story_edge"});
        EXPECT_FALSE(Explore().allowCampingHeal) << "the camp has healed";
    }
}

TEST(Journey, NeverMarchesOffUnasked)
{
    Tour game;
    game.tables.BuiltIn("StageTable", R"([{"id": "wolves", "wave1List": ["wolf"]}])");
    Journey& journey = game.Begin();
    game.Wait(5);
    PlayData_SiteInArea* const here = Explore().currentSite;
    Explore().executeMoveEncounterList = {"story_farewell", "wolves"};
    journey.OnClickNext(false);
    game.Wait(2);
    ASSERT_EQ(Explore().playing, Playing::Battle);
    EXPECT_EQ(game.played, (Texts{"story_gate", "story_farewell", "wolves"}));
    journey.EndSite(true);
    game.Wait(5);
    EXPECT_EQ(Explore().phase, Phase::Orders) << "after a battle the party camps";

    journey.PlayEncounter("story_visit");
    game.Wait(5);
    EXPECT_EQ(Explore().currentSite.get(), here);
    EXPECT_EQ(Explore().phase, Phase::Orders);

    journey.OnClickNext(false);
    game.Wait(15);
    EXPECT_EQ(Explore().currentSite.get(), here->nextSite);
}

// Its own store, or one behind a door of its camp.
TEST(Journey, ComesBackToTheStoreThatARelicWasUsedIn)
{
    for (const bool isBehindDoor : {false, true})
    {
        SCOPED_TRACE(isBehindDoor);
        Tour game;
        game.tables.BuiltIn("StoreTable", R"([{"id": "stall"}])");
        Journey& journey = game.Begin();
        game.Wait(5);
        if (!isBehindDoor)
            journey.Enter(Phase::Site);
        journey.PlayEncounter("stall");
        game.Wait(1);
        EXPECT_EQ(Explore().readyUserOrderInCamping(), isBehindDoor);
        journey.PlayEncounter("story_of a relic");
        game.Wait(1);
        EXPECT_EQ(game.storesShown, 2);
        EXPECT_EQ(Explore().readyUserOrderInCamping(), isBehindDoor);
        journey.EndSite();
        game.Wait(1);
        EXPECT_EQ(Explore().phase, Phase::Orders);
    }
}

TEST(Journey, LeavesAStoreOnTheRoadByTheMap)
{
    Tour game;
    game.tables.BuiltIn("StoreTable", R"([{"id": "stall"}])");
    Journey& journey = game.Begin();
    game.Wait(5);
    PlayData_SiteInArea& here = *Explore().currentSite;
    here.SetState(ePlayDataSiteInAreaState::BEFORE);
    journey.Enter(Phase::Site);
    journey.PlayEncounter("stall");
    game.Wait(1);
    journey.OnClickNext(false);
    game.Wait(15);
    EXPECT_EQ(Explore().currentSite.get(), here.nextSite);
    EXPECT_EQ(here.state, ePlayDataSiteInAreaState::COMPLETE) << "nobody has passed it by";
    EXPECT_EQ(Explore().phase, Phase::Orders);
}

TEST(Journey, ComesBackToTheStoreOnceABattleFromThereIsRewarded)
{
    Tour game;
    game.tables.BuiltIn("StoreTable", R"([{"id": "stall"}])");
    game.tables.BuiltIn("StageTable", R"([{"id": "wolves", "wave1List": ["wolf"]}])");
    Journey& journey = game.Begin();
    game.asks["story_whistle"] = [&] {
        Explore().SetBattleReward_Success("story_thanks");
        journey.PlayEncounter("wolves");
    };
    game.Wait(5);
    journey.Enter(Phase::Site);
    journey.PlayEncounter("stall");
    game.Wait(1);
    journey.PlayEncounter("story_whistle");
    game.Wait(1);
    ASSERT_EQ(Explore().playing, Playing::Battle);
    journey.EndSite(true);
    game.Wait(3);
    EXPECT_EQ(game.played, (Texts{"story_gate", "story_whistle", "wolves", "story_thanks"}));
    EXPECT_EQ(Explore().playing, Playing::Store);
}

TEST(Journey, GoesOnWhereAStoryHasLedIt)
{
    Tour game;
    Journey& journey = game.Begin();
    game.Wait(5);
    PlayData_SiteInArea& inn = *Explore().currentArea->mainRouteSiteList.back();
    game.asks["story_boat"] = [&] { journey.GoToSite(inn, "story_landing", {}); };
    Explore().executeEncounterList = {"story_dropped"};
    journey.PlayEncounter("story_boat");
    game.Wait(5);
    EXPECT_EQ(Explore().currentSite.get(), &inn);
    EXPECT_EQ(game.played, (Texts{"story_gate", "story_boat", "story_landing", "story_inn"}));
    EXPECT_EQ(inn.state, ePlayDataSiteInAreaState::COMPLETE);
}

TEST(Journey, LeavesNothingBehind)
{
    Tour game;
    Journey& journey = game.Begin();
    game.Wait(5);
    journey.OnClickNext(false);
    game.Wait(1); // on the road
    ASSERT_EQ(Explore().phase, Phase::March);
    Journey::End();
    Explore().ResetJourney();
    game.host.Step(500);
    EXPECT_EQ(Explore().phase, Phase::None);
    EXPECT_FALSE(Explore().currentSite);
    EXPECT_EQ(game.played, Texts{"story_gate"});
}

TEST(Journey, DoesNotTellWhatTheLastOneHasTold)
{
    Tour game;
    game.tables.BuiltIn("DynamicCallStoryEncounterTable", R"([{"encounterID": "story_Joke",
        "enum_timing": "ENCOUNTER_END", "condition_HasNotTags": ["$toldlately:story_Joke"]}])");
    const auto tellsJoke = [&game](bool goesOn) {
        game.played.clear();
        game.Begin();
        game.Wait(5);
        if (goesOn)
            ToldLately::Note("story_inn");
        Journey::End();
        Explore().ResetJourney();
        return game.played == Texts{"story_gate", "story_Joke"};
    };
    EXPECT_TRUE(tellsJoke(true));
    EXPECT_FALSE(tellsJoke(false));
    EXPECT_FALSE(tellsJoke(true)) << "the one between was given up at once";
    EXPECT_TRUE(tellsJoke(true));
}

TEST(SiteQueue, HoldsWhatComesBeforeAndAfterInItsOrder)
{
    Tour game;
    game.tables.BuiltIn("SiteTable", R"([{"id": "gate", "encounterIDs": ["story_gate"]},
        {"id": "inn", "encounterIDs": ["inn"], "excute_RegisterEncounter_before": ["door", "stairs"],
         "excute_RegisterEncounter_after": ["cellar"]}])");
    game.tables.BuiltIn("PlaceTable", R"([{"id": "inn", "before_storyEncounter": "story_host"}])");
    game.tables.BuiltIn("AreaTable", R"([{"id": "moor", "rangeLength": [2], "startSite": "gate", "endSiteIDs": ["inn"],
        "backupMainRouteSites": ["inn"], "backupSubRouteSites": ["inn"],
        "beforeCampingExecuteEncounter": ["story_fire"], "beforeMoveExecuteEncounter": ["story_farewell"]}])");
    game.Begin();
    game.Wait(5);
    game.run->RegisterEncounter("door", "story_knock");
    game.run->RegisterEncounter("cellar", "story_rats");
    SiteQueue::Build(*Explore().currentArea->mainRouteSiteList.back(), "story_link");
    EXPECT_EQ(Explore().executeEncounterList,
              (Texts{"story_link", "story_host", "story_knock", "inn", "story_rats", "story_fire"}));
    EXPECT_EQ(Explore().executeMoveEncounterList, Texts{"story_farewell"});
    EXPECT_EQ(game.run->GetRegisterEncounter("door"), "") << "each once";
}
