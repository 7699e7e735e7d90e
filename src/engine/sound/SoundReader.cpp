#include "engine/sound/SoundReader.h"

#include "engine/core/Log.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>

SoundReader::SoundReader(Done done) : done(std::move(done)), thread([this] { Run(); }) {}

SoundReader::~SoundReader()
{
    {
        std::lock_guard lock(mutex);
        closing = true;
    }
    ordered.notify_one();
    thread.join();
}

void SoundReader::Read(int sound, std::filesystem::path file)
{
    {
        std::lock_guard lock(mutex);
        orders.push_back({sound, std::move(file)});
    }
    ordered.notify_one();
}

void SoundReader::ReadNext(int sound)
{
    std::lock_guard lock(mutex);
    auto order = std::ranges::find(orders, sound, &Order::sound);
    if (order != orders.end())
        std::rotate(orders.begin(), order, order + 1);
}

static Samples ReadSamples(const std::filesystem::path& file)
{
    Mix_Chunk* chunk = Mix_LoadWAV(file.string().c_str());
    if (!chunk)
    {
        LogErrorOnce("Can't read the sound " + file.string() + ": " + Mix_GetError());
        return {};
    }
    std::shared_ptr<const std::int16_t> data(reinterpret_cast<const std::int16_t*>(chunk->abuf),
                                             [chunk](const std::int16_t*) { Mix_FreeChunk(chunk); });
    constexpr int kFrameBytes = 2 * sizeof(std::int16_t);
    return {std::move(data), static_cast<int>(chunk->alen) / kFrameBytes};
}

void SoundReader::Run()
{
    std::unique_lock lock(mutex);
    for (;;)
    {
        ordered.wait(lock, [this] { return closing || !orders.empty(); });
        if (closing)
            return SDL_TLSCleanup(); // what SDL keeps for each thread
        const Order order = std::move(orders.front());
        orders.pop_front();
        lock.unlock();
        done(order.sound, ReadSamples(order.file));
        lock.lock();
    }
}
