#include "screens/resources/LabelCost.h"

#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"
#include "runstate/UserDataManager.h"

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
    if (!run || (costType != eCostType::GOLD && costType != eCostType::POTION && costType != eCostType::POWDER))
        return;
    const bool isGold = costType == eCostType::GOLD, isPotion = costType == eCostType::POTION;
    const int held = isGold ? run->gold() : isPotion ? run->potion() : run->powder();
    if (checkUserValue == held)
        return;
    checkUserValue = held;
    auto* label = object->Get<Label>();
    if (textFormat.empty())
        textFormat = label->Text();
    const std::string amount = ToText(value);
    const char* currency = isGold ? "text_gold" : isPotion ? "text_potion" : "text_powder";
    label->SetText(Format(textFormat, GameDataManager::Instance().GetText(currency),
                          checkAndChangeTextColor && held < value ? "[dd3333]" + amount + "[-]" : amount));
}

void LabelCost::Describe(TypeBuilder<LabelCost>& type) { FIELDS(type, checkAndChangeTextColor, textFormat); }
