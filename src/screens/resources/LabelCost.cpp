/*
 * Compares what the run holds with what it held at the last writing, and writes the price anew
 * only when the two differ.
 */
#include "screens/resources/LabelCost.h"

#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"
#include "runstate/UserDataManager.h"
#include "screens/resources/Resource.h"

void LabelCost::SetData(eCostType newCostType, int price)
{
    costType = newCostType;
    value = price;
    checkUserValue.reset();
    Update(); // not a frame with the old price
}

void LabelCost::Update()
{
    const UserDataManager* run = UserDataManager::sInstance;
    const Resource* resource = FindTraded(costType);
    if (!run || !resource)
        return;
    const int held = resource->count(*run);
    // An empty optional equals no number, so the first pass after SetData() gets through even if
    // the run's amount is the same.
    if (checkUserValue == held)
        return;
    checkUserValue = held;
    auto* label = object->Get<Label>();
    // Taken once, before SetText() overwrites the pattern on the label.
    if (textFormat.empty())
        textFormat = label->Text();
    const std::string amount = ToText(value);
    // With 5 held, a price of 5 stays plain and one of 6 turns red.
    label->SetText(Format(textFormat, GameDataManager::Instance().GetText(resource->name),
                          checkAndChangeTextColor && held < value ? "[dd3333]" + amount + "[-]" : amount));
}

void LabelCost::Describe(TypeBuilder<LabelCost>& type) { FIELDS(type, checkAndChangeTextColor, textFormat); }
