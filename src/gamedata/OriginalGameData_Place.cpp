/*
 * Ties the columns of a place row to its members. Each of the four buttons has five columns: text,
 * picture, encounters, encounters to register before, and a story encounter before. A fifth button
 * would need five more members and five more entries here.
 */
#include "gamedata/OriginalGameData_Place.h"

#include "gamedata/Columns.h"

const Columns& OriginalGameData_Place::columns()
{
    using Row = OriginalGameData_Place;
    static const Columns all = {
        TRIMMED(id, text, intro_text, intro_text_fatigue_warning, intro_text_fatigue_max, before_storyEncounter,
                button1text, button2text, button3text, button4text, button1Image, button2Image, button3Image,
                button4Image, button1encounters, button2encounters, button3encounters, button4encounters,
                button1_excute_RegisterEncounter_before, button2_excute_RegisterEncounter_before,
                button3_excute_RegisterEncounter_before, button4_excute_RegisterEncounter_before,
                button1_before_storyEncounter, button2_before_storyEncounter, button3_before_storyEncounter,
                button4_before_storyEncounter),
        AS_WRITTEN(noCampfire)};
    return all;
}
