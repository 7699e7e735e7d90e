#pragma once

// How much the device is asked to draw, as the player has chosen it.
struct GraphicsSettings
{
    int framesPerSecond = 30;
    bool bloom = false, fog = false, otherEffects = false;

    static GraphicsSettings Stored();
    void Store() const;
    bool operator==(const GraphicsSettings&) const = default;
};

void ProcesSpecConfig(); // makes the stored settings those of the running game; the benchmark has its own
