#include "engine/agents/Agent.h"

#include "engine/agents/Steering.h"
#include "engine/core/Clock.h"
#include "engine/core/Type.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <iterator>
#include <limits>
#include <span>
#include <utility>

namespace {

constexpr std::size_t kMostOthers = 12; // the nearest; those behind them are hidden by them
constexpr int kSquares = 8;             // in a row, a power of two
constexpr float kSquare = 96;           // how wide one is
constexpr double kStillWalking = 0.3;   // seconds: who hasn't asked for a step since then is standing
constexpr int kRest = 7;                // steps before one who stands looks round again: in a crowd most do

} // namespace

// All agents that are switched on. The world is covered with squares, so that one only looks at those who are near.
class AgentField
{
public:
    AgentField();
    void Add(Agent& agent);
    void Remove(Agent& agent);
    void NoteMove(Agent& agent) { moved.push_back(&agent); }
    void NoteRadius(const Agent& agent)
    {
        widest = std::max(widest, agent.radius);
        if (agent.isListed)
            squares[agent.square][agent.spot].radius = agent.radius;
    }
    Vec2 Step(Agent& agent, float deltaTime);
    Vec2 Aside(const Agent& agent);
    void ReadAllAgain();

    // Places as agents see them: what is far in depth is nearer to them. But nobody is faster in depth.
    Vec2 Measured(Vec2 inWorld) const { return {inWorld.x, inWorld.y / roomInDepth}; }
    Vec2 StepInWorld(Vec2 measured) const;
    float roomInDepth = 1;
    Vec2 low{-std::numeric_limits<float>::max(), -std::numeric_limits<float>::max()};
    Vec2 high{std::numeric_limits<float>::max(), std::numeric_limits<float>::max()};

private:
    struct Standing
    {
        Vec2 place;
        float radius;
        Agent* agent;
    };
    struct Neighbour
    {
        float nearness; // squared distance beyond touching
        const Agent* agent;
        Vec2 away;
        bool operator<(const Neighbour& other) const
        {
            return nearness != other.nearness ? nearness < other.nearness : agent->number < other.agent->number;
        }
    };
    void TakeOff(Agent& agent);
    void ReadPlaces();
    void FindNeighbours(Agent& agent, Vec2 ahead);
    template <class Holds>
    std::span<Neighbour> ListNear(const Agent& agent, float farthest, Holds holds);
    void ListEdges(Walker& walker, Vec2 place, Vec2 goal, Vec2 ahead) const;

    std::array<std::vector<Standing>, kSquares * kSquares> squares; // beyond the last comes the first again
    std::vector<Agent*> moved;                                      // since their places were read
    float widest = 0;                                               // the largest radius so far
    int joined = 0;
    std::vector<Neighbour> near;
    std::vector<Neighbour> neighbours; // of the agent that asks
    std::vector<Other> others;
    Walker walker;
};

namespace {

AgentField field;

int RowOf(float place)
{
    const float row = place / kSquare;
    const int whole = static_cast<int>(row);
    return whole - (row < static_cast<float>(whole));
}
std::size_t SquareAt(int x, int y)
{
    return static_cast<std::size_t>((y & (kSquares - 1)) * kSquares + (x & (kSquares - 1)));
}

bool Rests(int& steps) { return std::exchange(steps, std::max(steps - 1, 0)) > 0; }

// Seen from somebody who looks ahead, and back.
Vec2 Seen(Vec2 v, Vec2 ahead) { return {v.x * ahead.x + v.y * ahead.y, v.y * ahead.x - v.x * ahead.y}; }
Vec2 Unseen(Vec2 v, Vec2 ahead) { return {v.x * ahead.x - v.y * ahead.y, v.x * ahead.y + v.y * ahead.x}; }

} // namespace

// A battle's steps shall take no memory.
AgentField::AgentField()
{
    constexpr std::size_t kCrowd = 64; // in one square
    for (std::vector<Standing>& square : squares)
        square.reserve(kCrowd);
}

void AgentField::Add(Agent& agent)
{
    agent.number = ++joined;
    NoteRadius(agent);
}

void AgentField::Remove(Agent& agent)
{
    std::erase(moved, &agent);
    TakeOff(agent);
}

void AgentField::TakeOff(Agent& agent)
{
    if (!agent.isListed)
        return;
    std::vector<Standing>& square = squares[agent.square];
    square[agent.spot] = square.back();
    square[agent.spot].agent->spot = agent.spot;
    square.pop_back();
    agent.isListed = false;
}

void AgentField::ReadAllAgain()
{
    for (const std::vector<Standing>& square : squares)
        for (const Standing& standing : square)
            standing.agent->OnMoved();
}

void AgentField::ReadPlaces()
{
    for (Agent* agent : moved)
    {
        agent->hasMoved = false;
        agent->place = Measured(agent->object->Position().XY());
        const std::size_t square = SquareAt(RowOf(agent->place.x), RowOf(agent->place.y));
        if (agent->isListed && agent->square == square)
        {
            squares[square][agent->spot].place = agent->place;
            continue;
        }
        TakeOff(*agent);
        agent->square = square;
        agent->spot = squares[square].size();
        agent->isListed = true;
        squares[square].push_back({agent->place, agent->radius, agent});
    }
    moved.clear();
}

// Those for whom it holds. Added up instead of asked one by one: the processor can't guess the answers, and wrong
// guesses cost the most.
template <class Holds>
std::span<AgentField::Neighbour> AgentField::ListNear(const Agent& agent, float farthest, Holds holds)
{
    const Vec2 place = agent.place;
    const int left = RowOf(place.x - farthest), right = std::min(RowOf(place.x + farthest), left + kSquares - 1);
    const int low = RowOf(place.y - farthest), high = std::min(RowOf(place.y + farthest), low + kSquares - 1);
    std::size_t count = 0;
    for (int y = low; y <= high; ++y)
        for (int x = left; x <= right; ++x)
        {
            const std::vector<Standing>& square = squares[SquareAt(x, y)];
            near.resize(std::max(near.size(), count + square.size()));
            for (const Standing& other : square)
            {
                const Vec2 away = other.place - place;
                const float reach = other.radius + agent.radius, squared = away.SquaredLength();
                near[count] = {squared - reach * reach, other.agent, away};
                count += (other.radius > 0) & holds(away, squared, reach);
            }
        }
    return {near.data(), count};
}

// The nearest, in order; equally near ones in the order in which they came into the field.
void AgentField::FindNeighbours(Agent& agent, Vec2 ahead)
{
    const float view = kLookAhead * agent.speed, widestReach = agent.radius + widest, farthest = view + widestReach;
    auto isFull = [this] { return neighbours.size() == kMostOthers; };
    auto look = [&](float distance) {
        neighbours.clear();
        for (const Neighbour& other : ListNear(agent, distance, [=](Vec2 away, float squared, float reach) {
                 const float seen = std::min(reach + view, distance);
                 const bool behind = away.x * ahead.x + away.y * ahead.y < 0;
                 return (squared <= seen * seen) & (!behind | (squared - reach * reach <= 0.2f * reach * reach));
             }))
        {
            if ((isFull() && !(other < neighbours.back())) || !(other.agent->layer & agent.collidesWith) ||
                other.agent == &agent)
                continue;
            if (isFull())
                neighbours.pop_back();
            neighbours.insert(std::upper_bound(neighbours.begin(), neighbours.end(), other), other);
        }
    };
    // In a crowd it looks as far as it had to the last time, and farther only if that doesn't do.
    auto beyond = [&] { return neighbours.back().nearness + widestReach * widestReach; };
    const float asBefore = std::min(agent.lookedFar, farthest);
    look(asBefore);
    if (asBefore < farthest && (!isFull() || beyond() > asBefore * asBefore))
        look(farthest);
    agent.lookedFar = isFull() ? std::sqrt(1.2f * beyond()) : farthest;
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
    ReadPlaces();
    Vec2 place = agent.place, goal = Measured(agent.goal.XY());
    float distance = (goal - place).Length();
    if (distance <= kShortestDirection || agent.speed <= 0 || deltaTime <= 0)
        return {};
    Vec2 ahead = (goal - place) / distance;
    if (agent.radius <= 0)
        return ahead * std::min(agent.speed * deltaTime, distance);
    if (Rests(agent.restOnWay))
        return {};

    double now = GameTime();
    others.clear();
    FindNeighbours(agent, ahead);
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
            other.heading = Seen((Measured(known.goal.XY()) - known.place).Normalized(), ahead);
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
    const bool hasWaitedLong = agent.held == walker.held;
    agent.held = walker.held;
    agent.side = walker.side;
    agent.restOnWay = hasWaitedLong && step == Vec2() ? kRest : 0;
    return step;
}

// 0 where it has room, 1 long where others hide it.
Vec2 AgentField::Aside(const Agent& agent)
{
    constexpr float kSeen = 0.85f, kEnough = 0.08f; // of both radii; so that nobody trembles between two others
    constexpr float kHidden = 0.5f;
    ReadPlaces();
    std::span<Neighbour> close = ListNear(agent, kSeen * (agent.radius + widest), [](Vec2, float squared, float reach) {
        return squared < (kSeen * reach) * (kSeen * reach);
    });
    const auto strangers = std::ranges::remove_if(
        close, [&](const Neighbour& other) { return other.agent == &agent || other.agent->party != agent.party; });
    close = close.first(close.size() - strangers.size());
    // Sums shall not depend on who came into a square first.
    std::ranges::sort(close, {}, [](const Neighbour& other) { return other.agent->number; });
    Vec2 aside;
    for (const Neighbour& other : close)
    {
        const float room = kSeen * (agent.radius + other.agent->radius), distance = other.away.Length();
        const Vec2 way = distance > kShortestDirection ? other.away / -distance
                                                       : Vec2{0, agent.number < other.agent->number ? 1.0f : -1.0f};
        aside = aside + way * (1 - distance / room);
    }
    const float length = aside.Length();
    return length <= kEnough ? Vec2{} : aside / std::max(length, kHidden);
}

Vec2 AgentField::StepInWorld(Vec2 measured) const
{
    const Vec2 step{measured.x, measured.y * roomInDepth};
    const float length = step.Length(), longest = measured.Length();
    return length > longest ? step * (longest / length) : step;
}

Vec3 Agent::StepAside(float longest)
{
    if (radius <= 0 || Rests(restAside))
        return {};
    const Vec2 way = field.Aside(*this);
    restAside = way == Vec2() ? kRest : 0;
    return field.StepInWorld(way * longest);
}

void Agent::SetGoal(Vec3 point, float newSpeed, float newMaximumSpeed)
{
    if (newSpeed != speed || (point - goal).XY().SquaredLength() > radius * radius)
        restOnWay = 0; // it is sent elsewhere, or faster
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
    restOnWay = restAside = 0;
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

void SetAgentField(Vec2 low, Vec2 high, float roomInDepth)
{
    if (std::exchange(field.roomInDepth, roomInDepth) != roomInDepth)
        field.ReadAllAgain();
    field.low = field.Measured(low);
    field.high = field.Measured(high);
}
