/*
 * Shows one deed through a pair of achievements, locked and unlocked. Refresh chooses which of the
 * two rows is shown and with what text, and in a run it may then mark the deed as no longer
 * possible. The answers come from two sources: RunHostNow() tells what is cleared now, while "#~"
 * tags in the user data tell what was cleared before the run. Comparing the two shows what was
 * cleared during this run.
 */
#include "screens/UIMainAchievement.h"

#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Achievement.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"

#include <algorithm>

static auto RowOf(std::string_view id) { return GameDataManager::Instance().GetAchievement(id, false); }
static std::string TextOf(const std::string& key) { return GameDataManager::Instance().CheckAndSetLanguageStr(key); }
static bool IsCleared(std::string_view id) { return RunHostNow().GetAchievement_Clear(id); }
static bool IsOn(const std::string& tag)
{
    return !tag.empty() && UserDataManager::sInstance && UserDataManager::sInstance->IsOnTag(tag);
}
static bool WasCleared(const std::string& id) { return IsOn("#~" + id); } // the run marks those from its start

// Both rows must exist: a pair with an unknown ID is neither clear nor unlocked, whatever has been
// cleared.
bool UIMainAchievement::IsClear() const
{
    return RowOf(achievementID_locked) && RowOf(achievementID_unlocked) && IsCleared(achievementID_locked) &&
           IsCleared(achievementID_unlocked);
}

// Either achievement is enough, so a deed that is done counts as known even if the first one was
// never cleared.
bool UIMainAchievement::IsUnlock() const
{
    return RowOf(achievementID_locked) && RowOf(achievementID_unlocked) &&
           (IsCleared(achievementID_locked) || IsCleared(achievementID_unlocked));
}

bool UIMainAchievement::IsUnlock_BeforeThisPlay() const
{
    // With noUseBeforeThisPlay the present state stands in for the marks. Otherwise only the first
    // achievement's mark counts, not the second's.
    return noUseBeforeThisPlay ? IsUnlock() : WasCleared(achievementID_locked);
}

bool UIMainAchievement::IsClear_BeforeThisPlay() const { return WasCleared(achievementID_unlocked); }

// ---- what it shows -----------------------------------------------------------------------------------------------

void UIMainAchievement::ShowRow(const OriginalGameData_Achievement& row, const std::string& desc, bool isClear)
{
    label_title->SetText(TextOf(row.title));
    label_desc->SetText(desc);
    sprite_Icon->SetPicture(row.icon);
    gameobject_Clear->SetActive(isClear);
}

void UIMainAchievement::Refresh()
{
    const auto locked = RowOf(achievementID_locked), unlocked = RowOf(achievementID_unlocked);
    const bool isLocked = locked && !IsCleared(locked->id), isDone = unlocked && IsCleared(unlocked->id);
    // ShowFailure may have dimmed these in an earlier call, and ShowRow doesn't set them back.
    sprite_Icon->SetAlpha(1);
    label_title->SetTint(Colour::white);
    label_desc->SetTint(Colour::white);

    if (InGamePlayView && !IsUnlock_BeforeThisPlay())
    {
        // What becomes known in this run can be done in the next one.
        if (locked)
            ShowRow(*locked, isLocked ? RunHostNow().GetConditionText(locked->id) : TextOf(locked->nextTimePlayDesc),
                    !isLocked);
        return;
    }
    // Outside a run the first row stays until it is cleared, then the second takes its place.
    // Without a row for the first, isLocked is false and the second shows at once.
    if (isLocked)
        ShowRow(*locked, RunHostNow().GetConditionText(locked->id), false);
    else if (unlocked)
        ShowRow(*unlocked, isDone ? TextOf(unlocked->successText) : RunHostNow().GetConditionText(unlocked->id),
                isDone);
    if (InGamePlayView && unlocked && !isDone)
        ShowFailure(*unlocked);
}

// Of some deeds a run can do only one.
static bool IsSuperseded(const OriginalGameData_Achievement& row)
{
    // Another deed of the group blocks this one if it was cleared in this run, that is, cleared
    // now but not marked at the start, or if its linkTag is on. The row itself and unknown IDs are
    // passed over.
    return std::ranges::any_of(row.sameGroupID, [&](const std::string& id) {
        const auto other = id == row.id ? nullptr : RowOf(id);
        return other && ((IsCleared(id) && !WasCleared(id)) || IsOn(other->linkTag));
    });
}

static bool HasFailed(const OriginalGameData_Achievement& row)
{
    // Once the linkTag is on, the limit for finishing applies instead of the one for starting. A
    // limit of 3 still allows chapter 3 and fails in chapter 4; 0 sets no limit.
    const int lastChapter = IsOn(row.linkTag) ? row.clear_LimitChpater : row.checkLinkTag_limitChapter;
    return (lastChapter > 0 && lastChapter < Run().chapter) || IsOn(row.failTag);
}

void UIMainAchievement::ShowFailure(const OriginalGameData_Achievement& row)
{
    constexpr Colour kDim{0.5f, 0.5f, 0.5f, 1};
    if (row.sameGroupID.empty() || !UserDataManager::sInstance)
        return;
    // Built from the text that ShowRow has just set, so this must run after it, and once for each
    // ShowRow, or the marks would nest.
    const std::string struck = "[s]" + label_desc->Text() + "[/s]";
    // Checked first: a deed that is both superseded and failed is dimmed and gets no failure text.
    if (IsSuperseded(row))
    {
        label_desc->SetText(struck);
        sprite_Icon->SetAlpha(0.4f);
        label_title->SetTint(kDim);
        label_desc->SetTint(kDim);
    }
    else if (HasFailed(row))
        label_desc->SetText(struck + TextOf("text_faile_mainachievement"));
}

void UIMainAchievement::OnClick_Info()
{
    // In a run, a deed that became known only now is still passed on as unknown, in line with what
    // Refresh shows.
    const bool isKnown = !InGamePlayView || IsUnlock_BeforeThisPlay();
    RunHostNow().ShowMainAchievementInfo(achievementID_unlocked, isKnown && IsUnlock());
    PlayClickSound();
}

void UIMainAchievement::Describe(TypeBuilder<UIMainAchievement>& type)
{
    FIELDS(type, achievementID_locked, achievementID_unlocked, InGamePlayView, noUseBeforeThisPlay, label_title,
           label_desc, sprite_Icon, gameobject_Clear);
    HANDLERS(type, OnClick_Info);
}
