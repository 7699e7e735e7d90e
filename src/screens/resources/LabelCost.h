#pragma once

#include "engine/core/Component.h"
#include "gamedata/CostType.h"

#include <optional>
#include <string>

template <class T>
class TypeBuilder;

// A price on its object's label, red while the run can't pay it.
class LabelCost : public Component
{
public:
    void SetData(eCostType newCostType, int price);

    bool checkAndChangeTextColor = true;
    std::string textFormat; // {0} the currency, {1} the amount; that of the label if none is given

    void Update() override;
    static void Describe(TypeBuilder<LabelCost>& type);

private:
    eCostType costType = eCostType::NONE;
    int value = 0;
    std::optional<int> checkUserValue; // what the run had when the text was written
};
