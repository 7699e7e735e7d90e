#pragma once

#include "gamedata/RowModel.h"

// A chapter of the run: where it may lead, its weather, its texts.
struct OriginalGameData_Chapter : iOriginalGameData
{
    std::string id, overlapGroup;
    std::vector<int> ableChapterRange;
    std::vector<std::string> areaIDs, onTags, offTags;
    std::vector<int> weatherMaxRange, rainRange;
    float rainProb = 0;
    std::vector<int> windRange;
    float windProb = 0;
    std::vector<int> evilRange;
    float evilProb = 0;
    eWeather delegateWeather = eWeather::RANDOM;
    std::string endSiteStoryEncounter, desc1, desc2, desc_mapscreen, desc_mapinfo_storyencoutner;
    std::string mapscreen_viewsymbol, touch_mapscreen_viewsymbol_text;

    // Made by Init.
    FromTo value_weatherMaxRange;
    MinMax value_rainRange, value_windRange, value_evilRange;
    FromTo value_AbleChapterRange;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
