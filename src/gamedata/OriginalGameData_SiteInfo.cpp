/*
 * Maps the columns of a map display row and prepares its label and tag conditions, along with the
 * key it goes by. Init does the preparing, so key() gives an empty view until it has run.
 */
#include "gamedata/OriginalGameData_SiteInfo.h"

#include "engine/core/Text.h"
#include "gamedata/Cells.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_SiteInfo::columns()
{
    using Row = OriginalGameData_SiteInfo;
    static const Columns all = {TRIMMED(id, text, previewIcon, beforeIcon, icon, successIcon, failIcon, skipBeforeIcon,
                                        skipPreviewIcon, desc_preview, desc_skipPreview, desc_before, desc_skipBefore,
                                        desc_success, desc_fail),
                                AS_WRITTEN(condition_HasLabels_InSite, condition_HasNotLabels_InSite, condition_HasTags,
                                           condition_HasNotTags, text_questMark, text_questMark_onlyEnglish, test_posy,
                                           desc_short, familiarMark, namedandbossMark, desc_icon)};
    return all;
}

void OriginalGameData_SiteInfo::Init()
{
    condition_HasLabelList = TrimmedLabels(condition_HasLabels_InSite);
    condition_HasNotLabelList = TrimmedLabels(condition_HasNotLabels_InSite);
    condition_HasTagDict = CountTerms(condition_HasTags);
    condition_HasNotTagDict = CountTerms(condition_HasNotTags);
    // The id does not tell rows apart, since several rows with different conditions may share one,
    // so the row number becomes the key and must be set before this. The text is stored because
    // key() returns a view, which needs a string that lives on.
    mKey = ToText(number);
}
