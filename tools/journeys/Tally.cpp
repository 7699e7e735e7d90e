#include "Tally.h"

#include "area/PlayData_SiteInArea.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/core/Text.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Label.h"
#include "explore/Journey.h"
#include "frontend/Lobby.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Achievement.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_SiteInfo.h"
#include "persistence/AchievementManager.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/Saved_Window_StoryEncounter.h"
#include "runstate/StoryState.h"
#include "runstate/UserDataManager.h"
#include "screens/GameOverScreen.h"
#include "story/Window_StoryEncounter.h"

#include <nlohmann/json.hpp>

#include <algorithm>

static constexpr float kReadable = 0.3f;

static bool IsOnTheRoad() { return Journey::sInstance && !(Lobby::Instance && Lobby::Instance->object->IsActive()); }

// ---- what happens ------------------------------------------------------------------------------------------------

static std::filesystem::file_time_type LastSave()
{
    std::error_code none;
    const auto file = GameFolders().data / "saves" / (std::string(SaveLoadHelper::kSlot) + ".save");
    return std::filesystem::last_write_time(file, none);
}

static std::map<std::string, int> FollowersNow()
{
    std::map<std::string, int> followers;
    for (const auto& [id, slot] : Run().battleSlotDict)
        if (slot->originalGameData->accumulate)
            followers[id] = slot->unitCount();
    return followers;
}

static std::map<int, std::pair<std::string, int>> BandNow()
{
    std::map<int, std::pair<std::string, int>> band;
    for (const auto& unit : Run().unitList)
        band[unit->uniqueID] = {unit->originalUnitDataID, unit->hp()};
    return band;
}

static std::map<std::string, int> RelicsNow()
{
    std::map<std::string, int> relics;
    for (const auto& [id, relic] : Run().relicDict)
        relics[id] = relic->count;
    return relics;
}

static bool AsksForFoes(const OriginalGameData_Achievement& row)
{
    return row.check_type == eAchievementCheckType::ENEMYTAGKILL && row.check_value.size() > 1;
}

void Tally::Begin()
{
    for (const auto& row : GameDataManager::Instance().achievementList)
        if (const AchievementManager& kept = AchievementManager::Instance(); AsksForFoes(*row))
            deeds[row->id] = {kept.GetAchievement_Value(row->id), kept.GetAchievement_Clear(row->id)};
    savedAt = LastSave();
    day = Run().day;
    band = BandNow();
    followers = FollowersNow();
    relics = RelicsNow();
    stoodAt = Explore().currentSite.SavedID();
    chapter = Run().chapter;
}

void Tally::TakeBack()
{
    now = kept;
    day = Run().day;
    band = BandNow();
    followers = FollowersNow();
    relics = RelicsNow();
    cruel = Run().GetTagCount("cruel");
    hasThing = Run().IsOnTag("left_thing");
    stoodAt = Explore().currentSite.SavedID();
    chapter = Run().chapter;
    marches = false;
    story.clear();
}

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Tally::Count, fights, won, lost, streak, longestStreak, beaten, deadFollowers, dead,
                                   waiting, places, days, relics, keepsakeOf, isGooseEaten)

std::string Tally::Written() const
{
    return nlohmann::json{{"now", now},
                          {"kept", kept},
                          {"earned", earned},
                          {"deeds", deeds},
                          {"hasSave", hasSave},
                          {"areLessonsOver", areLessonsOver},
                          {"savedAt", savedAt.time_since_epoch().count()},
                          {"isMealOver", isMealOver}}
        .dump();
}

// The save may be a moment younger than the last look.
void Tally::Read(const std::string& written)
{
    const auto values = nlohmann::json::parse(written);
    const std::filesystem::file_time_type noted{std::filesystem::file_time_type::duration(values["savedAt"])};
    savedAt = LastSave();
    now = kept = values[savedAt == noted ? "kept" : "now"];
    earned = values["earned"];
    deeds = values["deeds"];
    isMealOver = values["isMealOver"];
    hasSave = values["hasSave"];
    areLessonsOver = values["areLessonsOver"];
}

void Tally::Look()
{
    if (!IsOnTheRoad())
        return;
    NoteFoes();
    if (!Explore().gameOver())
    {
        NoteBand(false);
        NoteLeavers();
        NotePlace();
        NoteRelics();
        NoteStory();
        NoteGoose();
        NoteSave();
    }
}

void Tally::NoteFoes()
{
    const GameProcess* battle = GameProcess::sInstance;
    if (!battle || Explore().playing != Playing::Battle)
        return met.clear();
    for (const Enemy* foe : battle->enemyList)
        met.emplace(foe->originalEnemyData->enemyTag, foe->originalEnemyDataID);
}

// The field is still as the last blow has left it.
void Tally::Request_EndBattle(const std::string& stageID, bool)
{
    const auto stands = [](const Enemy* foe) { return foe->hp > 0; };
    const bool won = std::ranges::none_of(GameProcess::sInstance->enemyList, stands);
    const bool isFirst = Run().IsOnTag("TUTORIAL") && !areLessonsOver; // is fought until it is won
    const bool counts = !stageID.starts_with("tutorial_") && (won || !isFirst);
    areLessonsOver |= won && counts;
    ++now.fights;
    NoteFollowers(counts);
    if (counts)
        NoteFight(won);
    else if (Run().unitList.size() != band.size() || !UntoldBattles().Told().empty())
        practice = stageID + " has cost somebody, or tells that it has";
    NoteBand(true);
}

// A tag of great foes may stand for one of them only: the first of the table.
static bool IsHe(const std::string& tag, const std::string& foe)
{
    if (!tag.starts_with("named_") && !tag.starts_with("boss_"))
        return true;
    for (const auto& [id, row] : GameDataManager::Instance().enemyDict)
        if (row->enemyTag == tag)
            return id == foe;
    return false;
}

void Tally::NoteFight(bool won)
{
    ++(won ? now.won : now.lost);
    now.streak = won ? now.streak + 1 : 0;
    now.longestStreak = std::max(now.longestStreak, now.streak);
    for (const auto& [tag, count] : Run().killEnemyTagCountDict_thisBattle)
        if (IsHe(tag, met[tag]))
            now.beaten[tag] += count;
    for (const auto& row : GameDataManager::Instance().achievementList)
        if (AsksForFoes(*row) &&
            deeds[row->id].first + now.beaten[row->check_value[0]] >= ParseInt(row->check_value[1]))
            earned.insert(row->id);
}

static int CountOf(const auto& counts, const std::string& tag)
{
    const auto found = counts.find(tag);
    return found == counts.end() ? 0 : found->second;
}

std::map<std::string, int> Tally::FollowersGone()
{
    std::map<std::string, int> gone = std::exchange(followers, FollowersNow());
    for (auto& [slot, count] : gone)
        count -= CountOf(followers, slot);
    std::erase_if(gone, [](const auto& slot) { return slot.second == 0; });
    return gone;
}

void Tally::NoteFollowers(bool counts)
{
    for (const auto& [slot, dead] : FollowersGone())
        if (counts)
            now.deadFollowers[slot] += dead;
        else
            practice = Format("{0} {1} have stayed in a fight that doesn't count", dead, slot);
}

// Who walks off worn out on a march is lost, too.
void Tally::NoteLeavers()
{
    for (const auto& [slot, gone] : FollowersGone())
        if (Explore().phase == Phase::March)
            now.deadFollowers[slot] += std::max(gone, 0);
}

void Tally::NoteBand(bool inFight)
{
    const auto before = std::exchange(band, BandNow());
    for (const auto& [id, soldier] : before)
        if (!band.contains(id) && (inFight || (soldier.second == 0 && Explore().phase == Phase::March)))
            now.dead.insert(soldier.first);
        else if (!band.contains(id) && leaving == eRemoveAction::MISSING)
            now.waiting.insert(soldier.first);
    for (const auto& [id, soldier] : band)
        if (!before.contains(id))
            for (auto* gone : {&now.dead, &now.waiting})
                if (const auto back = gone->find(soldier.first); back != gone->end())
                    gone->erase(back);
}

void Tally::NotePlace()
{
    const ExploreState& state = Explore();
    const PlayData_SiteInArea* site = state.currentSite;
    if (std::exchange(day, Run().day) != Run().day && site && site->prevSite)
        now.places.emplace(Run().chapter, site->uniqueInstanceID);
    marches |= state.phase == Phase::March || std::exchange(chapter, Run().chapter) != Run().chapter;
    if (state.phase == Phase::March)
        return;
    const bool isElsewhere = std::exchange(stoodAt, state.currentSite.SavedID()) != state.currentSite.SavedID();
    now.days += isElsewhere && marches; // nobody marches who is led along by a story
    marches = false;
}

void Tally::NoteRelics()
{
    const auto before = std::exchange(relics, RelicsNow());
    for (const auto& [id, count] : relics)
    {
        const std::string& own = GameDataManager::Instance().GetRelic(id, true)->callEncounter;
        if (!own.empty() && (own == Explore().encounter || own == story))
            continue; // its story gives it back, and may be over already
        const auto had = before.find(id);
        now.relics += std::max(count - (had == before.end() ? 0 : had->second), 0);
    }
}

void Tally::NoteStory()
{
    const std::string plays = Explore().playing == Playing::Story ? Explore().encounter : "";
    if (std::exchange(story, plays) != plays && plays == "band_left_behind" && now.dead.empty())
        mourned = plays;
    const bool has = Run().IsOnTag("left_thing");
    if (has && !std::exchange(hasThing, has))
    {
        const auto picked = Window_StoryEncounter::sInstance->GetSavedData(nullptr).selectSpiritUnitDict;
        const std::vector<std::string>* whose = picked.Get("gone");
        now.keepsakeOf = whose && !whose->empty() ? whose->front() : "";
    }
    hasThing = has;
}

static bool IsToldOfGoose()
{
    static const std::string kWords[] = {"goose", "거위", "がちょう", "鹅"};
    const auto isOfStory = [](const Label* label) {
        return label->object->Path().find("Window_StoryEncounter") != std::string::npos &&
               TotalAlpha(*label->object) > kReadable;
    };
    return std::ranges::any_of(FindComponents<Label>(), [&](const Label* label) {
        const auto stands = [&](const std::string& word) { return label->Text().find(word) != std::string::npos; };
        return isOfStory(label) && std::ranges::any_of(kWords, stands);
    });
}

static bool IsGooseSeen()
{
    return std::ranges::any_of(FindComponents<SpriteRenderer>(), [](const SpriteRenderer* thing) {
        return thing->Picture() == "scenery/tales/market-goose" && thing->Tint().a > kReadable;
    });
}

void Tally::NoteGoose()
{
    const bool isMarket = Explore().encounter.starts_with("ashford_goose");
    const int before = std::exchange(cruel, Run().GetTagCount("cruel"));
    now.isGooseEaten |= isMarket && cruel > before;
    isMealOver = now.isGooseEaten && (isMealOver || Explore().phase == Phase::Orders);
    sawGoose = isMarket && now.isGooseEaten && (IsGooseSeen() || (isMealOver && IsToldOfGoose()));
}

void Tally::NoteSave()
{
    if (Explore().phase == Phase::Camp || Explore().phase == Phase::Orders)
        SaveLoadHelper::ProcessSave(); // as when another window comes before the game
    if (std::exchange(savedAt, LastSave()) == savedAt)
        return;
    hasSave = true;
    kept = now;
}

// ---- what the game makes of it -----------------------------------------------------------------------------------

std::string Tally::Who() const { return Explore().gameOver() ? "the end" : "a camp"; }

static std::string InWords(const std::map<std::string, int>& counts)
{
    std::string text;
    for (const auto& [name, count] : counts)
        if (count != 0)
            text += Format(" {0} {1}", name, count);
    return text;
}

static std::map<std::string, int> DeadFollowers()
{
    std::map<std::string, int> dead;
    for (const auto& [slot, count] : Run().killBattleSlotUnitCountDict)
        if (count != 0)
            dead[slot] = count;
    return dead;
}

// Once a deed is done it can't tell any more whom it takes for whom: what the journey counts can.
static std::string DeedAmiss(const Tally& tally)
{
    const AchievementManager& deeds = AchievementManager::Instance();
    const auto& beaten = Explore().gameOver() ? tally.now.beaten : tally.kept.beaten;
    for (const auto& [id, before] : tally.deeds)
    {
        const std::string& tag = GameDataManager::Instance().GetAchievement(id, true)->check_value[0];
        if (const int counted = CountOf(Run().killEnemyTagCountDict, tag); counted != CountOf(tally.now.beaten, tag))
            return Format("{0}: the band has beaten {1}, not {2}", id, CountOf(tally.now.beaten, tag), counted);
        const int value = before.first + CountOf(beaten, tag);
        const bool isDone = before.second || tally.earned.contains(id);
        if (deeds.GetAchievement_Clear(id) != isDone || (!isDone && deeds.GetAchievement_Value(id) != value))
            return Format("{0}: {1}, not {2}", id, deeds.GetAchievement_Value(id), value);
    }
    return "";
}

std::string Tally::How() const
{
    const UserDataManager& run = Run();
    return Format("fights won {0}, lost {1}, in a row {2}; the game: lost {3}, in a row {4}; ", now.won, now.lost,
                  now.streak, run.failcount, run.winningstreak_count) +
           Format("days {0}, relics {1}, the game: {2} and {3}; ", now.days, now.relics, run.day, run.getRelicCount) +
           Format("places {0}, the game: {1}; dead {2}, waiting {3}, the game: {4} and {5}; ", now.places.size(),
                  run.visitSite, now.dead.size(), now.waiting.size(), run.spiritUnitList.size(),
                  run.GetTagCount("$killhero")) +
           Format("followers{0}, the game:{1}; {2} {3}", InWords(now.deadFollowers), InWords(DeadFollowers()),
                  DeedAmiss(*this), practice);
}

namespace {

bool IsAtCamp() { return IsOnTheRoad() && Explore().phase == Phase::Orders; }
bool IsAtRest() { return IsOnTheRoad() && (Explore().phase == Phase::Orders || Explore().gameOver()); }

bool CountsFights(const Tally& tally)
{
    const UserDataManager& run = Run();
    return !IsAtRest() || (run.failcount == tally.now.lost && run.winningstreak_count == tally.now.streak &&
                           run.winningstreak_max == tally.now.longestStreak);
}

bool TellsHowFarItCame(const Tally& tally)
{
    const PlayData_SiteInArea* site = Explore().currentSite;
    if (!IsOnTheRoad() || !Explore().gameOver() || !site)
        return true;
    const GameDataManager& data = GameDataManager::Instance();
    const std::string way = Format(data.GetText("text_gameover_way"), data.GetText(site->originalInfoGameData->text),
                                   Run().day + 1, tally.now.won);
    return site->uniqueInstanceID == tally.stoodAt &&
           std::ranges::all_of(FindComponents<GameOverScreen>(), [&](const GameOverScreen* end) {
               return end->label_Journey->Text().starts_with(way + "\n");
           });
}

bool CountsPlaces(const Tally& tally)
{
    return !IsAtRest() || Run().visitSite == static_cast<int>(tally.now.places.size());
}

bool CountsDays(const Tally& tally) { return !IsAtRest() || Run().day == tally.now.days; }
bool CountsRelics(const Tally& tally) { return !IsAtRest() || Run().getRelicCount == tally.now.relics; }

bool CountsDeadFollowers(const Tally& tally)
{
    std::map<std::string, int> dead = tally.now.deadFollowers;
    std::erase_if(dead, [](const auto& slot) { return slot.second == 0; });
    return !IsAtRest() || DeadFollowers() == dead;
}

bool CountsDeadSoldiers(const Tally& tally)
{
    const std::vector<std::string>& dead = Run().spiritUnitList;
    return !IsAtCamp() ||
           (std::multiset(dead.begin(), dead.end()) == tally.now.dead &&
            Run().GetTagCount("$killhero") == static_cast<int>(tally.now.dead.size() + tally.now.waiting.size()));
}

bool KnowsDeeds(const Tally& tally) { return !IsAtRest() || DeedAmiss(tally).empty(); }

bool LeavesNothingOfTheLiving(const Tally& tally)
{
    return !IsAtCamp() || !Run().IsOnTag("left_thing") || !Run().HasUnit(tally.now.keepsakeOf);
}

constexpr Question<Tally> kQuestions[] = {
    {"Fights are counted as they ended", CountsFights},
    {"The end tells how far the band came", TellsHowFarItCame, 2},
    {"A place is counted once", CountsPlaces},
    {"Each march is a day", CountsDays},
    {"A relic that was found counts", CountsRelics},
    {"Followers are lost who fell or walked off worn out", CountsDeadFollowers},
    {"Soldiers are dead who died, and nobody else", CountsDeadSoldiers},
    {"Deeds know whom the band has beaten, once", KnowsDeeds},
    {"A fight that doesn't count costs nobody", [](const Tally& tally) { return tally.practice.empty(); }},
    {"Only the dead are mourned", [](const Tally& tally) { return tally.mourned.empty(); }},
    {"Who is there again has left nothing behind", LeavesNothingOfTheLiving},
    {"What was eaten is gone", [](const Tally& tally) { return !tally.sawGoose; }, 3},
};

} // namespace

std::span<const Question<Tally>> QuestionsOfTally() { return kQuestions; }
