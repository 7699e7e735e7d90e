#pragma once

// The clocks of the running frame.

inline constexpr float kFixedStep = 0.02f;
inline constexpr float kLongestFrame = 0.25f;

// The step of the running callback: the fixed length inside a fixed step, and in the part of a routine that runs
// inside it; else the scaled frame time.
float DeltaTime();
float FrameTime();         // scaled, whoever asks
float UnscaledFrameTime(); // not held back by the time scale
double GameTime();         // scaled seconds since the start
double RealTime();         // seconds since the start
int FrameCount();

// How fast game time runs. It changes how many fixed steps a frame has, never their length.
float TimeScale();
void SetTimeScale(float scale);

int TargetFrameRate();
void SetTargetFrameRate(int framesPerSecond);
