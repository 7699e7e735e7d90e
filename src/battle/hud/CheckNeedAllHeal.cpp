#include "battle/hud/CheckNeedAllHeal.h"

#include "engine/core/Type.h"
#include "engine/ui/Button.h"
#include "runstate/ExploreState.h"
#include "runstate/RunData.h"

void CheckNeedAllHeal::Update()
{
    const RunData* run = ReadRun();
    const ExploreState& explore = Explore();
    if (!run || explore.moving() || explore.moving2() || !explore.readyUserOrderInCamping())
        return;
    const bool isOffered = run->IsNeedAllHeal() && (!potionCheck || run->potion() > 0);
    object->Get<Button>()->SetEnabled(isOffered);
    if (explains)
        explains->SetAlpha(isOffered ? 1 : 0.5f);
}

void CheckNeedAllHeal::Describe(TypeBuilder<CheckNeedAllHeal>& type) { FIELDS(type, potionCheck, explains); }
