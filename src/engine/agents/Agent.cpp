#include "engine/agents/Agent.h"

#include "engine/agents/Steering.h"
#include "engine/core/Clock.h"
#include "engine/core/Type.h"

#include <algorithm>
#include <iterator>
#include <limits>

namespace {

constexpr std::size_t kMostOthers = 12; // the nearest; those behind them are hidden by them
constexpr double kStillWalking = 0.3;   // seconds: who hasn't asked for a step since then is standing

} // namespace

// All agents that are switched on.
class AgentField
{
public:
    void Add(Agent& agent) { agents.push_back(&agent); }
    void Remove(Agent& agent) { std::erase(agents, &agent); }
    Vec2 Step(Agent& agent, float deltaTime);

    Vec2 low{-std::numeric_limits<float>::max(), -std::numeric_limits<float>::max()};
    Vec2 high{std::numeric_limits<float>::max(), std::numeric_limits<float>::max()};

private:
    struct Neighbour
    {
        float nearness; // squared distance beyond touching
        const Agent* agent;
        Vec2 away;
    };
    void FindNeighbours(const Agent& agent, Vec2 place, Vec2 ahead);
    void ListEdges(Walker& walker, Vec2 place, Vec2 goal, Vec2 ahead) const;

    std::vector<Agent*> agents;
    std::vector<Neighbour> neighbours; // of the agent that asks
    std::vector<Other> others;
    Walker walker;
};

namespace {

AgentField field;

// Seen from somebody who looks ahead, and back.
Vec2 Seen(Vec2 v, Vec2 ahead) { return {v.x * ahead.x + v.y * ahead.y, v.y * ahead.x - v.x * ahead.y}; }
Vec2 Unseen(Vec2 v, Vec2 ahead) { return {v.x * ahead.x - v.y * ahead.y, v.x * ahead.y + v.y * ahead.x}; }

} // namespace

inline Vec2 Agent::Place() const
{
    if (hasMoved)
    {
        place = object->Position().XY();
        hasMoved = false;
    }
    return place;
}

// The nearest, in order; equally near ones in the order in which they came into the field.
void AgentField::FindNeighbours(const Agent& agent, Vec2 place, Vec2 ahead)
{
    neighbours.clear();
    float view = kLookAhead * agent.speed;
    for (const Agent* other : agents)
    {
        Vec2 away = other->Place() - place;
        float reach = other->radius + agent.radius, farthest = reach + view;
        float squared = away.SquaredLength(), nearness = squared - reach * reach;
        if (squared > farthest * farthest || (other->layer & agent.collidesWith) == 0 || other->radius <= 0 ||
            other == &agent)
            continue;
        bool behind = away.x * ahead.x + away.y * ahead.y < 0;
        bool full = neighbours.size() == kMostOthers;
        if ((behind && nearness > 0.2f * reach * reach) || (full && nearness >= neighbours.back().nearness))
            continue;
        if (full)
            neighbours.pop_back();
        auto after = neighbours.end();
        while (after != neighbours.begin() && std::prev(after)->nearness > nearness)
            --after;
        neighbours.insert(after, {nearness, other, away});
    }
}

void AgentField::ListEdges(Walker& walker, Vec2 place, Vec2 goal, Vec2 ahead) const
{
    walker.edges.clear();
    auto add = [&](Vec2 outwards, float room, float roomOfGoal) {
        if (roomOfGoal >= 0 && room < kLookAhead * walker.speed)
            walker.edges.push_back({Seen(outwards, ahead), std::max(room, 0.0f)});
    };
    add({1, 0}, high.x - place.x, high.x - goal.x);
    add({-1, 0}, place.x - low.x, goal.x - low.x);
    add({0, 1}, high.y - place.y, high.y - goal.y);
    add({0, -1}, place.y - low.y, goal.y - low.y);
}

Vec2 AgentField::Step(Agent& agent, float deltaTime)
{
    Vec2 place = agent.Place(), goal = agent.goal.XY();
    float distance = (goal - place).Length();
    if (distance <= kShortestDirection || agent.speed <= 0 || deltaTime <= 0)
        return {};
    Vec2 ahead = (goal - place) / distance;
    if (agent.radius <= 0)
        return ahead * std::min(agent.speed * deltaTime, distance);

    double now = GameTime();
    others.clear();
    FindNeighbours(agent, place, ahead);
    if (neighbours.empty())
        return ahead * std::min(agent.speed * deltaTime, distance);
    for (const Neighbour& neighbour : neighbours)
    {
        const Agent& known = *neighbour.agent;
        Other other;
        other.place = Seen(neighbour.away, ahead);
        other.reach = known.radius + agent.radius;
        if (known.speed > 0 && now - known.asked < kStillWalking)
        {
            other.velocity = Seen(known.velocity, ahead);
            other.heading = Seen((known.goal.XY() - known.Place()).Normalized(), ahead);
            other.held = known.held;
            float mine = 1 - agent.priority, its = 1 - known.priority;
            other.notice = mine + its > 0 ? 2 * mine / (mine + its) : 1;
        }
        else
            other.makesWay = agent.party != 0 && known.party == agent.party;
        others.push_back(other);
    }

    walker.velocity = Seen(agent.velocity, ahead);
    walker.goalDistance = distance;
    walker.radius = agent.radius;
    walker.speed = agent.speed;
    walker.maximumSpeed = std::max(agent.maximumSpeed, agent.speed);
    walker.held = agent.held;
    walker.side = agent.side;
    ListEdges(walker, place, goal, ahead);
    Vec2 step = Unseen(ChooseStep(walker, others, deltaTime), ahead);
    agent.held = walker.held;
    agent.side = walker.side;
    return step;
}

void Agent::SetGoal(Vec3 point, float newSpeed, float newMaximumSpeed)
{
    goal = point;
    speed = newSpeed;
    maximumSpeed = newMaximumSpeed;
}

Vec3 Agent::Delta(float deltaTime)
{
    Vec2 step = field.Step(*this, deltaTime);
    velocity = deltaTime > 0 ? step / deltaTime : Vec2{};
    asked = GameTime();
    return step;
}

void Agent::OnEnable()
{
    velocity = {};
    held = 0;
    side = 0;
    hasMoved = true;
    object->SignalMovesTo(&hasMoved);
    field.Add(*this);
}

void Agent::OnDisable()
{
    object->SignalMovesTo(nullptr);
    field.Remove(*this);
}

void Agent::Describe(TypeBuilder<Agent>& type) { FIELDS(type, layer, collidesWith, priority, radius, party); }

void SetAgentField(Vec2 low, Vec2 high)
{
    field.low = low;
    field.high = high;
}
