#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Random.h"
#include "engine/core/Vector.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

class Object;

// Small routines that the whole game shares.
struct Common
{
    // Figures lower on the screen are drawn in front.
    static int GetSortingOrder(float localY, int add = 0) { return static_cast<int>(localY * -3 - 1000) + add; }
    static int GetSortingOrder(const Object& object, int add = 0);

    template <class T>
    static void ShuffleList(std::vector<T>& list)
    {
        RuleRandom().Shuffle(list);
    }
    static void StringArrayInit(std::vector<std::string>& list); // trims each text
    static bool CheckFromToValue(int from, int to, int value) { return from <= value && value <= to; }

    static float GetAngle(Vec3 start, Vec3 end);              // degrees from -180 to 180, on the ground
    static float GetAngleBetween3DVector(Vec3 from, Vec3 to); // degrees from 0 to 360, counter-clockwise

    struct Cell
    {
        int x, y, z;
        bool operator==(const Cell&) const = default;
    };
    static std::vector<Cell> GetLine(int x0, int y0, int x1, int y1); // both ends included

    static std::string ColorToHex(Colour colour) { return colour.ToRRGGBB(); }
    static Colour HexToColor(std::string_view hex); // RRGGBB; white if it is none

    // Seconds since the first day of the year 1, by the clock on the wall.
    static double TimeToDobule(std::int64_t unixSeconds);
    static double GetNowTime();
    static std::string GetNowTimeString(bool onlyTime); // "HH:mm:ss", else with "yy/MM/dd" before it
};
