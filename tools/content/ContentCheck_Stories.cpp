#include "ContentCheck.h"

#include "StoryCalls.h"
#include "engine/core/Text.h"
#include "gamedata/OriginalGameData_Upgrade.h"
#include "story/StoryFunctions.h"
#include "story/StoryTags.h"

#include <algorithm>

namespace {
constexpr int kButtons = 4;

// What a text is about that a function takes. Null: anything goes.
const Reference* NamedBy(StoryArgument argument)
{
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

bool IsList(StoryArgument argument)
{
    return argument == StoryArgument::Units || argument == StoryArgument::Relics ||
           argument == StoryArgument::Encounters;
}

// What kind of value it should be, if it is another one; empty: it is right, or nobody knows yet.
std::string_view ExpectedKind(StoryArgument argument, StoryCall::Argument::Kind given)
{
    using Kind = StoryCall::Argument::Kind;
    if (given == Kind::Computed)
        return {};
    if (argument == StoryArgument::Int)
        return given == Kind::Whole ? "" : "a whole number";
    if (argument == StoryArgument::Float)
        return given == Kind::Whole || given == Kind::Fraction ? "" : "a number";
    if (argument == StoryArgument::Bool)
        return given == Kind::Truth ? "" : "true or false";
    return given == Kind::Text ? "" : "a text in quotes";
}

// Why nothing comes of what the function prints; empty: something does.
std::string_view WhyInVain(const StoryFunction& function, StoryCall::Where where)
{
    const StoryTag* tag = FindStoryTag(function.tag);
    if (!tag)
        return {};
    if (where == StoryCall::Where::Value)
        return "prints a command: it belongs in braces, in a text";
    if (where == StoryCall::Where::Passage)
        return tag->moments & StoryTag::PassageShown ? "" : "works only in choices";
    return tag->moments & ~unsigned(StoryTag::PassageShown) ? "" : "works only in passages, not in choices";
}
} // namespace

// Functions of the game that stories call wrongly, and choices that have no button.
void ContentCheck::CheckStories()
{
    for (const StorySource& source : stories)
        for (const StorySource::Knot& knot : source.Knots())
        {
            for (const StoryCall& call : CallsIn(knot.block))
                for (const std::string& fault : FaultsOf(call))
                    found.push_back(Format("{0}: {1} {2}", source.PlaceOf(call.line), call.function, fault));
            if (const OfferedChoices most = MostChoicesIn(knot.block); most.count > kButtons)
                found.push_back(Format("{0}: {1} choices at once, but there are {2} buttons", source.PlaceOf(most.line),
                                       most.count, kButtons));
        }
}

std::vector<std::string> ContentCheck::FaultsOf(const StoryCall& call) const
{
    const StoryFunction* function = FindStoryFunction(call.function);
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
    if (name.empty() || name == "@" || (argument == StoryArgument::BattleSlot && ToLower(name) == "allunit"))
        return true;
    if (argument == StoryArgument::Weather)
        return name == "normal" || name == "rain" || name == "wind" || name == "evil";
    if (argument == StoryArgument::UpgradeGroup)
    {
        const auto upgrades = Rows<OriginalGameData_Upgrade>("UpgradeTable");
        return std::ranges::any_of(upgrades, [&](const auto& row) { return ToLower(row->group) == ToLower(name); });
    }
    const Reference* reference = NamedBy(argument);
    return !reference || IsKnown(*reference, nullptr, name);
}
