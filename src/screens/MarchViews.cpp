#include "screens/MarchViews.h"

bool IsPartyWalking()
{
    return std::ranges::any_of(MarchWatcher::All(), [](const MarchWatcher* march) { return march->IsPartyWalking(); });
}
