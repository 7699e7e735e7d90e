#pragma once

#include "engine/core/Vector.h"
#include "engine/draw/Raster.h"

#include <array>
#include <condition_variable>
#include <cstdint>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

// Keeps the pictures in use in a few large textures, drawn for the size in which they are seen. Art files are drawn on
// worker threads: their place is given at once, their pixels come before the frame is drawn.
class Atlas
{
public:
    struct Spot
    {
        std::int16_t texture = -1, page = -1;
        bool drawn = false;
        bool hasWhite = false;                // at 0, 0 of its texture
        float u0 = 0, v0 = 0, u1 = 0, v1 = 0; // the picture's corners, in pixels of the texture
        float edge = 0;                       // so much round it may be drawn too, to let it end smoothly
        std::uint32_t order = 0;              // whose pixels it waits for
        mutable std::uint32_t lastUse = 0;    // frame
    };

    float PixelsPerUnit() const { return pixelsPerUnit; }
    void SetPixelsPerUnit(float value); // a new one forgets all pictures
    void Forget();

    // `growth`: how many times larger than natural the picture is seen, squared. One that glides or turns needs more
    // pixels to look as sharp as one that stands on those of the screen.
    const Spot& Place(int picture, float growth = 1, bool glides = false);

    bool HasWhite(int texture) const; // a white corner at 0, 0, for plain colours; -1 has it too

    // The picture is what has been drawn into this texture.
    void SetTexture(int picture, int texture, int width = 0, int height = 0);

    // Fills the textures. Waits for what is still being drawn, but no longer than given.
    void Finish(double longestWait);
    // Forgets all pictures if those of this frame could stand closer together. Asked when it took many draw calls.
    void Tidy();
    // The next frame begins. An impatient one shows a picture that it has, if a sharper one is still being drawn.
    void NextFrame(bool patient);
    void StopWorkers(); // at the end of the process
    int PageCount() const { return static_cast<int>(pages.size()); }
    std::uint32_t Changes() const { return changes; } // grows whenever pixels change

private:
    // The sizes in which pictures are drawn, as shares of the natural one.
    static constexpr std::array<float, 6> kSizes{0.25f, 0.5f, 1, 1.5f, 2.5f, 4};
    static constexpr int kNatural = 2;
    int ChooseSize(int picture, float growth, bool glides) const;

    using Entry = std::array<Spot, kSizes.size()>;
    struct Page
    {
        int texture = -1;
        std::uint32_t lastUse = 0; // frame
        bool isShared = false;     // else it holds one large picture
        bool hasWhite = false;     // shared: its corner is painted
        int height = 0;            // shared: of its texture, which grows with what it holds
        std::vector<int> heights;  // shared: of what is filled, for each column of kColumn pixels
        std::vector<Spot*> spots;  // what to forget when the page is needed for others
    };
    struct Order
    {
        const PictureSource* source;
        std::filesystem::path cache; // its folder; then the file that the pixels belong into, if they are new
        Spot* spot;
        float scale; // pixels for a unit
        std::uint32_t generation, number;
        int texture, x, y;
        Raster raster;
    };

    void Add(int picture, int size);
    Page& FindRoom(int width, int height, int& x, int& y);
    bool Fit(Page& page, int width, int height, int& x, int& y) const;
    Page& EmptyPage(bool isShared, std::size_t most);
    Page& NewSharedPage();
    Page& NewOwnPage(int width, int height);
    void Grow(Page& page);
    void Write(const Order& order);
    void StartWorkers();
    void Work();

    float pixelsPerUnit = 1;
    int pageWidth = 0, pageHeight = 0;
    std::uint32_t frame = 1, generation = 0, orderNumber = 0, changes = 0;
    bool patient = true;
    std::deque<Entry> entries; // by picture
    std::vector<Page> pages;
    std::vector<Order> ready; // drawn at once, to be written with the others

    std::vector<std::thread> workers;
    std::mutex lock;
    std::condition_variable orderCame, orderDone;
    std::deque<Order> orders;
    std::vector<Order> finished;
    std::deque<Order> toCache; // when nothing else is to do
    int open = 0;              // orders of this generation that are not in their textures yet
    std::size_t holes = 0;     // pixels that have left the heap since it was last given back
    bool ends = false;
};

inline constexpr double kLongestLoad = 20; // seconds, before a picture is shown without what is missing

Atlas& TheAtlas();
