#include "Tour.h"
#include "analytics/AnalyticsGate.h"
#include "analytics/AreaText.h"
#include "analytics/JourneyEvents.h"
#include "engine/core/Settings.h"
#include "engine/services/Analytics.h"

using Texts = std::vector<std::string>;

// A tour whose events are noted instead of written.
class CountedTour : public Tour
{
public:
    struct Event
    {
        std::string name;
        std::vector<AnalyticsParameter> parameters;

        std::string Keys() const
        {
            std::string keys;
            for (const AnalyticsParameter& parameter : parameters)
                keys += parameter.name + " ";
            return keys;
        }
        template <class T>
        T Value(std::string_view key) const
        {
            for (const AnalyticsParameter& parameter : parameters)
                if (parameter.name == key)
                    return std::get<T>(parameter.value);
            ADD_FAILURE() << name << " has no " << key;
            return {};
        }
        std::string Text(std::string_view key) const { return Value<std::string>(key); }
        std::int64_t Number(std::string_view key) const { return Value<std::int64_t>(key); }
    };

    CountedTour()
    {
        tables.BuiltIn("StoreTable", R"([{"id": "hut"}])");
        tables.BuiltIn("AchievementTable", R"([{"id": "first", "logcode": 4, "viewAchievementWindow": false},
            {"id": "small", "logcode": 5}])");
        clearedAchievement = "first";
        AnalyticsGate::firebaseInit = true;
        GameSettings().SetInt("replayCount", 5);
        GameAnalytics().listener = [this](std::string_view name, const auto& parameters) {
            if (name != "Achievement") // they have tests of their own
                events.push_back({std::string(name), parameters});
        };
    }
    ~CountedTour() override
    {
        AnalyticsGate::firebaseInit = false;
        GameAnalytics().listener = {};
    }
    Texts Names() const
    {
        Texts names;
        for (const Event& event : events)
            names.push_back(event.name);
        return names;
    }
    void MoveOn()
    {
        Journey::sInstance->OnClickNext(false);
        Wait(15);
    }

    std::vector<Event> events;
};

TEST(JourneyEvents, TellAJourneyInItsOrder)
{
    CountedTour game;
    Journey& journey = game.Begin();
    game.Wait(5);
    journey.PlayEncounter("hut");
    game.Wait(1);
    journey.PlayEncounter("hut");
    game.Wait(1);
    while (Explore().currentSite->nextSite)
        game.MoveOn();
    const auto sites = Explore().currentArea->mainRouteSiteList.size();
    game.MoveOn(); // into the next chapter
    ASSERT_EQ(game.run->chapter, 2);
    journey.GameClear();

    Texts expected{"level_start", "level_start", "MoveSite", "MoveSiteAfter", "UnitStore"};
    for (std::size_t site = 1; site < sites; ++site)
        expected.insert(expected.end(), {"MoveSite", "MoveSiteAfter"});
    expected.insert(expected.end(), {"level_end", "level_end", "level_start", "level_start", "MoveSite",
                                     "MoveSiteAfter", "level_end", "level_end", "GameOver"});
    ASSERT_EQ(game.Names(), expected);

    const std::string things = "fatigue potion powder gold unitdesc_0 unitdesc_1 upgrade ";
    const std::string second = "idx replaycount chapter chapterID areaID mode prevGetMainAchievement ver ";
    const auto& events = game.events;
    EXPECT_EQ(events[0].Keys(), "replaycount chapter chapterID areaID fatigue potion powder gold unit_desc_0 "
                                "unit_desc_1 upgrade relic appellation ver ");
    EXPECT_EQ(events[1].Keys(), second);
    EXPECT_EQ(events[2].Keys(),
              "replaycount chapter chapterID areaID siteID encounter " + things + "relic appellation mode ver ");
    EXPECT_EQ(events[3].Keys(), "replaycount replaycount2 chapter chapterID areaID siteID played_encounter " + things +
                                    "relic appellation mode ver ");
    EXPECT_EQ(events[4].Keys(), "storeInfo storeInfo_buyunit storeInfo_hadunit storeInfo_reserveunit chapter "
                                "chapterID areaID " +
                                    things + "appellation mode ver ");
    const auto& end = events[events.size() - 9];
    EXPECT_EQ(end.Keys(), "replaycount replaycount2 chapter chapterID areaID chapterPlayTime " + things +
                              "relic appellation mode scoreoption ver ");
    EXPECT_EQ(events[events.size() - 8].Keys(), second);
    EXPECT_EQ(events.back().Keys(), "replayCount chapter score unit mode playtime ver ");

    EXPECT_EQ(events[0].Text("unit_desc_0"), "sword[100/100]0");
    EXPECT_EQ(events[1].Text("prevGetMainAchievement"), "4");
    EXPECT_EQ(events[2].Text("encounter"), "story_gate");
    EXPECT_EQ(events[3].Text("played_encounter"), "story_gate");
    EXPECT_EQ(events[4].Text("storeInfo"), "gate,hut,hut");
    EXPECT_EQ(events[4].Text("storeInfo_buyunit"), "0");
    EXPECT_EQ(end.Number("replaycount"), 4) << "one less than anywhere else";
    EXPECT_EQ(end.Number("chapter"), 1);
    EXPECT_EQ(end.Text("chapterID"), "one");
    EXPECT_GT(end.Value<double>("chapterPlayTime"), 20);
    EXPECT_EQ(events[events.size() - 8].Number("chapter"), 2) << "the run is there already";
    EXPECT_EQ(events[events.size() - 8].Text("chapterID"), "one");
    EXPECT_EQ(events[events.size() - 3].Number("chapter"), 3) << "the last chapter of a run";
    EXPECT_EQ(events.back().Text("unit"), "sword,Bow");
}

TEST(JourneyEvents, AreSilentUntilThePlayerHasAgreed)
{
    CountedTour game;
    AnalyticsGate::firebaseInit = false;
    game.Begin();
    game.Wait(5);
    Journey::End();
    game.host.Step();
    EXPECT_EQ(game.events.size(), 0u);
    EXPECT_NEAR(GameSettings().GetFloat("totalplaytime"), 5, 0.1) << "the time played is kept in any case";
}

TEST(JourneyEvents, CutTheListOfWhatWasPlayed)
{
    CountedTour game;
    game.Begin();
    for (std::size_t length : {100, 101})
    {
        JourneyEvents::Log_FireBase_MoveSiteAfter("inn", std::string(length, 'x'));
        EXPECT_EQ(game.events.back().Text("played_encounter").size(), 100u);
    }
}

// Left in the middle of a site, it begins that site anew when it goes on.
TEST(JourneyEvents, CountWhatAContinuedJourneyPlaysOnce)
{
    CountedTour game;
    game.Begin();
    game.Wait(5);
    Journey::End();
    game.host.Step();
    Explore().phase = Phase::Site;
    Explore().playing = Playing::Nothing;
    Explore().executeEncounterList = {"story_gate"};
    Journey::Begin(game, nullptr).Continue();
    game.Wait(5);
    EXPECT_EQ(game.events.back().Text("played_encounter"), "story_gate");
}

TEST(AreaText, DrawsTheMainRouteWithItsSideRoutes)
{
    Road road;
    road.SetOut();
    road.At(2).encounterID.clear();
    road.At(2).subRoute_Down = &road.At(5);
    EXPECT_EQ(AreaText(*Explore().currentArea).Picture(),
              "                        <[0]meadow: @ >                        \n"
              "[3]  -  meadow: @  -    <[1]meadow: @ >                        \n"
              "                        <[2] ?  >    -  meadow: @  -  [3]\n"
              "                        <[3]meadow: @ >                        \n"
              "                        <[4]meadow: @ >                        \n");
}
