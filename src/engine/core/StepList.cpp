/*
 * Keeps components sorted by stepOrder, then by number. Add only queues them, and Settle changes
 * the member list, so indices hold between two calls of Settle.
 */
#include "engine/core/StepList.h"

#include "engine/core/Component.h"

#include <algorithm>

void StepList::Add(Component& component)
{
    // The mark stays until the sweep, so one that stops and runs again before it keeps its place
    // and isn't listed twice.
    if (component.*listed)
        return;
    component.*listed = true;
    joining.push_back(&component);
}

void StepList::Settle()
{
    // Sweeping before merging keeps out those that stopped while still queued.
    if (hasStopped)
    {
        hasStopped = false;
        SweepOut(members);
        SweepOut(joining);
    }
    if (!joining.empty())
        MergeJoining();
}

void StepList::SweepOut(std::vector<Component*>& list)
{
    std::erase_if(list, [this](Component* component) {
        if (component->running)
            return false;
        component->*listed = false;
        return true;
    });
}

// From the back, so that it needs no room of its own.
void StepList::MergeJoining()
{
    auto isBefore = [](const Component* a, const Component* b) {
        return a->stepOrder != b->stepOrder ? a->stepOrder < b->stepOrder : a->number < b->number;
    };
    std::sort(joining.begin(), joining.end(), isBefore);
    std::size_t old = members.size(), added = joining.size();
    members.resize(old + added);
    // With members 1, 4 and 2 joining, 4 moves to the end and 2 goes before it. Then nothing is
    // left to add, and 1 already stands right.
    for (std::size_t to = old + added; added > 0; --to)
    {
        bool takeOld = old > 0 && isBefore(joining[added - 1], members[old - 1]);
        members[to - 1] = takeOld ? members[--old] : joining[--added];
    }
    joining.clear();
}
