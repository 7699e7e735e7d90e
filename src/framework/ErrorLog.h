#pragma once

#include <functional>
#include <string_view>

// Where table lookups and other code report missing rows and similar faults. The developer console takes the lines;
// without one they go to the engine log.
void ConsoleLogError(std::string_view text);

using ConsoleErrorListener = std::function<void(std::string_view text)>;
void SetConsoleErrorListener(ConsoleErrorListener listener); // none: the engine log again
