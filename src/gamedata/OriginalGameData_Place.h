/*
 * Holds one place as a table row: its own texts, and for each button a text, a picture and the
 * encounters behind it. The buttons are separate numbered members and not an array, so code that
 * uses them has to name each one.
 */
#pragma once

#include "gamedata/RowModel.h"

// A place with up to four buttons.
struct OriginalGameData_Place : iOriginalGameData
{
    std::string id;
    bool noCampfire = false;

    // Texts (keys) and pictures
    std::string text, intro_text, intro_text_fatigue_warning, intro_text_fatigue_max, before_storyEncounter;
    std::string button1text, button2text, button3text, button4text, button1Image, button2Image, button3Image;
    std::string button4Image;

    // What the buttons do
    std::vector<std::string> button1encounters, button2encounters, button3encounters, button4encounters;
    // columns() names these members too, so the spelling "excute" has to be the same there.
    std::vector<std::string> button1_excute_RegisterEncounter_before, button2_excute_RegisterEncounter_before;
    std::vector<std::string> button3_excute_RegisterEncounter_before, button4_excute_RegisterEncounter_before;
    std::string button1_before_storyEncounter, button2_before_storyEncounter, button3_before_storyEncounter;
    std::string button4_before_storyEncounter;

    std::string_view key() const override { return id; }
    static const Columns& columns();
};
