#pragma once

#include "engine/draw/Drawable.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct ParticleRecipe;
template <class T>
class TypeBuilder;

// A particle effect, described in content/particles/. An object may have more of them below it; the calls with `below`
// reach those too. Where a particle is follows from its age alone, so that an effect can be shown at any time of its
// course and looks the same at every frame rate.
class ParticleSystem : public Drawable
{
public:
    ParticleSystem();
    ~ParticleSystem() override;

    bool SetRecipe(std::string_view name);
    const std::string& Sound() const; // that goes with it; whoever shows the effect plays it
    bool playsWhenEnabled = true;

    void Play(bool below = true);
    void Stop(bool below = true, bool clear = false); // no new ones; those in the air live on unless cleared
    void Pause(bool below = true);
    bool IsPaused() const { return paused; }
    bool IsPlaying() const { return playing && IsAliveAlone(); }
    bool IsAlive(bool below = true) const; // has particles in the air, or will have
    // Shows the effect exactly as it is at a time after its start, or after the present moment without `restart`, and
    // pauses it there. Before its start it shows nothing.
    void Simulate(float seconds, bool below = true, bool restart = true);
    float Time() const { return static_cast<float>(time); }

    float Duration() const { return duration; }
    void SetDuration(float seconds) { duration = seconds; }
    bool Loops() const { return loops; }
    void SetLoops(bool on) { loops = on; }
    bool Emits() const { return emits; }
    void SetEmits(bool on) { emits = on; }
    Colour StartColour() const { return startColour; }
    void SetStartColour(Colour colour) { startColour = colour; } // of those in the air too, so that a fade is seen
    float Speed() const { return speed; }
    void SetSpeed(float simulationSpeed) { speed = simulationSpeed; }
    bool IsRealTime() const { return realTime; }
    bool HasAutomaticSeed() const { return automaticSeed; }
    void SetAutomaticSeed(bool on) { automaticSeed = on; } // off: every play looks the same
    void SetAlpha(float value) { alpha = value; }

    int Count() const;
    void CutRemainingLife(float seconds); // of the particles in the air: none lives longer than this

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void Update() override;
    void Draw(Batch& batch) override;
    static void Describe(TypeBuilder<ParticleSystem>& type);

private:
    struct Particle;
    struct Swarm; // the particles of one emitter
    bool IsAliveAlone() const;
    void Start();
    void Begin();
    void End(bool clear);
    void ShowAt(double moment, bool restart);
    void MoveTo(double moment);
    Affine Here() const;
    struct Stretch // of an emitter's time
    {
        double from, to;
    };
    void Emit(Swarm& swarm, double from, double to) const;
    void AddBurst(Swarm& swarm, const Stretch& stretch, double moment, std::size_t burst) const;
    Particle* Add(Swarm& swarm, const Stretch& stretch, double moment, std::uint64_t number) const;
    Particle Born(const Swarm& swarm, std::uint64_t number) const;
    void DrawSwarm(Batch& batch, const Swarm& swarm) const;
    static Affine PlaceOf(const Particle& particle, const Swarm& swarm, const Affine& from, float growth);

    std::string recipeName;
    std::shared_ptr<const ParticleRecipe> recipe;
    std::vector<Swarm> swarms;
    std::uint64_t seed = 1;
    Vec3 lastPlace; // of the object, for those born between two frames
    Colour startColour;
    double time = 0; // an effect may run for hours
    float duration = 1, speed = 1, alpha = 1;
    bool playing = false, paused = false, loops = false, emits = true, realTime = false, automaticSeed = true;
};
