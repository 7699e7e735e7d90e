/*
 * Counts the run's tags and the kills by enemy tag, and answers conditions on them. Where a tag is
 * gained or dropped, CheckAppellation follows, because titles hang on tags. Meets compares the
 * counts, and the static checks reach it through sInstance.
 */
#include "area/PlayData_SiteInArea.h"
#include "engine/core/Text.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/UserDataManager.h"

int UserDataManager::AddTagCount(std::string_view tagName, int count)
{
    std::string tag = NameKey(tagName);
    int& held = tagDict[tag];
    // The result is kept before the checks run, so the caller gets the count made here, whatever
    // they change.
    int result = held = Bounded(std::int64_t{held} + count);
    if (count > 0)
        CheckAppellation(tag, {});
    CheckNewModes();
    return result;
}

int UserDataManager::SubTagCount(std::string_view tagName, int count)
{
    std::string tag = NameKey(tagName);
    int* held = tagDict.Get(tag);
    if (!held)
        return 0;
    int left = *held = Bounded(std::int64_t{*held} - count);
    // Holding 3 and taking 5 erases the entry and returns 0, not a negative count.
    if (left <= 0)
        tagDict.erase(tag);
    CheckAppellation({}, tag);
    return std::max(left, 0);
}

void UserDataManager::OnTag(std::string_view tagName)
{
    std::string tag = NameKey(tagName);
    int& count = tagDict[tag];
    // A tag already counted 4 times stays at 4; only a missing one becomes 1.
    count = std::max(count, 1);
    CheckAppellation(tag, {});
    CheckNewModes();
}

void UserDataManager::OffTag(std::string_view tagName)
{
    std::string tag = NameKey(tagName);
    tagDict.erase(tag);
    CheckAppellation({}, tag);
}

void UserDataManager::ResetLocalTag()
{
    // Walks the names from LocalNames, not tagDict itself, because OffTag erases from it.
    for (const std::string& tag : LocalNames(tagDict))
        OffTag(tag);
}

void UserDataManager::EnemyTagKillCount(std::string_view enemyTag, int count)
{
    if (Explore().battleViewMode || enemyTag.empty())
        return;
    std::string tag(enemyTag);
    for (auto* kills : {&killEnemyTagCountDict, &killEnemyTagCountDict_thisBattle})
    {
        int& killed = (*kills)[tag];
        killed = Bounded(std::int64_t{killed} + count);
        if (killed <= 0)
            kills->erase(tag);
    }
    CheckAppellation({}, {});
}

bool UserDataManager::TagCheck(const TermCounts& has, const TermCounts& hasNot)
{
    // With no run there is nothing to compare, so every condition passes.
    return !sInstance || sInstance->Meets(has, hasNot);
}

bool UserDataManager::Meets(const TermCounts& has, const TermCounts& hasNot) const
{
    auto reaches = [this](const CountedTerm& term) { return GetTagCount(term) >= term.count; };
    // A hasNot term forbids reaching its count: with a count of 3, holding 2 still passes.
    return std::ranges::all_of(has, reaches) && std::ranges::none_of(hasNot, reaches);
}

bool UserDataManager::IsLabelAndTagCheck(const PlayData_SiteInArea* site, const std::vector<std::string>& hasLabels,
                                         const std::vector<std::string>& hasNotLabels, const TermCounts& has,
                                         const TermCounts& hasNot)
{
    return (!site || site->CheckLabels(hasLabels, hasNotLabels)) && TagCheck(has, hasNot);
}
