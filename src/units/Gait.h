#pragma once

#include "engine/core/Vector.h"

#include <optional>

// Whether a fighter walks, and which way he looks: from the way that he has really made over the last moments. Who is
// held up doesn't tread on the spot, who shifts his feet doesn't walk, and nobody turns round for an instant.
class Gait
{
public:
    // In each step. `speed` is that of his walk; who fights has come where he wants to be.
    void Note(Vec3 place, float speed, bool fights, float seconds);
    void Stand(); // or slide, or fly
    bool Walks() const { return walks; }

    // He turns to whom he fights, and else to where he walks. Returns whether he looks to the left now. `toFoe`: how
    // far to the right his foe is.
    bool Turn(bool left, float toFoe, bool fights);

private:
    std::optional<Vec3> last;
    Vec2 pace; // units per second
    float time = 0, changed = -1, isRightSince = -1;
    bool walks = false;
};
