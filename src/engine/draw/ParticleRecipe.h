#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Random.h"
#include "engine/core/Vector.h"

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct Picture;

// An effect as its file in content/particles/ describes it: one or more emitters, drawn in their order. What each field
// means stands in the README there.
struct ParticleRecipe
{
    struct Range
    {
        float from = 0, to = 0;
        float Draw(Random& dice) const { return from == to ? from : dice.Float(from, to); }
    };

    struct Burst
    {
        float time;
        Range count;
    };

    enum class Shape { Box, Disc, Ring };

    struct Emitter
    {
        std::vector<std::string> pictures;
        mutable std::vector<const Picture*> drawn; // found when they are first seen
        float pace = 0;                            // pictures a second; 0: each particle keeps one of them
        bool additive = false;

        float delay = 0, rate = 0;
        std::vector<Burst> bursts;

        Vec2 at, area; // the middle and the half size of where particles begin
        Shape shape = Shape::Box;

        Range life{1, 1}, speed, angle, turn, spin, size{1, 1}, light{1, 1};
        bool outward = false; // away from the middle, the outermost fastest, instead of at an angle
        bool along = false;   // points where it flies
        bool mirror = false;  // half of them
        Vec2 pull;            // acceleration, in the world's axes
        float drag = 0;       // share of the speed lost in a second
        Vec2 swing;           // half the way to the sides and up, once round in a turn
        float swingTurns = 0; // a second
        bool even = false;    // those of a burst are spread evenly over the turn

        struct Look
        {
            float size = 1;
            Colour colour;
        };
        static constexpr int kLooks = 64;
        std::array<Look, kLooks + 1> looks; // over a particle's life
    };

    float duration = 1;
    bool loops = false;
    bool world = false; // particles stay behind when the effect moves
    float warm = 0;     // seconds that have passed when it begins
    float scale = 1;
    int order = 0;
    std::string sound; // as it begins
    std::vector<Emitter> emitters;
    float longestLife = 0;
};

// Null, with one log line, if there is none or it is broken.
std::shared_ptr<const ParticleRecipe> FindParticleRecipe(std::string_view name);
std::vector<std::string> ParticleRecipeNames(); // of all files, in order
