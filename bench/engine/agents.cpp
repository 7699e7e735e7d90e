/*
 * Measures one step of agents that start on a grid and share one goal at its middle. Each agent
 * moves before the next one asks, and the positions carry over from iteration to iteration.
 */
#include "engine/agents/Agent.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"

#include <benchmark/benchmark.h>

namespace {

// One step of a dense crowd that presses towards its middle: everybody asks and moves.
void StepOfACrowd(benchmark::State& state)
{
    Host host;
    std::vector<Agent*> agents;
    for (int i = 0; i < state.range(0); ++i)
    {
        Agent& agent = Object::Create("agent")->Add<Agent>();
        agent.SetRadius(22);
        // Fourteen agents to a row, 50 apart: agent 60 has column 4 and row 4, so it starts at
        // (-150, -150).
        agent.object->SetPosition({50.0f * static_cast<float>(i % 14 - 7), 50.0f * static_cast<float>(i / 14 - 7)});
        agent.SetGoal({0, 0}, 100, 100);
        agents.push_back(&agent);
    }
    for (auto _ : state)
        for (Agent* agent : agents)
            agent->object->SetPosition(agent->object->Position() + agent->Delta(0.02f));
}
BENCHMARK(StepOfACrowd)->Arg(60)->Arg(200)->Arg(300)->Unit(benchmark::kMicrosecond);

} // namespace
