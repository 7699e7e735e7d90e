#pragma once

#include "engine/core/Random.h"
#include "engine/draw/Drawable.h"

#include <memory>
#include <string>

struct ParticleRecipe;
template <class T>
class TypeBuilder;

// An emitter of particles, described in content/particles/. An effect is an object with several of them below it;
// the calls with `below` reach those too.
class ParticleSystem : public Drawable
{
public:
    ParticleSystem();
    ~ParticleSystem() override;

    bool SetRecipe(std::string_view name);
    const std::string& Recipe() const { return recipeName; }

    void Play(bool below = true);
    void Stop(bool below = true, bool clear = false); // no new ones; those in the air live on unless cleared
    void Pause(bool below = true);
    bool IsPaused() const { return paused; }
    bool IsPlaying() const { return playing; }
    bool IsAlive(bool below = true) const; // emits, or has particles in the air
    // Shows the effect exactly as it is at a time after its start; below 0 it shows nothing.
    void Simulate(float time, bool below = true, bool restart = true);
    float Time() const { return time; }

    float Duration() const;
    bool Loops() const { return loops; }
    void SetLoops(bool on) { loops = on; }
    bool Emits() const { return emits; }
    void SetEmits(bool on) { emits = on; }
    Colour StartColour() const { return startColour; }
    void SetStartColour(Colour colour) { startColour = colour; }
    float Speed() const { return speed; }
    void SetSpeed(float simulationSpeed) { speed = simulationSpeed; }
    void SetRealTime(bool on) { realTime = on; }
    void SetAutomaticSeed(bool on) { automaticSeed = on; }
    void SetAlpha(float value) { alpha = value; }

    int Count() const;
    void CutRemainingLife(float seconds); // of the particles in the air: none lives longer than this

    void OnEnable() override;
    void OnDisable() override;
    void Update() override;
    void Draw(Batch& batch) override;
    static void Describe(TypeBuilder<ParticleSystem>& type);

private:
    struct Particle;
    std::string recipeName;
    std::shared_ptr<const ParticleRecipe> recipe;
    std::vector<Particle> particles;
    Random random;
    Colour startColour;
    float time = 0, speed = 1, alpha = 1, emitted = 0;
    bool playing = false, paused = false, loops = true, emits = true, realTime = false, automaticSeed = true;
};
