#pragma once

#include "engine/agents/Ground.h"
#include "engine/core/Component.h"

#include <algorithm>
#include <limits>
#include <utility>

template <class T>
class TypeBuilder;

// Local avoidance among the fighters of a battle. An agent never moves its object: the actor asks for the step and
// applies it. It is computed when asked, from the present places of all agents.
//
// An agent goes round others where there is a way, and stands still where there is none: standing agents are never
// pushed, and nobody gets through a closed line of them but who belongs to their party. Two who walk against each other
// and hold each other up squeeze past in the end, so that crowds don't lock.
class Agent : public Component, private MoveWatcher
{
public:
    unsigned layer = 1;        // who this one is
    unsigned collidesWith = 1; // whose layers it avoids
    float priority = 0.5f;     // 0 to 1: higher yields less
    int party = 0;             // its members let each other through; 0: none
    float fromLeft = 0;        // so far it keeps from the ground's left side

    void SetRadius(float newRadius);                           // 0: passes through everybody, and is no obstacle
    void SetGoal(Vec3 point, float speed, float maximumSpeed); // 0, 0: stand
    Vec3 Delta(float deltaTime);                               // the step towards the goal; never overshoots it
    bool IsHeldUp() const;         // others have been in its way for a moment, and still are
    Vec3 StepAside(float longest); // away from those of its party on whose place it has come to stand

    void OnEnable() override;
    void OnDisable() override;
    static void Describe(TypeBuilder<Agent>& type);

private:
    friend class AgentField;
    // In a crowd most stand: who does looks round again after some steps only.
    struct Rest
    {
        void Begin() { steps = 7; }
        bool SpendStep() { return std::exchange(steps, std::max(steps - 1, 0)) > 0; } // false: none was left
        int steps = 0;
    };

    // Where others close its way it would go up and down before them: whenever it turns back it stands and waits, the
    // longer they have held it up.
    struct Turns
    {
        void Note(Vec2 step, float held); // x leads to its goal
        bool Wait(float deltaTime);

        float last = 0; // sideways step
        float waits = 0;
    };

    void NoteStep(float forwards, float wanted, float deltaTime);
    void OnMoved() override;
    float radius = 10;
    Vec2 place;            // as the field read it last
    bool hasMoved = false; // since then
    bool isListed = false; // in a square of the field
    std::size_t square = 0, spot = 0;
    int number = 0; // in the order of joining the field
    Vec3 goal;
    float speed = 0, maximumSpeed = 0;
    Vec2 velocity;  // of the last step
    float held = 0; // seconds; who gets on forgets them little by little
    int side = 0;
    Rest restOnWay, restAside;
    Turns turns;
    float lookedFar = std::numeric_limits<float>::max(); // for its neighbours, the last time
    double asked = 0;                                    // when the last step was asked for
};

// Agents who go round others stay on this ground, and come as near to a goal outside of it as they can. Where a picture
// looks along the ground, figures hide each other sooner one behind the other than side by side: they keep so many
// times more room in depth.
void SetAgentField(const Ground& ground, float roomInDepth = 1);
