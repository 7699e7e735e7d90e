/*
 * Shows the score the run has earned so far together with the great deeds still to be done. Show()
 * first has the deeds updated, then works out the tier, which decides the page, the score rows and
 * the places of the texts. The texts are set before FollowTexts measures them and arranges the
 * labels, background and buttons from top to bottom. GetContextHashCode() builds a text from the
 * same tier, counts and lines, so a caller can compare it with an earlier one without showing the
 * window.
 */
#include "screens/WindowScorePlaying.h"

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/NameList.h"
#include "gamedata/OriginalGameData_Score.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"
#include "screens/UIMainAchievement.h"

#include <algorithm>

// Where a row of the score table is shown: its viewScoreWindowIdx.
enum ScorePlace { kLine = 3, kNamedFoe = 4, kStoryLine = 5, kLineOfLateTiers = 6 };

using Deeds = std::vector<UIMainAchievement*>;

// Goes by the state before this run, so a deed done during the run still counts as open and keeps
// its place on the page.
static bool IsOpen(const UIMainAchievement* deed) { return !deed->IsClear_BeforeThisPlay(); }
static bool AreAllClear(const Deeds& deeds) { return std::ranges::all_of(deeds, &UIMainAchievement::IsClear); }
static auto CountOpen(const Deeds& deeds) { return std::ranges::count_if(deeds, IsOpen); }

int WindowScorePlaying::Tier() const
{
    if (CountOpen(mainAchievementList1) > 0)
        return 1;
    // The second tier also ends once all its deeds are clear, even if some were cleared in this
    // run. The first and third go only by what was open before it.
    if (!AreAllClear(mainAchievementList2) && CountOpen(mainAchievementList2) > 0)
        return 2;
    return CountOpen(mainAchievementList3) > 0 ? 3 : kAllDone;
}

// ---- texts -------------------------------------------------------------------------------------------------------

static std::string TextOf(const OriginalGameData_Score& row, bool isAchieved)
{
    // An empty text drops the row in the callers. A row with only score_text therefore stays
    // hidden until it is achieved, and one with only score_0_text disappears then.
    const std::string& text = isAchieved ? row.score_text : row.score_0_text;
    return text.empty() ? ""
                        : Format(GameDataManager::Instance().CheckAndSetLanguageStr(text), Run().GetTagCount(row.tag));
}

std::vector<WindowScorePlaying::ScoreLine> WindowScorePlaying::ScoreLines(int tier)
{
    std::vector<ScoreLine> lines;
    for (const auto& row : GameDataManager::Instance().scoreList)
    {
        // Rows of place 3 are taken in every tier, those of place 6 from the second tier on,
        // including when all is done.
        const bool isLine =
            row->viewScoreWindowIdx == kLine || (row->viewScoreWindowIdx == kLineOfLateTiers && tier != 1);
        if (!isLine || !Run().AbleGetScore_OnlyConditionTag(*row))
            continue;
        const bool isAchieved = Run().AbleGetScore(*row);
        const FromTo& chapters = row->value_onlyGamePlaying_cancelViewCondition_NotChapterRange;
        // Only rows of place 3 can be past: their chapter range no longer covers, or doesn't yet
        // cover, the present chapter.
        const bool isPast = row->viewScoreWindowIdx == kLine && !chapters.CheckFromToValue(Run().chapter);
        if (std::string text = TextOf(*row, isAchieved); !text.empty())
            lines.push_back({std::move(text), isAchieved, isPast});
    }
    return lines;
}

// Three of them stand in a line.
std::string WindowScorePlaying::NamedFoes(int tier)
{
    std::string text;
    int count = 0;
    for (const auto& row : GameDataManager::Instance().scoreList)
    {
        if (row->viewScoreWindowIdx != kNamedFoe || (tier == 1 && !Run().AbleGetScore_OnlyConditionTag(*row)))
            continue;
        const std::string foe = TextOf(*row, Run().AbleGetScore(*row, {}, tier != 1));
        if (foe.empty())
            continue;
        // Only names with a text are counted. Breaks come before the first and the fourth, so five
        // names stand as three and two.
        if (count == 0 || count == 3)
            text += "\n     " + foe;
        else
            AddName(text, foe);
        ++count;
    }
    return count == 0 ? "" : GameDataManager::Instance().GetText("text_scoreplaying_named") + text;
}

std::string WindowScorePlaying::GetContextHashCode() const
{
    const int tier = Tier();
    const bool isSecondDone = AreAllClear(mainAchievementList2);
    std::string lines;
    for (const ScoreLine& line : ScoreLines(tier))
        lines += (lines.empty() ? "" : "\n") + line.text;
    // Named foes and story lines are not part of this text, so a change in those alone leaves it
    // the same.
    return Format("{0}/{1}/{2}/{3}/{4}", tier, CountOpen(mainAchievementList1),
                  isSecondDone ? 0 : CountOpen(mainAchievementList2), lines, isSecondDone ? "True" : "False");
}

// ---- the window --------------------------------------------------------------------------------------------------

void WindowScorePlaying::Show()
{
    RunHostNow().UpdateProcessMainAchievement();
    const int tier = Tier();
    ShowDeeds();
    object->SetActive(true);
    ShowStoryLines();
    label_text1->SetText(NamedFoes(tier));
    ShowLines(ScoreLines(tier));
    ShowPage(tier);
    // Has to follow ShowPage, which sets the height of label_text1 that the layout starts from and
    // decides whether label_text0 and page0 take part in it.
    FollowTexts();
}

// Those that were open when the run began, under each other.
static void ShowOpen(const Deeds& deeds, float top, float step)
{
    float y = top;
    for (UIMainAchievement* deed : deeds)
    {
        deed->object->SetActive(IsOpen(deed));
        // A hidden deed doesn't use up a step, so the open ones close up: with top 440 and step
        // 105 they stand at 440, 335, 230.
        if (!IsOpen(deed))
            continue;
        deed->Refresh();
        deed->object->SetLocalY(y);
        y -= step;
    }
}

void WindowScorePlaying::ShowDeeds()
{
    ShowOpen(mainAchievementList1, 440, 105);
    // With the whole tier clear, Tier() never picks it and page2 stays hidden, so its rows needn't
    // be arranged.
    if (!AreAllClear(mainAchievementList2))
        ShowOpen(mainAchievementList2, 429, 140);
    ShowOpen(mainAchievementList3, 429, 134);
}

// Lines that only the end of the great story brings.
void WindowScorePlaying::ShowStoryLines()
{
    std::string text;
    // Both signs start hidden and each line turns on the one that fits it, so achieved and missed
    // lines together show both.
    spriteOn0->object->SetActive(false);
    spriteOff0->object->SetActive(false);
    for (const auto& row : GameDataManager::Instance().scoreList)
    {
        const bool isAchieved = row->viewScoreWindowIdx == kStoryLine && Run().AbleGetScore(*row);
        const std::string line = row->viewScoreWindowIdx == kStoryLine ? TextOf(*row, isAchieved) : "";
        if (line.empty())
            continue;
        text += (text.empty() ? "" : "\n") + line;
        (isAchieved ? spriteOn0 : spriteOff0)->object->SetActive(true);
    }
    label_text0->SetText(text);
}

// A long line takes two. Its sign stands before the first.
void WindowScorePlaying::ShowLines(const std::vector<ScoreLine>& lines)
{
    for (const auto* list : {&spriteOnList, &spriteOffList})
        for (Sprite* sign : *list)
            sign->object->SetActive(false);
    const float height = label_text2->FontSize() + label_text2->LineSpacing();
    std::string text;
    label_text2->SetText("");
    for (std::size_t i = 0; i < lines.size(); ++i)
    {
        // The label is filled line by line because only it knows how the text wraps. If the first
        // line takes two printed lines, its sign stands at -0.5 line heights and the second line's
        // sign at -2.5.
        const auto above = static_cast<float>(text.empty() ? 0 : label_text2->LineCount());
        text += (text.empty() ? "" : "\n") + (lines[i].isPast ? "[s]" + lines[i].text + "[/s]" : lines[i].text);
        label_text2->SetText(text);
        // Lines beyond the number of signs still add their text, only without a sign.
        if (i >= std::min(spriteOnList.size(), spriteOffList.size()))
            continue;
        Object& sign = *(lines[i].isAchieved ? spriteOnList : spriteOffList)[i]->object;
        sign.SetActive(true);
        sign.SetLocalY(-(above + 0.5f) * height);
    }
}

// ---- places ------------------------------------------------------------------------------------------------------

namespace {
struct PagePlace
{
    float text, board; // heights of label_text1 on the board, and of the board
};
} // namespace

static PagePlace PlaceOf(int tier, bool isEasy, std::size_t openDeeds)
{
    static constexpr PagePlace first[] = {{355, -180}, {355, -180}, {255, -110}, {155, -74},
                                          {55, -60},   {-45, 5},    {-145, 5}};
    static constexpr PagePlace second[] = {{306, -122}, {306, -122}, {172, -76}, {34, -27}};
    // The order matters: when all is done (4), or on an easy run, the number of open deeds plays
    // no part. Otherwise it picks the entry: three open deeds in the first tier give {155, -74}. A
    // count outside the table falls back to entry 0, which equals the one for a single deed.
    if (tier == 4)
        return {515, -235};
    if (isEasy)
        return {500, -300};
    if (tier == 1)
        return first[openDeeds < std::size(first) ? openDeeds : 0];
    return tier == 2 ? second[openDeeds < std::size(second) ? openDeeds : 0] : PagePlace{218, -58};
}

void WindowScorePlaying::ShowPage(int tier)
{
    const bool isEasy = tier != kAllDone && Run().IsOnTag("EASYMODE"), showsDeeds = tier != kAllDone && !isEasy;
    // For the third tier and beyond this count is taken from the second list, but PlaceOf doesn't
    // use it there.
    const auto open = CountOpen(tier == 1 ? mainAchievementList1 : mainAchievementList2);
    page0->SetActive(isEasy);
    page1->SetActive(showsDeeds && tier == 1);
    page2->SetActive(showsDeeds && tier == 2);
    page3->SetActive(showsDeeds && tier == 3);
    label_text0->object->SetActive(!showsDeeds);
    const PagePlace place = PlaceOf(tier, isEasy, static_cast<std::size_t>(open));
    label_text1->object->SetLocalY(place.text);
    board->SetLocalY(place.board);
}

// However long the texts are, what stands below follows.
void WindowScorePlaying::FollowTexts()
{
    constexpr float kTop = 600, kRoomForButton = 140, kButton = 74;
    float y = label_text1->object->LocalPosition().y;
    auto place = [&](Label& label, float gap) {
        // A hidden or empty label takes neither its gap nor any height, so the next one moves up
        // into its place.
        if (!label.object->IsActiveSelf() || label.Text().empty())
            return;
        y -= gap;
        label.object->SetLocalY(y);
        y -= label.PrintedHeight();
    };
    place(*label_text1, 0);
    place(*label_text2, 16);
    place(*label_text0, 6);
    if (page0->IsActiveSelf())
    {
        constexpr float kHalfPage = 32, kGap = 8;
        // The page is placed by its middle: from y = 100 it goes to 60 and y drops to 28. The
        // background then gets a height of 600 - 28 + 140 = 712, and the buttons stand at -38.
        page0->SetLocalY(y - kGap - kHalfPage);
        y -= kGap + 2 * kHalfPage;
    }
    spriteBG->SetHeight(kTop - y + kRoomForButton);
    spriteBG->object->SetLocalY(kTop);
    for (Object* button : {button_Score, button_Close})
        button->SetLocalY(y - kRoomForButton + kButton);
}

void WindowScorePlaying::Hide()
{
    PlayClickSound();
    object->SetActive(false);
}

bool WindowScorePlaying::OnBackKey()
{
    Hide();
    return true;
}

void WindowScorePlaying::Describe(TypeBuilder<WindowScorePlaying>& type)
{
    FIELDS(type, spriteOnList, spriteOffList, spriteOff0, spriteOn0, label_text0, label_text1, label_text2, spriteBG,
           page0, page1, page2, page3, board, button_Close, button_Score, mainAchievementList1, mainAchievementList2,
           mainAchievementList3);
    HANDLERS(type, Show, Hide);
}
