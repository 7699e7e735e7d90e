/*
 * Keeps the titles of the run in step with its tags and chapter, and picks the one shown on top.
 * CheckAppellation takes away what no longer holds, grants what now does, then chooses the top
 * title among the best scores and queues the messages. appellationList is the source;
 * heldTitleDict and autoTagDict are built from it by IndexTitles, which must run after each change
 * to the list.
 */
#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Appellation.h"
#include "runstate/Counting.h"
#include "runstate/PlayData_Appellation.h"
#include "runstate/UserDataManager.h"

using Title = std::shared_ptr<PlayData_Appellation>;

void UserDataManager::CheckAppellation(std::string_view addTag, std::string_view subTag)
{
    // While a run is being restored nothing is taken, granted or announced.
    if (restoring)
        return;
    std::vector<std::string> messages;
    // The losses come first, so that grants and the choice of the top title are made without the
    // auto tags of titles that are gone.
    TakeLostTitles(messages);
    GrantTitles(messages);
    bool newTop = ChooseTopTitle(addTag, subTag, messages);
    for (const std::string& message : messages)
        if (!message.empty())
            addAppellationNoticeList.push_back({.topAppellation = newTop, .text = message, .getRelicID = {}});
}

bool UserDataManager::TitleHolds(const OriginalGameData_Appellation& row) const
{
    return row.value_conditionRange_ChapterRange.CheckFromToValue(chapter) &&
           Meets(row.condition_HasTagDict, row.condition_HasNotTagDict);
}

void UserDataManager::TakeLostTitles(std::vector<std::string>& messages)
{
    for (std::size_t i = 0; i < appellationList.size();)
    {
        const OriginalGameData_Appellation& row = *appellationList[i]->originalGameData;
        if (row.noOff || TitleHolds(row))
        {
            ++i;
            continue;
        }
        // The text is fetched while the title is still in the list. After the erase the next title
        // has moved to place i, so i stays; advancing it would skip that one.
        messages.push_back(GameDataManager::Instance().CheckAndSetLanguageStr(row.deprivedMsgText));
        appellationList.erase(appellationList.begin() + static_cast<std::ptrdiff_t>(i));
        // Indexed inside the loop, so the next title is judged with the lost one's auto tags
        // already out of autoTagDict.
        IndexTitles();
    }
}

// A title granted counts at once, also for the conditions of those after it.
void UserDataManager::GrantTitles(std::vector<std::string>& messages)
{
    for (const auto& [id, row] : GameDataManager::Instance().appellationDict)
        if (!isGetAppellation(id) && TitleHolds(*row) && AddAppellation(id))
            messages.push_back(GameDataManager::Instance().CheckAndSetLanguageStr(row->msgText));
}

bool UserDataManager::AddAppellation(std::string_view id)
{
    // Only an empty or a held id is refused here; whether the conditions hold is for the caller to
    // ask, as GrantTitles does.
    if (id.empty() || isGetAppellation(id))
        return false;
    appellationList.push_back(std::make_shared<PlayData_Appellation>(id));
    IndexTitles();
    CheckNewModes();
    return true;
}

void UserDataManager::IndexTitles()
{
    autoTagDict.clear();
    heldTitleDict.clear();
    for (const Title& title : appellationList)
    {
        heldTitleDict[title->originalGameDataID] = true;
        // Tags add up over titles: two titles with the same auto tag make 2, and losing one leaves
        // 1.
        for (const std::string& tag : title->originalGameData->autoTags)
            ++autoTagDict[NameKey(tag)];
    }
}

// Those whose score is the highest, in the order in which they were gained.
static std::vector<Title> BestTitles(const UserDataManager& run)
{
    std::vector<Title> best;
    std::int64_t bestScore = 0;
    for (const Title& title : run.appellationList)
    {
        const OriginalGameData_Appellation& row = *title->originalGameData;
        // A title without a score tag or a name can be held, but never gets to the top.
        if (row.score_Tag.empty() || row.name.empty())
            continue;
        std::int64_t count = run.GetTagCount(row.score_Tag);
        // With a defaultScore of 10 and a base count of 3, a tag count of 5 scores 10 + 2 = 12. A
        // count of 1 scores 10, since falling short of the base costs nothing.
        std::int64_t score = row.defaultScore + std::max<std::int64_t>(0, count - row.score_TagBaseCount);
        // The first title counts whatever its score, even below the starting 0. A higher score
        // drops those gathered so far; an equal one joins them.
        if (best.empty() || score > bestScore)
            best.clear();
        else if (score < bestScore)
            continue;
        bestScore = score;
        best.push_back(title);
    }
    return best;
}

static bool NeedsTag(const Title& title, std::string_view tag)
{
    const TermCounts& has = title->originalGameData->condition_HasTagDict;
    return std::any_of(has.begin(), has.end(), [&](const CountedTerm& term) { return term.term == tag; });
}

template <class Fits>
static Title First(const std::vector<Title>& titles, Fits fits)
{
    auto found = std::find_if(titles.begin(), titles.end(), fits);
    return found == titles.end() ? nullptr : *found;
}

// After a gain: who follows the top title and came by this tag, then any who follows it, then who came by this tag.
static Title TopAfterGain(const std::vector<Title>& best, const Title& top, std::string_view addTag)
{
    auto follows = [&](const Title& title) {
        const std::string& before = title->originalGameData->prev_TopAppellation;
        return top && !before.empty() && before == top->originalGameDataID;
    };
    auto byTag = [&](const Title& title) { return NeedsTag(title, addTag); };
    // The first who names a forerunner and came by the tag is asked alone; if he doesn't follow, all after him are.
    bool asked = false;
    // The flag is captured by reference, so it holds even if the predicate is copied. Say X and Y
    // both follow the top title without the tag, and between them stands one that has the tag but
    // follows another: X is passed over, that one fails, and Y is chosen.
    Title chosen = First(best, [&](const Title& title) {
        if (title->originalGameData->prev_TopAppellation.empty() || (!asked && !byTag(title)))
            return false;
        asked = true;
        return follows(title);
    });
    if (!chosen)
        chosen = First(best, follows);
    return chosen ? chosen : First(best, byTag);
}

// After a loss the top title stays, if it can.
static Title TopAfterLoss(const std::vector<Title>& best, const Title& top)
{
    if (!top)
        return nullptr;
    Title chosen =
        First(best, [&](const Title& title) { return title->originalGameDataID == top->originalGameDataID; });
    // The top title is no longer among the best, so one that names it as forerunner takes over.
    return chosen ? chosen : First(best, [&](const Title& title) {
        return title->originalGameData->prev_TopAppellation == top->originalGameDataID;
    });
}

bool UserDataManager::ChooseTopTitle(std::string_view addTag, std::string_view subTag,
                                     std::vector<std::string>& messages)
{
    std::vector<Title> best = BestTitles(*this);
    if (best.empty())
    {
        // The history goes too, so that the next top title isn't measured against an old one.
        topAppellationHistoryList.clear();
        topAppellation = nullptr;
        return false;
    }
    Title before = topAppellationHistoryList.empty() ? nullptr : topAppellationHistoryList.back();
    Title chosen = !addTag.empty()   ? TopAfterGain(best, before, addTag)
                   : !subTag.empty() ? TopAfterLoss(best, before)
                                     : nullptr;
    if (!chosen)
        chosen = best.back();
    // The same title again brings no message and no second entry in the history.
    if (topAppellation && topAppellation->originalGameDataID == chosen->originalGameDataID)
        return false;
    messages.push_back(
        GameDataManager::Instance().CheckAndSetLanguageStr(chosen->originalGameData->topAppllationMsgText));
    topAppellationHistoryList.push_back(chosen);
    topAppellation = chosen;
    return true;
}

// Reads the index, not the list, so it is only right once IndexTitles has run.
bool UserDataManager::isGetAppellation(std::string_view id) const { return heldTitleDict.contains(id); }

// The title gained last, which need not be the one on top.
Title UserDataManager::GetLastAppellation() const { return appellationList.empty() ? nullptr : appellationList.back(); }

void UserDataManager::AddNewAchievementList(int achievement)
{
    if (!Contains(newAchievementList, achievement))
        newAchievementList.push_back(achievement);
}
