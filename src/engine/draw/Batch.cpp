/*
 * Turns pictures, parts, sectors and letters into vertices, 16-bit indices and a list of steps:
 * targets, copies and runs of triangles. A drawing call lets Cut find the picture's place in the
 * atlas and the lines along which it is cut, then Add or AddFan fills the room that Reserve gives.
 * Reserve extends the last step as long as texture, clip and index range allow, so the order of
 * calls decides how many steps there are. Begin must come first, as it empties the lists and adds
 * the target that the first triangles follow.
 */
#include "engine/draw/Batch.h"

#include "engine/draw/Atlas.h"
#include "engine/draw/Glyphs.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/PictureSources.h"

#include <algorithm>
#include <utility>

// Red is in the lowest byte and alpha in the highest, which Fade and AddFan rely on. Channels are
// clamped and rounded, so 0.5 becomes 128.
std::uint32_t Pack(Colour colour)
{
    auto byte = [](float channel) { return static_cast<std::uint32_t>(Clamp01(channel) * 255 + 0.5f); };
    return byte(colour.r) | byte(colour.g) << 8 | byte(colour.b) << 16 | byte(colour.a) << 24;
}

// ---- steps -------------------------------------------------------------------------------------------------------

void Batch::Begin()
{
    // Just the counts go back; the vectors keep their size, so later frames seldom need to enlarge
    // them.
    vertexCount = indexCount = baseVertex = 0;
    steps.clear();
    clips.clear();
    additive = sharp = false;
    SetTarget(-1, kCanvas, TheAtlas().PixelsPerUnit(), Colour::black);
}

void Batch::SetTarget(int texture, Vec2 units, float pixels, std::optional<Colour> clear)
{
    Step step{Step::Kind::Target};
    step.texture = texture;
    step.units = targetUnits = units;
    step.clear = clear;
    if (steps.size() == 1 && steps.front().texture < 0)
        steps.clear(); // nothing was drawn on the screen that Begin offered
    // Being no run of triangles, this step also makes Reserve begin a new one.
    steps.push_back(step);
    pixelsPerUnit = pixels;
    SetView(1, {});
}

void Batch::AddOverAll(Step::Kind kind, int texture)
{
    Step step{kind, texture};
    // PushClip has already cut each clip by those around it, so the innermost is enough.
    if (!clips.empty())
        step.clip = clips.back();
    steps.push_back(step);
}

// ---- the backdrop ------------------------------------------------------------------------------------------------

void Batch::GoBackTo(const Mark& mark)
{
    // The mark lies at or before the present end, so this only shortens the list and the filler
    // isn't used.
    steps.resize(mark.step, Step{Step::Kind::Triangles});
    vertexCount = mark.vertex;
    indexCount = mark.index;
    baseVertex = mark.baseVertex;
}

void Batch::EndBackdrop()
{
    // A backdrop that differs from the remembered one is remembered and drawn as usual. When it
    // comes again unchanged, its triangles are sent into a texture, which is copied to the screen.
    // From then on the triangles are taken back and the copy alone remains, until something
    // differs.
    constexpr std::uint32_t kMostStill = 1000; // vertices; where there are more, something always moves
    const Mark start = backdropStart;
    const auto drawn = Vertices().subspan(start.vertex);
    if (drawn.empty() || drawn.size() > kMostStill)
        return;
    // The atlas's count of changes is part of the comparison because new pixels can arrive while
    // vertices and textures stay the same.
    Backdrop now{{drawn.begin(), drawn.end()}, {}, TheAtlas().Changes(), pixelsPerUnit};
    for (std::size_t i = start.step; i < steps.size(); ++i)
        now.textures.push_back(steps[i].texture);
    const bool isStill = now == backdrop;
    if (!isStill)
    {
        // The texture's size in pixels follows from this value, so it can't be kept.
        if (now.pixelsPerUnit != backdrop.pixelsPerUnit && backdropTexture >= 0)
            TheGraphics().DropTexture(std::exchange(backdropTexture, -1));
        backdrop = std::move(now);
        backdropIsDrawn = false;
        return;
    }

    if (std::exchange(backdropIsDrawn, true))
        GoBackTo(start);
    else
    {
        auto pixels = [this](float units) { return static_cast<int>(std::lround(units * pixelsPerUnit)); };
        if (backdropTexture < 0)
            backdropTexture = TheGraphics().AddTexture(pixels(targetUnits.x), pixels(targetUnits.y));
        Step aside{Step::Kind::Target, backdropTexture};
        aside.units = targetUnits;
        aside.clear = Colour::black;
        // Put before the backdrop's own steps, so that they draw into the texture; the target
        // added at the end leads back to the screen. Steps refer to places in the buffers, not to
        // each other, so inserting one upsets nothing.
        steps.insert(steps.begin() + static_cast<std::ptrdiff_t>(start.step), aside);
        Step back{Step::Kind::Target};
        back.units = targetUnits;
        steps.push_back(back);
    }
    AddOverAll(Step::Kind::Copy, backdropTexture);
}

// ---- clips -------------------------------------------------------------------------------------------------------

void Batch::PushClip(Vec2 lowerLeft, Vec2 upperRight)
{
    Vec2 low = lowerLeft * viewScale + viewMove, high = upperRight * viewScale + viewMove;
    Rect clip{low.x, low.y, high.x, high.y};
    if (!clips.empty())
    {
        const Rect& outer = clips.back();
        clip = {std::max(clip.left, outer.left), std::max(clip.bottom, outer.bottom), std::min(clip.right, outer.right),
                std::min(clip.top, outer.top)};
    }
    clips.push_back(clip);
}

// Needs a PushClip before it, as taking from an empty vector is undefined.
void Batch::PopClip() { clips.pop_back(); }

template <class Element>
static Element* Grow(std::vector<Element>& list, std::uint32_t& count, std::uint32_t more)
{
    // Makes room for twice what is needed, but at least 4096: with 4090 in use and 10 more, 8200.
    // Resizing may move the elements, so the pointer returned holds until the next call for the
    // same list.
    if (list.size() < count + more)
        list.resize(std::max<std::size_t>(4096, 2 * (count + more)));
    count += more;
    return list.data() + count - more;
}

// Plain colours go with every texture that has a white corner, and so into the step before them.
Batch::Room Batch::Reserve(int texture, bool hasWhite, std::uint32_t newVertices, std::uint32_t newIndices)
{
    const std::optional<Rect> clip = clips.empty() ? std::nullopt : std::optional(clips.back());
    Step* step = &steps.back();
    const bool fits = vertexCount + newVertices - baseVertex <= kMostVertices;
    // A step without a texture has held plain colours alone, so it can still take on a texture
    // that has a white corner.
    const bool sameTexture =
        texture == step->texture || (texture < 0 && stepHasWhite) || (step->texture < 0 && hasWhite);
    if (step->kind != Step::Kind::Triangles || !fits || !sameTexture || step->clip != clip)
    {
        // Indices have 16 bits and count from baseVertex, so a full range needs a new base. Other
        // new steps go on with the old one.
        if (!fits)
            baseVertex = vertexCount;
        step = &steps.emplace_back(Step{Step::Kind::Triangles});
        step->firstVertex = baseVertex;
        step->firstIndex = indexCount;
        step->clip = clip;
        stepHasWhite = true;
    }
    if (texture >= 0)
    {
        step->texture = texture;
        stepHasWhite = hasWhite;
    }
    step->count += newIndices;
    // Must be taken before the calls of Grow below move vertexCount.
    const auto first = static_cast<std::uint16_t>(vertexCount - baseVertex);
    return {Grow(vertices, vertexCount, newVertices), Grow(indices, indexCount, newIndices), first};
}

// ---- places on the target ----------------------------------------------------------------------------------------

// Where the place's space comes to lie on the target.
Batch::Space Batch::OnTarget(const Affine& place) const
{
    // Height z moves the picture straight up on the target; it doesn't change its size.
    return {place.xx * viewScale,
            place.xy * viewScale,
            place.yx * viewScale,
            place.yy * viewScale,
            place.at.x * viewScale + viewMove.x,
            (place.at.y + place.at.z) * viewScale + viewMove.y};
}

// How far a point of the target is from the next whole pixel.
float Batch::ToPixel(float at, float units) const
{
    // Zero is the middle of the target, but pixels count from its edge. With 100 units, 2 pixels
    // to a unit and at = 0.3, the pixel is 100.6; the next whole one is 101, so the result is 0.2
    // units.
    float pixel = (at + units / 2) * pixelsPerUnit;
    return (std::floor(pixel + 0.5f) - pixel) / pixelsPerUnit;
}

// ---- pictures ----------------------------------------------------------------------------------------------------

namespace {

// The lines along which one side of a picture is cut: in units from its pivot, rightwards or downwards, and in the
// texture.
struct Cuts
{
    int count;
    float at[6], uv[6];
};

// How much larger than natural a stretched picture's details are.
float Growth(float x, float y)
{
    // 3 by 2 gives 2, 0.5 by 0.8 gives 0.8, and 2 by 0.5 gives 1.
    if (x > 1 && y > 1)
        return std::min(x, y);
    return x < 1 && y < 1 ? std::max(x, y) : 1;
}

Cuts CutSide(float natural, float drawn, float pivot, float uv0, float uv1, float edge)
{
    // The edge is given in texture pixels and widens the picture in units. A side of 50 drawn as
    // 100, with its pivot at 25, uv from 10 to 110 and an edge of 1, goes from -51 to 51 with uv
    // from 9 to 111.
    const float start = -pivot * drawn / natural, wider = drawn * edge / (uv1 - uv0);
    return {2, {start - wider, start + drawn + wider}, {uv0 - edge, uv1 + edge}};
}

// Each part keeps to its own pixels: what is stretched begins half a pixel inside, or the border would run into it.
Cuts CutSlices(float natural, float drawn, float pivot, float uv0, float uv1, float edge, float near, float far)
{
    // Borders keep their size and the middle takes the rest. A side of 40 drawn as 100, with pivot
    // 0, borders of 10, uv from 0 to 80 and an edge of 1, is cut at -0.5, 10, 10, 90, 90 and
    // 100.5. The doubled lines let uv jump from 20 to 20.5 and from 59.5 to 60.
    const float start = -pivot * drawn / natural, perUnit = (uv1 - uv0) / natural;
    const float shrink = near + far > drawn ? drawn / (near + far) : 1; // too small for its own borders
    const float wider = edge / perUnit * shrink;
    const float from = start + near * shrink, to = start + drawn - far * shrink;
    const float uvFrom = uv0 + near * perUnit, uvTo = uv1 - far * perUnit, inside = std::min(edge, uvTo - uvFrom) / 2;
    return {6,
            {start - wider, from, from, to, to, start + drawn + wider},
            {uv0 - edge, uvFrom, uvFrom + inside, uvTo - inside, uvTo, uv1 + edge}};
}

// Leaves what lies between two places of the side.
void Trim(Cuts& cuts, float low, float high)
{
    // Lines strictly between the two places survive, so with the new ends there are at most six
    // again. A doubled line has no length, hence the test before dividing.
    const Cuts whole = cuts;
    cuts.count = 0;
    auto add = [&](float at, float uv) {
        cuts.at[cuts.count] = at;
        cuts.uv[cuts.count++] = uv;
    };
    auto uvAt = [&](float at) {
        int i = 1;
        while (i + 1 < whole.count && whole.at[i] < at)
            ++i;
        float length = whole.at[i] - whole.at[i - 1];
        return Lerp(whole.uv[i - 1], whole.uv[i], length > 0 ? (at - whole.at[i - 1]) / length : 0);
    };
    add(low, uvAt(low));
    for (int i = 1; i + 1 < whole.count; ++i)
        if (whole.at[i] > low && whole.at[i] < high)
            add(whole.at[i], whole.uv[i]);
    add(high, uvAt(high));
}

} // namespace

// What Cut hands to Add or AddFan. Lines in y count downwards, while the space's own y goes up, so
// both turn the sign.
struct Batch::Drawn
{
    Space space;
    const Atlas::Spot* spot;
    Cuts x, y;

    // Half of what is seen of it, and a place between its edges, counted from the middle, y down.
    Vec2 Half() const { return {(x.at[x.count - 1] - x.at[0]) / 2, (y.at[y.count - 1] - y.at[0]) / 2}; }
    Vertex Corner(Vec2 fromMiddle) const
    {
        // Uses the outermost lines alone, so a sector stretches a sliced picture as a whole.
        const Vec2 half = Half(), share{fromMiddle.x / half.x / 2 + 0.5f, fromMiddle.y / half.y / 2 + 0.5f};
        const float across = x.at[0] + half.x + fromMiddle.x, up = -(y.at[0] + half.y + fromMiddle.y);
        return {space.xx * across + space.yx * up + space.x,
                space.xy * across + space.yy * up + space.y,
                Lerp(x.uv[0], x.uv[x.count - 1], share.x),
                Lerp(y.uv[0], y.uv[y.count - 1], share.y),
                0,
                0};
    }
};

// Finds the picture's place in a texture, and cuts it for its size. A stretched one keeps its slices.
Batch::Drawn Batch::Cut(const Picture& picture, const Affine& place, Vec2 size, bool isLetter) const
{
    Drawn drawn{OnTarget(place), nullptr, {}, {}};
    const bool natural = size.x == 0 && size.y == 0, sliced = !natural && picture.HasSlices();
    // A size means the box without the margin, which is added on both sides. Zero in both
    // directions means the natural size.
    const Vec2 all = natural ? picture.size : Vec2{size.x + 2 * picture.margin, size.y + 2 * picture.margin};
    const float stretch = natural || sliced ? 1 : Growth(all.x / picture.size.x, all.y / picture.size.y);

    const Space& space = drawn.space;
    // The determinant is the growth in area, which Place expects: scaled by 1.5 it is 2.25. A
    // mirrored picture gives a negative one, hence the absolute value.
    const float area = std::abs(space.xx * space.yy - space.xy * space.yx);
    const bool stands = sharp && space.xy == 0 && space.yx == 0;
    const Atlas::Spot& spot = TheAtlas().Place(picture.id, area * stretch * stretch, !stands && !isLetter);
    drawn.spot = &spot;
    if (sliced)
    {
        const float* slice = picture.slice;
        drawn.x = CutSlices(picture.size.x, all.x, picture.pivot.x, spot.u0, spot.u1, spot.edge, slice[0], slice[2]);
        drawn.y = CutSlices(picture.size.y, all.y, picture.pivot.y, spot.v0, spot.v1, spot.edge, slice[1], slice[3]);
    }
    else
    {
        drawn.x = CutSide(picture.size.x, all.x, picture.pivot.x, spot.u0, spot.u1, spot.edge);
        drawn.y = CutSide(picture.size.y, all.y, picture.pivot.y, spot.v0, spot.v1, spot.edge);
    }
    if (stands && !isLetter)
        Sharpen(drawn, picture, all, !natural);
    return drawn;
}

// Puts the picture's corner on a whole pixel, so that its lines are as sharp as they were drawn. The far corner follows
// if the picture is stretched anyway.
void Batch::Sharpen(Drawn& drawn, const Picture& picture, Vec2 all, bool stretched) const
{
    auto align = [&](Cuts& cuts, float start, float length, float scale, float move, float units) {
        if (scale == 0)
            return;
        float near = ToPixel(start * scale + move, units) / scale;
        // Unstretched pictures move as a whole and keep their size. Stretched ones move each half
        // of their lines with its own corner, so the borders of slices stay as wide as they were.
        float far = stretched ? ToPixel((start + length) * scale + move, units) / scale : near;
        for (int i = 0; i < cuts.count; ++i)
            cuts.at[i] += i < cuts.count / 2 ? near : far;
    };
    const Space& space = drawn.space;
    align(drawn.x, -picture.pivot.x * all.x / picture.size.x, all.x, space.xx, space.x, targetUnits.x);
    align(drawn.y, -picture.pivot.y * all.y / picture.size.y, all.y, -space.yy, space.y, targetUnits.y);
}

void Batch::Add(const Drawn& drawn, Colour tint, Colour fill)
{
    const Cuts &across = drawn.x, &down = drawn.y;
    // Skips the gaps between doubled lines. A sliced picture has 6 by 6 vertices, but 3 by 3 parts
    // with a width and so 54 indices. Counting and filling must use the same test, or the reserved
    // room wouldn't match.
    auto hasWidth = [](const Cuts& cuts, int part) { return cuts.at[part + 1] > cuts.at[part]; };
    auto parts = [&](const Cuts& cuts) {
        int count = 0;
        for (int i = 0; i + 1 < cuts.count; ++i)
            count += hasWidth(cuts, i);
        return count;
    };
    Room room =
        Reserve(drawn.spot->texture, drawn.spot->hasWhite, static_cast<std::uint32_t>(across.count * down.count),
                static_cast<std::uint32_t>(6 * parts(across) * parts(down)));
    const std::uint32_t tinted = Pack(tint), filled = Pack(fill);
    const Space& space = drawn.space;
    // Additive light travels in u, so it needs no step of its own.
    const float light = additive ? kLight : 0;
    for (int j = 0; j < down.count; ++j)
    {
        const float y = -down.at[j], rowX = space.yx * y + space.x, rowY = space.yy * y + space.y;
        for (int i = 0; i < across.count; ++i)
        {
            const float x = across.at[i];
            *room.vertices++ = {
                space.xx * x + rowX, space.xy * x + rowY, across.uv[i] + light, down.uv[j], tinted, filled};
        }
    }
    for (int j = 0; j + 1 < down.count; ++j)
        for (int i = 0; i + 1 < across.count; ++i)
            if (hasWidth(across, i) && hasWidth(down, j))
            {
                const int corner = room.first + j * across.count + i, below = corner + across.count;
                for (int next : {corner, corner + 1, below, below, corner + 1, below + 1})
                    *room.indices++ = static_cast<std::uint16_t>(next);
            }
}

// One side of zero is an empty picture, but two stand for the natural size.
static bool IsNothing(const Picture& picture, Vec2 size, Colour tint)
{
    return !picture.id || tint.a <= 0 || (size.x == 0) != (size.y == 0) || size.x < 0 || size.y < 0;
}

void Batch::DrawPicture(const Picture& picture, const Affine& place, Colour tint, Colour fill, Vec2 size)
{
    if (!IsNothing(picture, size, tint))
        Add(Cut(picture, place, size), tint, fill);
}

void Batch::DrawPart(const Picture& picture, const Affine& place, Vec2 size, Vec2 from, Vec2 to, Colour tint,
                     Colour fill)
{
    from = {Clamp01(from.x), Clamp01(from.y)};
    to = {Clamp01(to.x), Clamp01(to.y)};
    if (IsNothing(picture, size, tint) || from.x >= to.x || from.y >= to.y)
        return;
    Drawn drawn = Cut(picture, place, size);
    const Vec2 box = size.x > 0 ? size : picture.Box();
    // The box begins behind the margin; whole sides keep theirs.
    auto trim = [&](Cuts& cuts, float pivotShare, float length, float low, float high) {
        // Where the box begins, counted from the pivot: for a length of 100, a margin of 2 and a
        // pivot in the middle, -52 + 2 = -50. A cut at 0.25 then lies at -25.
        const float start = -pivotShare * (length + 2 * picture.margin) + picture.margin;
        Trim(cuts, low > 0 ? start + low * length : cuts.at[0],
             high < 1 ? start + high * length : cuts.at[cuts.count - 1]);
    };
    trim(drawn.x, picture.pivot.x / picture.size.x, box.x, from.x, to.x);
    // Shares count upwards but lines downwards: the lowest quarter, 0 to 0.25, becomes 0.75 to 1.
    trim(drawn.y, picture.pivot.y / picture.size.y, box.y, 1 - to.y, 1 - from.y);
    Add(drawn, tint, fill);
}

// Where a ray from the middle of a box meets its edge; turns count clockwise from the top, y down.
static Vec2 OnRim(Vec2 half, float turn)
{
    // The nearer of the two sides stops the ray. For half = 30 by 20 and turn 0.25 that is the
    // right side, at 30, 0. The small numbers prevent a division by zero.
    const Vec2 way{std::sin(turn * 2 * kPi), -std::cos(turn * 2 * kPi)};
    return way * std::min(half.x / std::max(std::abs(way.x), 1e-6f), half.y / std::max(std::abs(way.y), 1e-6f));
}

void Batch::DrawSector(const Picture& picture, const Affine& place, Vec2 size, float from, float to, Colour tint,
                       Colour fill)
{
    from = Clamp01(from), to = Clamp01(to);
    if (IsNothing(picture, size, tint) || from >= to)
        return;
    // A full turn must not get the two faded cuts, which would overlap its top.
    if (from == 0 && to == 1)
        return DrawPicture(picture, place, tint, fill, size);

    // From one end to the other, by all corners between them.
    const Drawn drawn = Cut(picture, place, size);
    const Vec2 half = drawn.Half();
    Vec2 rim[6] = {OnRim(half, from)};
    int count = 1;
    // The turn at which the upper right corner lies, 0.125 for a square. The four corners come in
    // rising order, which keeps the rim in order too.
    const float corner = std::atan2(half.x, half.y) / (2 * kPi);
    for (float turn : {corner, 0.5f - corner, 0.5f + corner, 1 - corner})
        if (turn > from && turn < to)
            rim[count++] = OnRim(half, turn);
    rim[count++] = OnRim(half, to);
    AddFan(drawn, {rim, static_cast<std::size_t>(count)}, Pack(tint), Pack(fill));
}

// Triangles from the middle to the rim. The first and the last side are cuts: they fade out over one pixel.
void Batch::AddFan(const Drawn& drawn, std::span<const Vec2> rim, std::uint32_t tint, std::uint32_t fill)
{
    // The middle, the rim and two more vertices for each cut; each cut adds two triangles. A rim
    // of 3 takes 8 vertices and 18 indices.
    const int count = static_cast<int>(rim.size());
    Room room = Reserve(drawn.spot->texture, drawn.spot->hasWhite, static_cast<std::uint32_t>(count + 5),
                        static_cast<std::uint32_t>(3 * (count - 1) + 12));
    auto put = [&](Vec2 fromMiddle, std::uint32_t colour) {
        Vertex vertex = drawn.Corner(fromMiddle);
        vertex.u += additive ? kLight : 0;
        vertex.tint = colour;
        vertex.fill = fill;
        *room.vertices++ = vertex;
    };
    auto join = [&](int a, int b, int c) {
        for (int next : {a, b, c})
            *room.indices++ = static_cast<std::uint16_t>(room.first + next);
    };
    put({}, tint);
    for (Vec2 corner : rim)
        put(corner, tint);
    for (int i = 1; i < count; ++i)
        join(0, i, i + 1);

    // The width of one target pixel in the picture's own units, with a lower limit for the scale.
    const float pixel = 1 / (pixelsPerUnit * std::max(0.01f, std::hypot(drawn.space.xx, drawn.space.xy)));
    int next = count + 1;
    for (int end : {1, count})
    {
        const Vec2 side = rim[static_cast<std::size_t>(end - 1)], along = side.Normalized();
        // The sector runs clockwise, so outwards is to the left of its first side and to the right
        // of its last. The colour stays and just alpha falls to 0, so the cut fades without a dark
        // line.
        const Vec2 outwards = Vec2{-along.y, along.x} * (end == 1 ? -pixel : pixel);
        put(outwards, tint & 0xffffff);
        put(side + outwards, tint & 0xffffff);
        join(0, end, next);
        join(end, next, next + 1);
        next += 2;
    }
}

void Batch::DrawGlyph(const Glyph& glyph, const Affine& place, Vec2 pen, Colour tint)
{
    if (IsNothing(glyph.picture, {}, tint))
        return;
    Affine at = place;
    const Vec2 moved = place * (pen + glyph.offset);
    at.at = {moved.x, moved.y, place.at.z};
    if (sharp && place.xy == 0 && place.yx == 0)
    {
        // The base line stands on a whole pixel; sideways letters keep their exact distances.
        const float line = ((place * pen).y + place.at.z) * viewScale + viewMove.y;
        // The shift is taken from the pen, not from the letter's offset, so letters on one line
        // move alike. It is divided by viewScale because OnTarget will multiply it again.
        at.at.y += ToPixel(line, targetUnits.y) / viewScale;
    }
    Add(Cut(glyph.picture, at, {}, true), tint, Colour::clear);
}

void Batch::Fade(std::size_t fromVertex, float alpha)
{
    // Out of 256, so that a full alpha changes nothing: 255 * 256 >> 8 is 255 again. At 0.5 it
    // becomes 127. It affects vertices that are already in the buffer, up to the present end.
    const auto share = static_cast<std::uint32_t>(Clamp01(alpha) * 256);
    for (std::size_t i = fromVertex; i < vertexCount; ++i)
        vertices[i].tint = (vertices[i].tint & 0xffffff) | ((vertices[i].tint >> 24) * share >> 8) << 24;
}

// Copies the place in natural size into the picture. The copy isn't renewed when the atlas forgets
// or reuses that place, so it has to be asked for again before later use. Without a picture the
// result is -1.
int Batch::Place(const Picture& picture)
{
    if (!picture.id)
        return -1;
    const Atlas::Spot& spot = TheAtlas().Place(picture.id);
    picture.u0 = spot.u0, picture.v0 = spot.v0, picture.u1 = spot.u1, picture.v1 = spot.v1;
    return picture.texture = spot.texture;
}
