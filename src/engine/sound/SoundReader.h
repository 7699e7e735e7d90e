#pragma once

#include "engine/sound/Mixer.h"

#include <condition_variable>
#include <deque>
#include <filesystem>
#include <functional>
#include <thread>

// Reads sound files on a thread of its own, in the order in which they are wanted, those being played first. Needs an
// open device, whose form the samples take.
class SoundReader
{
public:
    using Done = std::function<void(int sound, const Samples& samples)>; // called on the reader's thread
    explicit SoundReader(Done done);
    ~SoundReader();

    void Read(int sound, std::filesystem::path file, bool staysPacked);
    void ReadNext(int sound); // if it still waits

private:
    struct Order
    {
        int sound;
        std::filesystem::path file;
        bool staysPacked;
    };
    void Run();

    Done done;
    std::mutex mutex;
    std::condition_variable ordered;
    std::deque<Order> orders;
    bool closing = false;
    std::thread thread;
};
