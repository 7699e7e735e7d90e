#pragma once

#include <cstddef>
#include <vector>

class Component;

// The running components that one stage of the frame steps, in their order. Who starts to run joins with the next
// round; who stops is passed over at once and leaves with the next round.
class StepList
{
public:
    explicit StepList(bool Component::*listed) : listed(listed) {}

    void Add(Component& component);
    void SomeoneStopped() { hasStopped = true; }
    void Settle(); // lets the new ones in and the stopped ones go

    std::size_t Count() const { return members.size(); }
    Component& operator[](std::size_t i) const { return *members[i]; }

private:
    void SweepOut(std::vector<Component*>& list);
    void MergeJoining();

    bool Component::*listed; // the component's own mark of being in this list
    std::vector<Component*> members, joining;
    bool hasStopped = false;
};
