#pragma once

#include "engine/draw/Drawable.h"

#include <vector>

template <class T>
class TypeBuilder;

struct BoltLook
{
    float seconds = 0.25f;
    float width = 10;
    float sway = 40; // how far the line leaves the straight way
    int generations = 6;
    float forks = 0.3f; // chance of a branch at each bend
    Colour colour{0.75f, 0.88f, 1, 1}, glow{0.4f, 0.6f, 1, 0.5f};
};

// Draws flashes between two points of the world. Their shape is look, not rule.
class LightningBolts : public Drawable
{
public:
    void Strike(Vec3 from, Vec3 to, const BoltLook& look = {});
    bool IsStriking() const { return !bolts.empty(); }

    void Update() override;
    void Draw(Batch& batch) override;
    static void Describe(TypeBuilder<LightningBolts>& type);

private:
    struct Line
    {
        Vec2 from, to;
        float width;
    };
    struct Bolt
    {
        std::vector<Line> lines;
        BoltLook look;
        float age;
        int order;
    };
    std::vector<Bolt> bolts;
};
