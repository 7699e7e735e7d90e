/*
 * Describes the columns of an appellation row and prepares its conditions. Init reads the chapter
 * range and both tag lists and stores them in the forms that the conditions are tested with. The
 * lists must be filled before it runs, and a later change to them does not reach the derived
 * fields.
 */
#include "gamedata/OriginalGameData_Appellation.h"

#include "gamedata/Columns.h"

const Columns& OriginalGameData_Appellation::columns()
{
    using Row = OriginalGameData_Appellation;
    static const Columns all = {TRIMMED(id, icon, name, top_longName, normal_longName, topAppllationMsgText,
                                        deprivedMsgText, msgText, autoTags, prev_TopAppellation, score_Tag),
                                AS_WRITTEN(logCode, noOff, condition_HasTags, condition_HasNotTags,
                                           condition_ChapterRange, score_TagBaseCount, defaultScore)};
    return all;
}

void OriginalGameData_Appellation::Init()
{
    value_conditionRange_ChapterRange = FromTo(condition_ChapterRange);
    condition_HasTagDict = CountTerms(condition_HasTags);
    condition_HasNotTagDict = CountTerms(condition_HasNotTags);
}
