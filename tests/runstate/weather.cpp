#include "runstate/WeatherDeck.h"

#include "area/PlayData_SiteInArea.h"
#include "engine/core/Random.h"
#include "runstate/TestRun.h"

#include <gtest/gtest.h>

using enum eWeather;

// A road of sites with the given rows, in a chapter with two to three rains, at most one storm and a budget of four.
class Weather : public ::testing::Test
{
protected:
    Weather()
    {
        run.tables.BuiltIn("ChapterTable", R"([{"id": "wet", "rainRange": [2, 3], "windRange": [0, 1],
            "evilRange": [0], "rainProb": 0.3, "windProb": 0.3, "weatherMaxRange": [4]}])");
        run.tables.BuiltIn("SiteTable", R"([{"id": "open"}, {"id": "storm", "enum_setWeather": "WIND"},
            {"id": "always", "enum_setWeather": "EVIL", "setWeather_IgnoreRelic": true}])");
        run.tables.BuiltIn("LanguageTable", R"([{"id": "rain_left", "English": "rain for {0}", "Japanese": "雨{0}"}])");
        run.Start();
        Explore().currentChapter = GameDataManager::Instance().GetChapterData("wet", true);
    }
    eWeather Go(const char* row, bool noChangeWeather = false)
    {
        site.originalGameData = GameDataManager::Instance().GetSiteData(row, true);
        site.prevSite = &before;
        const eWeather picked = WeatherDeck::Pick(site, noChangeWeather);
        WeatherDeck::Arrive(site, picked);
        return Explore().weather;
    }

    TestRun run;
    PlayData_SiteInArea before, site;
};

TEST_F(Weather, StaysWithinWhatTheChapterAllows)
{
    int rains = 0;
    for (int seed = 0; seed < 200; ++seed)
    {
        RuleRandom().Seed(static_cast<std::uint64_t>(seed));
        Explore().weather = NORMAL;
        WeatherDeck::Deal(*Explore().currentChapter, 8);
        EXPECT_EQ(Explore().weatherList.size(), 8u);
        EXPECT_GE(std::count(Explore().weatherList.begin(), Explore().weatherList.end(), RAIN), 2);
        for (int day = 0; day < 12; ++day)
            Go("open");
        rains += Explore().rainCount;
        EXPECT_LE(Explore().rainCount, 3);
        EXPECT_LE(Explore().windCount, 1);
        EXPECT_EQ(Explore().evilCount, 0);
    }
    EXPECT_GT(rains, 400);
}

TEST_F(Weather, OfARelicLastsAndIsNotCounted)
{
    WeatherDeck::Deal(*Explore().currentChapter, 0);
    Explore().weatherList = {NORMAL, RAIN, NORMAL};
    WeatherDeck::SetByRelic(RAIN, 2, "icon", "{0}", "{0} more");
    EXPECT_EQ(Explore().rainCount, 1) << "what it brings itself counts";
    EXPECT_EQ(WeatherDeck::RelicText() + WeatherDeck::RelicDescription(), "22 more");

    GameDataManager::Instance().selectLanguage = eLanguages::ENGLISH;
    WeatherDeck::SetByRelic(RAIN, 2, "icon", "rain_left", "finished, {0}");
    EXPECT_EQ(WeatherDeck::RelicText(), "rain for 2");
    GameDataManager::Instance().selectLanguage = eLanguages::JAPANESE;
    EXPECT_EQ(WeatherDeck::RelicText(), "雨2") << "the language may change while it lasts";
    EXPECT_EQ(WeatherDeck::RelicDescription(), "finished, 2") << "as older saves have it";

    EXPECT_EQ(Go("storm"), RAIN);
    EXPECT_EQ(Explore().weatherList, (std::vector{RAIN, NORMAL})) << "a dry day is over";
    EXPECT_EQ(Explore().rainCount, 1);

    WeatherDeck::Set(EVIL); // as a story does
    EXPECT_EQ(Go("open"), RAIN) << "a story's weather passes";
    Explore().relicWeather = RANDOM;
    WeatherDeck::Set(WIND);
    EXPECT_EQ(Go("open"), WIND) << "an older save knows only the one it shows";

    EXPECT_EQ(Go("always"), EVIL) << "some places obey no relic";
    EXPECT_EQ(Explore().relicWeatherTurn, 0);
    EXPECT_EQ(Go("open", true), EVIL);
    EXPECT_EQ(Explore().evilCount, 2) << "weather that lasts counts at each site";
}
