/*
 * Fills the notice about a single title and the list of the titles of a run. Both pass their texts
 * through TextOf, which looks up the key in the game's tables. The notice works out its own times
 * from the delay it is given, while the list reads the run afresh whenever it is shown.
 */
#include "screens/WindowAppellation.h"

#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Appellation.h"
#include "runstate/PlayData_Appellation.h"
#include "runstate/UserDataManager.h"

static std::string TextOf(const std::string& key) { return GameDataManager::Instance().CheckAndSetLanguageStr(key); }

void WindowAppellation::Show(const AppellationNoticeText& data, float addDelayTime)
{
    constexpr float kMeantTouch = 0.6f;
    const std::string text = TextOf(data.text);
    keepTime = kMeantTouch + addDelayTime;
    // The delay is added on top of the time for reading: with a delay of 1, a minimum of 3 and a
    // reading time of 5, Open gets 6 and keepTime is 1.6.
    Open(addDelayTime + std::max(hideTimerMin, ReadingTime(text)));
    label->SetText(text);
    label2->SetText(text);
    topAppellation->SetActive(data.topAppellation);
    normalAppellation->SetActive(!data.topAppellation);
    RunHostNow().PlaySound("GetAppellation");
}

void WindowAppellation::Describe(TypeBuilder<WindowAppellation>& type)
{
    FIELDS(type, label, label2, tweenList, topAppellation, normalAppellation, hideTimerMin);
    HANDLERS(type, OnClickHide);
}

// ---- the list ----------------------------------------------------------------------------------------------------

void WindowAppellationList::Show()
{
    object->SetActive(true);
    // Without a top title the last one won takes its place.
    const auto first = Run().GetTopAppellation() ? Run().GetTopAppellation() : Run().GetLastAppellation();
    std::string others;
    for (auto title = Run().appellationList.rbegin(); title != Run().appellationList.rend(); ++title)
    {
        const std::string& name = (*title)->originalGameData->normal_longName;
        // Compared by id, so every copy of the title shown above is left out. Walking from the
        // back puts the latest entries of the list first.
        if ((*title)->originalGameDataID != first->originalGameDataID && !name.empty())
            others += (others.empty() ? "" : "\n") + TextOf(name);
    }
    label1->SetText(TextOf(first ? first->originalGameData->top_longName : "text_notitles"));
    label2->SetText(others);
}

void WindowAppellationList::OnClickHide() { object->SetActive(false); }

bool WindowAppellationList::OnBackKey()
{
    OnClickHide();
    return true;
}

void WindowAppellationList::Describe(TypeBuilder<WindowAppellationList>& type)
{
    FIELDS(type, label1, label2);
    HANDLERS(type, OnClickHide);
}
