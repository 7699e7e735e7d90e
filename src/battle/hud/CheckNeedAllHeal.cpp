#include "battle/hud/CheckNeedAllHeal.h"

#include "engine/core/Type.h"
#include "engine/ui/Button.h"
#include "runstate/ExploreState.h"
#include "runstate/UserDataManager.h"

void CheckNeedAllHeal::Update()
{
    const UserDataManager* run = UserDataManager::sInstance;
    const ExploreState& explore = Explore();
    if (!run || explore.moving() || explore.moving2() || !explore.readyUserOrderInCamping())
        return;
    object->Get<Button>()->SetEnabled(run->IsNeedAllHeal() && (!potionCheck || run->potion() > 0));
}

void CheckNeedAllHeal::Describe(TypeBuilder<CheckNeedAllHeal>& type) { FIELDS(type, potionCheck); }
