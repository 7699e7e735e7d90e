#include "engine/agents/Agent.h"

#include "engine/agents/AgentField.h"
#include "engine/agents/Steering.h"
#include "engine/core/Clock.h"
#include "engine/core/Type.h"

#include <cmath>

static AgentField field;

void Agent::Turns::Note(Vec2 step, float held)
{
    if (step == Vec2() || std::abs(step.y) < step.x)
        return;
    if (step.y * std::exchange(last, step.y) < 0)
        waits = held;
}

bool Agent::Turns::Wait(float deltaTime)
{
    waits = std::max(waits - deltaTime, 0.0f);
    return waits > 0;
}

void Agent::NoteStep(float forwards, float wanted, float deltaTime)
{
    held =
        forwards <= 0.5f * wanted ? std::min(held + deltaTime, kLongestHeld) : std::max(held - 0.5f * deltaTime, 0.0f);
}

bool Agent::IsHeldUp() const
{
    constexpr float kCreeps = 0.2f; // of its speed
    return held >= kPatience && velocity.Length() <= kCreeps * speed;
}

Vec3 Agent::StepAside(float longest)
{
    if (radius <= 0 || restAside.SpendStep())
        return {};
    const Vec2 way = field.Aside(*this);
    if (way == Vec2())
        restAside.Begin();
    return field.StepInWorld(way * longest);
}

void Agent::SetGoal(Vec3 point, float newSpeed, float newMaximumSpeed)
{
    if (newSpeed != speed || (point - goal).XY().SquaredLength() > radius * radius)
    {
        restOnWay = {}; // it is sent elsewhere, or faster
        turns.last = 0;
        turns.waits = 0;
    }
    goal = point;
    speed = newSpeed;
    maximumSpeed = newMaximumSpeed;
}

Vec3 Agent::Delta(float deltaTime)
{
    const Vec2 measured = field.Step(*this, deltaTime);
    velocity = deltaTime > 0 ? measured / deltaTime : Vec2{};
    asked = GameTime();
    return field.StepInWorld(measured);
}

void Agent::SetRadius(float newRadius)
{
    if (std::exchange(radius, newRadius) != newRadius)
        field.NoteRadius(*this);
}

void Agent::OnMoved()
{
    if (!hasMoved)
        field.NoteMove(*this);
    hasMoved = true;
}

void Agent::OnEnable()
{
    velocity = {};
    held = 0;
    side = 0;
    turns = {};
    restOnWay = restAside = {};
    field.Add(*this);
    OnMoved();
    object->TellMovesTo(this);
}

void Agent::OnDisable()
{
    object->TellMovesTo(nullptr);
    hasMoved = false;
    field.Remove(*this);
}

void Agent::Describe(TypeBuilder<Agent>& type) { FIELDS(type, layer, collidesWith, priority, party); }

void SetAgentField(const Ground& ground, float roomInDepth)
{
    if (std::exchange(field.roomInDepth, roomInDepth) != roomInDepth)
        field.ReadAllAgain();
    field.ground = {field.Measured(ground.low), field.Measured(ground.high), ground.lean * roomInDepth};
}
