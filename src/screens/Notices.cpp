#include "screens/Notices.h"

bool Notices::ShowAppellation() { return false; }
void Notices::ViewNewAchievementUpgradeAfter() {}
bool Notices::RefreshNewUnitAndDiscard(bool) { return false; }
bool Notices::IsShown() { return false; }

void Notices::OnCreate() { sInstance = this; }
void Notices::OnDestroy()
{
    if (sInstance == this)
        sInstance = nullptr;
}
