#include "engine/agents/Steering.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float kBraking = 0.2f;             // seconds in which it slows down before somebody, and leaves an overlap
constexpr float kShortestStep = 0.1f;        // of the wanted step: below it, it stands still
constexpr float kLongestSidestep = 4.5f;     // radii
constexpr float kNarrowest = 0.35f;          // of the reach of those who stand and make way
constexpr float kShoulderToShoulder = 0.66f; // the same, in the row that the walker joins, and of those who walk
constexpr float kShuffling = 0.35f;          // how fast its own people make it leave an overlap
constexpr float kElsewhere = 2.2f;           // reaches from the goal: nearer ones stand in that row
constexpr float kOpposed = 0.3f; // below this, another's heading leads past the walker and not along with it
constexpr float kInertia = 0.3f; // of the last step, in the next one
constexpr float kNever = 1e9f;
constexpr float kTurnCost = 0.6f, kKeepBonus = 0.1f, kLeftCost = 0.05f;

// The ways a walker weighs, side by side so that the compiler takes several at once.
constexpr std::size_t kWays = 16;
constexpr float kWidestTurn = 80;
struct Ways
{
    alignas(32) float x[kWays], y[kWays];
    Ways()
    {
        for (std::size_t i = 0; i < kWays; ++i)
        {
            float turn = kWidestTurn * (static_cast<float>(i) / (kWays / 2) - 1) / kDegrees; // straight ahead is in it
            x[i] = std::cos(turn);
            y[i] = std::sin(turn);
        }
    }
};
const Ways ways;
using Times = float[kWays];

Vec2 Shortened(Vec2 v, float longest)
{
    float length = v.Length();
    return length > longest ? v * (longest / length) : v;
}

float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }

// Cuts the time that one can walk each way to the moment of touching the other.
void CutTimes(Times& times, float speed, const Other& other, Vec2 velocity, float latest)
{
    float outside = other.place.SquaredLength() - other.reach * other.reach;
    float soonest = outside < 0.01f ? 0.02f * other.reach * speed : 0; // touching: only the ways along it are open
    outside = std::max(outside, 0.0f);
    for (std::size_t i = 0; i < kWays; ++i)
    {
        float x = ways.x[i] * speed - velocity.x, y = ways.y[i] * speed - velocity.y;
        float closing = x * other.place.x + y * other.place.y - soonest;
        float squared = x * x + y * y + 0.001f;
        float inside = closing * closing - squared * outside;
        float time = (closing - std::sqrt(std::max(inside, 0.0f))) / squared;
        time = inside > 0 ? time : kNever;
        time = closing > 0 ? time : kNever;
        time = time < latest ? time : kNever;
        times[i] = std::min(times[i], time);
    }
}

void CutTimes(Times& times, float speed, const Edge& edge)
{
    for (std::size_t i = 0; i < kWays; ++i)
    {
        float closing = speed * (ways.x[i] * edge.outwards.x + ways.y[i] * edge.outwards.y);
        if (closing > 0.001f)
            times[i] = std::min(times[i], edge.room / closing);
    }
}

struct Choice
{
    Vec2 way{1, 0};
    float room = 0;
    bool open = false; // nobody in the way as far as the walker looks
};

Choice BestWay(const Walker& walker, const std::vector<Other>& others, bool asTheyStand)
{
    float farthest = std::min(walker.speed * kLookAhead, walker.goalDistance), longest = farthest / walker.speed;
    alignas(32) Times times;
    std::fill(std::begin(times), std::end(times), longest);
    for (const Other& other : others)
        CutTimes(times, walker.speed, other, asTheyStand ? Vec2{} : other.velocity, kLookAhead * other.notice);
    for (const Edge& edge : walker.edges)
        CutTimes(times, walker.speed, edge);

    Choice best;
    float lowest = kNever;
    for (std::size_t i = 0; i < kWays; ++i)
    {
        Vec2 way{ways.x[i], ways.y[i]};
        float room = times[i] * walker.speed;
        float cost = kTurnCost * (1 - way.x) + 1 - room / farthest -
                     kKeepBonus * Dot(way, walker.velocity) / walker.speed + (i > kWays / 2 ? kLeftCost : 0);
        if (cost < lowest)
        {
            lowest = cost;
            best = {way, room, times[i] == longest};
        }
    }
    return best;
}

// How much closer than usual the two may come. Those who want past each other and hold each other up stand closer and
// closer, until they are through. Its own people let it pass beside them, and those who stand make way if it wants on
// to somewhere else.
float Closeness(const Walker& walker, const Other& other)
{
    const float patience = Clamp01((std::max(other.held, walker.held) - kPatience) / (kLongestHeld - kPatience));
    const bool stands = other.heading.SquaredLength() == 0;
    const float opposed = stands ? 0 : Clamp01((kOpposed - other.heading.x) * 2);
    if (!other.makesWay)
        return patience * opposed;
    const bool isElsewhere = stands && (other.place - Vec2{walker.goalDistance, 0}).Length() > kElsewhere * other.reach;
    return patience * std::max(opposed, 1 - (isElsewhere ? kNarrowest : kShoulderToShoulder));
}

bool Squeeze(const Walker& walker, std::vector<Other>& others)
{
    bool closer = false;
    for (Other& other : others)
        if (float closeness = Closeness(walker, other); closeness > 0)
        {
            other.reach *= 1 - closeness;
            closer = true;
        }
    return closer;
}

// How far one can walk before touching the other.
float RoomBefore(const Other& other, Vec2 way)
{
    float closing = Dot(way, other.place);
    float outside = other.place.SquaredLength() - other.reach * other.reach;
    float inside = closing * closing - outside;
    if (closing <= 0.02f * other.reach || inside <= 0)
        return kNever;
    return outside <= 0 ? 0 : closing - std::sqrt(inside);
}

// The shortest step to one side that opens the way ahead; 0 if there is none within reach.
float Sidestep(const Walker& walker, const std::vector<Other>& others, int side)
{
    float longest = kLongestSidestep * walker.radius;
    for (const Edge& edge : walker.edges)
        if (float towards = edge.outwards.y * static_cast<float>(side); towards > 0.001f)
            longest = std::min(longest, edge.room / towards);
    float step = 0;
    for (bool clear = false; !clear && step <= longest;)
    {
        clear = true;
        float next = step;
        for (const Other& other : others)
        {
            if (other.place.x <= 0 || other.place.x > other.reach + 2 * walker.radius)
                continue;
            if ((other.place - Vec2{walker.goalDistance, 0}).SquaredLength() < other.reach * other.reach * 0.98f)
                return 0; // it stands on the goal: no way leads nearer
            float across = other.place.y * static_cast<float>(side);
            if (std::fabs(across - step) >= other.reach * 0.98f)
                continue;
            if (side > 0 && other.heading.x < 0)
                return 0; // those who come towards it are passed on the right
            next = std::max(next, across + other.reach);
            clear = false;
        }
        step = next;
    }
    if (step > longest)
        return 0;
    Vec2 way{0, static_cast<float>(side)};
    for (const Other& other : others)
        if (RoomBefore(other, way) < step - 1)
            return 0;
    return step;
}

bool StepAside(Walker& walker, const std::vector<Other>& others, Choice& choice)
{
    float right = Sidestep(walker, others, -1), left = Sidestep(walker, others, 1);
    if (right <= 0 && left <= 0)
        return false;
    float ease = walker.radius * static_cast<float>(walker.side); // it goes on round the side it chose before
    walker.side = left > 0 && (right <= 0 || left - ease < right) ? 1 : -1;
    choice = {{0, static_cast<float>(walker.side)}, walker.side > 0 ? left : right};
    return true;
}

// Out of those whom it stands in. Those it is squeezing past are left alone.
Vec2 Separation(const std::vector<Other>& others)
{
    Vec2 push;
    for (const Other& other : others)
    {
        float distance = other.place.Length(), depth = other.reach - distance;
        if (depth < 0.3f)
            continue;
        bool moves = other.heading.SquaredLength() > 0;
        Vec2 apart = distance > 0.01f ? other.place * (-1 / distance) : Vec2{-1, 0};
        push += apart * (depth * (moves ? 0.5f : 1.0f) * (other.makesWay ? kShuffling : 1) / kBraking);
    }
    return push;
}

// Cuts the step so that it brings the walker deeper into nobody.
Vec2 TouchNobody(Vec2 step, const std::vector<Other>& others, const std::vector<Edge>& edges)
{
    constexpr float kSlack = 0.04f; // so that nobody sticks between an edge and somebody whom it touches
    for (int round = 0; round < 4; ++round)
    {
        bool touched = false;
        for (const Other& other : others)
        {
            Vec2 after = other.place - step;
            float nearest = std::min(other.reach * other.reach, other.place.SquaredLength());
            float squared = after.SquaredLength();
            if (squared >= nearest - kSlack * other.reach)
                continue;
            float distance = std::sqrt(squared);
            step += distance > 0.001f ? after * (-(std::sqrt(nearest) - distance) / distance) : Vec2{-1, 0};
            touched = true;
        }
        for (const Edge& edge : edges)
            if (float beyond = Dot(step, edge.outwards) - edge.room; beyond > 0.001f)
            {
                step += edge.outwards * -beyond;
                touched = true;
            }
        if (!touched)
            return step;
    }
    return {};
}

} // namespace

Vec2 ChooseStep(Walker& walker, std::vector<Other>& others, float deltaTime)
{
    // Who is deep in somebody that won't come along walks on, out of him.
    std::erase_if(others, [](const Other& other) {
        return other.heading.x < kOpposed && other.place.SquaredLength() < 0.25f * other.reach * other.reach;
    });

    Choice choice = BestWay(walker, others, false);
    if (!choice.open && choice.room < walker.radius && Squeeze(walker, others))
        choice = BestWay(walker, others, true);
    if (choice.open || choice.room > walker.radius)
        walker.side = 0;
    else if (choice.room < walker.radius * 0.5f && walker.goalDistance > walker.radius)
        StepAside(walker, others, choice);

    float speed = choice.open ? walker.speed : std::min(walker.speed, choice.room / kBraking);
    Vec2 velocity = choice.way * speed;
    if (walker.goalDistance > walker.speed * deltaTime)
        velocity = Lerp(velocity, walker.velocity, kInertia);
    float longest = std::min(walker.maximumSpeed * deltaTime, walker.goalDistance);
    Vec2 step = Shortened((velocity + Separation(others)) * deltaTime, longest);
    step = Shortened(TouchNobody(step, others, walker.edges), longest);

    float wanted = std::min(walker.speed * deltaTime, walker.goalDistance);
    bool nearly = walker.goalDistance <= walker.speed * deltaTime; // it gets there, or stays where it is
    if (step.Length() < kShortestStep * wanted || (nearly && step.x < 0.5f * walker.goalDistance))
        return {};
    return step;
}
