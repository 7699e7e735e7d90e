#include "engine/agents/AgentField.h"

#include "engine/core/Clock.h"

#include <cmath>
#include <iterator>
#include <utility>

constexpr std::size_t kMostOthers = 12; // the nearest; those behind them are hidden by them
constexpr float kSquare = 96;           // how wide one is
constexpr double kStillWalking = 0.3;   // seconds: who hasn't asked for a step since then is standing

namespace {

int RowOf(float place)
{
    const float row = place / kSquare;
    const int whole = static_cast<int>(row);
    return whole - (row < static_cast<float>(whole));
}

// Seen from somebody who looks ahead, and back.
Vec2 Seen(Vec2 v, Vec2 ahead) { return {v.x * ahead.x + v.y * ahead.y, v.y * ahead.x - v.x * ahead.y}; }
Vec2 Unseen(Vec2 v, Vec2 ahead) { return {v.x * ahead.x - v.y * ahead.y, v.x * ahead.y + v.y * ahead.x}; }

} // namespace

std::size_t AgentField::SquareAt(int x, int y)
{
    return static_cast<std::size_t>((y & (kSquares - 1)) * kSquares + (x & (kSquares - 1)));
}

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

// However slanted one sees it
static Vec2 OnGround(const Object& object)
{
    const Vec2 here = object.LocalPosition().XY();
    return object.Parent() ? object.Parent()->WorldMatrix() * here : here;
}

void AgentField::ReadPlaces()
{
    for (Agent* agent : moved)
    {
        agent->hasMoved = false;
        agent->object->WorldMatrix(); // once that is up to date, the next move is heard
        agent->place = Measured(OnGround(*agent->object));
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

void AgentField::ListEdges(Walker& walker, const Ground& ground, Vec2 place, Vec2 ahead)
{
    walker.edges.clear();
    auto add = [&](Vec2 outwards, float room) {
        if (room < kLookAhead * walker.speed)
            walker.edges.push_back({Seen(outwards, ahead), room});
    };
    add({1, 0}, ground.Right(place.y) - place.x);
    add({-1, 0}, place.x - ground.Left(place.y));
    add({0, 1}, ground.high.y - place.y);
    add({0, -1}, place.y - ground.low.y);
}

Other AgentField::See(const Agent& agent, const Neighbour& neighbour, Vec2 ahead, double now) const
{
    const Agent& known = *neighbour.agent;
    Other other;
    other.place = Seen(neighbour.away, ahead);
    other.reach = agent.radius + known.radius;
    if (known.speed > 0 && now - known.asked < kStillWalking)
    {
        other.velocity = Seen(known.velocity, ahead);
        other.heading = Seen((Measured(known.goal.XY()) - known.place).Normalized(), ahead);
        other.held = known.held;
        const float mine = 1 - agent.priority, its = 1 - known.priority;
        other.notice = mine + its > 0 ? 2 * mine / (mine + its) : 1;
    }
    other.makesWay = agent.party != 0 && known.party == agent.party;
    return other;
}

Vec2 AgentField::Step(Agent& agent, float deltaTime)
{
    ReadPlaces();
    const Vec2 place = agent.place, wanted = Measured(agent.goal.XY());
    const Ground around = ground.For(place, agent.fromLeft);
    const Vec2 way = (agent.radius > 0 ? around.Nearest(wanted) : wanted) - place;
    const float distance = way.Length(), longest = std::min(agent.speed * deltaTime, distance);
    if (distance <= kShortestDirection || agent.speed <= 0 || deltaTime <= 0)
    {
        agent.NoteStep(0, 0, deltaTime); // it gets no nearer
        return {};
    }
    const Vec2 ahead = way / distance;
    const Vec2 step = agent.radius > 0 ? StepAmongOthers(agent, around, ahead, distance, deltaTime) : Vec2{longest, 0};
    agent.NoteStep(step.x, longest, deltaTime);
    return Unseen(step, ahead);
}

// As the agent sees it
Vec2 AgentField::StepAmongOthers(Agent& agent, const Ground& around, Vec2 ahead, float distance, float deltaTime)
{
    if (agent.restOnWay.SpendStep())
        return {};
    FindNeighbours(agent, ahead);
    if (neighbours.empty())
        return {std::min(agent.speed * deltaTime, distance), 0};
    constexpr float kTouching = -4; // who stands in a stranger gets out of him first
    const Neighbour& nearest = neighbours.front();
    const bool isAmongHisOwn = agent.party != 0 && nearest.agent->party == agent.party;
    if (agent.turns.Wait(deltaTime) && (isAmongHisOwn || nearest.nearness > kTouching))
        return {};
    others.clear();
    for (const double now = GameTime(); const Neighbour& neighbour : neighbours)
        others.push_back(See(agent, neighbour, ahead, now));

    walker.velocity = Seen(agent.velocity, ahead);
    walker.goalDistance = distance;
    walker.radius = agent.radius;
    walker.speed = agent.speed;
    walker.maximumSpeed = std::max(agent.maximumSpeed, agent.speed);
    walker.held = agent.held;
    walker.side = agent.side;
    ListEdges(walker, around, agent.place, ahead);
    const Vec2 step = ChooseStep(walker, others, deltaTime);
    agent.side = walker.side;
    if (step == Vec2() && agent.held >= kLongestHeld)
        agent.restOnWay.Begin();
    agent.turns.Note(step, agent.held);
    return step;
}

// 0 where it has room, 1 long where others hide it.
Vec2 AgentField::Aside(const Agent& agent)
{
    constexpr float kSeen = 0.85f, kEnough = 0.08f; // of both radii; so that nobody trembles between two others
    constexpr float kHidden = 0.5f, kOnePlace = 0.25f;
    constexpr float kWhole = 1 << 20; // sums of whole numbers don't depend on who came into a square first
    ReadPlaces();
    int x = 0, y = 0;
    float side = 0; // to which it leaves a row of those who stand in each other
    for (const Neighbour& other :
         ListNear(agent, kSeen * (agent.radius + widest),
                  [](Vec2, float squared, float reach) { return squared < (kSeen * reach) * (kSeen * reach); }))
    {
        if (other.agent == &agent || other.agent->party != agent.party)
            continue;
        const float room = kSeen * (agent.radius + other.agent->radius), distance = other.away.Length();
        const float turn = agent.number < other.agent->number ? 1.0f : -1.0f;
        const Vec2 way = distance > kShortestDirection ? other.away / -distance : Vec2{0, turn};
        x += static_cast<int>(way.x * (1 - distance / room) * kWhole);
        y += static_cast<int>(way.y * (1 - distance / room) * kWhole);
        if (distance < kOnePlace * room && side <= 0)
            side = turn;
    }
    const Vec2 aside = Vec2{static_cast<float>(x), static_cast<float>(y)} / kWhole;
    const float length = aside.Length();
    return length > kEnough ? aside / std::max(length, kHidden) : Vec2{side, 0};
}

Vec2 AgentField::StepInWorld(Vec2 measured) const
{
    const Vec2 step{measured.x, measured.y * roomInDepth};
    const float length = step.Length(), longest = measured.Length();
    return length > longest ? step * (longest / length) : step;
}
