#pragma once

#include "engine/core/Files.h"

// A folder for one test, which the game takes for the player's. It goes with the test, after whoever writes into it:
// declare it before the Host.
class TestFolder
{
public:
    TestFolder();
    ~TestFolder();
    TestFolder(const TestFolder&) = delete;
    TestFolder& operator=(const TestFolder&) = delete;

    const std::filesystem::path path;

private:
    const Folders before;
};
