#include "battle/hud/CheckAndViewNoSwordOrNoArcher.h"

#include "engine/core/Type.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunData.h"

#include <algorithm>

void CheckAndViewNoSwordOrNoArcher::Update()
{
    const RunData* run = ReadRun();
    if (!run)
        return;
    const int front = static_cast<int>(std::ranges::count_if(
        run->unitList, &PlayData_Unit::militiaPos, [](const auto& unit) -> const auto& { return *unit; }));
    const int back = static_cast<int>(run->unitList.size()) - front;
    if (front == checkMcnt && back == checkAcnt)
        return;
    checkMcnt = front;
    checkAcnt = back;
    if (front == 0 || back == 0)
        Blink(toColor, 0.5f);
    else
        Stop();
}

void CheckAndViewNoSwordOrNoArcher::Describe(TypeBuilder<CheckAndViewNoSwordOrNoArcher>& type)
{
    FIELDS(type, toColor);
}
