/*
 * Declares which members of a row of replacement looks are columns, then turns its four raw
 * condition lists into the label lists and tag counts kept beside them. Init reads members that
 * the columns fill, so it has to run after them.
 */
#include "gamedata/OriginalGameData_StageChangeBGTable.h"

#include "gamedata/Cells.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_StageChangeBGTable::columns()
{
    using Row = OriginalGameData_StageChangeBGTable;
    static const Columns all = {
        TRIMMED(battleBG), AS_WRITTEN(id, condition_HasLabels_InSite, condition_HasNotLabels_InSite, condition_HasTags,
                                      condition_HasNotTags, unitDefaultOverlayColor, battleBG_LightenBGOverlayColor,
                                      battleBG_DarkenBGOverlayColor, battleBG_FogAlpha, battleBG_LandFogAlpha,
                                      battleBG_FogAlpha2, battleBG_LandFogAlpha2, battleBG_UnitShadowColor)};
    return all;
}

void OriginalGameData_StageChangeBGTable::Init()
{
    condition_HasLabelList = TrimmedLabels(condition_HasLabels_InSite);
    condition_HasNotLabelList = TrimmedLabels(condition_HasNotLabels_InSite);
    // Tags become counts rather than plain lists, unlike the labels above.
    condition_HasTagDict = CountTerms(condition_HasTags);
    condition_HasNotTagDict = CountTerms(condition_HasNotTags);
}
