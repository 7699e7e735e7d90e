/*
 * Describes the columns of a chapter row and converts its number lists into range types. Init
 * keeps two kinds apart: the chapter range and weatherMaxRange become FromTo, while the rain, wind
 * and evil ranges become MinMax. The probabilities need no conversion.
 */
#include "gamedata/OriginalGameData_Chapter.h"

#include "gamedata/Columns.h"

const Columns& OriginalGameData_Chapter::columns()
{
    using Row = OriginalGameData_Chapter;
    static const Columns all = {
        TRIMMED(id, overlapGroup, areaIDs, onTags, offTags, endSiteStoryEncounter, desc1, desc2, desc_mapscreen,
                desc_mapinfo_storyencoutner, mapscreen_viewsymbol, touch_mapscreen_viewsymbol_text),
        AS_WRITTEN(ableChapterRange, weatherMaxRange, rainRange, rainProb, windRange, windProb, evilRange, evilProb),
        MEMBERS(delegateWeather)};
    return all;
}

void OriginalGameData_Chapter::Init()
{
    value_weatherMaxRange = FromTo(weatherMaxRange);
    value_rainRange = MinMax(rainRange);
    value_windRange = MinMax(windRange);
    value_evilRange = MinMax(evilRange);
    value_AbleChapterRange = FromTo(ableChapterRange);
}
