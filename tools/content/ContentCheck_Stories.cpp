/*
 * Reads the stories knot by knot and compares each call in them with what StoryFunctions knows of
 * that function: its name, the number and kinds of its values, the names in its texts, and the
 * place where it prints. It also counts the choices that are offered at once, and follows knots
 * that lead on by themselves, to find those that run in a circle. CheckStories drives this with
 * the help of CallsIn and MostChoicesIn. Findings go straight into found with their place in the
 * source, as there is no table row to report.
 */
#include "ContentCheck.h"

#include "StoryCalls.h"
#include "engine/core/Text.h"
#include "gamedata/OriginalGameData_Upgrade.h"
#include "story/StoryFunctions.h"
#include "story/StoryTags.h"

#include <algorithm>

namespace {
// More choices than this in one row are reported: four pass, five don't.
constexpr int kButtons = 4;

// What a text is about that a function takes. Null: anything goes.
const Reference* NamedBy(StoryArgument argument)
{
    // Table and columns stay empty, since these names come from a story and not from a row. The
    // map is static because pointers into it are handed out.
    static const std::map<StoryArgument, Reference> kNames = {
        {StoryArgument::Unit, {{}, {}, Names::Row, "UnitTable"}},
        {StoryArgument::Units, {{}, {}, Names::Row, "UnitTable"}},
        {StoryArgument::Relic, {{}, {}, Names::Row, "RelicTable"}},
        {StoryArgument::Relics, {{}, {}, Names::Row, "RelicTable"}},
        {StoryArgument::BattleSlot, {{}, {}, Names::Row, "BattleSlotTable"}},
        {StoryArgument::Upgrade, {{}, {}, Names::Row, "UpgradeTable"}},
        {StoryArgument::Title, {{}, {}, Names::Row, "AppellationTable"}},
        {StoryArgument::Term, {{}, {}, Names::Condition}},
        {StoryArgument::Store, {{}, {}, Names::Row, "StoreTable"}},
        {StoryArgument::Chapter, {{}, {}, Names::Row, "ChapterTable"}},
        {StoryArgument::Encounter, {{}, {}, Names::Encounter}},
        {StoryArgument::Encounters, {{}, {}, Names::Encounter}},
        {StoryArgument::Site, {{}, {}, Names::Row, "SiteTable"}},
        {StoryArgument::StaticSites, {{}, {}, Names::Row, "StaticSiteTable"}},
        {StoryArgument::Sound, {{}, {}, Names::Sound}},
        {StoryArgument::Direction, {{}, {}, Names::Row, "EncounterDirectionTable"}},
        {StoryArgument::Colour, {{}, {}, Names::Colour}},
    };
    const auto found = kNames.find(argument);
    return found == kNames.end() ? nullptr : &found->second;
}

// Texts of these kinds hold names parted by commas: "a, b" is looked up as "a" and as "b".
bool IsList(StoryArgument argument)
{
    return argument == StoryArgument::Units || argument == StoryArgument::Relics ||
           argument == StoryArgument::Encounters;
}

// What kind of value it should be, if it is another one; empty: it is right, or nobody knows yet.
std::string_view ExpectedKind(StoryArgument argument, StoryCall::Argument::Kind given)
{
    using Kind = StoryCall::Argument::Kind;
    // The value is known only while the story plays, so there is nothing to compare.
    if (given == Kind::Computed)
        return {};
    if (argument == StoryArgument::Int)
        return given == Kind::Whole ? "" : "a whole number";
    // A whole number does for a fraction, so 2 may stand for 2.0. The other way round, 2.0 is
    // refused where Int is wanted.
    if (argument == StoryArgument::Float)
        return given == Kind::Whole || given == Kind::Fraction ? "" : "a number";
    if (argument == StoryArgument::Bool)
        return given == Kind::Truth ? "" : "true or false";
    // Whatever is neither a number nor a truth is written as a text, names and lists of names
    // included.
    return given == Kind::Text ? "" : "a text in quotes";
}

// Why nothing comes of what the function prints; empty: something does.
std::string_view WhyInVain(const StoryFunction& function, StoryCall::Where where)
{
    // A function without a tag of this kind prints no command, so any place will do for it.
    const StoryTag* tag = FindStoryTag(function.tag);
    if (!tag)
        return {};
    if (where == StoryCall::Where::Value)
        return "prints a command: it belongs in braces, in a text";
    if (where == StoryCall::Where::Passage)
        return tag->moments & StoryTag::PassageShown ? "" : "works only in choices";
    // The moments are bits. Any bit besides PassageShown makes the tag work in choices; with
    // PassageShown alone nothing is left after the mask.
    return tag->moments & ~unsigned(StoryTag::PassageShown) ? "" : "works only in passages, not in choices";
}

bool NamesFollower(const StoryCall& call) { return call.function == "RequestNextEncounter"; }

// Something to read or to choose, or a way that depends on more than the knot.
bool MayShowSomething(const StoryNode& node)
{
    using Kind = StoryNode::Kind;
    if (node.kind == Kind::Line)
        return std::ranges::any_of(node.blocks.front(), MayShowSomething);
    if (node.kind == Kind::Print)
    {
        // Calls are listed in the order in which they are made, so the last one gives the value
        // that is printed and the earlier ones only feed it. A function with a tag prints a
        // command, which nobody reads. Without a call, or with a function that isn't known,
        // something is assumed to show.
        const std::vector<StoryCall> calls = CallsIn({node});
        const StoryFunction* function = calls.empty() ? nullptr : FindStoryFunction(calls.back().function);
        return !function || (function->tag.empty() && !NamesFollower(calls.back()));
    }
    if (node.kind == Kind::Text || node.kind == Kind::Divert)
        return !Trim(node.text).empty() && node.text != StoryNode::End;
    // Choices and branches count as showing something, since it depends on the player or on the
    // state of the game what comes of them.
    return node.kind != Kind::Do;
}

// A choice, or a way that depends on more than the knot
bool MayLeadElsewhere(const StoryNode& node)
{
    using Kind = StoryNode::Kind;
    if (node.kind == Kind::Line)
        return std::ranges::any_of(node.blocks.front(), MayLeadElsewhere);
    return node.kind == Kind::Choice || node.kind == Kind::Branch ||
           (node.kind == Kind::Divert && node.text != StoryNode::End);
}

// What always comes next, without a touch of the player: its name, and the line that asks for it.
std::pair<std::string, int> FollowerOf(const StoryBlock& block)
{
    // Stays empty if nothing certain follows. No knot is looked for under an empty name unless one
    // bears it, so the way ends there.
    std::pair<std::string, int> follower;
    const bool isSilent = std::ranges::none_of(block, MayShowSomething);
    const bool goesOn = std::ranges::none_of(block, MayLeadElsewhere);
    // The follower is the last value of the call, and a later call overrules an earlier one.
    // WaitTime functions count even beside a text to read, but RequestNextEncounter only in a knot
    // that shows nothing. A single choice, branch or divert to another knot rules out both.
    for (const StoryCall& call : CallsIn(block))
        if (goesOn && !call.arguments.empty() &&
            (call.function.starts_with("WaitTime") || (isSilent && NamesFollower(call))))
            follower = {call.arguments.back().text, call.line};
    return follower;
}
} // namespace

// Functions of the game that stories call wrongly, and choices that have no button.
void ContentCheck::CheckStories()
{
    for (const StorySource& source : stories)
    {
        CheckCircles(source);
        for (const StorySource::Knot& knot : source.Knots())
        {
            for (const StoryCall& call : CallsIn(knot.block))
                for (const std::string& fault : FaultsOf(call))
                    found.push_back(Format("{0}: {1} {2}", source.PlaceOf(call.line), call.function, fault));
            // Only the fullest row of a knot is reported, at the line where it starts.
            if (const OfferedChoices most = MostChoicesIn(knot.block); most.count > kButtons)
                found.push_back(Format("{0}: {1} choices at once, but there are {2} buttons", source.PlaceOf(most.line),
                                       most.count, kButtons));
        }
    }
}

// The journey would play them for ever, and ask for nothing.
void ContentCheck::CheckCircles(const StorySource& source)
{
    std::map<std::string, std::pair<std::string, int>> followers;
    for (const StorySource::Knot& knot : source.Knots())
        followers[knot.name] = FollowerOf(knot.block);
    for (const StorySource::Knot& knot : source.Knots())
    {
        // Each knot is taken out of followers as it is passed, so the walk ends and no circle is
        // found twice. With A to B, B to C and C to B, the walk from A passes A, B and C and comes
        // to B again. B is on the way, so it is reported at the line in C that asks for it. A
        // later walk from D to B stops at B, which isn't on its own way.
        std::vector<std::string> way;
        std::pair<std::string, int> next{knot.name, 0};
        while (followers.contains(next.first))
        {
            way.push_back(next.first);
            next = followers.extract(next.first).mapped();
        }
        if (std::ranges::find(way, next.first) != way.end())
            found.push_back(Format("{0}: the way back to {1} begins anew for ever, and nothing is chosen on it",
                                   source.PlaceOf(next.second), next.first));
    }
}

std::vector<std::string> ContentCheck::FaultsOf(const StoryCall& call) const
{
    const StoryFunction* function = FindStoryFunction(call.function);
    // Without a known function, or with another number of values, the values can't be matched with
    // what is wanted, so these two faults stand alone.
    if (!function)
        return {"is no function of the game"};
    if (call.arguments.size() != function->arguments.size())
        return {Format("takes {0} values, not {1}", function->arguments.size(), call.arguments.size())};

    std::vector<std::string> faults;
    if (const std::string_view reason = WhyInVain(*function, call.where); !reason.empty())
        faults.emplace_back(reason);
    for (std::size_t i = 0; i < call.arguments.size(); ++i)
    {
        const StoryArgument wanted = function->arguments[i];
        // Names are looked up only in texts of the right kind that are written out. A computed
        // value passes both tests, and a wrong kind gives one finding and no search for names.
        const StoryCall::Argument& given = call.arguments[i];
        if (const std::string_view expected = ExpectedKind(wanted, given.kind); !expected.empty())
            faults.push_back(Format("takes {0} as value {1}", expected, i + 1));
        else if (given.kind == StoryCall::Argument::Kind::Text)
            for (const std::string& name : IsList(wanted) ? Split(given.text, ",") : std::vector{given.text})
                if (!IsKnown(wanted, Trim(name)))
                    faults.push_back(Format("names \"{0}\", which is not there", Trim(name)));
    }
    return faults;
}

bool ContentCheck::IsKnown(StoryArgument argument, std::string_view name) const
{
    // An empty name and "@" pass for any argument. For a battle slot "allunit" passes too, in
    // capitals or not.
    if (name.empty() || name == "@" || (argument == StoryArgument::BattleSlot && ToLower(name) == "allunit"))
        return true;
    if (argument == StoryArgument::Weather)
        return name == "normal" || name == "rain" || name == "wind" || name == "evil";
    if (argument == StoryArgument::UpgradeGroup)
    {
        // Groups have no rows of their own: one exists if some upgrade bears its name, whatever
        // the capitals.
        const auto upgrades = Rows<OriginalGameData_Upgrade>("UpgradeTable");
        return std::ranges::any_of(upgrades, [&](const auto& row) { return ToLower(row->group) == ToLower(name); });
    }
    const Reference* reference = NamedBy(argument);
    // No row stands behind a name in a story, hence the null.
    return !reference || IsKnown(*reference, nullptr, name);
}
