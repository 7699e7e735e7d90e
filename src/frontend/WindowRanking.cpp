/*
 * Shows the list of the best scores and the player's own place. Once a list is requested, Update
 * starts GetRankingInfo, which takes the kept list while it is fresh and otherwise asks the
 * leaderboard. ShowRows fills the rows; if the player isn't among them, GetMyRanking looks for his
 * place and ShowMine shows it. The settings keep the entries, the player's rank and the times of
 * both answers. A run has to finish in End, or Update would start no other.
 */
#include "frontend/WindowRanking.h"

#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/WindowMessageBox.h"
#include "frontend/Window_RankingInputName.h"
#include "gamedata/GameDataManager.h"
#include "persistence/HiScores.h"
#include "runstate/RunHost.h"
#include "screens/WindowScore.h"

// This is both the number of scores asked for and the number of entries kept in the settings, so
// reading and writing share one bound.
static constexpr int kListed = 50;

static std::string TextOf(const char* key) { return GameDataManager::Instance().GetText(key); }
static std::string KeyOfEntry(int rank) { return "temp_ranking_" + ToText(rank); }

// ---- a row -------------------------------------------------------------------------------------------------------

// The player's, until he has registered his score
static std::string NameBefore()
{
    const std::string offered = Window_RankingInputName::OfferedName();
    return offered.empty() ? TextOf("text_ranking_you") : offered;
}

void UIRankingElement::ShowData(int rank, const RankingData& shown)
{
    // The row keeps its own copy, since OnClick_Detail needs the entry later, when the window's
    // list may have changed.
    data = shown;
    const bool isMine = data.userID == HiScores::GetUserID();
    const Colour colour = isMine ? userScoreColor : defaultColor;
    label_RankAndName->SetMarkup(false); // names come from strangers
    // Only the player's own entry gets a substitute for a missing name; the empty name of another
    // stays empty.
    label_RankAndName->SetText(ToText(rank) + ". " + (isMine && data.name.empty() ? NameBefore() : data.name));
    label_RankAndName->SetInk(colour);
    label_Score->SetText(ToText(data.score));
    label_Score->SetInk(colour);
    label_AddText->SetText(data.GetAddText());
    object->SetActive(true);
}

void UIRankingElement::OnClick_Detail()
{
    PlayClickSound();
    if (WindowScore::sInstance)
        WindowScore::sInstance->Show(data);
}

void UIRankingElement::Describe(TypeBuilder<UIRankingElement>& type)
{
    FIELDS(type, label_RankAndName, label_Score, label_AddText, defaultColor, userScoreColor);
    HANDLERS(type, OnClick_Detail);
}

// ---- the window --------------------------------------------------------------------------------------------------

void WindowRanking::OnStart()
{
    for (UIRankingElement* row : rankingElementList)
        row->object->SetActive(false);
    toggle_FirstGroup->object->SetActive(false);
}

void WindowRanking::Show()
{
    toggle_FirstGroup->Set(false, false);
    label_Info->SetText("");
    label_Info2->SetText("");
    HideMine();
    object->SetActive(true);
    // A score that isn't registered yet goes through the registration first, and the list isn't
    // requested from here.
    if (HiScores::GetRegisterHiScore())
        RequestGetRanking();
    else
        Window_RankingInputName::CheckAndRegsiterRanking();
}

void WindowRanking::Hide()
{
    PlayClickSound();
    object->SetActive(false);
    // The run is ended by hand, so that the next Show isn't held up by it. The raised number then
    // makes an answer that is still under way fail the test in Expect.
    End();
    ++request;
}

bool WindowRanking::OnBackKey()
{
    Hide();
    return true;
}

// Without a list, as after a load that failed, it is fetched once more.
void WindowRanking::OnClick_ToggleFirstGroup()
{
    if (list.empty())
        RequestGetRanking();
    else
        ShowRows();
}

void WindowRanking::Update()
{
    // A request made during a run isn't lost: the flag stays set until GetRankingInfo clears it.
    if (requestGetRanking && !processinGetRanking)
        GetRankingInfo();
}

template <class Answer>
auto WindowRanking::Expect(Answer answer)
{
    // Each request gets its own number, and an answer counts only while that number is the latest.
    // A callback made as 4 does nothing once a newer request or Hide has raised the count to 5.
    return [window = Ref(this), mine = ++request, answer](const auto& result) {
        if (window && window->request == mine)
            answer(*window, result);
    };
}

void WindowRanking::End()
{
    processinGetRanking = false;
    toggle_FirstGroup->object->SetActive(true);
}

void WindowRanking::Fail()
{
    label_Info->SetText(TextOf("text_fail_getranking"));
    End();
}

void WindowRanking::HideMine()
{
    for (Component* shown : std::initializer_list<Component*>{label_OnlyLocalScore, label_NoScore, myRankingElement})
        shown->object->SetActive(false);
}

// ---- the list of the best ----------------------------------------------------------------------------------------

// A clock that was set back makes the answer old, too.
static bool IsFresh(const char* key, int period)
{
    const std::string text = GameSettings().GetText(key);
    // A stamp that can't be read as a number counts as time 0.
    const std::int64_t age = ScoreClock() - Data(text).Integer().value_or(0);
    // A period of 0 or a missing stamp means old. With a period of 60, an age of 60 is still fresh
    // and 61 isn't.
    return period != 0 && !text.empty() && age >= 0 && age <= period;
}
static void Stamp(const char* key) { GameSettings().SetText(key, ToText(ScoreClock())); }

static std::vector<RankingData> KeptList()
{
    std::vector<RankingData> list;
    // Empty entries are skipped, so a list shorter than the bound comes back at its own length.
    for (int rank = 1; rank <= kListed; ++rank)
        if (const std::string json = GameSettings().GetText(KeyOfEntry(rank)); !json.empty())
            list.push_back(RankingData::FromJson(json));
    return list;
}

void WindowRanking::GetRankingInfo()
{
    requestGetRanking = false;
    processinGetRanking = true;
    toggle_FirstGroup->object->SetActive(false);
    HideMine();
    // The tables may set the period. It is clamped before the cast so that it fits an int; without
    // a number the former value stays. A 0 makes every answer old, so each run asks again.
    if (const auto period = Data(GameDataManager::Instance().GetText("check_ranking_period", true)).Integer())
        minSecound = static_cast<int>(std::clamp<std::int64_t>(*period, 0, 1 << 30));
    if (IsFresh("rankingGetTime_ver2", minSecound))
    {
        list = KeptList();
        return ShowRows();
    }
    // The list is emptied before the request, so that after a failure OnClick_ToggleFirstGroup
    // finds none and asks once more.
    list.clear();
    for (UIRankingElement* row : rankingElementList)
        row->object->SetActive(false);
    label_Info->SetText(Format(TextOf("text_getranking"), minSecound));
    Leaderboard().LowestFirst = false;
    Leaderboard().SetScoresToRetrieve(kListed);
    Leaderboard().RefreshScores(Expect([](WindowRanking& window, const auto& scores) {
        if (scores)
            window.UpdateScoreDisplay(*scores);
        else
            window.Fail();
    }));
}

void WindowRanking::UpdateScoreDisplay(const LeaderboardController::TopScores& scores)
{
    list.clear();
    for (const UserScore& score : scores)
    {
        if (score.UserID == HiScores::GetUserID() && score.Score > HiScores::GetHiScore())
        {
            HiScores::ProcessHiScore(score); // it was reached with another copy of the game
            HiScores::SetRegisterHiScore(true);
        }
        // Skipped entries drop out before ranks are given, so the others close up: if the second
        // of three is skipped, the third gets rank 2.
        if (RankingData data = score.ToRankingData(); !data.skipTopRank())
            list.push_back(std::move(data));
    }
    // All entries are gone through, not just the new ones. With 12 scores, 1 to 12 are written and
    // 13 to 50 deleted, or KeptList would append rows of an older, longer list.
    for (int rank = 1; rank <= kListed; ++rank)
        if (rank <= static_cast<int>(list.size()))
            GameSettings().SetText(KeyOfEntry(rank), list[static_cast<std::size_t>(rank - 1)].ToJson());
        else
            GameSettings().Delete(KeyOfEntry(rank));
    // The stamp follows the entries, so that it vouches only for a list that has been written.
    Stamp("rankingGetTime_ver2");
    ShowRows();
}

void WindowRanking::ShowRows()
{
    constexpr std::size_t kInSight = 10;
    HideMine();
    std::size_t shown = 0;
    bool isListed = false;
    for (std::size_t i = 0; i < list.size(); ++i)
    {
        // The rank is the place in the whole list, so with the toggle on the visible rows may be
        // numbered 1, 4 and 7.
        const int rank = static_cast<int>(i) + 1;
        // Only the player's first entry counts; a later one doesn't overwrite the stored rank.
        const bool isMine = !isListed && list[i].userID == HiScores::GetUserID();
        const bool passes = !toggle_FirstGroup->Value() || list[i].firstGroup();
        if (isMine)
        {
            GameSettings().SetInt("myranking", rank);
            isListed = true;
            // The player's entry gets the separate row too when the toggle filters it out or ten
            // rows already stand before it. As the eleventh it can thus appear in both places.
            if (!passes || shown >= kInSight)
                myRankingElement->ShowData(rank, list[i]);
        }
        if (passes && shown < rankingElementList.size())
            rankingElementList[shown++]->ShowData(rank, list[i]);
    }
    for (; shown < rankingElementList.size(); ++shown)
        rankingElementList[shown]->object->SetActive(false);
    // End isn't called on this way: the run goes on and finishes in ShowMine.
    if (!isListed)
        return GetMyRanking();
    label_Info->SetText("");
    label_Info2->SetText(Format(TextOf("text_complete_getranking"), minSecound));
    End();
}

// ---- the own place -----------------------------------------------------------------------------------------------

void WindowRanking::GetMyRanking()
{
    // The flag is set again because the toggle can lead here through ShowRows, without
    // GetRankingInfo.
    processinGetRanking = true;
    if (IsFresh("myRankingGetTime_ver2", minSecound))
        return ShowMine();
    label_Info->SetText("");
    label_Info2->SetText(TextOf("text_getmyranking"));
    // Without a score of his own the player is asked about with no value, not with a number that
    // would look like a score.
    const std::optional<int> best = HiScores::NoHasHiScore() ? std::nullopt : std::optional(HiScores::GetHiScore());
    Leaderboard().GetMyRank(HiScores::GetUserID(), best,
                            Expect([](WindowRanking& window, const auto& info) { window.UpdateMyRank(info); }));
}

void WindowRanking::UpdateMyRank(const std::optional<MyRankInfo>& info)
{
    if (!info) // that tells nothing about who is registered
    {
        // The rank is dropped but no stamp is written, so the next run asks again. ShowMine then
        // finds no rank and shows the local score, if there is one.
        GameSettings().Delete("myranking");
        return ShowMine();
    }
    const bool isKnown = info->userid == HiScores::GetUserID();
    Stamp("myRankingGetTime_ver2");
    // The ranking holds a lower score than this device, so its rank doesn't belong to the best
    // one. Clearing the registration makes the next Show offer it again.
    if (isKnown && info->score < HiScores::GetHiScore())
    {
        GameSettings().Delete("myranking");
        HiScores::SetRegisterHiScore(false);
        return ShowMine();
    }
    // The index counts from 0 and ranks from 1, so index 0 is stored as 1.
    GameSettings().SetInt("myranking", info->idx + 1);
    // A lower score has already been dealt with, so a difference here means that the ranking's is
    // higher.
    if (isKnown && info->score != HiScores::GetHiScore())
        return GetMyRankingDetail(info->score);
    ShowMine();
}

// The ranking knows a better journey of this player than this device does.
void WindowRanking::GetMyRankingDetail(int score)
{
    Leaderboard().GetMyScoreDetail(HiScores::GetUserID(), score, Expect([](WindowRanking& window, const auto& found) {
                                       // Only a detail that was found and fits is kept; ShowMine
                                       // follows in either case, since it ends the run.
                                       if (found && found->FitsHere())
                                       {
                                           HiScores::Keep(found->ToRankingData());
                                           HiScores::SetRegisterHiScore(true);
                                       }
                                       window.ShowMine();
                                   }));
}

void WindowRanking::ShowMine()
{
    constexpr int kNoRank = -1;
    // The default stands for a rank that was never stored or was deleted by UpdateMyRank.
    const int rank = GameSettings().GetInt("myranking", kNoRank);
    const auto best = HiScores::GetCurrentHiscoreData();
    HideMine();
    label_Info->SetText("");
    if (!best || HiScores::NoHasHiScore())
        TellOfMine(*label_NoScore, TextOf("text_nohiscore"));
    else if (rank == kNoRank)
        TellOfMine(*label_OnlyLocalScore, Format(TextOf("text_norankserver_highscore"), HiScores::GetHiScore()));
    else
        myRankingElement->ShowData(rank, *best);
    label_Info2->SetText(Format(TextOf("text_complete_getranking"), minSecound));
    End();
}

// Below the rows; without any, in the middle.
void WindowRanking::TellOfMine(Label& label, const std::string& words)
{
    // The first row tells whether there are any, so ShowRows must have set the rows before.
    const bool hasRows = rankingElementList.front()->object->IsActiveSelf();
    // This is the height of label_Info as seen from the label's parent: with 0 for label_Info and
    // -200 for the parent it gives 200.
    const float middle = label_Info->object->LocalPosition().y - label.object->Parent()->LocalPosition().y;
    label.object->SetLocalY(hasRows ? 0 : middle);
    label.SetText(words);
    label.object->SetActive(true);
}

void WindowRanking::OnClick_Detail()
{
    PlayClickSound();
    const auto best = HiScores::GetCurrentHiscoreData();
    if (!best)
        WindowMessageBox::sInstance->Show(TextOf("text_noplaydata"));
    else if (WindowScore::sInstance)
        WindowScore::sInstance->Show(*best);
}

void WindowRanking::Describe(TypeBuilder<WindowRanking>& type)
{
    FIELDS(type, label_OnlyLocalScore, label_NoScore, label_Info, label_Info2, toggle_FirstGroup, rankingElementList,
           myRankingElement);
    HANDLERS(type, Hide, OnClick_ToggleFirstGroup, OnClick_Detail);
}
