#pragma once

#include "gamedata/Weather.h"

#include <string>

class PlayData_SiteInArea;
struct OriginalGameData_Chapter;

// The weather of the road. A chapter deals a deck, and each site draws from it, unless the site, a relic or a story has
// a will of its own. What is seen and heard follows Explore().weather and hideWeather.
namespace WeatherDeck {

void Deal(const OriginalGameData_Chapter& chapter, int sites); // a new chapter's deck, for its main route

// On a march the site's weather is drawn first, and comes when the party arrives. A jump brings only what the site
// itself insists on.
eWeather Pick(const PlayData_SiteInArea& site, bool noChangeWeather);
void Arrive(const PlayData_SiteInArea& site, eWeather picked);
void SetBySite(const PlayData_SiteInArea& site);

void Set(eWeather weather); // at once
void Hide(bool hide);       // of it nothing is seen or heard

// A relic holds a weather for a number of marches. Its texts, keys of the language table, say how many are left.
void SetByRelic(eWeather weather, int turns, const std::string& icon, const std::string& text,
                const std::string& description);
void PassRelicTurn();
std::string RelicText();
std::string RelicDescription();

} // namespace WeatherDeck
