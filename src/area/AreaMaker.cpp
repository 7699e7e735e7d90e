#include "area/AreaMaker.h"

#include "area/PlayData_Area.h"

std::shared_ptr<PlayData_Area> MakeArea(const AreaOrder& order)
{
    return std::make_shared<PlayData_Area>(order.areaID);
}
