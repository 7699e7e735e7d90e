#include "Play.h"

#include "Arguments.h"
#include "Detours.h"
#include "Lives.h"
#include "Reload.h"
#include "Report.h"
#include "Views.h"
#include "area/PlayData_SiteInArea.h"
#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/services/Analytics.h"
#include "explore/Journey.h"
#include "framework/Localize.h"
#include "framework/WindowManager.h"
#include "frontend/Lobby.h"
#include "gamedata/GameDataManager.h"
#include "persistence/AutoSave.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/ExploreState.h"
#include "runstate/PhaseNames.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/UserDataManager.h"
#include "screens/GraphicsSettings.h"
#include "screens/stores/StoreMenu.h"
#include "story/Window_StoryEncounter.h"

#include <algorithm>
#include <cstdio>
#include <random>
#include <utility>

static constexpr float kLongestStay = 900; // seconds at one site, its battles included

// With what is short enough for a line
static void PrintEvent(std::string_view name, const std::vector<AnalyticsParameter>& parameters)
{
    constexpr std::size_t kLongest = 24;
    std::string line(name);
    for (const AnalyticsParameter& parameter : parameters)
    {
        const std::string value = std::visit([](const auto& any) { return ToText(any); }, parameter.value);
        if (!value.empty() && value.size() <= kLongest)
            line += " " + parameter.name + "=" + value;
    }
    std::fprintf(stderr, "%s\n", line.c_str());
}

// What a kill shall leave must lie on the disk.
static Host::Options HostOf(const Diary* diary)
{
    Host::Options options;
    options.settingsInMemory = !diary;
    return options;
}

Play::Play(int seed, const Arguments& arguments, Diary* diary)
    : seed(seed), arguments(arguments), diary(diary), host(HostOf(diary)), traveller(arguments.PlayerKind()),
      fights(host, ending, arguments.verbose), habits(arguments), mishaps(seed)
{
    if (arguments.verbose)
        std::fprintf(stderr, "journey %d\n", seed);
    Prepare();
    const bool goesOn = diary && IsThereAfterKill();
    if (goesOn ? !ContinueAfterKill() : !SetOut(host, seed, HowToBegin()))
    {
        std::snprintf(ending.line, sizeof ending.line, "%4d  STOOD STILL there is no way out of the lobby", seed);
        return;
    }
    if (!goesOn)
        tally.Begin();
    GoOn();
    if (Explore().playing == Playing::Battle && StandsStill())
        std::fprintf(stderr, "%d: %s\n", seed, Field().c_str());
    Tell();
    if (Explore().phase == Phase::Over && arguments.stages.empty() && !ReturnsHome())
    {
        ending.kind = Ending::StoodStill;
        std::fprintf(stderr, "%d: there is no way from the journey's end to the lobby\n", seed);
    }
}

bool Play::IsThereAfterKill()
{
    const std::string counts = diary->Read().counts;
    if (counts.empty())
        return false; // its first life
    ending.brokeRules = diary->Read().brokeRules;
    tally.Read(counts);
    diary->Write({tally.Written(), "", ending.brokeRules}); // it may be killed before the first look
    SaveLoadHelper::SettleAtStart(SaveLoadHelper::kSlot);   // as each start does
    const bool isThere = SaveLoadHelper::IsSaved(SaveLoadHelper::kSlot);
    if (!isThere && tally.IsKept())
        breaches.Tell("Whoever was killed goes on from his last camp", "the journey", "it isn't there any more");
    return isThere;
}

bool Play::ContinueAfterKill()
{
    LookRandom().Seed(std::random_device()()); // else he would do the same again
    if (!GoesOnAfterKill(host))
        breaches.Tell("Whoever was killed goes on from his last camp", "the journey", "it is another one");
    tally.TakeBack();
    return !Lobby::Instance->object->IsActive();
}

Departure Play::HowToBegin() const
{
    constexpr int kLessonsEvery = 4;
    Departure departure = arguments.HowToBegin();
    if (arguments.watches && seed % kLessonsEvery == 0)
        departure.road = "Lessons";
    return departure;
}

// Each player has a device and wishes of his own.
static void ChooseOptions(int seed)
{
    Random taste(static_cast<std::uint64_t>(seed));
    const auto wants = [&] { return taste.Int(0, 2) == 1; };
    AutoSave::SetAutoSave(wants());
    GraphicsSettings{wants() ? 50 : 30, wants(), wants(), wants()}.Store();
}

void Play::Prepare()
{
    if (arguments.watches)
        ChooseOptions(seed);
    for (const char* seen : {"autoConfig", "played_TutorialB"}) // no benchmark, no lessons
        GameSettings().SetInt(seen, 1);
    for (const std::string& mode : arguments.modes) // as if it had been earned
        GameSettings().SetInt(mode, 1);
    GameDataManager::Instance().LoadTextGameData();
    GameSettings().SetText("text_privacypolicy", GameDataManager::Instance().GetText("text_privacypolicy"));
    if (arguments.events)
        GameAnalytics().listener = PrintEvent;
    LoadScene("ingame");
    RuleRandom().Seed(static_cast<std::uint64_t>(seed));
    LookRandom().Seed(static_cast<std::uint64_t>(seed));
    host.Step(2);
    if (arguments.watches)
    {
        const auto& languages = EnumNames<eLanguages>::list;
        ChangeLanguage(languages[static_cast<std::size_t>(seed) % languages.size()].second);
    }
}

// The first time a person saves whoever he can, the second time only once the fight is lost. The third time he stays.
static bool MayFlee()
{
    constexpr std::size_t kHardlyAnybody = 2;
    const int* met = Explore().playedEncounterDict.Get(Explore().encounter);
    return !met || *met < 2 || (*met == 2 && GameProcess::sInstance->battleUnitList.size() <= kHardlyAnybody);
}

// To the journey's end
void Play::GoOn()
{
    BattlePlayer fighter(*GameProcess::sInstance, traveller.FightsBy());
    fighter.reserves = arguments.reserves;
    constexpr int kDetourEvery = 2; // place, and at each store
    int places = 0;
    while (Explore().phase != Phase::Over && !StandsStill() && !differs && Run().day < arguments.days)
    {
        arguments.watches ? Fidget() : host.Step(Traveller::kFramesBetweenActs);
        Note(traveller.Decisions() + fighter.answers);
        Watch();
        if (arguments.watches && !mishaps.Happen(onlooker, tally))
            breaches.Tell("Who leaves at any moment can go on", "the journey", "there was no way back");
        fighter.sendsWoundedBack = MayFlee();
        if (Explore().playing == Playing::Battle && !IsShown<Window_StoryEncounter>()) // foes may speak first
        {
            if (!arguments.stages.empty() && !habits.Measure(host, ending.battles))
                Explore().phase = Phase::Over; // nothing more to learn here
            if (arguments.figures)
                fights.TryWithoutThought();
            if (arguments.sparesReserves && std::exchange(judged, ending.battles) != ending.battles)
                fighter.reserves = fights.NeedsReserves() ? When::AtOnce : When::Never;
            if (traveller.WatchesTheFight())
                fighter.Act();
        }
        else if (arguments.continues && IsAtNewCamp())
            differs = !GoesOnUnchanged();
        else if (arguments.watches && WaitsAtNewPlace())
        {
            if (++places % kDetourEvery == 0 || StoreMenu::shown)
                TakeDetour(onlooker, breaches, seed + places);
        }
        else
            traveller.Act();
    }
}

// ---- on the way --------------------------------------------------------------------------------------------------

void Play::Note(int decisions)
{
    constexpr float kStep = Traveller::kFramesBetweenActs / 50.0f;
    const ExploreState& state = Explore();
    stay += kStep;
    played += kStep;
    readFor += traveller.Reads() ? kStep : 0;
    const float now = played + traveller.SecondsOfThought() - readFor;
    if (std::exchange(decided, decisions) != decisions)
    {
        if (now - lastDecision > ending.longestWait)
        {
            ending.longestWait = now - lastDecision;
            waitedFor = state.encounter.empty() ? "?" : state.encounter;
        }
        lastDecision = now;
    }
    if (std::exchange(site, state.currentSite.SavedID()) != site)
        stay = 0;
    if (state.moving2())
        WeighPurse();
    const bool fightBegins = fights.Note();
    stuck = Journey::sInstance && Journey::sInstance->IsStuck() ? stuck + 1 : 0;
    if (arguments.verbose && std::exchange(last, Where()) != last)
        std::fprintf(stderr, "%s\n", last.c_str());
    if (arguments.verbose && fightBegins)
        std::fprintf(stderr, "      %s\n", Band().c_str());
}

// What is left after all purchases
void Play::WeighPurse()
{
    const int chapter = std::clamp(Run().chapter, 1, 3);
    const auto share = 1.0f / static_cast<float>(++weighed[chapter]);
    ending.gold[0] = static_cast<float>(Run().gold());
    ending.powder[0] = static_cast<float>(Run().powder());
    ending.gold[chapter] += (ending.gold[0] - ending.gold[chapter]) * share;
    ending.powder[chapter] += (ending.powder[0] - ending.powder[chapter]) * share;
    float followers = 0;
    for (const auto& [id, slot] : Run().battleSlotDict)
        followers += static_cast<float>(slot->unitCount());
    ending.followers[chapter] += (followers - ending.followers[chapter]) * share;
}

// Where things go on by themselves, or something lies over what is asked, he touches whatever he can. A fight doesn't
// wait for that.
void Play::Fidget()
{
    for (int i = 0; i < Traveller::kFramesBetweenActs; ++i)
    {
        const bool isFight = Explore().playing == Playing::Battle && !WindowManager::IsBattleHeld();
        if ((Views::WhereHeIs() == Views::Place::Road && !isFight) || !sight.covered.empty())
            hand.Pass(host, 1 / 50.0f);
        host.Step();
    }
    hand.Lift(host);
    if (Explore().playing == Playing::Battle && WindowManager::IsBattleHeld() && !IsShown<Window_StoryEncounter>())
        host.Key("Escape");
}

void Play::Watch()
{
    if (!arguments.watches)
        return;
    constexpr float kStep = Traveller::kFramesBetweenActs / 50.0f;
    breaches.moment = Format("journey {0}{1}", seed, Where());
    sight.Look();
    doubts.Ask(QuestionsOfRoad(), sight, kStep, breaches);
    stop.Look();
    doubtsOfStop.Ask(QuestionsOfStops(), stop, kStep, breaches);
    tally.Look();
    doubtsOfCounts.Ask(QuestionsOfTally(), tally, kStep, breaches);
    if (diary) // the journey is over at the title, too
        diary->Write({tally.Written(), breaches.Text(), ending.brokeRules || !breaches.IsEmpty(),
                      diary->Read().isOver || Explore().gameOver()});
}

bool Play::IsAtNewCamp()
{
    const ExploreState& state = Explore();
    return state.phase == Phase::Orders && !state.moveAndNoCamping() && std::exchange(camp, Run().day) != Run().day;
}

bool Play::WaitsAtNewPlace()
{
    const Views::Place place = Views::WhereHeIs();
    const std::string at = Format("{0} {1} {2}", Run().day, Explore().encounter, static_cast<int>(place));
    return place != Views::Place::Road && std::exchange(lastPlace, at) != at;
}

std::string_view Play::WhyStill() const
{
    return !Journey::sInstance   ? "the journey is gone"
           : stuck > 1           ? "nothing plays, and no order is heeded"
           : stay > kLongestStay ? "nobody leaves the site"
                                 : "";
}

std::string Play::Where() const
{
    const ExploreState& state = Explore();
    if (state.phase == Phase::Over)
        return Run().unitList.empty() && !state.executedBattleEncounterList_CheckArea.empty()
                   ? "  by " + state.executedBattleEncounterList_CheckArea.back()
                   : "";
    return Format("  {4} at {0} in phase {1}, playing {2} \"{3}\"", state.currentSite ? state.currentSite->siteID : "",
                  NameOf(state.phase), NameOf(state.playing), state.encounter, WhyStill());
}

// ---- its end -----------------------------------------------------------------------------------------------------

static int DeadReserves()
{
    int dead = 0;
    for (const auto& [slot, count] : Run().killBattleSlotUnitCountDict)
        dead += count;
    return dead;
}

void Play::Tell()
{
    ending.kind = differs                          ? Ending::Differs
                  : Explore().phase != Phase::Over ? Ending::StoodStill
                  : Run().unitList.empty()         ? Ending::Lost
                                                   : Ending::Cleared;
    ending.seed = seed;
    ending.brokeRules |= !breaches.IsEmpty();
    ending.chapter = Run().chapter;
    ending.fatigue = Run().fatigue();
    ending.minutes = played / 60;
    ending.readingMinutes = (traveller.SecondsOfThought() - readFor) / 60;
    std::snprintf(ending.had, sizeof ending.had, "%s", WhatItHad().c_str());
    static constexpr const char* kWords[] = {"cleared", "lost", "STOOD STILL", "DIFFERS"};
    std::snprintf(
        ending.line, sizeof ending.line,
        "%4d  %-11s chapter %d  day %2d  minute %2.0f  battles %2d (%d lost)  gold %4d  powder %4d  fatigue %3d  "
        "fallen %d  reserves %d (%d died)  longest wait %.0f s for %s%s",
        seed, kWords[ending.kind], Run().chapter, Run().day, ending.minutes + ending.readingMinutes, ending.battles,
        Run().failcount, Run().gold(), Run().powder(), Run().fatigue(), static_cast<int>(Run().spiritUnitList.size()),
        Run().GetAllBattleSlotUnitCount(), DeadReserves(), ending.longestWait, waitedFor.c_str(), Where().c_str());
}

// Through what the end shows, and on to the news at the title
bool Play::ReturnsHome()
{
    constexpr int kLongest = 240; // half seconds
    constexpr float kNextLook = 0.5f, kNews = 10;
    for (int i = 0; i < kLongest; ++i)
    {
        onlooker.Wait(kNextLook);
        if (Lobby::Instance && Lobby::Instance->object->IsActive())
        {
            onlooker.Wait(kNews);
            return true;
        }
        if (host.Click("button_MainMenu") || host.Click("tipSkipButton"))
            continue;
        traveller.Act();
        if (!traveller.Reads() && WindowManager::instance->IsShowChild())
            host.Key("Escape"); // he had opened it on the way
    }
    return false;
}
