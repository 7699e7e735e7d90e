#pragma once

#include <string>

// What stories have ordered for the next area: its sites change or gain labels when the party stands at its first one.
namespace AreaOrders {

std::string CarryOut(); // the first that finds its sites; answers with its encounter, or empty

} // namespace AreaOrders
