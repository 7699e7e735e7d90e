/*
 * Registers the four labels and five click handlers of the castle store window by type.
 */
#include "screens/stores/Window_Store.h"

#include "engine/ui/Label.h"

void Window_Store::Describe(TypeBuilder<Window_Store>& type)
{
    FIELDS(type, label_CastleRepair, label_Arrow, label_Militia, label_Archer);
    HANDLERS(type, OnClick_Close, OnClick_Repair, OnClick_BuyArrow, OnClick_BuyMilitia, OnClick_BuyArcher);
}
