/*
 * Fills the score window from a saved ranking record, from an older record that holds finished
 * texts, or from the run in play. The three paths gather units, texts, check marks and game modes
 * in their own ways, then hand them to the same helpers. ShowParty sets the header's starting
 * height by the size of the party, and FollowTexts, which has to come last, stacks the texts, the
 * line and the button from there. ShowParty and ShowModes also keep the ids behind the icons, in
 * the same order, so that a touch can be traced back to its unit or mode.
 */
#include "screens/WindowScore.h"

#include "engine/core/Text.h"
#include "engine/services/Records.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "persistence/HiScores.h"
#include "persistence/ScoreLines.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"
#include "screens/UnitDetailInfo.h"

#include <algorithm>

using Column = ScoreLines::Column;

static const GameDataManager& Tables() { return GameDataManager::Instance(); }

// Names come from strangers: their brackets are letters. Nothing, in bold, keeps each apart from what would make a mark
// of it.
static std::string Plain(const std::string& text) { return ReplaceAll(text, "[", "[[b][/b]"); }

// Nor do their finished texts grow out of the window.
static std::string PlainLines(const std::string& text, std::size_t most)
{
    constexpr int kLongest = 60;
    std::string shown;
    std::vector<std::string> lines = Split(text, "\n");
    lines.resize(std::min(lines.size(), most));
    // Each line is cut before Plain() lengthens it, so the cut can't fall inside the marks that
    // Plain() puts in. The first line is told by its address, not its text, so equal lines still
    // get their breaks.
    for (const std::string& line : lines)
        shown += (&line == &lines.front() ? "" : "\n") + Plain(Utf16Cut(line, 0, kLongest));
    return shown;
}

// ---- the three views ---------------------------------------------------------------------------------------------

void WindowScore::Show(const RankingData& data)
{
    object->SetActive(true);
    if (data.IsOld())
        return ShowOld(data);
    // A record without a name uses a text with two values, version and score; with a name there
    // are three, the name in the middle.
    const std::string header =
        Tables().GetText(data.name.empty() ? "text_scorewindow_text_history3" : "text_scorewindow_text_history2");
    label_text0->SetText(data.name.empty() ? Format(header, Plain(data.buildver), data.score)
                                           : Format(header, Plain(data.buildver), Plain(data.name), data.score));
    std::vector<std::pair<Unit, bool>> party;
    // A unit that isn't found is dropped and the others close up, yet its level is still read by
    // the place in the record. Where the level list is shorter than the unit list, the unit counts
    // as not improved.
    for (std::size_t i = 0; i < data.unitUIDList.size(); ++i)
        if (const Unit unit = Tables().GetUnitData(data.unitUIDList[i], true))
            party.emplace_back(unit, i < data.unitLvList.size() && data.unitLvList[i] >= 1);
    ShowParty(party);

    label_text1_a->SetText(ScoreLines::GetScoreDesc1(data, Column::A));
    label_text1_b->SetText(ScoreLines::GetScoreDesc1(data, Column::B));
    ShowScoreLines(ScoreLines::GetScoreDesc1(data, Column::Main));
    std::vector<bool> marks;
    label_text2->SetText(ScoreLines::GetScoreDesc2(data, marks));
    ShowMarks(marks);

    std::vector<Mode> modes;
    for (int uid : data.startModeUIDList)
        modes.push_back(Tables().GetGameMode(uid, false));
    ShowModes(modes);
    FollowTexts();
}

// Of a version that kept finished texts.
void WindowScore::ShowOld(const RankingData& data)
{
    std::vector<std::pair<Unit, bool>> party;
    // Unlike in Show(), a unit that isn't found stays in the party as null, so ShowParty leaves a
    // gap at its place.
    if (!data.old_hiscore_unitList.empty())
        for (const std::string& id : Split(data.old_hiscore_unitList, ","))
            party.emplace_back(Tables().GetUnitData(id, true), false);
    ShowParty(party);
    label_text0->SetText(Tables().GetText("text_oldver_before15") + "\n" + PlainLines(data.old_hiscore_desc0, 1));
    label_text1->SetText(PlainLines(data.old_hiscore_desc1, 10));
    label_text2->SetText(PlainLines(data.old_hiscore_desc2, 10));
    // These may still hold texts of a record shown before. Emptied, they take no height in
    // FollowTexts.
    for (Label* label : {label_text1_a, label_text1_b, label_text1b})
        label->SetText("");
    std::vector<bool> marks;
    ReadRecord(data.old_hiscore_desc2_2, marks);
    ShowMarks(marks);
    std::vector<Mode> modes;
    for (const std::string& id : Split(data.old_hiscore_mode, ","))
        modes.push_back(Tables().GetGameMode(id, false));
    ShowModes(modes);
    FollowTexts();
}

void WindowScore::Show_Current()
{
    object->SetActive(true);
    const std::string best = HiScores::NoHasHiScore() ? "-" : ToText(HiScores::GetHiScore());
    label_text0->SetText(Format(Tables().GetText("text_scorewindow_text1"), best, Run().GetScore()));
    std::vector<std::pair<Unit, bool>> party;
    // Once the game is over the party comes from lastHeroList instead of the run's own list.
    const auto& band = Explore().gameOver() ? Explore().lastHeroList : Run().unitList;
    // Two passes put the units with militiaPos set in front and keep the order within each group:
    // hero A, militia M, hero B become M, A, B.
    for (bool militia : {true, false})
        for (const auto& unit : band)
            if (unit->militiaPos == militia)
                party.emplace_back(unit->originalGameData, unit->isUpgrade());
    ShowParty(party);

    label_text1_a->SetText(ScoreLines::GetCurrentHistory_Desc1(Column::A));
    label_text1_b->SetText(ScoreLines::GetCurrentHistory_Desc1(Column::B));
    ShowScoreLines(ScoreLines::GetCurrentHistory_Desc1(Column::Main));
    std::vector<bool> marks;
    label_text2->SetText(ScoreLines::GetCurrentHistory_Desc2(&marks));
    ShowMarks(marks);
    std::vector<Mode> modes;
    for (const std::string& id : Run().modeList)
        modes.push_back(Tables().GetGameMode(id, false));
    ShowModes(modes);
    FollowTexts();
}

// ---- their parts -------------------------------------------------------------------------------------------------

void WindowScore::ShowParty(const std::vector<std::pair<Unit, bool>>& party)
{
    constexpr std::size_t kInOneRow = 4;
    constexpr float kBelowOneRow = -285, kBelowTwoRows = -430;
    // There is one id for each portrait place in use, and "" marks a place without a unit, which
    // OnClickUnit ignores. Units beyond the number of portraits are not shown.
    unitIDList.assign(std::min(party.size(), unitIconList.size()), "");
    for (std::size_t i = 0; i < unitIconList.size(); ++i)
    {
        const bool isThere = i < party.size() && party[i].first;
        unitIconList[i]->object->SetActive(isThere);
        unitNameList[i]->object->SetActive(isThere);
        unitLvImgList[i]->object->SetActive(isThere && party[i].second);
        if (!isThere)
            continue;
        const OriginalGameData_Unit& unit = *party[i].first;
        unitIconList[i]->SetPicture(unit.uiSprite_portrait1);
        unitNameList[i]->SetText(Tables().CheckAndSetLanguageStr(unit.name));
        unitIDList[i] = unit.id;
    }
    // Five or more places need the second row, so the header starts at -430 instead of -285. Gaps
    // count as places. Setting this on each showing also undoes the shift that FollowTexts gave
    // the header last time.
    label_text0->object->SetLocalY(unitIDList.size() > kInOneRow ? kBelowTwoRows : kBelowOneRow);
}

// The last two lines of the main column, and its second share in percent, stand beside the others.
void WindowScore::ShowScoreLines(const std::string& main)
{
    std::vector<std::string> lines = Split(main, "\n");
    std::vector<std::string> beside;
    // Of the lines A, 10%, B, 5%, C, D the last two go beside, then the second with a percent sign
    // joins them on top. That leaves A, 10%, B on the left and 5%, C, D on the right. With fewer
    // than two lines everything stays on the left.
    if (lines.size() >= 2)
    {
        beside.assign(lines.end() - 2, lines.end());
        lines.resize(lines.size() - 2);
        int shares = 0;
        // The count goes up only for lines that hold a percent sign, because the search for the
        // sign comes first in the condition.
        const auto second = std::ranges::find_if(
            lines, [&](const std::string& text) { return text.find('%') != text.npos && ++shares == 2; });
        if (second != lines.end())
        {
            // Copy first, erase after: erasing the line makes the iterator invalid.
            beside.insert(beside.begin(), *second);
            lines.erase(second);
        }
        // Empty lines on top push the shorter right column down until both end on the same line.
        // Five lines against three get two empty ones.
        if (lines.size() > beside.size())
            beside.insert(beside.begin(), lines.size() - beside.size(), "");
    }
    const auto joined = [](const std::vector<std::string>& texts) {
        std::string all;
        for (const std::string& text : texts)
            all += (&text == &texts.front() ? "" : "\n") + text;
        return all;
    };
    label_text1->SetText(joined(lines));
    label_text1b->SetText(joined(beside));
}

void WindowScore::ShowMarks(const std::vector<bool>& marks)
{
    // A mark lights the sign in one of the two lists, depending on its value. Places beyond the
    // marks show neither.
    for (std::size_t i = 0; i < spriteOnList.size(); ++i)
        spriteOnList[i]->object->SetActive(i < marks.size() && marks[i]);
    for (std::size_t i = 0; i < spriteOffList.size(); ++i)
        spriteOffList[i]->object->SetActive(i < marks.size() && !marks[i]);
}

void WindowScore::ShowModes(const std::vector<Mode>& modes)
{
    struct Place
    {
        float x, width;
    };
    constexpr Place kPlaces[] = {{335, 95}, {385, 225}, {435, 275}, {390, 365}}; // by how many are shown
    constexpr float kStep = 90;
    modeIDList.clear();
    // Modes that weren't found or aren't meant for this window take up no icon, so those shown
    // stand without gaps. Modes beyond the number of icons are left out.
    for (const Mode& mode : modes)
        if (mode && mode->viewScoreWindow && modeIDList.size() < modeIconList.size())
        {
            modeIconList[modeIDList.size()]->SetNormalPicture(mode->icon);
            modeIDList.push_back(mode->id);
        }
    // Leaving here when there are no modes also protects the table lookup below, where a count of
    // zero minus one would wrap to a huge index.
    modeParent->SetActive(!modeIDList.empty());
    if (modeIDList.empty())
        return;
    const auto count = static_cast<float>(modeIDList.size());
    const Place& place = kPlaces[std::min(modeIDList.size(), std::size(kPlaces)) - 1];
    spriteModeIconBG->SetWidth(place.width);
    modeParent->SetLocalX(place.x);
    for (std::size_t i = 0; i < modeIconList.size(); ++i)
    {
        modeIconList[i]->object->SetActive(i < modeIDList.size());
        // The row is centred on its parent: two icons stand at -45 and 45, three at -90, 0 and 90.
        modeIconList[i]->object->SetLocalX(kStep * (static_cast<float>(i) - (count - 1) / 2));
    }
}

// However long the texts are, what stands below follows, and the window stands in the middle.
void WindowScore::FollowTexts()
{
    constexpr float kHalfHeader = 22, kGap = 16, kHalfLine = 9, kHalfButton = 48, kBelowButton = 32;
    constexpr float kTallest = 1240; // whatever a stranger wrote, the button stays in sight
    // The header's position is taken as its middle, so it moves down by half of what it grows and
    // its upper edge stays put. At -285 with a printed height of 64, moreLines is 20, the middle
    // goes to -295 and the next text starts at y = -343.
    const float moreLines = std::max(0.f, label_text0->PrintedHeight() - 2 * kHalfHeader);
    const float header = label_text0->object->LocalPosition().y - moreLines / 2;
    label_text0->object->SetLocalY(header);
    label_text0->SetHeight(2 * kHalfHeader + moreLines);
    float y = header - moreLines / 2 - kHalfHeader - kGap;
    const auto placeRow = [&](Label& left, Label& right) {
        left.object->SetLocalY(y);
        right.object->SetLocalY(y);
        const auto heightOf = [](const Label& label) { return label.Text().empty() ? 0 : label.PrintedHeight(); };
        // y is the upper edge of the next row. Both labels start there, and the taller one decides
        // how far it drops; an empty text counts as zero whatever its label would report.
        y -= std::max(heightOf(left), heightOf(right));
    };
    placeRow(*label_text1, *label_text1b);
    placeRow(*label_text1_a, *label_text1_b);
    line->SetLocalY(y - kGap - kHalfLine);
    y -= 2 * (kGap + kHalfLine);
    placeRow(*label_text2, *label_text2);
    // y is negative here, the depth reached below the top. At y = -700 the height is 16 + 96 + 32
    // + 700 = 844, the button's middle goes to -764, and the window is raised by 422 to stand
    // centred. From y = -1096 downwards the height stays at 1240.
    const float height = std::min(kTallest, kGap + 2 * kHalfButton + kBelowButton - y);
    close->SetLocalY(kBelowButton + kHalfButton - height);
    sprite_BG->SetHeight(height);
    standardObject->SetLocalY(height / 2);
}

// ---- touches -----------------------------------------------------------------------------------------------------

void WindowScore::Hide()
{
    PlayClickSound();
    object->SetActive(false);
}

bool WindowScore::OnBackKey()
{
    // The unit details lie over this window, so the first press closes them and the next one
    // closes the score.
    if (unitDetailInfo->object->IsActiveSelf())
        unitDetailInfo->Hide();
    else
        Hide();
    return true;
}

void WindowScore::OnClickMode(Object& button)
{
    const auto place =
        static_cast<std::size_t>(std::ranges::find(modeIconList, &button, &Component::object) - modeIconList.begin());
    // A button that isn't in the list gives the list's size as its place. modeIDList is never
    // longer than that, so the check catches it.
    if (place < modeIDList.size())
        RunHostNow().Show_Mode(modeIDList[place]);
}

void WindowScore::OnClickUnit(const Sprite& portrait)
{
    const auto place = static_cast<std::size_t>(std::ranges::find(unitIconList, &portrait) - unitIconList.begin());
    if (place >= unitIDList.size() || unitIDList[place].empty())
        return;
    PlayClickSound();
    unitDetailInfo->Show(unitIDList[place]);
}

void WindowScore::Describe(TypeBuilder<WindowScore>& type)
{
    FIELDS(type, unitIconList, unitLvImgList, unitNameList, spriteOnList, spriteOffList, modeIconList, spriteModeIconBG,
           sprite_BG, modeParent, standardObject, unitDetailInfo, label_text0, label_text1, label_text1b, label_text1_a,
           label_text1_b, label_text2, line, close);
    HANDLERS(type, Show_Current, Hide, OnClickMode);
}
