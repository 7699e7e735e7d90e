/*
 * Describes the columns of an achievement row and derives its tag lookups. The column table is
 * built once, on the first call, and shared from then on. Init turns the two tag lists into
 * counted terms, so it has to run after those lists are filled and again if they change.
 */
#include "gamedata/OriginalGameData_Achievement.h"

#include "gamedata/Columns.h"

const Columns& OriginalGameData_Achievement::columns()
{
    using Row = OriginalGameData_Achievement;
    static const Columns all = {
        TRIMMED(id, title, icon, conditionText, successText, successAlertIcon, successAlertText, check_value,
                condition_HasTags, condition_HasNotTags, info_image_lock, info_image_unlock, info_title, info_group,
                info_desc, info_desc_unlock, info_desc_meet, sameGroupID, linkTag, failTag),
        AS_WRITTEN(logcode, viewAchievementWindow, nextTimePlayDesc, checkLinkTag_limitChapter, clear_LimitChpater),
        MEMBERS(check_type)};
    return all;
}

void OriginalGameData_Achievement::Init()
{
    condition_HasTagDict = CountTerms(condition_HasTags);
    condition_HasNotTagDict = CountTerms(condition_HasNotTags);
}
