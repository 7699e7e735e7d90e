#pragma once

#include <memory>
#include <vector>

class Figure;
struct PlayData_Unit;

// Stands soldiers side by side, from the first place to the left: the front row, then the others. Gives the last place.
float StandParty(const std::vector<Figure*>& figures, const std::vector<std::shared_ptr<PlayData_Unit>>& party,
                 float step, float betweenRows);

// Stands them in the places that their figures have, the first in the first one. All look towards the middle.
void StandInACircle(const std::vector<Figure*>& figures, const std::vector<std::shared_ptr<PlayData_Unit>>& party);
