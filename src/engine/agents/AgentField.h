#pragma once

#include "engine/agents/Agent.h"
#include "engine/agents/Steering.h"

#include <algorithm>
#include <array>
#include <limits>
#include <span>
#include <vector>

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
    static constexpr float kEndless = std::numeric_limits<float>::max();
    Ground ground{{-kEndless, -kEndless}, {kEndless, kEndless}}; // as they see it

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
    static std::size_t SquareAt(int x, int y);
    void TakeOff(Agent& agent);
    void ReadPlaces();
    void FindNeighbours(Agent& agent, Vec2 ahead);
    template <class Holds>
    std::span<Neighbour> ListNear(const Agent& agent, float farthest, Holds holds);
    Vec2 StepAmongOthers(Agent& agent, const Ground& around, Vec2 ahead, float distance, float deltaTime);
    Other See(const Agent& agent, const Neighbour& neighbour, Vec2 ahead, double now) const;
    static void ListEdges(Walker& walker, const Ground& ground, Vec2 place, Vec2 ahead);

    static constexpr int kSquares = 8;                              // in a row, a power of two
    std::array<std::vector<Standing>, kSquares * kSquares> squares; // beyond the last comes the first again
    std::vector<Agent*> moved;                                      // since their places were read
    float widest = 0;                                               // the largest radius so far
    int joined = 0;
    std::vector<Neighbour> near;
    std::vector<Neighbour> neighbours; // of the agent that asks
    std::vector<Other> others;
    Walker walker;
};
