/*
 * Works through a queue of files on one thread and hands the samples of each to the callback. Read
 * appends an order, ReadNext moves one to the front, and Run takes them from there. The mutex
 * guards the queue and the closing flag. Closing waits for the file in hand and drops the rest.
 */
#include "engine/sound/SoundReader.h"

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/sound/VorbisStream.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>

// The thread is declared last, so the mutex, queue and flag that Run uses exist before it starts.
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

void SoundReader::Read(int sound, std::filesystem::path file, bool staysPacked)
{
    {
        std::lock_guard lock(mutex);
        orders.push_back({sound, std::move(file), staysPacked});
    }
    ordered.notify_one();
}

void SoundReader::ReadNext(int sound)
{
    std::lock_guard lock(mutex);
    auto order = std::ranges::find(orders, sound, &Order::sound);
    // Only this order moves: with C wanted, A B C D becomes C A B D.
    if (order != orders.end())
        std::rotate(orders.begin(), order, order + 1);
}

// None if it can't be played from its packed form.
static Samples ReadPacked(const std::filesystem::path& file)
{
    auto packed = std::make_shared<const std::string>(ReadFile(file).value_or(""));
    const int frames = VorbisStream(packed).Frames();
    return frames > 0 ? Samples{nullptr, frames, std::move(packed)} : Samples{};
}

static Samples ReadSamples(const std::filesystem::path& file)
{
    Mix_Chunk* chunk = Mix_LoadWAV(file.string().c_str());
    if (!chunk)
    {
        LogErrorOnce("Can't read the sound " + file.string() + ": " + Mix_GetError());
        return {};
    }
    // The samples lie inside the chunk, so it is freed only when the last copy of the pointer
    // goes.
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
        // Unlocked while reading and calling back, so that Read and ReadNext never wait for a
        // file.
        lock.unlock();
        Samples samples = order.staysPacked ? ReadPacked(order.file) : Samples{};
        if (samples.frames == 0)
            samples = ReadSamples(order.file);
        done(order.sound, samples);
        lock.lock();
    }
}
