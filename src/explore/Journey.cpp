#include "explore/Journey.h"

#include "analytics/JourneyEvents.h"
#include "analytics/PlayTime.h"
#include "area/PlayData_Area.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/core/Tween.h"
#include "engine/core/Type.h"
#include "explore/BattleReturn.h"
#include "explore/Camp.h"
#include "explore/Chapters.h"
#include "explore/EncounterPlay.h"
#include "explore/ExploreMenus.h"
#include "explore/ExploreScreen.h"
#include "explore/JourneyMusic.h"
#include "explore/MoveQuestions.h"
#include "explore/Rewards.h"
#include "explore/RunEnd.h"
#include "explore/SiteEnd.h"
#include "explore/SiteMove.h"
#include "explore/Staging.h"
#include "runstate/ExploreState.h"
#include "runstate/PhaseNames.h"
#include "runstate/RunData.h"
#include "runstate/RunHost.h"
#include "runstate/ToldLately.h"
#include "runstate/UserDataManager.h"
#include "screens/Notices.h"
#include "screens/resources/ResourceDisplay.h"

struct JourneyParts
{
    JourneyParts(Journey& journey, ExploreScene* scene)
        : screen(scene), menus(scene), chapters(journey), questions(journey), move(journey), encounters(journey),
          siteEnd(journey), battle(journey), rewards(journey), camp(journey), end(journey)
    {}

    ExploreScreen screen;
    ExploreMenus menus;
    Chapters chapters;
    MoveQuestions questions;
    SiteMove move;
    EncounterPlay encounters;
    SiteEnd siteEnd;
    BattleReturn battle;
    Rewards rewards;
    Camp camp;
    RunEnd end;
};

bool IsAtRunsFirstSite()
{
    const PlayData_SiteInArea* site = Explore().currentSite;
    return ReadRun()->chapter == 1 && site && !site->prevSite;
}

Journey::Journey() = default;
Journey::~Journey() = default;

Journey& Journey::Begin(EncounterHost& host, ExploreScene* scene)
{
    End();
    Journey& journey = Object::Create("Journey")->Add<Journey>();
    journey.host = &host;
    journey.parts = std::make_unique<JourneyParts>(journey, scene);
    journey.object->Add<Notices>();
    journey.object->Add<JourneyMusic>();
    ResourceDisplay::BeginJourney();
    return journey;
}

void Journey::End()
{
    if (!sInstance)
        return;
    Object& gone = *sInstance->object;
    gone.SetActive(false);
    CancelTweens(&gone);
    gone.Destroy();
    sInstance = nullptr;
}

void Journey::Enter(Phase phase)
{
    Explore().phase = phase;
    ++leaders;
    leading.Stop();
}

void Journey::Jump()
{
    if (Explore().phase != Phase::March)
        Explore().phase = Phase::Site;
}

void Journey::Plays(Playing what) { Explore().playing = what; }
void Journey::Plays(Playing what, std::string_view encounter)
{
    Explore().playing = what;
    Explore().encounter = encounter;
}

void Journey::Lead(Routine routine)
{
    leading.Stop();
    const int mine = ++leaders;
    RoutineHandle started = StartRoutine(std::move(routine));
    if (mine == leaders)
        leading = started;
    else
        started.Stop(); // its first segment has given the lead to another
}

void Journey::CountTimeAnew()
{
    Explore().chapterPlayTime = 0;
    if (ReadRun()->chapter <= 1)
        Explore().gamePlayTime = 0;
}

void Journey::Refuse(std::string_view what) const
{
    LogWarning(Format("{0} came at the wrong moment: the journey is in phase {1}, and {2} plays", what,
                      NameOf(Explore().phase), NameOf(Explore().playing)));
}

bool Journey::IsStuck() const
{
    const ExploreState& state = Explore();
    return state.playing == Playing::Nothing && leading.IsDone() && state.phase != Phase::Orders &&
           state.phase != Phase::Over && (state.phase != Phase::ChapterStart || state.firstMoveIsDue);
}

ExploreScreen& Journey::Screen() const { return parts->screen; }

bool Journey::StartRun()
{
    if (Run().GetTagCount("TUTORIAL") <= 0) // another journey may go on after the lessons
        ToldLately::BeginJourney();
    RunHostNow().TutorialEvent(eTutorialEvent::RunStarts);
    return parts->chapters.StartRun();
}

// What was to come still comes: the first move of a chapter, the rest of a site.
void Journey::Continue()
{
    RunHostNow().TutorialEvent(eTutorialEvent::RunStarts);
    const Phase saved = Explore().phase;
    Enter(saved);
    if (saved == Phase::ChapterStart)
        parts->chapters.WaitForFirstMove(false);
    else if (saved == Phase::Site)
    {
        Staging::ShowAgain();
        Arrive();
    }
    else
    {
        Screen().ShowCamp();
        Staging::ShowPlace(true);
        Screen().FadeInCamp();
        parts->camp.TeachAgain();
    }
}

bool Journey::StartChapter(std::string_view chapter, std::string_view area, bool skipEncounter)
{
    return parts->chapters.StartChapter(chapter, area, skipEncounter);
}
bool Journey::MoveChapter(std::string_view chapter, std::string_view area, bool skipEncounter)
{
    return parts->chapters.MoveChapter(chapter, area, skipEncounter);
}
bool Journey::NextChapter(std::string_view chapter) { return parts->chapters.NextChapter(chapter); }
bool Journey::EndChapter(bool skipStory) { return parts->chapters.EndChapter(skipStory); }
void Journey::MakeFirstMove() { parts->chapters.MakeFirstMove(); }

void Journey::OnclickMenu_Map() { parts->menus.OnclickMenu_Map(); }

// A move or, where no way leads on, the end of the chapter. The last story of a chapter asks for that itself.
void Journey::OnClickNext(bool skipEndSiteStoryEncounter)
{
    const ExploreState& state = Explore();
    const bool isLastSite = state.currentSite && !state.currentSite->nextSite;
    const bool isAtSite = state.phase == Phase::Site || state.phase == Phase::Visit;
    const bool mayEnd = state.phase == Phase::Orders || (skipEndSiteStoryEncounter && isAtSite);
    if (!isLastSite)
        parts->questions.Ask();
    else if (!mayEnd)
        Refuse("OnClickNext");
    else if (!EndChapter(skipEndSiteStoryEncounter))
        OnclickMenu_Map(); // there is no next one
}
void Journey::ProcessMoveSite() { parts->questions.ProcessMoveSite(); }
void Journey::MoveSite(PlayData_SiteInArea& site, MarchOrder order) { parts->move.MoveSite(site, order); }
void Journey::GoToSite(PlayData_SiteInArea& site, std::string_view linkEncounterID, std::string_view changeEncounterID)
{
    parts->move.GoToSite(site, linkEncounterID, changeEncounterID);
}

void Journey::PlayEncounter(std::string_view id, bool battleWinEncounter, bool battleFailEncounter)
{
    parts->encounters.PlayEncounter(
        id, {.battleWinEncounter = battleWinEncounter, .battleFailEncounter = battleFailEncounter});
}
void Journey::PlayEncounter_OnlyPlace(const std::vector<std::string>& before, std::string_view id)
{
    parts->encounters.PlayEncounter_OnlyPlace(before, id);
}
void Journey::Arrive() { parts->encounters.Arrive(); }
bool Journey::ReturnToStore() { return parts->encounters.ReturnToStore(); }
bool Journey::IsWhereItBegan() const { return parts->encounters.IsWhereItBegan(); }
bool Journey::IsKnown(std::string_view id) const { return parts->encounters.KindOf(id) != eEncounterKind::NONE; }
void Journey::EndSite(bool battle) { parts->siteEnd.EndSite(battle); }
void Journey::EndBattle(const BattleOutcome& outcome) { parts->battle.EndBattle(outcome); }
void Journey::GetReward(std::string_view id) { parts->rewards.GetReward(id); }
void Journey::EndReward(const std::shared_ptr<PlayData_Reward>& reward) { parts->rewards.EndReward(reward); }
void Journey::CampingSite() { parts->camp.CampingSite(); }

bool Journey::RequestCheckGameOver_NoUnit() { return parts->end.RequestCheckGameOver_NoUnit(); }
void Journey::GameOver_Battle() { parts->end.GameOver_Battle(); }
void Journey::GameClear() { parts->end.GameClear(); }

void Journey::OnCreate()
{
    sInstance = this;
    JourneyEvents::playedEncounterforLog.clear();
}

void Journey::Update()
{
    Explore().chapterPlayTime += DeltaTime();
    Explore().gamePlayTime += DeltaTime();
    PlayTime::Pass(DeltaTime());
    parts->screen.Refresh();
}
void Journey::OnDestroy()
{
    PlayTime::UpdateTotalPlayTime();
    if (sInstance == this)
        sInstance = nullptr;
}
