#pragma once

#include <string>

class Fields;

// A volley of archers who shoot once before the battle.
struct SupportArrow
{
    std::string unitID;
    int row = 0, col = 0;

    void ListFields(Fields& fields);
};
