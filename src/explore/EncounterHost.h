#pragma once

#include "story/StoryOpening.h"

#include <memory>
#include <string>
#include <string_view>

class Journey;
struct PlayData_Reward;
struct PlayData_Store;

// Who plays what an encounter is, and tells the journey when it has ended. The real ones are windows and battles
// (EncounterWindows); a test answers by itself.
class EncounterHost
{
public:
    virtual ~EncounterHost() = default;

    // A battle is prepared, and starts one frame later with the party. Its outcome goes to Journey::EndBattle.
    virtual void PrepareBattle(const std::string& stageID) = 0;
    virtual void StartBattle(const std::string& stageID) = 0;

    // Stories. FastPlay runs those without anything to see, and answers with the first that shows something, or empty.
    virtual bool HasStory(std::string_view id) const = 0;
    virtual std::string FastPlay(const std::string& id) = 0;
    virtual void ShowStory(const std::string& id, const StoryOpening& opening) = 0; // Journey::EndSite ends it
    virtual void ShowStoryOfReward(const std::shared_ptr<PlayData_Reward>& reward) = 0;
    virtual void ShowStoryBesideBattle(const std::string& id) = 0;

    virtual void ShowReward(const std::shared_ptr<PlayData_Reward>& reward) = 0; // Journey::EndReward ends it
    virtual void ShowStore(const std::shared_ptr<PlayData_Store>& store) = 0;    // Journey::EndSite ends it
    virtual bool IsStoreShown() const { return true; }                           // what is given now plays over it
    virtual void CloseStore() = 0;                                               // the party moves on
};
