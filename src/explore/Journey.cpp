#include "explore/Journey.h"

#include "engine/core/Tween.h"
#include "explore/BattleReturn.h"
#include "explore/Camp.h"
#include "explore/Chapters.h"
#include "explore/EncounterPlay.h"
#include "explore/ExploreScreen.h"
#include "explore/MoveQuestions.h"
#include "explore/Rewards.h"
#include "explore/RunEnd.h"
#include "explore/SiteEnd.h"
#include "explore/SiteMove.h"

struct JourneyParts
{
    JourneyParts(Journey& journey, ExploreScene* scene)
        : screen(scene), chapters(journey), questions(journey), move(journey), encounters(journey), siteEnd(journey),
          battle(journey), rewards(journey), camp(journey), end(journey)
    {}

    ExploreScreen screen;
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

Journey::Journey() = default;
Journey::~Journey() = default;

Journey& Journey::Begin(EncounterHost& host, ExploreScene* scene)
{
    End();
    Journey& journey = Object::Create("Journey")->Add<Journey>();
    journey.host = &host;
    journey.parts = std::make_unique<JourneyParts>(journey, scene);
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

void Journey::Enter(Phase) {}
void Journey::Lead(Routine) {}
void Journey::SetPlaying(Playing) {}
ExploreScreen& Journey::Screen() const { return parts->screen; }

void Journey::StartRun() { parts->chapters.StartRun(); }
void Journey::StartChapter(std::string_view chapter, std::string_view area, bool skipEncounter)
{
    parts->chapters.StartChapter(chapter, area, skipEncounter);
}
void Journey::MoveChapter(std::string_view chapter, std::string_view area, bool skipEncounter)
{
    parts->chapters.MoveChapter(chapter, area, skipEncounter);
}
void Journey::NextChapter(std::string_view chapter) { parts->chapters.NextChapter(chapter); }
void Journey::EndChapter(bool skipStory) { parts->chapters.EndChapter(skipStory); }

void Journey::OnClickMove() {}
void Journey::OnClickNext(bool) { parts->questions.OnClickNext(); }
void Journey::MoveSite(PlayData_SiteInArea& site, MarchOrder order) { parts->move.MoveSite(site, order); }
void Journey::GoToSite(PlayData_SiteInArea& site, std::string_view linkEncounterID, std::string_view changeEncounterID)
{
    parts->move.GoToSite(site, linkEncounterID, changeEncounterID);
}

void Journey::PlayEncounter(std::string_view id, bool battleWinEncounter, bool battleFailEncounter)
{
    parts->encounters.PlayEncounter(id, battleWinEncounter, battleFailEncounter);
}
void Journey::PlayEncounter_OnlyPlace(const std::vector<std::string>& before, std::string_view id)
{
    parts->encounters.PlayEncounter_OnlyPlace(before, id);
}
void Journey::EndSite(bool battle) { parts->siteEnd.EndSite(battle); }
void Journey::EndBattle(const BattleOutcome& outcome) { parts->battle.EndBattle(outcome); }
void Journey::GetReward(std::string_view id) { parts->rewards.GetReward(id); }
void Journey::EndReward(const std::shared_ptr<PlayData_Reward>& reward) { parts->rewards.EndReward(reward); }
void Journey::CampingSite() { parts->camp.CampingSite(); }

bool Journey::RequestCheckGameOver_NoUnit() { return parts->end.RequestCheckGameOver_NoUnit(); }
void Journey::GameOver_Battle() { parts->end.GameOver_Battle(); }
void Journey::GameClear() { parts->end.GameClear(); }

void Journey::OnCreate() { sInstance = this; }
void Journey::Update() {}
void Journey::OnDestroy()
{
    if (sInstance == this)
        sInstance = nullptr;
}
