#pragma once

#include "gamedata/RowModel.h"

class PlayData_SiteInArea;

// What the tables ask of the running game. The defaults answer for a program without a run.
class GameDataHost
{
public:
    virtual ~GameDataHost() = default;

    // The run controller
    virtual bool HasRunController() const { return false; }
    virtual bool CheckLastPlayedStageSpawn(std::string_view /*stageID*/) const { return false; }
    virtual bool CheckLabel(const PlayData_SiteInArea& /*site*/, const std::vector<std::string>& /*has*/,
                            const std::vector<std::string>& /*hasNot*/) const
    {
        return true;
    }

    // The run state
    virtual bool HasRunState() const { return false; }
    virtual int Chapter() const { return 0; }
    virtual int GetTagCount(const CountedTerm& /*term*/) const { return 0; } // titles counted

    // The story window: the script of another language or source was loaded.
    virtual bool HasStoryWindow() const { return false; }
    virtual void InitInk() {}
};

GameDataHost& GameDataHostNow();
void SetGameDataHost(GameDataHost* host); // null: the defaults again
