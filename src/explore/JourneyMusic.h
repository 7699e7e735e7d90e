#pragma once

#include "engine/core/Component.h"

#include <string_view>

// The music of a journey: the road, its camps and its battles have their own. A fanfare tells how a battle has ended;
// then the road's music goes on where it was.
class JourneyMusic : public Component
{
public:
    void Update() override;
    void OnDestroy() override;

private:
    std::string_view Choose(); // in each frame: a battle's end is heard once

    bool wasFighting = false;
};
