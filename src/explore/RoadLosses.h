#pragma once

#include <memory>
#include <string>
#include <vector>

struct PlayData_Unit;

// What the road takes from a band that marches off with fallen soldiers, or worn out: who dies, who is spared, and how
// many of those who follow it leave. Drawn at the start of a march; the run changes only when they go.
struct RoadLosses
{
    static RoadLosses Draw();

    void TakeDead() const;
    void TakeLeavers() const;

    // What the player reads; empty if there is nothing to say
    std::string DeathText() const;
    std::string LeaveText() const;

    struct Leavers
    {
        std::string battleSlotID;
        int count;
    };
    std::vector<std::shared_ptr<PlayData_Unit>> dead, spared;
    std::vector<Leavers> leavers;
    bool followersWereTried = false; // the band was worn out and had followers: they may all have stayed

private:
    // How soldiers with a say in it tell of the spared, of both, and of the dead
    std::string sparedText, bothText, deadText;
};
