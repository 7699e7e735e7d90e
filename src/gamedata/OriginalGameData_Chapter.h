#pragma once

#include "gamedata/RowModel.h"
#include "gamedata/Weather.h"

// A chapter of the run: where it may lead, its weather, its texts.
struct OriginalGameData_Chapter : iOriginalGameData
{
    std::string id, overlapGroup;
    std::vector<int> ableChapterRange;
    std::vector<std::string> areaIDs;

    // Tags set and cleared at its start
    std::vector<std::string> onTags, offTags;

    // Weather: how often, how long, how likely
    std::vector<int> weatherMaxRange, rainRange;
    float rainProb = 0;
    std::vector<int> windRange;
    float windProb = 0;
    std::vector<int> evilRange;
    float evilProb = 0;
    eWeather delegateWeather = eWeather::RANDOM; // where a site leaves it to the chapter
    std::string endSiteStoryEncounter;

    // Texts (keys)
    std::string desc1, desc2, desc_mapscreen, desc_mapinfo_storyencoutner, mapscreen_viewsymbol;
    std::string touch_mapscreen_viewsymbol_text;

    // Made by Init.
    FromTo value_weatherMaxRange;
    MinMax value_rainRange, value_windRange, value_evilRange;
    FromTo value_AbleChapterRange;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
