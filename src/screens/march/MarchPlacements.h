#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vector.h"

#include <string>
#include <vector>

class MarchCountry;
class MarchFollowColor;
class Object;

// What encounters place beside the road: huts, fires, people. It comes and goes in a fade.
class MarchPlacements
{
public:
    // Groups of seven texts: a picture, x, y, its scales, RRGGBBAA or nothing, and whether the next scene takes it
    // away. What isn't known places nothing, and what stands there already stays.
    void Place(const MarchCountry& country, const std::vector<std::string>& sets, float delay);
    // Groups of three texts: a picture, x, y. What the last scene had only for itself goes too, unless the next one
    // places it again.
    void Remove(const std::vector<std::string>& sets, const std::vector<std::string>& next);
    void HideAll(float seconds);
    void DropFading(); // at once; what is coming is there
    void Clear();

    void Shift(float x) const; // all of it, with the eye
    void Update();             // the fades
    bool IsEmpty() const { return shown.empty(); }

private:
    struct Thing
    {
        Ref<MarchFollowColor> look;
        std::vector<std::string> set;           // what placed it
        float alpha = 1, change = 0, delay = 0; // how fast it fades, and when that begins
    };
    void Hide(Thing thing, float seconds);

    std::vector<Thing> shown, going;
};

void RegisterMarchPlacements(); // their template
