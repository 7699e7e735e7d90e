#pragma once

// What stands before what on the march, from back to front: sorting orders of its pictures.
namespace MarchOrder {
inline constexpr int kCountryBefore = -3000, kCountry = -2900; // the land that goes, and the one that comes over it
inline constexpr int kPlacements = -2000, kLight = -1000, kShadows = -900;
inline constexpr int kFigures = 0; // a hundred for each of their ranks
inline constexpr int kEffects = 2000, kForeground = 3000, kMarks = 4000;
} // namespace MarchOrder
