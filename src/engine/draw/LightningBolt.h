#pragma once

#include "engine/draw/Drawable.h"

#include <vector>

template <class T>
class TypeBuilder;

class Random;

struct BoltLook
{
    float seconds = 0.25f;
    float growth = 0.14f; // share of its time in which it reaches its end
    float fade = 0.16f;   // share of its time in which it goes out
    float width = 8.6f;
    float sway = 0.12f;  // how far the middle of a piece leaves the straight way, as a share of its length
    int generations = 6; // how often pieces are broken in two
    float forks = 0.2f;  // chance of a branch at each bend
    float glow = 0.6f, glowWidth = 3.5f; // its strength, and its width in widths of the bolt
    Colour core{0.96f, 0.99f, 1, 1}, colour{0.5f, 0.72f, 0.92f, 1}, glowColour{0.3f, 0.55f, 0.95f, 1};
};

// Draws forked, glowing flashes between two points of the world. Their shape is look, not rule.
class LightningBolts : public Drawable
{
public:
    void Strike(Vec3 from, Vec3 to, const BoltLook& look = {});
    bool IsStriking() const { return !bolts.empty(); }

    void OnDisable() override { bolts.clear(); }
    void Update() override;
    void Draw(Batch& batch) override;
    static void Describe(TypeBuilder<LightningBolts>& type);

private:
    struct Branch
    {
        std::vector<Vec2> line;
        float width;
        float start; // the share of the bolt's way at which it leaves it
    };
    struct Bolt
    {
        std::vector<Branch> branches; // the trunk first
        BoltLook look;
        float age;
    };
    static void Grow(std::vector<Branch>& branches, Vec2 from, Vec2 to, float start, float width, int generations,
                     const BoltLook& look, Random& dice);
    static void DrawBranch(Batch& batch, const Branch& branch, float until, float width, Colour colour, float soft);

    std::vector<Bolt> bolts;
};
