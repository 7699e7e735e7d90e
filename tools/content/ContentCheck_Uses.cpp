/*
 * Finds what can't be reached or drawn. CheckUses follows diverts and named things from knot to
 * knot through the first story source, starting from the names in inUse, and reports knots, sites
 * and relics that it never comes to. Names that rows use have to be in inUse before it runs, or
 * what only they lead to would be reported; afterwards inUse also holds what the stories name.
 * CheckDraws stands apart from this and looks only at the lists and weights of places, packages
 * and sites.
 */
#include "ContentCheck.h"

#include "StoryCalls.h"
#include "engine/core/Text.h"
#include "gamedata/OriginalGameData_Package.h"
#include "gamedata/OriginalGameData_Place.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Site.h"

#include <algorithm>

// These start the walk beside the names from rows. Without them the knots would be reported, along
// with whatever only they lead to.
static constexpr std::string_view kCalledByTheGame[] = {"InitKnot", "se_allunithp0", "se_allunithp0_withbattleslot"};

static void CollectDiverts(const StoryBlock& block, std::vector<std::string>& goals)
{
    for (const StoryNode& node : block)
    {
        if (node.kind == StoryNode::Kind::Divert)
            goals.push_back(node.text);
        // Goes into each block, whatever its condition: a way that can be taken at all counts as
        // taken.
        for (const StoryBlock& inner : node.blocks)
            CollectDiverts(inner, goals);
    }
}

// To ask for a thing or to take it away doesn't bring it into the game. A relic that stories only
// name in functions starting with Has would still be one that nobody can get.
static bool OnlyAsksOrTakes(std::string_view function)
{
    return function.starts_with("Need") || function.starts_with("Check") || function.starts_with("Remove") ||
           function.starts_with("Has");
}

static void CollectNamed(const StoryBlock& block, std::vector<std::string>& named)
{
    // Takes the texts of the other calls without asking what they are for. Names that are no knots
    // do no harm in the walk, and are how sites and relics come into inUse.
    for (const StoryCall& call : CallsIn(block))
        if (!OnlyAsksOrTakes(call.function))
            for (const StoryCall::Argument& argument : call.arguments)
                for (const std::string& name : Split(argument.text, ","))
                    named.emplace_back(Trim(name));
}

// What no journey ever comes to is a slip of an author: a name that was changed, or a line that was forgotten. As long
// as there are no stories, they may still lead there.
void ContentCheck::CheckUses()
{
    if (stories.empty())
        return;
    const StorySource& source = stories.front();
    // Knots that the walk hasn't come to yet. Names and blocks are borrowed from the source, which
    // has to outlive the walk.
    std::map<std::string_view, const StoryBlock*> unmet;
    for (const StorySource::Knot& knot : source.Knots())
        unmet[knot.name] = &knot.block;
    const auto meetFrom = [&unmet](std::vector<std::string> ahead) {
        std::set<std::string, std::less<>> met;
        while (!ahead.empty())
        {
            // Taking the knot out lets it be read only once, so stories that lead to each other
            // don't keep the walk going. It has to be done before the name is moved away in the
            // next line. A name that is no knot, or one already read, still goes into met but adds
            // nothing ahead.
            const auto story = unmet.extract(ahead.back());
            met.insert(std::move(ahead.back()));
            ahead.pop_back();
            if (!story)
                continue;
            CollectDiverts(*story.mapped(), ahead);
            CollectNamed(*story.mapped(), ahead);
        }
        return met;
    };
    inUse.insert(std::begin(kCalledByTheGame), std::end(kCalledByTheGame));
    // The names to start from are met as well, so nothing is lost from inUse here.
    inUse = meetFrom({inUse.begin(), inUse.end()});
    for (const StorySource::Knot& knot : source.Knots())
        if (unmet.contains(knot.name))
        {
            found.push_back(source.PlaceOf(knot.line) + ": nobody can meet " + knot.name +
                            ": no row and no story leads to it");
            // Takes what the knot leads to out of unmet. If A leads to B and nobody meets either,
            // A is reported and B is not, provided that A stands first in the source. The names
            // met here are dropped: a relic that only such a knot gives is still out of reach.
            meetFrom({knot.name}); // one finding for each story
        }
    for (const auto& site : Rows<OriginalGameData_Site>("SiteTable"))
        if (!inUse.contains(site->id))
            Report("SiteTable", *site, "id", "nobody can meet it: no area, package or story names it");
    // Relics with allowGetInGameMode need nobody to name them.
    for (const auto& relic : Rows<OriginalGameData_Relic>("RelicTable"))
        if (!relic->allowGetInGameMode && !inUse.contains(relic->id))
            Report("RelicTable", *relic, "id", "nobody can have it: no reward and no story gives it");
}

// Something must come of a draw, and a name counts at most twice in it.
void ContentCheck::CheckDraws()
{
    const auto countNames = [this](const char* table, const auto& row, const char* column, const auto& encounters) {
        // Goes through a set, so a name that stands three times gives one finding and not three.
        // Twice is still allowed.
        for (const std::string& name : std::set(encounters.begin(), encounters.end()))
            if (const auto times = std::ranges::count(encounters, name); times > 2)
                Report(table, row, column, Format("it names \"{0}\" {1} times", name, times));
    };
    const auto check = [&](const char* table, const auto& row, const char* column, const auto& encounters) {
        if (encounters.empty())
            Report(table, row, column, "there is nothing to draw from");
        countNames(table, row, column, encounters);
    };
    // Only repeated names count here. A button without encounters is no fault, unlike an empty
    // package or site.
    for (const auto& place : Rows<OriginalGameData_Place>("PlaceTable"))
    {
        countNames("PlaceTable", *place, "button1encounters", place->button1encounters);
        countNames("PlaceTable", *place, "button2encounters", place->button2encounters);
        countNames("PlaceTable", *place, "button3encounters", place->button3encounters);
        countNames("PlaceTable", *place, "button4encounters", place->button4encounters);
    }
    for (const auto& package : Rows<OriginalGameData_Package>("PackageTable"))
        check("PackageTable", *package, "encounters", package->encounters);
    for (const auto& site : Rows<OriginalGameData_Site>("SiteTable"))
    {
        check("SiteTable", *site, "encounterIDs", site->encounterIDs);
        for (const auto& [column, weight] : {std::pair("appear_Weight", site->appear_Weight),
                                             std::pair("appear_friendGroup_weight", site->appear_friendGroup_weight)})
            if (weight <= 0)
                Report("SiteTable", *site, column, "with this weight it is never drawn");
    }
}
