#include "engine/core/Clocks.h"

#include <algorithm>

Clocks theClocks;

float DeltaTime() { return theClocks.step; }
float FrameTime() { return theClocks.frameTime; }
float UnscaledFrameTime() { return theClocks.unscaledFrameTime; }
double GameTime() { return theClocks.gameTime; }
double RealTime() { return theClocks.realTime; }
int FrameCount() { return theClocks.frameCount; }

float TimeScale() { return theClocks.timeScale; }
void SetTimeScale(float scale) { theClocks.timeScale = scale > 0 ? scale : 0; } // not a number: 0

int TargetFrameRate() { return theClocks.targetFrameRate; }
void SetTargetFrameRate(int framesPerSecond) { theClocks.targetFrameRate = std::max(framesPerSecond, 1); }
