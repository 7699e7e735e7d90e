/*
 * Runs a smooth curve through a few points, turns it into evenly spaced samples and draws a strip
 * or a row of pictures along them. Setting points only marks the samples as stale; Length and At
 * rebuild them when asked. Code that reads the samples or the length directly has to call one of
 * these first, as Draw does for DrawPieces and DrawStrip. Shares go by length, not by the number
 * of points.
 */
#include "engine/draw/Spline.h"

#include "engine/core/Type.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Ribbon.h"

#include <algorithm>
#include <cmath>

static constexpr float kSampleDistance = 6;
static constexpr int kMostSamples = 1000;

void SplineRibbon::SetPoints(std::vector<SplinePoint> newPoints)
{
    points = std::move(newPoints);
    changed = true;
}

void SplineRibbon::SetPoint(int index, SplinePoint point)
{
    if (index < 0 || index >= static_cast<int>(points.size()))
        return;
    points[static_cast<std::size_t>(index)] = point;
    changed = true;
}

// ---- the curve

namespace {

// One handle other than zero is enough: then both are used as they are, even if the other one is
// zero.
bool HasHandles(const SplinePoint& point) { return !(point.tangent == Vec3{}) || !(point.tangent2 == Vec3{}); }

// From one point to the next, with handles that lead smoothly through the neighbours where none are set.
Vec3 Between(const std::vector<SplinePoint>& points, std::size_t i, float t)
{
    auto at = [&](std::size_t index) { return points[std::min(index, points.size() - 1)].position; };
    const SplinePoint &from = points[i], &to = points[i + 1];
    // A sixth of the way between the neighbours: with points at 0, 6 and 12 the handle at 6 is 2
    // long, a third of the stretch, which gives an even pace. At the ends of the path the end
    // point is its own neighbour.
    const Vec3 leave = HasHandles(from) ? from.tangent2 : (at(i + 1) - at(i > 0 ? i - 1 : 0)) / 6;
    const Vec3 arrive = HasHandles(to) ? to.tangent : (at(i) - at(i + 2)) / 6;
    const float s = 1 - t;
    return from.position * (s * s * s) + (from.position + leave) * (3 * s * s * t) +
           (to.position + arrive) * (3 * s * t * t) + to.position * (t * t * t);
}

} // namespace

void SplineRibbon::Rebuild() const
{
    changed = false;
    samples.clear();
    length = 0;
    if (points.empty())
        return;

    // A fine line first, to measure the way; then steps of equal length on it.
    constexpr int kFine = 32;
    struct Fine
    {
        Sample sample;
        float way;
    };
    // A single point leaves just this entry and a length of 0. The one step below still makes two
    // equal samples from it, and At needs at least two.
    std::vector<Fine> fine{{{points[0].position, points[0].size, points[0].colour}, 0}};
    for (std::size_t i = 0; i + 1 < points.size(); ++i)
        for (int step = 1; step <= kFine; ++step)
        {
            const float t = static_cast<float>(step) / kFine;
            const Vec3 at = Between(points, i, t);
            length += (at - fine.back().sample.at).Length();
            fine.push_back({{at, std::lerp(points[i].size, points[i + 1].size, t),
                             Lerp(points[i].colour, points[i + 1].colour, t)},
                            length});
        }

    // A length of 100 gives 16 steps of 6.25. A very long path gets wider steps rather than more
    // of them.
    const int steps = std::clamp(static_cast<int>(length / kSampleDistance), 1, kMostSamples);
    std::size_t next = 0;
    for (int i = 0; i <= steps; ++i)
    {
        const float way = length * static_cast<float>(i) / static_cast<float>(steps);
        while (next + 1 < fine.size() && fine[next].way < way)
            ++next;
        const Fine &from = fine[next > 0 ? next - 1 : 0], &to = fine[next];
        // At the start, and where points coincide, both ways are equal and the division would be
        // by zero.
        const float t = to.way > from.way ? (way - from.way) / (to.way - from.way) : 1;
        samples.push_back({Lerp(from.sample.at, to.sample.at, t), std::lerp(from.sample.size, to.sample.size, t),
                           Lerp(from.sample.colour, to.sample.colour, t)});
    }
}

SplineRibbon::Sample SplineRibbon::At(float share) const
{
    if (changed)
        Rebuild();
    if (samples.empty())
        return {{}, 1, {}};
    const float place = Clamp01(share) * static_cast<float>(samples.size() - 1);
    // A share of 1 falls on the last sample, which has no next one, so the stretch before it is
    // taken with t at 1.
    const auto i = std::min(static_cast<std::size_t>(place), samples.size() - 2);
    const Sample &from = samples[i], &to = samples[i + 1];
    const float t = place - static_cast<float>(i);
    return {Lerp(from.at, to.at, t), std::lerp(from.size, to.size, t), Lerp(from.colour, to.colour, t)};
}

Vec3 SplineRibbon::Evaluate(float share) const { return At(share).at; }

Vec3 SplineRibbon::Direction(float share) const
{
    // Half a sample to either side. Length has to be called before length is read, as it may
    // rebuild it. At clamps the share, so at the ends only one side counts.
    const float step = Length() > 0 ? kSampleDistance / length / 2 : 0;
    return (At(share + step).at - At(share - step).at).Normalized();
}

float SplineRibbon::Length() const
{
    if (changed)
        Rebuild();
    return length;
}

float SplineRibbon::Project(Vec3 position) const
{
    float best = 0, nearest = INFINITY;
    if (Length() == 0)
        return best;
    for (std::size_t i = 0; i + 1 < samples.size(); ++i)
    {
        const Vec3 from = samples[i].at, way = samples[i + 1].at - from, to = position - from;
        // The nearest place on the straight line through both samples, held within the stretch
        // between them. The tiny minimum keeps a stretch without length from dividing by zero.
        const float t = Clamp01((to.x * way.x + to.y * way.y + to.z * way.z) / std::max(way.SquaredLength(), 1e-9f));
        const float distance = (from + way * t - position).SquaredLength();
        if (distance < nearest)
        {
            nearest = distance;
            best = (static_cast<float>(i) + t) / static_cast<float>(samples.size() - 1);
        }
    }
    return best;
}

// ---- the ribbon

void SplineRibbon::Draw(Batch& batch)
{
    if (Length() == 0 || clipFrom >= clipTo || colour.a <= 0)
        return;
    if (spacing > 0 && !picture.empty())
        DrawPieces(batch);
    else
        DrawStrip(batch);
}

void SplineRibbon::DrawPieces(Batch& batch) const
{
    const Picture& piece = FindPicture(picture);
    const Affine& world = object->WorldMatrix();
    // Counted from the start of the path and not from clipFrom, so clipping hides pictures without
    // moving the others. A length of 100 with a spacing of 30 puts them at 15, 45 and 75.
    for (float way = spacing / 2; way < length; way += spacing)
    {
        const float share = way / length;
        if (share < clipFrom || share > clipTo)
            continue;
        const Sample here = At(share);
        const Vec3 along = Direction(share) * here.size;
        batch.DrawPicture(piece, world * Affine{along.x, along.y, -along.y, along.x, here.at}, colour * here.colour);
    }
}

// Plain, or with a picture: what its slices set apart lies at the ends of the path, the rest is stretched between them.
void SplineRibbon::DrawStrip(Batch& batch) const
{
    const Picture* art = picture.empty() ? nullptr : &FindPicture(picture);
    const float natural = art ? art->size.x : 1, start = art ? art->slice[0] : 0, end = art ? art->slice[2] : 0;
    static std::vector<RibbonPoint> line;
    line.clear();
    const Affine& world = object->WorldMatrix();
    auto add = [&](float share, float along) {
        const Sample here = At(share);
        const Vec2 at = world * here.at.XY();
        // The height z becomes a shift upwards, since the ribbon itself is flat.
        line.push_back({{at.x, at.y + here.at.z + world.at.z}, width * here.size, colour * here.colour, along});
    };
    // The ends keep their natural length: on a path of 200 with 20 set apart at each end, the
    // stretched part goes from 0.1 to 0.9. When the clipped path is too short for both, the bounds
    // meet instead of crossing.
    const float from = std::min(clipFrom + start / length, clipTo), to = std::max(clipTo - end / length, from);
    add(clipFrom, 0);
    const auto last = static_cast<float>(samples.size() - 1);
    for (float i = std::ceil(from * last); i <= to * last; ++i)
        add(i / last, std::lerp(start, natural - end, (i / last - from) / std::max(to - from, 1e-6f)) / natural);
    add(clipTo, 1);
    // At size 1, a plain band wider than 2 fades over one unit at each edge: a width of 8 gives
    // 0.25, and that share of the half width 4 is 1.
    DrawRibbon(batch, line, art ? 0 : std::min(1.0f, 2 / width), art);
}

void SplineRibbon::Describe(TypeBuilder<SplineRibbon>& type)
{
    FIELDS(type, picture, width, spacing, colour, clipFrom, clipTo, sortingOrder);
}
