#pragma once

#include "engine/core/Type.h"

#include <optional>
#include <string>
#include <vector>

class Label;
class LobbyBackdrop;
class LobbyStartGameModeSelect;
class LobbyStartGameModeSelect_Hard;
class LobbyStartHard;
class Panel;

// The title, with the ways into a journey. It is active exactly while no journey is on the screen.
class Lobby : public Component
{
public:
    using Modes = std::vector<std::string>; // ids

    static inline Lobby* Instance = nullptr; // null while its scene isn't loaded

    void Show(bool gotoSelectMode, std::optional<bool> hard, std::optional<bool> easy);
    void ShowAndContinue(); // the saved journey, after a restart for memory's sake
    void OnChangeLanguage();
    void RefreshRanking();
    void RefreshProgress();

    void OnClick_GameStart(Modes modeList); // a new journey
    void Start_Normal(Modes picked);        // to the choice of game modes; a saved journey is given up first
    void Start_Easy(Modes picked);
    void Start_Hard(Modes picked); // for those who own enough modes

    // Buttons
    void OnClick_Start();
    void OnClick_Top();
    void OnClick_Continue();
    void OnClick_Tutorial();
    void OnClick_Config();
    void OnClick_Ranking();
    void OnClick_MainAchievement();
    void OnClick_VerDesc();
    void OnClick_Start_Normal() { Start_Normal({}); }
    void OnClick_Start_Easy() { Start_Easy({}); }
    void OnClick_Start_Hard() { Start_Hard({}); }
    void OnClickButton_PlaySound();

    static constexpr int kStartOrder = StartOrder::lobby;
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;
    bool OnBackKey() override;
    static void Describe(TypeBuilder<Lobby>& type);

    LobbyBackdrop* backdrop = nullptr;
    Panel *mainPanel = nullptr, *panel_Top = nullptr, *panel_Start = nullptr;
    LobbyStartGameModeSelect *panel_GameModeSelect_Normal = nullptr, *panel_GameModeSelect_Easy = nullptr;
    LobbyStartGameModeSelect_Hard* panel_GameModeSelect_Hard = nullptr;
    LobbyStartHard* panel_Start_Hard = nullptr;
    Panel* blackScreenFIO = nullptr; // over everything; it outlasts the lobby by a moment
    Label *label_Ver = nullptr, *label_BuildVer = nullptr, *label_RankingText = nullptr;
    std::vector<Label*> label_ProgressList;
    Object* button_Debug_DeleteScore = nullptr; // with more for developers

    bool RequestEasyMode = false, RequestHardMode = false; // the road that is being chosen for

private:
    std::vector<Object*> Panels() const;
    void ShowPanel(const Component* shown); // alone; null: none
    void OpenFirstPanel(bool gotoSelectMode);
    void GiveUpSavedJourney(std::function<void()> then);

    // What is told when the lobby comes (Lobby_Show.cpp)
    Routine coShow(bool gotoSelectMode);
    Routine coFirstShow(bool gotoSelectMode);
    Routine coShowAgain(bool gotoSelectMode);
    Routine coAskAtFirst();
    Routine coMeasureGraphics();
    Routine coTellNews();
    static void ReadNewestData();
    static void ShowJourney(bool isShown); // behind the lobby: what nobody sees costs time, too
    static void PlayMusic();

    // The way into a journey (Lobby_Start.cpp)
    bool BeginToLeave();
    static bool ContinueSavedJourney();
    Routine coGameStart(Modes modeList);
    Routine coGameLoadAndStart();
    Routine coShowAndContinue();
    Routine coDarken();
    Routine coEnterJourney();
    void StayHere();
    void Cover(float alpha, float seconds = 0.5f, float delay = 0); // with the night

    bool firstShow = true;
    bool isLeaving = false;             // a journey begins: no second one
    bool skipNoClearNormalMode = false; // the player was warned of the hard road
};
