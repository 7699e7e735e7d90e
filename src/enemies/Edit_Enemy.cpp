#include "enemies/Edit_Enemy.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/core/Tween.h"

#include <utility>

void Edit_Enemy::OnCreate()
{
    constexpr float kUntilAllHaveSpoken = 0.2f; // seconds
    const Vec3 place = object->LocalPosition();
    logString += ToText(place.x) + "\t" + ToText(place.y) + "\n";
    DelayedCall(kUntilAllHaveSpoken,
                [this] {
                    if (!logString.empty())
                        LogInfo(std::exchange(logString, {}));
                    object->SetActive(false);
                },
                {.owner = object});
}
