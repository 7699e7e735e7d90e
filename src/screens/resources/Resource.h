#pragma once

#include "gamedata/CostType.h"

#include <functional>
#include <string>

class UserDataManager;
struct OriginalGameData_Unit;

// Something that a run has a number of, and all that screens and stores know about it.
struct Resource
{
    eCostType type;
    std::function<int(const UserDataManager&)> count;
    std::function<void(UserDataManager&, int)> set;
    std::function<int(const UserDataManager&)> few = {}; // what is used up blinks from this number down

    // Stores sell it, buy it and take it for money. For all others there is nothing to pay.
    bool isTraded = false;
    std::string name = {}, use = {};                      // text keys; use may be empty
    std::string picture = {}, coin = {};                  // on a shelf, beside a price
    int OriginalGameData_Unit::*priceOfSoldier = nullptr; // the column of what he asks for; null: he comes for nothing
};

const Resource* FindResource(eCostType type); // or null
const Resource* FindTraded(eCostType type);   // or null, if stores don't trade in it
