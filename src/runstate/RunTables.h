#pragma once

#include "gamedata/GameDataHost.h"

// Answers what the tables ask of the running game: out of the run state, and for later parts out of RunHost.
class RunTables : public GameDataHost
{
public:
    static void Connect(); // from now on, also while there is no run

    bool HasRunController() const override;
    bool CheckLastPlayedStageSpawn(std::string_view stageID) const override;
    bool CheckLabel(const PlayData_SiteInArea& site, const std::vector<std::string>& has,
                    const std::vector<std::string>& hasNot) const override;
    bool HasRunState() const override;
    int Chapter() const override;
    int GetTagCount(const CountedTerm& term) const override;
    bool HasStoryWindow() const override;
    void InitInk() override;
};
