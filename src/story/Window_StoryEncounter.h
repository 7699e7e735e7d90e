#pragma once

#include "engine/core/Tween.h"
#include "framework/BaseWindow.h"
#include "story/StoryButtons.h"
#include "story/StoryCommands.h"
#include "story/StoryOpening.h"
#include "story/StoryPage.h"
#include "story/StoryScene.h"
#include "story/StoryTeller.h"
#include "story/StoryView.h"

#include <algorithm>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct PlayData_Reward;
struct SavedAllData;
struct Saved_Window_StoryEncounter;

// Shows a story passage by passage, with what can be chosen, and tells the journey how it went on. It is there as long
// as the game's scene.
class Window_StoryEncounter : public BaseWindow<Window_StoryEncounter>, public StoryScene, public StoryView
{
public:
    void Show(const std::string& knot, const StoryOpening& opening);
    void Show_Text(const std::string& text, const StoryOpening& opening); // a text instead of a story
    void Show_Dev(const std::string& knot);
    void DevInitInk();                                        // as before the first story
    void ShowViewOnly(const std::string& knot, float fiTime); // beside a battle: its end is nobody's business
    void ShowViewReward(std::shared_ptr<PlayData_Reward> reward);

    // Runs stories that have nothing to read, one after the other. The first that has, or that is none; empty: the last
    // one asked for nothing more.
    std::string FastPlay(const std::string& knot);
    void EndStoryEncounter();
    void RequestStoryEncounter_End(); // what it waited for is over

    void InitInk() { teller.InitInk(); }
    bool HasStoryEncounter(std::string_view knot) const { return teller.HasStoryEncounter(knot); }
    std::vector<std::string> Knots() const { return teller.Knots(); }
    bool UserHasSelectUnit(std::string_view key) const { return commands.selections.UserHasSelectUnit(key); }
    bool IsWaitViewButtonAndNextKnot_Time() const { return commands.passage.waitViewButtonAndNextKnot_Time > 0; }

    void ResetRun(); // another journey begins: nothing of the last one is left
    Saved_Window_StoryEncounter GetSavedData(SavedAllData* file) const; // the file gets the soldiers it refers to
    void SetSavedData(const Saved_Window_StoryEncounter& data);

    bool IsOverMap() const { return viewMapScreen; }

    std::vector<std::size_t> OpenChoices() const { return buttons.Open(); }
    int PriceOf(std::size_t choice) const; // all that it takes together
    void OnClickButton(std::size_t button);
    void onClickButton1() { OnClickButton(0); }
    void onClickButton2() { OnClickButton(1); }
    void onClickButton3() { OnClickButton(2); }
    void onClickButton4() { OnClickButton(3); }

    void OnCreate() override;
    void OnStart() override;
    void Update() override;
    void OnDisable() override;
    void OnDestroy() override;
    static constexpr bool kHoldsBattle = true;
    static void Describe(TypeBuilder<Window_StoryEncounter>& type);

    // What stories ask of it
    ResultAllGood* Result() override { return resultAllGood; }
    void ViewMapScreen(bool view) override;
    void ViewUnitAbility(std::string_view unitID) override;
    void ViewUnitListPopup() override;
    void SetTextBGColor(Colour colour) override;
    void SetBGColor(Colour colour) override;
    void SetFontSize(int content, int buttons) override;
    void SetFontSpacningX(int spacing) override;
    void SetFontSpacningY(int spacing) override;
    void SetTextPos(int x, int y, std::string_view pivot) override { page.SetTextPos(x, y, pivot); }
    void SetTextScroll(int charsPerSec, float fadeInTime, float delayOnNewLine) override;
    void SetTextLineScroll(float fadeInTime, float delayOnNewLine) override;
    void FIStoryWindow(float fiTime, float delayFITime) override;
    void FIStoryWindow_NextKnot(float fiTime, float delayFITime) override;

private:
    enum class Use { Encounter, ViewOnly, Reward };
    enum class Telling { Begun, Shown, Read, HandedBack }; // read: the player has clicked

    // Opening and handing back
    bool requestEndStoryEncounter() const { return telling == Telling::HandedBack; }
    bool IsHeldBack() const { return reserve_RequestStartStoryEncounter.has_value(); }
    void ComeTo(Telling stage) { telling = std::max(telling, stage); }
    void Open(Use use, const StoryOpening& opening);
    void TakeReservedFade(StoryOpening& opening);
    bool WaitBehindNotices(const std::string& knot);
    void ShowBattleNotes();
    void HandBack();
    bool BeginAnewIfAsked(); // true: the stories have forgotten what was told
    void GoOn();
    void KeepBattleRewards() const;          // that the story has registered
    bool BreakLoop(const std::string& knot); // of stories without a word; false: there is none
    void Close();

    // A passage
    void PlayKnot(const std::string& knot);
    void Play(const StoryTeller::Passage& told);
    std::string CarryOutTags(const StoryTeller::Passage& told);
    bool ShowChoices(const std::string& text);
    void ShowChoice(const StoryChoice& choice);
    void WaitForButtons();
    void WaitForNextKnot();
    void FadeOutMarch(float seconds);
    void ShowTheme();
    void Reveal();
    void PlayAfterWait(const std::string& knot);
    std::string ShownText() const;
    static void LogPassage(const StoryTeller::Passage& told, const std::string& shown);
    void CancelWhatIsDue();

    // A click
    Routine coOnClickButton(std::size_t button);
    void processOnClickButton(std::size_t button);

    Routine coViewUnitAbility(std::string unitID);
    Routine coMakeWayForBand();
    void HideUnitAbility();

    StoryCommands commands{*this};
    StoryTeller teller{commands};
    StoryPage page{*this};
    StoryButtons buttons{*this};
    std::vector<ChoiceData> choiceDataList; // of the buttons; empty for the one that only goes on

    Use use = Use::Encounter;
    std::shared_ptr<PlayData_Reward> rewardModeData;
    StoryOpening opened;
    Telling telling = Telling::HandedBack; // how far it has come
    bool viewMapScreen = false;            // the map lies under it
    bool showsUnit = false;                // the panel of a soldier, also while it waits for the fade
    RoutineHandle unitAbility, click;

    float fiTime = 0, delayFITime = 0;
    std::optional<StoryOpening> reserve; // the fade of the next showing, as a story wants it

    // While a notice shows or the party has no room, it waits with this knot, or with its end: then it's empty.
    std::optional<std::string> reserve_RequestStartStoryEncounter;
    bool waitNotEmptyStoryEncounterForNotice = false; // the outcome of a battle is told before any notice

    std::vector<std::string> wordless; // knots that passed unseen since anything was shown
};
