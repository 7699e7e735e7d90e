/*
 * Plays a run from commands on standard input, one a line, and prints what comes of them. main
 * seeds the random numbers, finds the folders, builds a Session, which loads the tables, and
 * begins the run. Execute then splits a line into words, looks the first one up in the table of
 * commands and hands the rest to its function. Those functions change the Session's run or state
 * shared by the whole program, so a line builds on what earlier lines left behind. After a command
 * has run, its notices are shown and forgotten.
 */
#include "../KnownNames.h"
#include "Show.h"
#include "engine/core/Files.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/services/Records.h"
#include "gamedata/GameDataManager.h"
#include "runstate/ExploreState.h"
#include "runstate/GameModes.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/RunTables.h"
#include "runstate/Saved_UserDataManager.h"
#include "runstate/TagCondition.h"
#include "runstate/UserDataManager.h"

#include <algorithm>
#include <iostream>

using Words = std::vector<std::string>;

// The part of a saved game that the run state fills, under the names that it has there.
struct SavedRun
{
    Saved_UserDataManager userDataManager;
    std::vector<Saved_PlayData_Unit> playData_UnitList;

    void ListFields(Fields& fields) { KEEP(fields, userDataManager, playData_UnitList); }
};

// A run, and what commands tell about the game that isn't there.
struct Session : RunHost
{
    Session();

    void Begin(const Words& modes);
    void BuyUpgrade(const std::string& name);
    void Save(const std::string& file);
    void Load(const std::string& file);

    // Being in the map is what counts, not the bool beside it: an entry that held false would
    // still answer true.
    bool GetAchievement_Clear(std::string_view id) const override { return achievements.contains(id); }
    // Agrees at once: yes() has run to its end before this returns, so a command's effects are
    // complete without further input.
    void Show_YesNo(const std::string& text, std::function<void()> yes) override
    {
        std::cout << text << " (yes)\n";
        yes();
    }

    OrderedMap<std::string, bool> achievements;
    // Null until the constructor has loaded the tables. Begin and Load go on using this same
    // object and don't replace it.
    std::unique_ptr<UserDataManager> run;
};

// Speaks on standard output and leaves the exit code alone: a command that the run refuses still
// counts as understood.
static void SayIf(bool failed, std::string_view what)
{
    if (failed)
        std::cout << what << "\n";
}

Session::Session()
{
    SetRunHost(this);
    RunTables::Connect();
    GameDataManager::Instance().selectLanguage = eLanguages::ENGLISH;
    // Loaded here without modes, because main looks the mode names up in gameModeDict before it
    // calls Begin.
    GameDataManager::Instance().AllLoadGameDataTable(true);
    run = std::make_unique<UserDataManager>();
}

// Modes may bring tables of their own.
static void LoadTablesOf(const Words& modes)
{
    // The id follows from the modes and has to be set before the load, so that the load can go by
    // it.
    GameDataManager::Instance().SetPlayerID(UserDataManager::GetPlayerID(modes));
    GameDataManager::Instance().AllLoadGameDataTable(true);
}

// The tables come first, so that Init finds those of the new modes and not of the run before.
void Session::Begin(const Words& modes)
{
    LoadTablesOf(modes);
    run->Init(modes);
}

// Moves up one level at a time: from level 2 it asks for 3. AbleUpgrade is asked first, and if it
// refuses, Upgrade isn't called.
void Session::BuyUpgrade(const std::string& name)
{
    bool isAble = run->AbleUpgrade(name, false);
    SayIf(!isAble, "Not now.");
    if (isAble)
        run->Upgrade(name, run->GetUpgradeLv(name) + 1, false, false);
}

void Session::Save(const std::string& file)
{
    // The units start as an empty list here, since they are kept beside the run's data and not
    // within it; the loop adds them in the order of unitList.
    SavedRun saved{run->GetSavedData(), {}};
    for (const auto& unit : run->unitList)
        saved.playData_UnitList.push_back(unit->GetSavedData());
    SayIf(!WriteFileAtomically(file, WriteRecord(saved)), "It can't be written.");
}

// Goes from the file to the record, then to the tables, then to the run. A file that is missing or
// can't be parsed stops before the tables are touched.
void Session::Load(const std::string& file)
{
    SavedRun saved;
    std::optional<std::string> json = ReadFile(file);
    // The && keeps *json from being read when there was no file.
    bool isBack = json && ReadRecord(*json, saved);
    if (isBack)
    {
        // The run is restored against the tables of the saved modes, so these must be in place
        // before SetSavedData.
        LoadTablesOf(saved.userDataManager.modeList);
        isBack = run->SetSavedData(saved.userDataManager, saved.playData_UnitList);
        // By now the tables of the refused save are loaded; this goes back to those for the modes
        // that the run itself names.
        if (!isBack)
            LoadTablesOf(run->modeList);
    }
    SayIf(!isBack, "It holds no run that can go on.");
    // Tags are a second step, taken after the message and just for a run that was accepted.
    if (isBack)
        run->SetSavedData_Tag(saved.userDataManager);
}

// Index 0 is the first word after the command's name. "tag X" has no word 1 and so counts 1, "tag
// X 3" counts 3.
static int Number(const Words& words, std::size_t i, int byDefault = 0)
{
    return i < words.size() ? ParseInt(words[i]) : byDefault;
}

// Undoes the splitting of a line for arguments that may hold spaces. Runs of spaces come back as
// single ones.
static std::string Joined(const Words& words)
{
    std::string text;
    for (const std::string& word : words)
        text += (text.empty() ? "" : " ") + word;
    return text;
}

struct Command
{
    // The arguments are text for Help and aren't parsed; what Execute enforces is the count in
    // needed.
    std::string_view name, arguments, help;
    std::size_t needed; // of the arguments
    // A plain function pointer, so the lambdas in the table can't capture anything: what they need
    // comes through the session or from global state.
    void (*execute)(Session& session, const Words& given);
};

using S = Session;
using W = Words;

// Help prints them in this order. An entry must ask for as many words as its function reads
// without a default, since w[0] isn't checked again there. "hurt 25" passes -0.25: percent become
// a fraction, and the minus makes it a loss.
static const Command commands[] = {
    {"show", "", "the whole run", 0, [](S& s, const W&) { ShowRun(*s.run); }},
    {"ask", "TERM", "what a term of a condition is worth", 1,
     [](S& s, const W& w) {
         // The worth is printed even if the term turns out not to be sound; the remark then
         // follows it.
         std::cout << s.run->GetTagCount(Joined(w)) << "\n";
         SayIf(!TagCondition(Joined(w)).IsSound(), "It can't be read as it is meant.");
     }},
    {"tag", "TAG [COUNT]", "counts it up", 1, [](S& s, const W& w) { s.run->AddTagCount(w[0], Number(w, 1, 1)); }},
    {"untag", "TAG [COUNT]", "counts it down", 1, [](S& s, const W& w) { s.run->SubTagCount(w[0], Number(w, 1, 1)); }},
    {"slay", "ENEMY-TAG [COUNT]", "foes fall", 1,
     [](S& s, const W& w) { s.run->EnemyTagKillCount(w[0], Number(w, 1, 1)); }},
    {"gold", "COUNT", "sets the gold", 1, [](S& s, const W& w) { s.run->SetGold(Number(w, 0)); }},
    {"powder", "COUNT", "sets the powder", 1, [](S& s, const W& w) { s.run->SetPowder(Number(w, 0)); }},
    {"fatigue", "COUNT", "sets the fatigue", 1, [](S& s, const W& w) { s.run->SetFatigue(Number(w, 0)); }},
    {"potion", "COUNT", "sets the potions", 1, [](S& s, const W& w) { s.run->SetPotion(Number(w, 0)); }},
    {"fire", "COUNT", "sets the arrows of fire", 1, [](S& s, const W& w) { s.run->SetArrow_fire(Number(w, 0)); }},
    {"thunder", "COUNT", "sets the arrows of thunder", 1,
     [](S& s, const W& w) { s.run->SetArrow_thunder(Number(w, 0)); }},
    {"chapter", "NUMBER", "sets the chapter", 1, [](S& s, const W& w) { s.run->chapter = Number(w, 0); }},
    {"join", "UNIT", "a soldier joins the party", 1, [](S& s, const W& w) { s.run->CreateUnit(w[0]); }},
    {"lose", "NUMBER", "a soldier of the party dies", 1,
     [](S& s, const W& w) { s.run->RemoveUnit(Number(w, 0), true); }},
    {"hurt", "PERCENT", "all lose health", 1,
     [](S& s, const W& w) { s.run->AllUnitHealAndDamage(-ParseFloat(w[0]) / 100); }},
    {"heal", "", "a potion for all", 0, [](S& s, const W&) { s.run->UseHealAllUnit(); }},
    {"revive", "", "the fallen of the party rise", 0, [](S& s, const W&) { s.run->AllUnitRevival(); }},
    {"slot", "SLOT [COUNT]", "soldiers or calls for a battle slot", 1,
     [](S& s, const W& w) { s.run->AddBattleSlotUnitAndCallCount(w[0], Number(w, 1, 1)); }},
    {"upgrade", "UPGRADE", "buys its next level", 1, [](S& s, const W& w) { s.BuyUpgrade(w[0]); }},
    {"relic", "RELIC", "gains it", 1, [](S& s, const W& w) { SayIf(!s.run->AddRelic(w[0], true, false), "Not now."); }},
    {"use", "RELIC", "uses it", 1, [](S& s, const W& w) { SayIf(!s.run->UseRelic(w[0]), "Not held."); }},
    {"reward", "REWARD", "rolls one and shows it", 1, [](S&, const W& w) { ShowReward(w[0]); }},
    {"store", "STORE", "stocks one and shows it", 1, [](S&, const W& w) { ShowStore(w[0]); }},
    {"place", "PLACE", "makes one and shows it", 1, [](S&, const W& w) { ShowPlace(w[0]); }},
    {"register", "LOCATION ENCOUNTER", "lets an encounter wait there", 2,
     [](S& s, const W& w) { s.run->RegisterEncounter(w[0], w[1]); }},
    {"played", "ENCOUNTER", "it was played once more", 1,
     [](S&, const W& w) { ++Explore().playedEncounterDict[w[0]]; }},
    {"achieved", "ACHIEVEMENT", "the player has it", 1, [](S& s, const W& w) { s.achievements[w[0]] = true; }},
    {"own", "GAME-MODE", "the player owns it", 1, [](S&, const W& w) { GameModes::SetMode(w[0], true); }},
    {"new", "[GAME-MODE…]", "begins another run", 0, [](S& s, const W& w) { s.Begin(w); }},
    {"save", "FILE", "", 1, [](S& s, const W& w) { s.Save(w[0]); }},
    {"load", "FILE", "", 1, [](S& s, const W& w) { s.Load(w[0]); }},
};

// Goes to standard error, apart from what the commands print.
static void Help()
{
    std::cerr << "runstate [--seed NUMBER] [GAME-MODE…]    a run without a game around it\n\nCommands, one a line:\n";
    for (const Command& command : commands)
        std::cerr << Format("  {0,-10}{1,-21}{2}\n", command.name, command.arguments, command.help);
}

// Tells whether the line was understood, not whether the run allowed what it asked for.
static bool Execute(Session& session, std::string_view line)
{
    Words words = Split(line, " ");
    // Two spaces in a row leave an empty word between them, which would otherwise pass for an
    // argument.
    std::erase(words, "");
    // Blank lines and remarks are no mistakes. The slashes must open the line: after a space they
    // are looked up as a command and refused.
    if (words.empty() || StartsWith(line, "//"))
        return true;
    auto command = std::find_if(std::begin(commands), std::end(commands),
                                [&](const Command& known) { return known.name == words[0]; });
    // From here on the words are the arguments alone, so needed can be compared with their number.
    // The iterator found above points into commands and stays valid.
    words.erase(words.begin());
    // The end is tested first, as it has no needed to read. "register X" fails here with 1 word of
    // 2; surplus words pass.
    if (command == std::end(commands) || words.size() < command->needed)
    {
        std::cout << line << "? Type help.\n";
        return false;
    }
    command->execute(session, words);
    ShowNotices(*session.run);
    return true;
}

// Ends with 1 if a line was no command, so that scripts notice.
int main(int count, char** arguments)
{
    Words modes(arguments + 1, arguments + count);
    // The seed counts only as the first argument and with a value. A lone "--seed" falls through
    // to the next check and gets the help.
    if (modes.size() > 1 && modes[0] == "--seed")
    {
        // Done before the Session exists, so that whatever is rolled from there on follows from
        // the seed.
        RuleRandom().Seed(static_cast<std::uint64_t>(ParseInt(modes[1])));
        modes.erase(modes.begin(), modes.begin() + 2);
    }
    if (!modes.empty() && StartsWith(modes[0], "-"))
        return Help(), 2;

    // The Session's constructor already loads tables, so the folders must be known before it.
    GameFolders() = FindToolFolders(arguments[0]);
    Session session;
    if (!AreKnown(modes, GameDataManager::Instance().gameModeDict, "game mode"))
        return 1;
    session.Begin(modes);
    bool understood = true;
    // The &= calls Execute even after an earlier line failed, so one bad line doesn't stop the
    // script; it shows in the exit code at the end.
    for (std::string line; std::getline(std::cin, line);)
        if (line == "help")
            Help();
        else
            understood &= Execute(session, line);
    return understood ? 0 : 1;
}
