#pragma once

#include <string_view>
#include <vector>

// What the texts of a column name.
enum class Names {
    Row,       // a row of the tables in `of`
    Soldier,   // a row of UnitTable, or a kind of soldiers
    Encounter, // whatever a site can hold: a battle, reward, store, place, package or a knot of the stories
    Text,      // a key of the languages
    Picture,
    Place, // of the scenery
    Sound,
    Colour, // eight digits
    Condition,
    Template, // of effects, actors and what flies
    Figure,
    // In the figure that the row is about:
    Skin,
    Animation,
    Slot,
    Attachment, // a picture for a slot
};

// Where columns name other things. Lists may come in groups: then the text `at` each group counts.
struct Reference
{
    std::string_view table, columns; // parted by blanks
    Names names;
    std::string_view of = {}; // tables, parted by blanks
    std::size_t group = 1, at = 0;
};

const std::vector<Reference>& References();
