#pragma once

#include <chrono>
#include <thread>

// For what runs on the real clock: the disk, other threads, other programs. On a busy machine they take their time.
constexpr std::chrono::minutes kPatience(1);

template <class Test>
bool ComesTrue(Test test)
{
    for (const auto end = std::chrono::steady_clock::now() + kPatience; !test();)
    {
        if (std::chrono::steady_clock::now() >= end)
            return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    return true;
}
