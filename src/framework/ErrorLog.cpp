#include "framework/ErrorLog.h"

#include "engine/core/Log.h"

static ConsoleErrorListener& Listener()
{
    static ConsoleErrorListener listener;
    return listener;
}

void ConsoleLogError(std::string_view text)
{
    if (Listener())
        Listener()(text);
    else
        LogError(text);
}

void SetConsoleErrorListener(ConsoleErrorListener listener) { Listener() = std::move(listener); }
