#pragma once

#include "framework/BaseWindow.h"
#include "persistence/LeaderboardController.h"

#include <vector>

class Label;
class Toggle;

// One journey in the ranking; a tap shows it in detail.
class UIRankingElement : public Component
{
public:
    void ShowData(int rank, const RankingData& data);
    void OnClick_Detail();
    static void Describe(TypeBuilder<UIRankingElement>& type);

    Label *label_RankAndName = nullptr, *label_Score = nullptr, *label_AddText = nullptr;
    Colour defaultColor, userScoreColor; // of others, and of this player
    RankingData data;
};

// The best journeys of all players, and the own one. It asks the ranking at most once in a while and keeps the answer.
class WindowRanking : public BaseWindow<WindowRanking>
{
public:
    void Show();
    void Hide();
    void RequestGetRanking() { requestGetRanking = true; } // as soon as nothing is being loaded
    void OnClick_ToggleFirstGroup();
    void OnClick_Detail();
    void OnStart() override;
    void Update() override;
    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowRanking>& type);

    Label *label_OnlyLocalScore = nullptr, *label_NoScore = nullptr; // instead of the own row
    Label *label_Info = nullptr, *label_Info2 = nullptr;
    Toggle* toggle_FirstGroup = nullptr;
    std::vector<UIRankingElement*> rankingElementList;
    UIRankingElement* myRankingElement = nullptr;

private:
    void GetRankingInfo();
    void UpdateScoreDisplay(const LeaderboardController::TopScores& scores);
    void ShowRows(); // of the kept list; the own row if it isn't among them
    void GetMyRanking();
    void UpdateMyRank(const std::optional<MyRankInfo>& info);
    void GetMyRankingDetail(int score);
    void ShowMine();
    void TellOfMine(Label& label, const std::string& words);
    void Fail();
    void End();
    void HideMine();
    template <class Answer>
    auto Expect(Answer answer); // drops what comes after the window was closed

    int minSecound = 3600; // between two questions to the ranking
    bool requestGetRanking = false, processinGetRanking = false;
    int request = 0; // the newest one
    std::vector<RankingData> list;
};
