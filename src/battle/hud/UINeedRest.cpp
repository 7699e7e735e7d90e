#include "battle/hud/UINeedRest.h"

#include "engine/core/Type.h"
#include "runstate/RunData.h"

void UINeedRest::Update()
{
    const RunData* run = ReadRun();
    if (!run || fatigue == run->fatigue())
        return;
    fatigue = run->fatigue();
    if (fatigue == run->fatigueMax)
        Blink(dangerColor, 0.35f);
    else if (fatigue >= run->warning_Fatigue())
        Blink(warningColor, 0.5f);
    else
        Stop();
}

void UINeedRest::Describe(TypeBuilder<UINeedRest>& type) { FIELDS(type, warningColor, dangerColor); }
