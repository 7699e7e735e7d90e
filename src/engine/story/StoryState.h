#pragma once

#include "engine/story/SharedPages.h"
#include "engine/story/StoryProgram.h"
#include "engine/story/StoryRow.h"

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

// A passage, or a function or tunnel called from the frame below.
struct StoryFrame
{
    enum class Kind : std::uint8_t { Passage, Function, Tunnel };

    StoryProgram::Place at; // none where the flow has stopped
    Kind kind = Kind::Passage;
    bool evaluating = false;
    int firstTemporary = 0;
    int rowStart = 0; // pieces in the row when a function began; -1 once it has printed text
};

struct StoryThread
{
    std::vector<StoryFrame> frames{1};
    std::vector<std::pair<int, ScriptValue>> temporaries; // of all frames, by name
    StoryProgram::Place last;                             // of the element run last
};

// A choice, with the thread as it was when the choice was made.
struct StoryOffer
{
    std::string text;
    int target;
    bool hidden;
    StoryThread thread;
};

struct StoryVisits
{
    int count = 0;
    int turn = -1; // of the last one
};

// All that playing changes. The story copies it at the end of each line to look ahead, so copies are cheap.
struct StoryState
{
    std::shared_ptr<const StoryProgram> program;
    std::vector<StoryThread> threads{1};
    std::vector<ScriptValue> values; // the stack of the evaluation
    std::vector<std::shared_ptr<const StoryOffer>> offers;
    StoryRow row;
    int rowContainer = 0; // around the last words of the row
    SharedPages<ScriptValue, 16> globals;
    SharedPages<StoryVisits, 256> visits;
    int turn = 0;
    std::int64_t seed = 0, lastRandom = 0;
};
