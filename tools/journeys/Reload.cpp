#include "Reload.h"

#include "engine/services/Records.h"
#include "explore/ExploreProcess.h"
#include "persistence/SaveLoadHelper.h"
#include "persistence/SavedAllData.h"

#include <algorithm>
#include <cstdio>
#include <regex>
#include <string>

// The run as its file has it, without what is new in each file
static std::string Saved()
{
    SavedAllData data;
    if (!SaveLoadHelper::Save(true, SaveLoadHelper::kSlot) ||
        SaveLoadHelper::LoadData(SaveLoadHelper::kSlot, data) != eSaveState::GOOD)
        return "";
    for (auto& [id, slot] : data.userDataManager.battleSlotDict)
        slot.uniqueID = 0; // counted anew each time
    static const std::regex hours(R"("DevCreateDate":"[^"]*")");
    return std::regex_replace(WriteRecord(data), hours, "");
}

bool GoesOnUnchanged()
{
    const std::string before = Saved();
    if (before.empty())
        return true; // a site at which nothing is saved
    const bool goesOn = ExploreProcess::sInstance->LoadAndStart(std::string(SaveLoadHelper::kSlot));
    const std::string after = goesOn ? Saved() : "It can't be continued.";
    if (before == after)
        return true;
    constexpr std::size_t kBefore = 80, kShown = 160;
    const auto at = static_cast<std::size_t>(std::ranges::mismatch(before, after).in1 - before.begin());
    const std::size_t from = at > kBefore ? at - kBefore : 0;
    std::fprintf(stderr, "was %s\nis  %s\n", before.substr(from, kShown).c_str(), after.substr(from, kShown).c_str());
    return false;
}
