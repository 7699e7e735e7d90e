#pragma once

#include <functional>
#include <string>
#include <string_view>

enum class LogLevel { Info, Warning, Error };

// The engine log: to the standard error stream and to whoever listens. May be called from any thread.
void LogInfo(std::string_view text);
void LogWarning(std::string_view text);
void LogError(std::string_view text);

// Logs a text once per process: for faults of data that every frame would meet again.
void LogErrorOnce(std::string_view text);

// Called for every line, on the thread that logs. Returns what listened before.
using LogListener = std::function<void(LogLevel, std::string_view)>;
LogListener SetLogListener(LogListener listener);

// Keeps the lines logged during its life, and keeps them off the error stream: for tests.
class LogCapture
{
public:
    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;
    LogCapture& operator=(const LogCapture&) = delete;

    int Count(std::string_view part) const; // lines that hold the text
    std::string Text() const;

private:
    struct Lines;
    Lines* lines;
    LogListener before;
};
