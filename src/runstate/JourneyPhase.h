#pragma once

#include <string>

// Where a journey stands: one phase, and what plays in it. What changes it stands in explore/.
enum class Phase {
    None,         // the lobby. A journey begins → ChapterStart, or where it was saved
    ChapterStart, // its map is there. Nothing plays any more, 0.1 s have passed → March
    March,        // SiteMove: losses, road, weather. The party arrives → Site
    Site,         // what waits there plays, one by one. A chapter's last story → ChapterStart; all is over → Camp;
                  // "March" in a store → Leaving
    Camp,         // rest, save, notices → Orders
    Orders,       // the only phase that waits for the player. Something plays → Visit; "March" → Leaving
    Visit,        // an encounter at the camp, as a door of a village. It ends → Camp, and a store → Orders
    Leaving,      // what plays before the march, one by one → March; a fight or a jump → Site
    Over,         // nobody is left, or the journey is won → None
};
enum class Playing { Nothing, Due, Battle, Reward, Story, Store, Place }; // Due: given, begins next frame

// The journey writes it; everybody reads the questions below.
struct JourneyPhase
{
    Phase phase = Phase::None;
    Playing playing = Playing::Nothing;
    std::string encounter;          // the one that is due or plays
    bool marchIsShown = false;      // with its transition, not done in one frame
    bool firstMoveIsDue = false;    // in ChapterStart, after its 0.1 s
    bool campIsFading = false;      // orders are heeded, but for the next move
    bool lockViewMapScreen = false; // the map stays open under a story

    bool moving() const { return phase == Phase::ChapterStart || phase == Phase::March; }
    bool moving2() const { return phase == Phase::March; }
    bool movingSiteScreenEffect() const { return phase == Phase::March && marchIsShown; }
    bool moveAndNoCamping() const;
    bool readyUserOrderInCamping() const { return phase == Phase::Orders; }
    bool mayLeave() const; // at the camp, or from a store on the road
    bool executeMoveEncounter() const { return phase == Phase::Leaving; }
    const std::string& playEncounter_NextFrame() const; // or empty
    bool gameOver() const { return phase == Phase::Over; }
    bool updateUserPropertyView() const { return playing == Playing::Story || playing == Playing::Reward; }
};
