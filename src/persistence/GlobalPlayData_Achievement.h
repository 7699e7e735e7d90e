#pragma once

#include "gamedata/OriginalGameData_Achievement.h"

#include <memory>
#include <string>

// One record of the cloud copy: an achievement, a counter, or a game mode that the player owns.
struct Saved_GlobalPlayData_AchievementAndGameMode
{
    std::string id = {};
    int value = 0;
    bool clear = false;
    bool getGameMode = false;

    bool operator==(const Saved_GlobalPlayData_AchievementAndGameMode&) const = default;
    template <class Fields>
    void ListFields(Fields& fields)
    {
        fields("id", id)("value", value)("clear", clear)("getGameMode", getGameMode);
    }
};

// An achievement as this player has it.
class GlobalPlayData_Achievement
{
public:
    explicit GlobalPlayData_Achievement(std::string_view id);

    bool clear() const { return isClear; }
    void SetClear(bool clear); // the run that is going on remembers it as newly earned
    bool prevClear() const;    // it was cleared before this run began

    // Sets what the settings hold. The run learns nothing of it.
    void Restore(int value, bool clear);

    std::string GetConditionText() const;                  // how it is earned, and how far that is
    std::string WithCounts(const std::string& text) const; // a text of it that may tell how far that is
    bool IsAble_CheckTag() const;                          // the run's tags and numbers allow it now
    Saved_GlobalPlayData_AchievementAndGameMode GetSavedData() const { return {id, value, isClear, false}; }

    std::string id;
    std::shared_ptr<const OriginalGameData_Achievement> data;
    int value = 0, maxValue = 0; // foes slain, of how many; else 0
    std::string killEnemyTag;    // whom it counts

private:
    bool isClear = false;
};
