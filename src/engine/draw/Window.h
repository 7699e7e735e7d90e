#pragma once

#include "engine/core/Vector.h"

#include <string>

class World;

struct WindowOptions
{
    std::string title = "Lantern Wardens";
    int width = 0, height = 0; // 0: as large as the display allows, with the canvas' proportions
    bool fullScreen = false;
    double seconds = 0; // closes by itself after this time; 0: never
};

// Runs the game in a window until somebody leaves it. The program's exit code: not 0, and one line on the error stream,
// where no window can be opened.
int RunWindow(World& world, const WindowOptions& options = {});

// In a window of the system's own, before or instead of the game, and on the error stream.
void ShowMessage(const std::string& text);

// The system's keyboard and input method, while somebody writes in this part of the canvas. Nothing without a window.
void StartWriting(Vec2 lowerLeft, Vec2 upperRight);
void StopWriting();
