#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"
#include "engine/core/OrderedMap.h"
#include "engine/core/Tween.h"
#include "frontend/TutorialPages.h"

#include <map>
#include <set>
#include <string>
#include <vector>

class Panel;
class Sprite;
class TutorialPageView;
enum class eTutorialEvent;
template <class T>
class TypeBuilder;

// The tutorial: pages laid over the battle and the camp. A page is turned by what it waits for, by a touch or by time;
// whoever does something else first is led on all the same. The game around reads of it what stands in Tutorial().
// Its battles (part A) and its first camp belong to one journey, the rest comes in whatever journeys follow.
class TutorialManager : public Component
{
public:
    static inline TutorialManager* Instance = nullptr; // null while its scene isn't loaded

    static bool CheckViewTutorial();    // the player knows the way: he may choose his journey
    void SetTutorialMode(bool on);      // begins anew, or ends at once whatever is shown
    void Heed(eTutorialEvent event);    // of the journey
    void Heed(eResume_Condition event); // turns the page that waits for it
    void OnClick_AnyScreen();
    void OnClick_BesideLight(); // into the darkness: who insists is let go

    // For the battle. Nothing is shown while the tutorial is off.
    void ShowTutorial(bool show);
    void ShowTutorial_IgnoreCheck(bool show);
    void SetAlpha(float alpha);
    void SetBlackScreen_TutorialA_InBattle(bool shown, float alpha);
    void ProcessTutorialB();                      // after a battle
    void CancelBattleTutorial();                  // the player skips its battles
    bool ProcessFail(const std::string& stageID); // true: the lost battle comes again
    bool CheckWIN();                              // true: the last words are read, until Tutorial().WaitEndGame is over
    void CheckFail();                             // nothing more is said in this battle

    void OnCreate() override;
    void OnStart() override;
    void Update() override;
    void OnDestroy() override;
    static void Describe(TypeBuilder<TutorialManager>& type);

    Panel* overlay = nullptr; // all that is shown but the darkness at the end of a battle
    TutorialPageView* page = nullptr;
    Object *buttonNextPage = nullptr, *buttonNextPage2 = nullptr; // the second from part B on
    Object *blackScreen_TutorialA = nullptr, *blackScreen_TutorialA2 = nullptr, *blackScreen_TutorialA3 = nullptr;
    std::vector<Object*> lights;                // on them, where the one behind the call of the reserves would end
    Object* blackScreen_WaitViewTime = nullptr; // over a page that a touch turns: the last touch was not for it
    Sprite* blackScreen_TutorialA_InBattle = nullptr;
    float waitViewTime = 0.4f; // real seconds
    bool ChangeColor = false;  // of all its widgets, to these
    Colour TutorialShapeColor, TutorialTextColor;

private:
    using enum TutorialState::Stage;

    // The parts, each when its time has come
    void BeginLessons();
    void ProcessRemainTutorial(); // what was not seen in earlier journeys
    void ProcessTutorialA();
    void EndTutorialA();
    void ProcessTutorial0();
    bool TellsOfForge(); // true: it does now
    void ProcessTutorialC();
    void ProcessFirstFight();
    void ProcessTutorialD();
    void EndBattle();
    static bool HasShot();         // thunder, now or earlier
    static bool HasCalledPeople(); // the same

    // The pages
    void Open(const TutorialPageList& list);
    void NextPage();
    void LetGo();
    void TurnPage();
    static bool IsKnown(const TutorialSheet& page);
    bool IsUntrue(const TutorialSheet& page) const; // of a charge that there is not, or an order that was given
    static bool IsLeftOut(const TutorialSheet& page);
    void ShowPage(std::size_t place);
    void EndList();
    void NoteEnd(const TutorialPageList& ended);
    void Close();
    bool IsOfCamp() const;
    bool HasToWait() const;
    void HoldTime(bool hold);
    static void RefreshPauseButton(); // of the battle: a page may put another one in its place
    void ShowBlackScreens(bool first, bool others);
    void Recolour();

    TutorialPages pages;
    std::set<std::string> heard;                          // what pages have said since the game began
    const TutorialPageList* currentToturalList = nullptr; // null: no page is shown
    std::size_t place = 0;                                // of the page in it
    float time = 0;                                       // real seconds that the page has been shown
    int touchesBeside = 0;                                // its light
    bool waitDelay = false;                               // it is about to be turned
    bool isOverdue = false;                               // what it waited for hasn't happened
    bool holdsTime = false;                               // the game stands still for it
    TweenHandle turning, fading;

    int played_TutorialAIdx = 0;           // the next step of part A: its battles, its end
    OrderedMap<std::string, int> supplies; // potions and arrows: what practice takes is given back
    bool isLesson = false;                 // the battle is one of part A, or is lost and comes again
    bool comesAgain = false;               // the next battle is the one that was lost
    bool endBattle = false;                // one since part B
};
