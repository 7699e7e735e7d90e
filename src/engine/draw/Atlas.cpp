#include "engine/draw/Atlas.h"

#include "engine/core/Files.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/PictureSources.h"

#include <SDL_thread.h>
#include <algorithm>
#include <chrono>

static constexpr int kColumn = 4; // pixels; pictures begin at a whole column
static constexpr int kGap = 2;    // pixels round each picture, so that none shines into another
static constexpr int kWhite = 4;  // side of the white corner of each page, for plain colours
// Large pictures have a texture of their own, so that the others stay close together. More than this many of each kind
// are only kept while they are all in use.
static constexpr float kLargeArea = 100'000; // square units
static constexpr std::size_t kMostShared = 6, kMostOwn = 32;

static bool IsLarge(Vec2 size) { return size.x * size.y > kLargeArea; }

Atlas& TheAtlas()
{
    // It outlives whatever is drawn with it; only its workers end with the process.
    struct Lasting
    {
        Atlas& atlas = *new Atlas;
        ~Lasting() { atlas.StopWorkers(); }
    };
    static Lasting lasting;
    return lasting.atlas;
}

void Atlas::NextFrame(bool waits)
{
    ++frame;
    patient = waits;
}

void Atlas::SetPixelsPerUnit(float value)
{
    if (value == pixelsPerUnit)
        return;
    Forget();
    pixelsPerUnit = value;
}

void Atlas::Forget()
{
    for (Page& page : pages)
        TheGraphics().DropTexture(page.texture);
    pages.clear();
    entries.clear();
    std::lock_guard guard(lock);
    ++generation;
    orders.clear();
    open = 0;
}

void Atlas::SetTexture(int picture, int texture)
{
    if (entries.size() <= static_cast<std::size_t>(picture))
        entries.resize(static_cast<std::size_t>(picture) + 1);
    // What was drawn into a texture begins below, not above.
    entries[static_cast<std::size_t>(picture)].fill(
        {.texture = static_cast<std::int16_t>(texture), .drawn = true, .u0 = 0, .v0 = 1, .u1 = 1, .v1 = 0});
}

// ---- places ------------------------------------------------------------------------------------------------------

// Pictures look sharp from a bit under half of the size they are drawn for to a bit over it.
int Atlas::ChooseSize(int picture, float growth, bool glides) const
{
    constexpr float kSmallest = 0.45f * 0.45f, kLargest = 1.2f * 1.2f, kGliding = 1.4f * 1.4f;
    constexpr float kFine = 1.3f; // screens with so many pixels to a unit need no help
    if (glides && pixelsPerUnit < kFine && growth > kSmallest && !IsLarge(SourceOf(picture).size))
        growth *= kGliding;
    if (growth >= kSmallest && growth <= kLargest)
        return kNatural;
    std::size_t size = 0;
    while (size + 1 < kSizes.size() && growth > kLargest * kSizes[size] * kSizes[size])
        ++size;
    return static_cast<int>(size);
}

const Atlas::Spot& Atlas::Place(int picture, float growth, bool glides)
{
    if (entries.size() <= static_cast<std::size_t>(picture))
        entries.resize(static_cast<std::size_t>(picture) + 1);
    Entry& entry = entries[static_cast<std::size_t>(picture)];
    const int size = ChooseSize(picture, growth, glides);
    if (entry[size].texture < 0)
        Add(picture, size);
    const Spot& natural = entry[kNatural];
    const Spot& spot = entry[size].drawn || patient || !natural.drawn ? entry[size] : natural;
    spot.lastUse = frame;
    if (spot.page >= 0)
        pages[spot.page].lastUse = frame;
    return spot;
}

// After a long way through many screens, what is drawn together may stand in different textures, and every change from
// one to another is a draw call.
void Atlas::Tidy()
{
    int pagesInUse = 0;
    float area = 0; // in pages
    for (const Page& page : pages)
        if (page.isShared && page.lastUse == frame)
        {
            ++pagesInUse;
            for (const Spot* spot : page.spots)
                area += spot->lastUse == frame ? (spot->u1 - spot->u0) * (spot->v1 - spot->v0) : 0;
        }
    constexpr float kFitsWell = 0.7f;
    if (pagesInUse > 1 && area < kFitsWell)
        Forget();
}

void Atlas::Add(int picture, int size)
{
    const PictureSource& source = SourceOf(picture);
    pageWidth = std::min(pixelsPerUnit > 1.1f ? 4096 : 2048, TheGraphics().LargestTexture());
    pageHeight = std::min(2048, pageWidth);
    const bool isLarge = IsLarge(source.size * std::max(1.0f, kSizes[size] / 2));
    const float widest = (isLarge ? TheGraphics().LargestTexture() : pageHeight) - kWhite - 2 * kGap - 1;
    const float scale = std::min(pixelsPerUnit * kSizes[size], widest / std::max(source.size.x, source.size.y));
    Raster raster = source.draw ? source.draw(scale) : EmptyRaster(source, scale);

    const int width = raster.width + 2 * kGap, height = raster.height + 2 * kGap;
    int x = 0, y = 0;
    Page& page = isLarge ? NewOwnPage(width, height) : FindRoom(width, height, x, y);
    x += kGap, y += kGap;
    Spot& spot = entries[static_cast<std::size_t>(picture)][size];
    const Vec2 pixel = isLarge ? Vec2{1.0f / width, 1.0f / height} : Vec2{1.0f / pageWidth, 1.0f / pageHeight};
    const float edge = source.seamless ? 0 : raster.edge;
    spot = {.texture = static_cast<std::int16_t>(page.texture),
            .page = static_cast<std::int16_t>(&page - pages.data()),
            .hasWhite = page.isShared,
            .u0 = (x + raster.from.x) * pixel.x,
            .v0 = (y + raster.from.y) * pixel.y,
            .u1 = (x + raster.to.x) * pixel.x,
            .v1 = (y + raster.to.y) * pixel.y,
            .edgeU = edge * pixel.x,
            .edgeV = edge * pixel.y,
            .order = ++orderNumber};
    page.spots.push_back(&spot);

    Order order{
        &source,          GameFolders().cache / "pictures", &spot, scale, generation, orderNumber, page.texture, x, y,
        std::move(raster)};
    if (source.draw)
        return Write(order);
    if (!patient)
    {
        Write(order); // empty, until the pixels come
        spot.drawn = false;
    }
    StartWorkers();
    std::lock_guard guard(lock);
    orders.push_back(std::move(order));
    ++open;
    orderCame.notify_one();
}

Atlas::Page& Atlas::FindRoom(int width, int height, int& x, int& y)
{
    for (Page& page : pages)
        if (page.isShared && Fit(page, width, height, x, y))
            return page;
    Page& page = NewSharedPage();
    Fit(page, width, height, x, y);
    return page;
}

// The lowest place that is wide enough.
bool Atlas::Fit(Page& page, int width, int height, int& x, int& y) const
{
    const int columns = (width + kColumn - 1) / kColumn, all = static_cast<int>(page.heights.size());
    int best = pageHeight - height + 1, bestColumn = -1;
    for (int first = 0; first + columns <= all; ++first)
    {
        int top = 0;
        for (int i = first; i < first + columns && top < best; ++i)
            if (page.heights[i] > top)
            {
                top = page.heights[i];
                if (top >= best)
                    first = i; // nothing that holds this column can be better
            }
        if (top < best)
            best = top, bestColumn = first;
    }
    if (bestColumn < 0)
        return false;
    std::fill_n(page.heights.begin() + bestColumn, columns, best + height);
    x = bestColumn * kColumn;
    y = best;
    return true;
}

// A new page, or the one that has not been used for the longest time if there are many.
Atlas::Page& Atlas::EmptyPage(bool isShared, std::size_t most)
{
    std::size_t count = 0;
    Page* oldest = nullptr;
    for (Page& page : pages)
        if (page.isShared == isShared)
        {
            ++count;
            if (page.lastUse + 1 < frame && (!oldest || page.lastUse < oldest->lastUse))
                oldest = &page;
        }
    if (count < most || !oldest)
        oldest = &pages.emplace_back();
    for (Spot* spot : oldest->spots)
        *spot = {};
    oldest->spots.clear();
    oldest->isShared = isShared;
    oldest->lastUse = frame;
    return *oldest;
}

Atlas::Page& Atlas::NewSharedPage()
{
    Page& page = EmptyPage(true, kMostShared);
    if (page.texture < 0)
        page.texture = TheGraphics().AddTexture(pageWidth, pageHeight);
    page.heights.assign(pageWidth / kColumn, 0);
    page.heights[0] = kWhite;
    const std::vector<std::uint32_t> white(kWhite * kWhite, 0xffffffffu);
    TheGraphics().WriteTexture(page.texture, 0, 0, kWhite, kWhite, white.data());
    return page;
}

Atlas::Page& Atlas::NewOwnPage(int width, int height)
{
    Page& page = EmptyPage(false, kMostOwn);
    if (page.texture >= 0)
        TheGraphics().DropTexture(page.texture);
    page.texture = TheGraphics().AddTexture(width, height);
    return page;
}

// ---- pixels ------------------------------------------------------------------------------------------------------

// The raster with its gap. What lies beside itself must not fade at its edges: its outermost pixels go on there.
static Raster WithGap(const Raster& raster, bool seamless)
{
    Raster wider(raster.width + 2 * kGap, raster.height + 2 * kGap);
    for (int y = 0; y < wider.height; ++y)
    {
        const int row = std::clamp(y - kGap, 0, raster.height - 1);
        if (row != y - kGap && !seamless)
            continue;
        const std::uint32_t* from = &raster.pixels[static_cast<std::size_t>(row) * raster.width];
        std::copy_n(from, raster.width, &wider.At(kGap, y));
        if (seamless)
        {
            std::fill_n(&wider.At(0, y), kGap, from[0]);
            std::fill_n(&wider.At(kGap + raster.width, y), kGap, from[raster.width - 1]);
        }
    }
    return wider;
}

void Atlas::Write(const Order& order)
{
    if (order.spot->order != order.number)
        return; // its place has gone to others meanwhile
    const Raster wider = WithGap(order.raster, order.source->seamless);
    TheGraphics().WriteTexture(order.texture, order.x - kGap, order.y - kGap, wider.width, wider.height,
                               wider.pixels.data());
    order.spot->drawn = true;
}

void Atlas::Finish(double longestWait)
{
    const auto until = std::chrono::steady_clock::now() + std::chrono::duration<double>(longestWait);
    std::vector<Order> arrived;
    std::unique_lock guard(lock);
    for (;;)
    {
        std::swap(arrived, finished);
        guard.unlock();
        int written = 0;
        for (const Order& order : arrived)
            if (order.generation == generation)
                Write(order), ++written;
        arrived.clear();
        guard.lock();
        open -= written;
        if (open == 0 || !orderDone.wait_until(guard, until, [this] { return !finished.empty(); }))
            return;
    }
}

// ---- workers -----------------------------------------------------------------------------------------------------

void Atlas::StartWorkers()
{
    if (!workers.empty())
        return;
    ends = false;
    unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 7u) - 1;
    for (unsigned i = 0; i < count; ++i)
        workers.emplace_back([this] {
            Work();
            SDL_TLSCleanup();
        });
}

void Atlas::StopWorkers()
{
    {
        std::lock_guard guard(lock);
        orders.clear();
        ends = true;
    }
    orderCame.notify_all();
    for (std::thread& worker : workers)
        worker.join();
    workers.clear();
}

void Atlas::Work()
{
    std::unique_lock guard(lock);
    for (;;)
    {
        orderCame.wait(guard, [this] { return ends || !orders.empty() || !toCache.empty(); });
        if (!orders.empty())
        {
            Order order = std::move(orders.front());
            orders.pop_front();
            guard.unlock();
            std::filesystem::path cached = DrawArt(*order.source, order.scale, order.cache, order.raster);
            Raster copy = cached.empty() ? Raster() : order.raster;
            guard.lock();
            if (!cached.empty())
                toCache.emplace_back(std::move(cached), std::move(copy));
            finished.push_back(std::move(order));
            orderDone.notify_one();
        }
        else if (!toCache.empty())
        {
            auto [file, raster] = std::move(toCache.front());
            toCache.pop_front();
            guard.unlock();
            WriteCached(file, raster);
            guard.lock();
        }
        else
            return;
    }
}
