#include "Arguments.h"

#include "engine/core/Text.h"

#include <map>

const char Arguments::kHelp[] =
    "journeys [--seeds N] [--from SEED] [--player random|careful|slow|greedy|timid] [--road normal|easy|hard|any] "
    "[--modes ID,ID] [--jobs N] [--continue] [--watch] [--kill] [--figures] [--events] [--verbose]\n"
    "         [--reserves at-once|fitting|spared|in-need|never] [--stages all|ID,ID [--habits NAME,NAME]]\n"
    "Plays seeds 1 to N, each a whole journey from the lobby until it is open again. Fails if one stood still.\n"
    "The modes that aren't named go by the seed; those that are needn't be earned.\n"
    "--figures prints a table instead: all players on the normal road, the careful on all roads, what they chose;\n"
    "with a player or a road, of these only.\n"
    "--events prints what is counted of a journey.\n"
    "--continue saves and continues at every camp, and fails if anything differs.\n"
    "--watch asks at every look whether what is shown is true and what was earned is there, touches anything on the\n"
    "way, takes a detour at every store and every second camp or story, goes on in another language now and then, "
    "leaves\n"
    "in the middle, begins every fourth journey with the lessons and loses some of them, keeps a count of its own of "
    "what\n"
    "happens, and fails if a rule was broken: it tells which, how often, and when first.\n"
    "--kill watches, too, and kills the game every few seconds: it goes on from what is on the disk then.\n"
    "--reserves says when the reserves are called; fitting, when nothing is said: while the foes are more; spared:\n"
    "at once, but only in fights that the band couldn't win without them with nobody fallen.\n"
    "--stages prints what is won at ordinary stages with the bands of these journeys, by players who do one thing in\n"
    "every fight and look up every two to three seconds. --verbose tells of each fight on stderr, too: stage, band,\n"
    "habit, won, fallen, health left in %, fallen reserves, seconds, fire and thunder arrows, potions, worth.\n";

static const std::map<std::string, Traveller::Kind> kPlayers{{"random", Traveller::Kind::Random},
                                                             {"careful", Traveller::Kind::Careful},
                                                             {"slow", Traveller::Kind::Slow},
                                                             {"timid", Traveller::Kind::Timid},
                                                             {"greedy", Traveller::Kind::Greedy}};
static const std::map<std::string, std::string> kRoads{
    {"normal", "Normal"}, {"easy", "Easy"}, {"hard", "Hard"}, {"any", "Any"}};

static const std::map<std::string, When> kReserves{{"at-once", When::AtOnce},
                                                   {"spared", When::AtOnce},
                                                   {"fitting", When::Fitting},
                                                   {"in-need", When::InNeed},
                                                   {"never", When::Never}};

bool Arguments::Read(int count, char** words)
{
    for (int i = 1; i < count; ++i)
    {
        const std::string word = words[i];
        isNamed |= word == "--player" || word == "--road";
        if (word == "--verbose")
            verbose = true;
        else if (word == "--events")
            events = true;
        else if (word == "--continue")
            continues = true;
        else if (word == "--watch")
            watches = true;
        else if (word == "--kill")
            watches = kills = true;
        else if (word == "--figures")
            figures = true;
        else if (i + 1 == count)
            return false;
        else if (word == "--seeds")
            seeds = ParseInt(words[++i]);
        else if (word == "--from")
            from = ParseInt(words[++i]);
        else if (word == "--jobs")
            jobs = ParseInt(words[++i]);
        else if (word == "--player" && kPlayers.contains(words[i + 1]))
            player = words[++i];
        else if (word == "--road" && kRoads.contains(words[i + 1]))
            road = words[++i];
        else if (word == "--modes")
            modes = Split(words[++i], ",");
        else if (word == "--stages")
            stages = Split(words[++i], ",");
        else if (word == "--habits")
            habits = Split(words[++i], ",");
        else if (word == "--reserves" && kReserves.contains(words[i + 1]))
        {
            reserves = kReserves.at(words[++i]);
            sparesReserves = words[i] == std::string_view("spared");
        }
        else
            return false;
    }
    return seeds > 0 && jobs > 0;
}

Traveller::Kind Arguments::PlayerKind() const { return kPlayers.at(player); }
Departure Arguments::HowToBegin() const { return {kRoads.at(road), modes}; }
