#pragma once

#include "engine/core/Component.h"
#include "screens/TipPictures.h"

#include <string>
#include <string_view>
#include <vector>

class Figure;
class Label;
template <class T>
class TypeBuilder;

// The end of a lost run: how far it came, the party as it was, what it opened, and something to learn from it. Whoever
// leaves sees that once more, alone.
class GameOverScreen : public Component, public TipPictures
{
public:
    // One of the tips is shown: a key of those with a picture, or a text. The run ended in a battle, or else on the
    // road, because the band left all of its own lying.
    void Show(const std::vector<std::string>& tipList, bool leftAllLying = false);

    void OnClick_SetSelectMode(); // a new run
    void OnClick_SetMainMenu();
    void OnClick_SkipTip();
    void OnClick_GameMode(Object& sender);
    void OnClick_Score(); // line by line

    void Update() override;
    static void Describe(TypeBuilder<GameOverScreen>& type);

    Label *label_NewMode = nullptr, *label_Chapter = nullptr, *label_Journey = nullptr, *label_Score = nullptr;
    Label *label_Tip = nullptr, *label_Tip2 = nullptr; // without a picture, and below one
    std::vector<Label*> label_Tip2a_List;              // show the text of label_Tip2
    std::vector<Object*> sprite_NewModeList;           // from left to right, below one parent
    std::vector<Object*> texture_tip2list;             // of great foes, each named after its tip
    std::vector<Figure*> marchUnit;                    // the party, from the front to the back, below one parent
    std::vector<Figure*> moonlit;                      // the same behind it: its edge
    Object *tipBG = nullptr, *tipSkipButton = nullptr, *tipSkipButton2 = nullptr;

    std::string imageTip, tipText; // the tip's key if it has a picture, and its text
    std::vector<std::string> newModeIDList;
    float tipRemainTime = -1;         // seconds until the screen is left; 0 or less: it isn't being left
    bool gotoSelectMode = false;      // for a new run, else for the main menu
    float time1 = 0.5f, time2 = 3.5f; // until the tip can be skipped, and until it ends

private:
    void ShowParty();
    void ShowModeAndScore();
    void ShowJourney(bool leftAllLying);
    void ShowTip(const std::string& tip);
    void ShowPictures(std::string_view tip);
    bool RefreshGameoverAndNewModeInfo(); // false: the run has opened no game mode
    void Leave(bool toSelectMode);
    void ViewTip();
};
