/*
 * Writes each line to the error stream and hands it to a single listener, all under one lock, so
 * that lines of several threads don't mix. LogCapture builds on this: it silences the stream, puts
 * its own listener in place and gives back the earlier one at its end. Captures may therefore
 * nest, if the inner one ends first; until then the outer one receives nothing.
 */
#include "engine/core/Log.h"

#include <cstdio>
#include <mutex>
#include <set>
#include <utility>
#include <vector>

namespace {

// Recursive, so that a listener may log; held while it runs, so that none is called after it has been replaced.
struct LogState
{
    std::recursive_mutex guard;
    LogListener listener;
    std::set<std::string, std::less<>> loggedOnce;
    // A count and not a flag, so the stream stays silent until the last of several captures has
    // ended.
    int captures = 0;
};

LogState& State()
{
    static LogState& state = *new LogState; // never destroyed: threads may log until the very end
    return state;
}

void Log(LogLevel level, std::string_view text)
{
    LogState& state = State();
    std::lock_guard lock(state.guard);
    if (state.captures == 0)
    {
        // Indexed by the level, so it must keep the order of LogLevel.
        static constexpr const char* kBefore[] = {"", "warning: ", "error: "};
        // A string_view need not end with a zero, so its length is passed along.
        std::fprintf(stderr, "%s%.*s\n", kBefore[static_cast<int>(level)], static_cast<int>(text.size()), text.data());
    }
    if (state.listener)
        state.listener(level, text);
}

} // namespace

void LogInfo(std::string_view text) { Log(LogLevel::Info, text); }
void LogWarning(std::string_view text) { Log(LogLevel::Warning, text); }
void LogError(std::string_view text) { Log(LogLevel::Error, text); }

void LogErrorOnce(std::string_view text)
{
    LogState& state = State();
    std::lock_guard lock(state.guard);
    // Log takes the lock a second time here, which only a recursive mutex allows.
    if (state.loggedOnce.insert(std::string(text)).second)
        Log(LogLevel::Error, text);
}

LogListener SetLogListener(LogListener listener)
{
    std::lock_guard lock(State().guard);
    return std::exchange(State().listener, std::move(listener));
}

struct LogCapture::Lines
{
    std::vector<std::string> all;
};

LogCapture::LogCapture() : lines(new Lines)
{
    std::lock_guard lock(State().guard);
    ++State().captures;
    // Lets a capture see an error that was already logged once before it began.
    State().loggedOnce.clear();
    before = SetLogListener([kept = lines](LogLevel, std::string_view text) { kept->all.emplace_back(text); });
}

LogCapture::~LogCapture()
{
    std::lock_guard lock(State().guard);
    --State().captures;
    // The listener holds a bare pointer to the lines, so it has to go before they are deleted.
    SetLogListener(std::move(before));
    delete lines;
}

int LogCapture::Count(std::string_view part) const
{
    std::lock_guard lock(State().guard);
    int count = 0;
    for (const std::string& line : lines->all)
        count += line.find(part) != std::string::npos;
    return count;
}

std::string LogCapture::Text() const
{
    std::lock_guard lock(State().guard);
    std::string text;
    for (const std::string& line : lines->all)
        text += line + '\n';
    return text;
}
