#pragma once

#include "explore/EncounterHost.h"

// Encounters as the player sees them: real battles and windows.
class EncounterWindows : public EncounterHost
{
public:
    void PrepareBattle(const std::string& stageID) override;
    void StartBattle(const std::string& stageID) override;
    bool HasStory(std::string_view id) const override;
    std::string FastPlay(const std::string& id) override;
    void ShowStory(const std::string& id, const StoryOpening& opening) override;
    void ShowStoryOfReward(const std::shared_ptr<PlayData_Reward>& reward) override;
    void ShowStoryBesideBattle(const std::string& id) override;
    void ShowReward(const std::shared_ptr<PlayData_Reward>& reward) override;
    void ShowStore(const std::shared_ptr<PlayData_Store>& store) override;
    bool IsStoreShown() const override;
    void CloseStore() override;
};
