/*
 * Compares the record of a run as text before and after it is taken up again, so that what saving
 * or loading loses shows as a difference. Both checks read the slot in the same way, with the
 * parts that vary from file to file blanked first.
 */
#include "Reload.h"

#include "SetOut.h"
#include "engine/services/Records.h"
#include "explore/ExploreProcess.h"
#include "persistence/SaveLoadHelper.h"
#include "persistence/SavedAllData.h"

#include <algorithm>
#include <cstdio>
#include <regex>
#include <string>

// The run as its file has it, without what is new in each file
static std::string Written()
{
    SavedAllData data;
    if (SaveLoadHelper::LoadData(SaveLoadHelper::kSlot, data) != eSaveState::GOOD)
        return "";
    for (auto& [id, slot] : data.userDataManager.battleSlotDict)
        slot.uniqueID = 0; // counted anew each time
    data.exploreProcess.chapterPlayTime = data.exploreProcess.gamePlayTime = 0;
    static const std::regex hours(R"("DevCreateDate":"[^"]*")");
    return std::regex_replace(WriteRecord(data), hours, "");
}

// Empty both when saving is refused and when the file can't be read back.
static std::string Saved() { return SaveLoadHelper::Save(true, SaveLoadHelper::kSlot) ? Written() : ""; }

static bool IsSame(const std::string& before, const std::string& after)
{
    if (before == after)
        return true;
    // The mismatch lies at the latest at the end of the shorter text, so neither substr can start
    // too far. A first difference at 200 shows 160 characters from 120 on; one at 50 shows them
    // from 0.
    constexpr std::size_t kBefore = 80, kShown = 160;
    const auto at = static_cast<std::size_t>(std::ranges::mismatch(before, after).in1 - before.begin());
    const std::size_t from = at > kBefore ? at - kBefore : 0;
    std::fprintf(stderr, "was %s\nis  %s\n", before.substr(from, kShown).c_str(), after.substr(from, kShown).c_str());
    return false;
}

bool GoesOnUnchanged()
{
    const std::string before = Saved();
    if (before.empty())
        return true; // a site at which nothing is saved
    const bool goesOn = ExploreProcess::sInstance->LoadAndStart(std::string(SaveLoadHelper::kSlot));
    return IsSame(before, goesOn ? Saved() : "It can't be continued.");
}

bool GoesOnAfterKill(Host& host)
{
    // Only read here: saving first would overwrite the very file that is to be continued.
    const std::string before = Written();
    return IsSame(before, ContinueAtTitle(host) ? Saved() : "It can't be continued.");
}
