#include "framework/Common.h"

#include "engine/core/Object.h"
#include "engine/core/Text.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <ctime>

int Common::GetSortingOrder(const Object& object, int add) { return GetSortingOrder(object.LocalPosition().y, add); }

void Common::StringArrayInit(std::vector<std::string>& list)
{
    for (std::string& text : list)
        text = std::string(Trim(text));
}

float Common::GetAngle(Vec3 start, Vec3 end) { return std::atan2(end.y - start.y, end.x - start.x) * kDegrees; }

float Common::GetAngleBetween3DVector(Vec3 from, Vec3 to)
{
    float lengths = from.Length() * to.Length();
    if (lengths == 0)
        return 0;
    float cosine = (from.x * to.x + from.y * to.y + from.z * to.z) / lengths;
    float angle = std::acos(std::clamp(cosine, -1.0f, 1.0f)) * kDegrees;
    bool isClockwise = from.x * to.y - from.y * to.x < 0;
    return isClockwise ? 360 - angle : angle;
}

std::vector<Common::Cell> Common::GetLine(int x0, int y0, int x1, int y1)
{
    int width = std::abs(x1 - x0), height = std::abs(y1 - y0);
    int stepX = x0 < x1 ? 1 : -1, stepY = y0 < y1 ? 1 : -1;
    int error = (width > height ? width : -height) / 2;
    std::vector<Cell> line = {{x0, y0, 0}};
    while (x0 != x1 || y0 != y1)
    {
        int before = error;
        if (before > -width)
        {
            error -= height;
            x0 += stepX;
        }
        if (before < height)
        {
            error += width;
            y0 += stepY;
        }
        line.push_back({x0, y0, 0});
    }
    return line;
}

Colour Common::HexToColor(std::string_view hex) { return Colour::Parse(hex.substr(0, 6)).value_or(Colour::white); }

double Common::TimeToDobule(std::int64_t unixSeconds)
{
    constexpr double kSecondsTo1970 = 62135596800;
    std::time_t seconds = unixSeconds;
    std::tm local{};
    localtime_r(&seconds, &local);
    return kSecondsTo1970 + static_cast<double>(unixSeconds) + static_cast<double>(local.tm_gmtoff);
}

double Common::GetNowTime() { return TimeToDobule(UnixSeconds()); }

std::string Common::GetNowTimeString(bool onlyTime)
{
    return onlyTime ? LocalTimeText("HH:mm:ss") : LocalTimeText("yyyy/MM/dd HH:mm:ss").substr(2);
}
