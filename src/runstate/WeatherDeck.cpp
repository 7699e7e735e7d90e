#include "runstate/WeatherDeck.h"

#include "area/PlayData_SiteInArea.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "gamedata/OriginalGameData_Site.h"
#include "runstate/ExploreState.h"
#include "runstate/RowValues.h"

#include <algorithm>

namespace {

struct Kind
{
    eWeather weather;
    const MinMax& range; // sites of a chapter that have it
    float prob;
    int count; // sites so far
};

std::vector<Kind> Kinds(const OriginalGameData_Chapter& chapter)
{
    const ExploreState& now = Explore();
    return {{eWeather::RAIN, chapter.value_rainRange, chapter.rainProb, now.rainCount},
            {eWeather::WIND, chapter.value_windRange, chapter.windProb, now.windCount},
            {eWeather::EVIL, chapter.value_evilRange, chapter.evilProb, now.evilCount}};
}

bool IsUsedUp(const Kind& kind) { return static_cast<float>(kind.count) >= kind.range.max; }

eWeather DrawForDeck(const std::vector<Kind>& kinds)
{
    const float drawn = RandomFloat(0, 1);
    float prob = 0;
    for (const Kind& kind : kinds)
        if (drawn <= (prob += kind.prob))
            return kind.weather;
    return eWeather::NORMAL;
}

eWeather DrawBeyondDeck(const std::vector<Kind>& kinds)
{
    for (const Kind& kind : kinds)
        if (!IsUsedUp(kind) && RandomFloat(0, 1) <= kind.prob)
            return kind.weather;
    return eWeather::NORMAL;
}

eWeather DrawFromDeck(const OriginalGameData_Chapter& chapter)
{
    ExploreState& now = Explore();
    std::vector<eWeather>& deck = now.weatherList;
    if (now.rainCount + now.windCount + now.evilCount >= now.weahterMaxCount)
    {
        deck.clear();
        return eWeather::NORMAL;
    }
    const std::vector<Kind> kinds = Kinds(chapter);
    auto canCome = [&](eWeather weather) {
        return std::none_of(kinds.begin(), kinds.end(),
                            [&](const Kind& kind) { return kind.weather == weather && IsUsedUp(kind); });
    };
    deck.erase(deck.begin(), std::find_if(deck.begin(), deck.end(), canCome));
    if (deck.empty())
        return DrawBeyondDeck(kinds);
    const eWeather drawn = deck.front();
    deck.erase(deck.begin());
    return drawn;
}

// A relic's weather is a gift: the chapter's own is still to come.
void CountSite()
{
    ExploreState& now = Explore();
    if (now.relicWeatherTurn > 0)
        return;
    now.rainCount += now.weather == eWeather::RAIN;
    now.windCount += now.weather == eWeather::WIND;
    now.evilCount += now.weather == eWeather::EVIL;
}

} // namespace

void WeatherDeck::Deal(const OriginalGameData_Chapter& chapter, int sites)
{
    ExploreState& now = Explore();
    now.rainCount = now.windCount = now.evilCount = 0;
    now.weahterMaxCount = chapter.value_weatherMaxRange.GetRandomValue();
    const std::vector<Kind> kinds = Kinds(chapter);
    std::vector<eWeather>& deck = now.weatherList;
    deck.clear();
    for (const Kind& kind : kinds)
        for (int i = 0; static_cast<float>(i) < kind.range.min; ++i)
            deck.push_back(kind.weather);
    while (static_cast<int>(deck.size()) < sites)
        deck.push_back(DrawForDeck(kinds));
    RuleRandom().Shuffle(deck);
}

eWeather WeatherDeck::Pick(const PlayData_SiteInArea& site, bool noChangeWeather)
{
    ExploreState& now = Explore();
    const auto row = OrEmptyRow(site.originalGameData);
    const bool isFixed = row->setWeather != eWeather::RANDOM;
    if (isFixed && row->setWeather_IgnoreRelic)
    {
        now.relicWeatherTurn = 0;
        return row->setWeather;
    }
    if (now.relicWeatherTurn > 0)
    {
        auto dry = std::find(now.weatherList.begin(), now.weatherList.end(), eWeather::NORMAL);
        if (dry != now.weatherList.end())
            now.weatherList.erase(dry);
        return now.relicWeather == eWeather::RANDOM ? now.weather : now.relicWeather; // a story may have changed it
    }
    if (isFixed)
        return row->setWeather;
    if (!site.prevSite || noChangeWeather || !now.currentChapter)
        return now.weather;
    if (row->delegateWeather && now.currentChapter->delegateWeather != eWeather::RANDOM)
        return now.currentChapter->delegateWeather;
    return DrawFromDeck(*now.currentChapter);
}

void WeatherDeck::Arrive(const PlayData_SiteInArea& site, eWeather picked)
{
    if (picked != Explore().weather)
        Set(picked);
    else if (site.prevSite)
        CountSite(); // weather that lasts counts at every site
}

void WeatherDeck::Set(eWeather weather)
{
    if (std::exchange(Explore().weather, weather) != weather)
        CountSite();
}

void WeatherDeck::SetBySite(const PlayData_SiteInArea& site)
{
    const auto row = OrEmptyRow(site.originalGameData);
    if (row->setWeather == eWeather::RANDOM)
        return;
    if (row->setWeather_IgnoreRelic)
        Explore().relicWeatherTurn = 0;
    Set(row->setWeather);
}

void WeatherDeck::Hide(bool hide) { Explore().hideWeather = hide; }

// What is no key is a finished text: saves of earlier versions hold such.
static std::string WithTurnsLeft(const std::string& text)
{
    return Format(GameDataManager::Instance().CheckAndSetLanguageStr(text), Explore().relicWeatherTurn);
}

std::string WeatherDeck::RelicText() { return WithTurnsLeft(Explore().relicWeatherText); }
std::string WeatherDeck::RelicDescription() { return WithTurnsLeft(Explore().relicWeatherText2); }

void WeatherDeck::SetByRelic(eWeather weather, int turns, const std::string& icon, const std::string& text,
                             const std::string& description)
{
    Set(weather);
    ExploreState& now = Explore();
    now.relicWeatherTurn = turns;
    now.relicWeather = weather;
    now.relicWeatherIcon = icon;
    now.relicWeatherText = text;
    now.relicWeatherText2 = description;
}

void WeatherDeck::PassRelicTurn()
{
    if (Explore().relicWeatherTurn > 0)
        --Explore().relicWeatherTurn;
}
