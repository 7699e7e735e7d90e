#include "explore/Chapters.h"

#include "analytics/AreaText.h"
#include "analytics/JourneyEvents.h"
#include "area/AreaMaker.h"
#include "area/PlayData_Area.h"
#include "area/SitePick.h"
#include "engine/core/Log.h"
#include "engine/core/Settings.h"
#include "engine/core/Text.h"
#include "explore/ExploreScreen.h"
#include "explore/Journey.h"
#include "explore/Played.h"
#include "explore/SiteQueue.h"
#include "framework/ErrorLog.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Area.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/GameModes.h"
#include "runstate/Pick.h"
#include "runstate/RunHost.h"
#include "runstate/SafeModeManager.h"
#include "runstate/UserDataManager.h"
#include "runstate/WeatherDeck.h"
#include "screens/MapViews.h"

static constexpr float kFirstMoveDelay = 0.1f;

static std::vector<std::string> AbleAreas(const OriginalGameData_Chapter& chapter, int number)
{
    std::vector<std::string> able;
    for (const std::string& id : chapter.areaIDs)
        if (auto area = GameDataManager::Instance().GetAreaData(id, true))
            if (SitePick::AbleSite(area->startSite, true, number))
                able.push_back(id);
    return able;
}

// Areas that the run knows come again only where no other is left.
static std::string DrawArea(const OriginalGameData_Chapter& chapter)
{
    const std::vector<std::string> able = AbleAreas(chapter, Run().chapter);
    std::vector<std::string> unknown = able;
    std::erase_if(unknown, [](const std::string& id) { return Contains(Run().playedAreaList, id); });
    return Pick(unknown.empty() ? able : unknown);
}

std::vector<std::string> Chapters::GetAbleChapterList(int chapter)
{
    std::vector<TableRow<OriginalGameData_Chapter>> rows;
    for (const auto& [id, row] : GameDataManager::Instance().chapterDict)
        if (row->value_AbleChapterRange.CheckFromToValue(chapter) && !AbleAreas(*row, chapter).empty())
            rows.push_back(row);
    RuleRandom().Shuffle(rows);

    std::vector<std::string> able, groups;
    for (const auto& row : rows)
    {
        if (!row->overlapGroup.empty() && Contains(groups, row->overlapGroup))
            continue;
        groups.push_back(row->overlapGroup);
        able.push_back(row->id);
    }
    return able;
}

// What belongs to the chapter alone begins anew.
static void ResetChapter()
{
    ExploreState& state = Explore();
    state.ForgetWay();
    state.nextArea1 = state.nextArea2 = state.selectNextArea = {};
    Played::BeginArea();
    SiteQueue::Clear();
    Run().ResetLocalTag();
    Run().ResetLocalRegisterEncounter();
}

static void EnterArea(const std::string& areaID)
{
    ExploreState& state = Explore();
    AreaOrder order;
    order.areaID = areaID;
    order.chapter = Run().chapter;
    order.seed = RuleRandom().Next();
    if (state.currentArea)
    {
        order.startY = state.currentArea->mainRouteSiteList.back()->y;
        state.currentArea->RestoreNoExecuteEncounterInEncounterList();
    }
    state.replacedArea = std::move(state.currentArea);
    state.currentArea = MakeArea(order);
    AreaText::TextViewArea(*state.currentArea);
    if (!state.currentArea->originalGameData->ableOverlap)
        Run().playedAreaList.push_back(areaID);
    state.currentSite = state.currentArea->mainRouteSiteList.front();
    Tell(&MapWatcher::DrawMap, *state.currentArea);
}

static std::string FirstChapter()
{
    const std::string& fixed = Run().playerData->startChapterID;
    return Run().chapter == 1 && !fixed.empty() ? fixed : Pick(Chapters::GetAbleChapterList(Run().chapter));
}

static constexpr char kRoadEnds[] = "RoadEnds";

bool Chapters::StartRun()
{
    GameSettings().Delete(kRoadEnds); // it was another journey's
    return StartChapter(FirstChapter(), {}, false);
}

// The map changes at once, also under the story that asks for it. The first move waits until that has ended.
bool Chapters::StartChapter(std::string_view chapterID, std::string_view areaID, bool skipEncounter)
{
    const GameDataManager& data = GameDataManager::Instance();
    const auto chapter = data.GetChapterData(chapterID, true);
    const std::string area = !chapter || !areaID.empty() ? std::string(areaID) : DrawArea(*chapter);
    if (!chapter || !data.GetAreaData(area, true))
    {
        ConsoleLogError(Format("Chapter \"{0}\" has no area that can be played", chapterID));
        return false;
    }
    LogInfo(Format("StartChapter - {0} {1}", chapterID, areaID));
    LogInfo("StartAreaID - " + area);
    ExploreState& state = Explore();
    if (Run().chapter > 1)
        JourneyEvents::Log_FireBase_EndChapter(Run().chapter - 1);
    journey.CountTimeAnew();
    GameModes::CheckAndProcessNewMode();

    journey.Enter(Phase::ChapterStart);
    if (state.playing == Playing::Reward)
        journey.Plays(Playing::Nothing); // it was read; a story goes on
    state.currentChapter = chapter;
    ResetChapter();
    for (const std::string& tag : chapter->onTags)
        Run().OnTag(tag);
    for (const std::string& tag : chapter->offTags)
        Run().OffTag(tag);
    EnterArea(area);
    WeatherDeck::Deal(*chapter, static_cast<int>(state.currentArea->mainRouteSiteList.size()));
    WaitForFirstMove(skipEncounter);
    JourneyEvents::Log_FireBase_StartChapter();
    return true;
}

static bool IsRunStart() { return Run().chapter == 1 || Run().chapter == Run().playerData->startChapter; }

void Chapters::WaitForFirstMove(bool skipEncounter)
{
    skipFirstEncounter = skipEncounter;
    Explore().firstMoveIsDue = false;
    firstMove.Cancel();
    firstMove = DelayedCall(kFirstMoveDelay,
                            [this] {
                                if (IsRunStart() && journey.Screen().ShowChoiceOfBand())
                                    return WaitForFirstMove(skipFirstEncounter);
                                Explore().firstMoveIsDue = true;
                                MakeFirstMove();
                            },
                            {.owner = journey.object});
}

void Chapters::MakeFirstMove()
{
    ExploreState& state = Explore();
    if (state.phase != Phase::ChapterStart || !state.firstMoveIsDue || state.playing != Playing::Nothing)
        return;
    if (!IsRunStart())
        SaveLoadHelper::Save(false, SaveLoadHelper::kSlot); // nobody plays the end of the last chapter twice
    journey.MoveSite(*state.currentArea->mainRouteSiteList.front(),
                     {.noAddFatigue = true, .noChangeWeather = true, .skipEncounter = skipFirstEncounter});
}

bool Chapters::MoveChapter(std::string_view chapterID, std::string_view areaID, bool skipEncounter)
{
    std::string chapter(chapterID);
    if (chapter.empty())
        chapter = Pick(GetAbleChapterList(Run().chapter));
    return StartChapter(chapter, areaID, skipEncounter);
}

// The tables that the journey began with lack what follows. Whoever continues it gets newer ones, if there are any.
static void TellRoadEnds()
{
    GameSettings().SetInt(kRoadEnds, 1);
    ConsoleLogError(Format("에러다!! No chapter follows chapter {0}", Run().chapter));
    if (WindowMessageBox::sInstance)
        WindowMessageBox::sInstance->Show(GameDataManager::Instance().GetText("text_road_ends"),
                                          [] { RunHostNow().GotoMainMenu(); });
}

bool Chapters::HasRoadEnded()
{
    const bool hasEnded = GameSettings().Has(kRoadEnds);
    GameSettings().Delete(kRoadEnds);
    return hasEnded;
}

// The number counts only if there is such a chapter.
bool Chapters::NextChapter(std::string_view chapterID)
{
    ++Run().chapter;
    ++SafeModeManager::playChapaterCount;
    if (MoveChapter(chapterID, {}, false))
        return true;
    --Run().chapter;
    --SafeModeManager::playChapaterCount;
    TellRoadEnds();
    return false;
}

bool Chapters::EndChapter(bool skipEndSiteStoryEncounter)
{
    ExploreState& state = Explore();
    const std::string& story = state.currentChapter->endSiteStoryEncounter;
    if (!story.empty() && !skipEndSiteStoryEncounter)
    {
        journey.PlayEncounter(story);
        return true;
    }
    if (!state.selectNextArea)
    {
        const std::string drawn = Pick(GetAbleChapterList(Run().chapter + 1));
        if (drawn.empty())
        {
            TellRoadEnds();
            return false;
        }
        state.selectNextArea = GameDataManager::Instance().GetChapterData(drawn, true);
    }
    return NextChapter(std::string(state.selectNextArea->id));
}
