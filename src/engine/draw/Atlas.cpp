/*
 * Packs pictures into shared textures, or gives large ones their own, and hands out their places.
 * Place picks a size; on first use Add reserves room and either keeps drawn pixels in ready or
 * sends an order to the workers. Finish, called once the frame's places are known, grows the
 * textures, writes what is ready and waits a limited time for the rest. The queues, open, holes
 * and ends are shared under lock, while entries, pages and texture calls stay with the calling
 * thread. Order numbers and generations tell late pixels from wanted ones.
 */
#include "engine/draw/Atlas.h"

#include "engine/core/Files.h"
#include "engine/core/Memory.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/PictureSources.h"

#include <SDL_thread.h>
#include <algorithm>
#include <chrono>
#include <utility>

static constexpr int kColumn = 4; // pixels; pictures begin at a whole column
// This must not exceed kColumn, as NewSharedPage raises a single column for the corner.
static constexpr int kWhite = 4;  // side of the white corner of each page, for plain colours
// Large pictures have a texture of their own, so that the others stay close together. More than this many of each kind
// are only kept while they are all in use.
static constexpr float kLargeArea = 100'000; // square units
static constexpr std::size_t kMostShared = 6, kMostOwn = 32;

// Drawn pictures leave holes in the heap. So many pixels are worth the moment in which nobody else gets memory.
static constexpr std::size_t kManyHoles = 500'000;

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
    // Pages and spots note this number as their lastUse; EmptyPage spares pages used in this frame
    // or the one before.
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
    ++changes;
    for (Page& page : pages)
        TheGraphics().DropTexture(page.texture);
    pages.clear();
    ready.clear();
    // An entry without a natural size may still hold others, hence the second test. Entries are
    // emptied in place, so that orders under way keep valid pointers to their spots.
    for (Entry& entry : entries)
        if (entry[kNatural].page >= 0 || !entry[kNatural].drawn) // what cameras have drawn isn't ours
            entry = {};
    // A worker may still be drawing an order taken earlier; its old generation makes Finish pass
    // it over, so open can start from zero.
    std::lock_guard guard(lock);
    ++generation;
    orders.clear();
    open = 0;
}

bool Atlas::HasWhite(int texture) const
{
    return texture < 0 ||
           std::ranges::any_of(pages, [&](const Page& page) { return page.texture == texture && page.isShared; });
}

// One place serves all sizes here. With a negative texture, drawn is false and the next Place
// draws the picture from its source again.
void Atlas::SetTexture(int picture, int texture, int width, int height)
{
    // Growing a deque at its end leaves its elements where they are, which the Spot pointers in
    // pages and orders rely on.
    if (entries.size() <= static_cast<std::size_t>(picture))
        entries.resize(static_cast<std::size_t>(picture) + 1);
    // What was drawn into a texture begins below, not above.
    entries[static_cast<std::size_t>(picture)].fill({.texture = static_cast<std::int16_t>(texture),
                                                     .drawn = texture >= 0,
                                                     .v0 = static_cast<float>(height),
                                                     .u1 = static_cast<float>(width)});
}

// ---- places ------------------------------------------------------------------------------------------------------

// Pictures look sharp from a bit under half of the size they are drawn for to a bit over it.
int Atlas::ChooseSize(int picture, float growth, bool glides) const
{
    constexpr float kSmallest = 0.45f * 0.45f, kLargest = 1.2f * 1.2f, kGliding = 1.4f * 1.4f;
    constexpr float kFine = 1.3f; // screens with so many pixels to a unit need no help
    // At growth 1 this gives 1.96, which is beyond 1.44, so a gliding picture gets the size 1.5.
    if (glides && pixelsPerUnit < kFine && growth > kSmallest && !IsLarge(SourceOf(picture).size))
        growth *= kGliding;
    if (growth >= kSmallest && growth <= kLargest)
        return kNatural;
    // Takes the first size that needs enlarging by no more than 1.2. For growth 2, size 1 reaches
    // 1.44 and size 1.5 reaches 3.24, so the index is 3. Beyond the last size, 4 has to do.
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
    // An impatient frame falls back to the natural size if that has its pixels; otherwise it gets
    // the place that is still waiting.
    const Spot& spot = entry[size].drawn || patient || !natural.drawn ? entry[size] : natural;
    spot.lastUse = frame;
    // Keeps EmptyPage from giving the room to others in this frame and the next.
    if (spot.page >= 0)
        pages[spot.page].lastUse = frame;
    return spot;
}

// After a long way through many screens, what is drawn together may stand in different textures, and every change from
// one to another is a draw call.
void Atlas::Tidy()
{
    // Counts what the present frame has used, so it has to run before NextFrame raises the number.
    int pagesInUse = 0;
    float area = 0;
    for (const Page& page : pages)
        if (page.isShared && page.lastUse == frame)
        {
            ++pagesInUse;
            for (const Spot* spot : page.spots)
                area += spot->lastUse == frame ? (spot->u1 - spot->u0) * (spot->v1 - spot->v0) : 0;
        }
    constexpr float kFitsWell = 0.7f;
    if (pagesInUse > 1 && area < kFitsWell * static_cast<float>(pageWidth * pageHeight))
        Forget();
}

void Atlas::Add(int picture, int size)
{
    const PictureSource& source = SourceOf(picture);
    pageWidth = std::min(pixelsPerUnit > 1.1f ? 4096 : 2048, TheGraphics().LargestTexture());
    pageHeight = std::min(2048, pageWidth);
    // Sizes above 2 count with more area: 200 by 200 units at size 4 are taken as 400 by 400, or
    // 160,000, and get a texture of their own.
    const bool isLarge = IsLarge(source.size * std::max(1.0f, kSizes[size] / 2));
    // Leaves space for the white corner and the margins; a picture too long for that is drawn at a
    // smaller scale.
    const float widest = (isLarge ? TheGraphics().LargestTexture() : pageHeight) - kWhite - 2 * Raster::kMargin - 1;
    const float scale = std::min(pixelsPerUnit * kSizes[size], widest / std::max(source.size.x, source.size.y));
    Raster raster = source.draw ? source.draw(scale) : PlanArt(source, scale);

    int x = 0, y = 0;
    // A new page may move the others in the vector, so the spot keeps an index instead of a
    // pointer.
    Page& page = isLarge ? NewOwnPage(raster.width, raster.height) : FindRoom(raster.width, raster.height, x, y);
    Spot& spot = entries[static_cast<std::size_t>(picture)][size];
    const Vec2 corner{static_cast<float>(x), static_cast<float>(y)};
    const Vec2 from = corner + raster.from, to = corner + raster.to;
    // The order number ties the coming pixels to this spot. Emptying the page sets it back to 0,
    // and Write then drops what comes late.
    spot = {.texture = static_cast<std::int16_t>(page.texture),
            .page = static_cast<std::int16_t>(&page - pages.data()),
            .drawn = static_cast<bool>(source.draw),
            .hasWhite = page.isShared,
            .u0 = from.x,
            .v0 = from.y,
            .u1 = to.x,
            .v1 = to.y,
            .edge = source.seamless ? 0.0f : static_cast<float>(raster.edge),
            .order = ++orderNumber};
    page.spots.push_back(&spot);

    Order order{
        &source,          GameFolders().cache / "pictures", &spot, scale, generation, orderNumber, page.texture, x, y,
        std::move(raster)};
    // These pixels must wait for Finish, as a shared texture may lack the rows for them until Grow
    // has run.
    if (source.draw)
        return ready.push_back(std::move(order));
    // A reused page still holds old pixels; the blank keeps them from showing if the worker isn't
    // done in time.
    if (!patient)
    {
        ready.push_back(order); // empty, until the pixels come
        ready.back().raster.pixels.resize(static_cast<std::size_t>(order.raster.width) * order.raster.height);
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
    // Starts one row past the last that fits, so that one comparison also tests the end of the
    // page. Among equal places the leftmost wins. A width of 10 takes 3 columns.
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
    // Gaps below the new height are lost until the page is emptied.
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
            // If all pages of this kind were used too recently, one more is added, even beyond the
            // limit.
            if (page.lastUse + 1 < frame && (!oldest || page.lastUse < oldest->lastUse))
                oldest = &page;
        }
    if (count < most || !oldest)
        oldest = &pages.emplace_back();
    // Spots without a texture are added again when Place is asked for them; left as they were,
    // they would show their successors' pixels.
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
    // A reused page keeps its texture, height and painted corner. A new one has no rows until Grow
    // knows how many are needed.
    if (page.texture < 0)
        page.texture = TheGraphics().AddTexture(pageWidth, 0);
    page.heights.assign(pageWidth / kColumn, 0);
    page.heights[0] = kWhite;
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

void Atlas::Grow(Page& page)
{
    constexpr int kRows = 256;
    const int needed = std::ranges::max(page.heights);
    if (needed > page.height)
    {
        const int spare = page.height > 0 ? kRows : 0; // the first time it is as large as its scene needs
        // Rounds up to 256 rows: 300 needed at first give 512; if 600 are needed later, the spare
        // rows make it 1024.
        page.height = std::min(pageHeight, (needed + spare + kRows - 1) / kRows * kRows);
        TheGraphics().GrowTexture(page.texture, page.height);
    }
    if (!std::exchange(page.hasWhite, true))
    {
        const std::vector<std::uint32_t> white(kWhite * kWhite, 0xffffffffu);
        TheGraphics().WriteTexture(page.texture, 0, 0, kWhite, kWhite, white.data());
    }
}

void Atlas::Write(const Order& order)
{
    if (order.spot->order != order.number)
        return; // its place has gone to others meanwhile
    ++changes;
    const Raster& raster = order.raster;
    TheGraphics().WriteTexture(order.texture, order.x, order.y, raster.width, raster.height, raster.pixels.data());
}

void Atlas::Finish(double longestWait)
{
    const auto until = std::chrono::steady_clock::now() + std::chrono::duration<double>(longestWait);
    // Rows must exist before they are written, and ready goes before the workers' pixels, or its
    // blanks would wipe them.
    for (Page& page : pages)
        if (page.isShared)
            Grow(page);
    for (const Order& order : ready)
        Write(order);
    ready.clear();

    std::vector<Order> arrived;
    std::unique_lock guard(lock);
    for (;;)
    {
        std::swap(arrived, finished);
        guard.unlock();
        int written = 0;
        // Old generations aren't counted, as Forget has already taken them out of open. An order
        // whose spot went to others is counted, though Write skips it.
        for (const Order& order : arrived)
            if (order.generation == generation)
            {
                Write(order);
                if (order.spot->order == order.number)
                    order.spot->drawn = true;
                ++written;
            }
        guard.lock();
        for (Order& order : arrived)
        {
            // Must be counted before the move takes the pixels away.
            holes += order.raster.pixels.size();
            if (!order.cache.empty())
                toCache.push_back(std::move(order));
        }
        arrived.clear();
        open -= written;
        // Ends when nothing is open or nothing more arrived by the deadline. Even without time to
        // wait, what was finished has been taken.
        if (open == 0 || !orderDone.wait_until(guard, until, [this] { return !finished.empty(); }))
            break;
    }
    if (!toCache.empty() || holes > kManyHoles)
        orderCame.notify_all();
}

// ---- workers -----------------------------------------------------------------------------------------------------

void Atlas::StartWorkers()
{
    if (!workers.empty())
        return;
    ends = false;
    // Leaves one processor to the caller: 4 give 3 threads, 16 give 6. An unknown number is
    // reported as 0 and gives 1 thread.
    unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 7u) - 1;
    for (unsigned i = 0; i < count; ++i)
        workers.emplace_back([this] {
            Work();
            // SDL does this by itself just for threads that it has started.
            SDL_TLSCleanup();
        });
}

void Atlas::StopWorkers()
{
    {
        std::lock_guard guard(lock);
        // Orders not yet begun are dropped, but files in toCache are still written, because Work
        // tests ends after them.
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
    // The lock is held except during the slow calls. Orders come first, since Finish may be
    // waiting for them; then cache files, and memory last.
    std::unique_lock guard(lock);
    for (;;)
    {
        orderCame.wait(guard, [this] { return ends || !orders.empty() || !toCache.empty() || holes > kManyHoles; });
        if (!orders.empty())
        {
            Order order = std::move(orders.front());
            orders.pop_front();
            guard.unlock();
            order.cache = DrawArt(*order.source, order.scale, order.cache, order.raster);
            guard.lock();
            finished.push_back(std::move(order));
            orderDone.notify_one();
        }
        else if (!toCache.empty())
        {
            const Order order = std::move(toCache.front());
            toCache.pop_front();
            guard.unlock();
            WriteCached(order.cache, order.raster);
            guard.lock();
        }
        else if (ends)
            return;
        else
        {
            // Set back before unlocking, so that other workers don't start the same.
            holes = 0;
            guard.unlock();
            ReturnFreeMemory();
            guard.lock();
        }
    }
}
