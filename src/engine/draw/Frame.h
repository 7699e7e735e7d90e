#pragma once

#include "engine/draw/Raster.h"

#include <filesystem>
#include <functional>
#include <string>

class Batch;

// A frame of the running game: what the cameras see, the passes over it, then the interface.
void GatherFrame(Batch& batch);

// The frame as it would be shown now in this size, complete and sharp. Needs neither a window nor a display. Where
// nothing can be drawn: an empty raster, with a log line.
Raster DrawFrame(int width = 720, int height = 1280);
bool SaveFrame(const std::filesystem::path& png, int width = 720, int height = 1280);
// The same for whatever the call gathers.
Raster DrawOffscreen(const std::function<void(Batch& batch)>& gather, int width = 720, int height = 1280);

// A window and the means to draw in it. It stays until the process ends. Null, with the reason, where there is none.
struct SDL_Window;
SDL_Window* OpenWindow(const char* title, int width, int height, bool isHidden, std::string& problem);
bool StartVideo(bool isHidden, std::string& problem); // the part of it that finds the display
