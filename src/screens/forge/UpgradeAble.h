#pragma once

#include "battle/hud/Blinking.h"

#include <limits>
#include <string>
#include <vector>

template <class T>
class TypeBuilder;

// Blinks green while something can be learnt at the forge: one upgrade, or any of them.
class UpgradeAble : public Blinking
{
public:
    std::string upgradeID;                                  // empty: any
    bool checkUnitUpgrade = false, onlyUnitUpgrade = false; // also, or only, what single soldiers learn

    void Update() override;
    static void Describe(TypeBuilder<UpgradeAble>& type);

private:
    bool LookAgain(); // true: what decides has changed
    bool IsAble() const;

    int checkPowder = std::numeric_limits<int>::min(), checkLv = std::numeric_limits<int>::min();
    std::vector<std::string> checkedUnitIDList; // the party, as last seen
};
