#pragma once

#include "engine/core/OrderedMap.h"
#include "engine/services/Data.h"

#include <cstdint>
#include <string>
#include <vector>

// Seconds since the first day of year 1: the time of everything that has to do with scores.
std::int64_t ScoreClock();

// One scored run: who scored what, with which party and modes, and how often each row of the score table counted.
// Records of old versions hold finished texts instead.
class RankingData
{
public:
    void Init(); // stamps a new record
    bool IsOld() const { return !old_hiscore_desc0.empty(); }
    std::string ToJson() const;
    static RankingData FromJson(std::string_view json); // empty if it is none

    // The structured parts as the ranking's database keeps them. Strangers write there: what doesn't fit is left out.
    Data::Children GetOtherData() const;
    void SetOtherData(const Data::Children& data);

    // By rows of the score table that this run has an entry for
    bool skipTopRank() const; // it doesn't stand in the list of the best
    bool firstGroup() const;
    std::string GetAddText() const; // before its name in the ranking

    std::string userID, name, buildver;
    std::int64_t score = 0, timestamp = 0;
    std::vector<int> unitUIDList, unitLvList, startModeUIDList;
    OrderedMap<std::string, int> scoreDetailDict; // uid of the row → count
    std::string old_hiscore_desc0, old_hiscore_desc1, old_hiscore_desc2, old_hiscore_desc2_2, old_hiscore_unitList,
        old_hiscore_mode;

    template <class Fields>
    void ListFields(Fields& fields)
    {
        fields("userID", userID)("name", name)("buildver", buildver)("score", score)("timestamp", timestamp);
        fields("unitUIDList", unitUIDList)("unitLvList", unitLvList)("startModeUIDList", startModeUIDList);
        fields("scoreDetailDict", scoreDetailDict)("old_hiscore_desc0", old_hiscore_desc0);
        fields("old_hiscore_desc1", old_hiscore_desc1)("old_hiscore_desc2", old_hiscore_desc2);
        fields("old_hiscore_desc2_2", old_hiscore_desc2_2)("old_hiscore_unitList", old_hiscore_unitList);
        fields("old_hiscore_mode", old_hiscore_mode);
    }

    // The count that the record has for a row of the table, or null.
    const int* CountOf(int uid) const { return scoreDetailDict.Get(std::to_string(uid)); }
};
