#include "runstate/TagCondition.h"

#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/GameModes.h"
#include "runstate/PlayData_Appellation.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/ToldLately.h"
#include "runstate/UserDataManager.h"

#include <charconv>
#include <optional>
#include <unordered_map>

using State = const UserDataManager&;
using Term = const TagCondition&;

// What stands behind the beginning of a query: once as written, once in lower case without blanks at the end.
struct Argument
{
    std::string_view written, lowered;
};

// Readers take it into the term; false: the query is worth 0 for good.

static std::optional<int> ReadNumber(std::string_view text)
{
    text = Trim(text);
    if (StartsWith(text, "+") && !StartsWith(text, "+-"))
        text.remove_prefix(1);
    int number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

static bool Nothing(TagCondition&, Argument) { return true; }

static bool Number(TagCondition& term, Argument argument)
{
    std::optional<int> number = ReadNumber(argument.written);
    term.number = number.value_or(0);
    return number.has_value();
}

static bool Name(TagCondition& term, Argument argument)
{
    term.name = argument.lowered;
    return true;
}

static bool WrittenName(TagCondition& term, Argument argument)
{
    term.name = argument.written;
    return true;
}

// "name_2": the name may hold a "_" of its own.
static bool NameAndLevel(TagCondition& term, Argument argument)
{
    std::size_t split = argument.written.rfind('_');
    if (split == argument.written.npos || split == 0)
        return false;
    term.name = argument.written.substr(0, split);
    return Number(term, {argument.written.substr(split + 1), {}});
}

// "name/2"
static bool NameAndCount(TagCondition& term, Argument argument)
{
    std::size_t split = argument.written.find('/');
    if (split == argument.written.npos)
        return false;
    term.name = argument.written.substr(0, split);
    return Number(term, {argument.written.substr(split + 1), {}}) && term.number >= 1;
}

static bool Language(TagCondition& term, Argument argument)
{
    static constexpr std::pair<std::string_view, eLanguages> languages[] = {
        {"korean", eLanguages::KOREAN},
        {"english", eLanguages::ENGLISH},
        {"japanese", eLanguages::JAPANESE},
        {"chinese_simplified", eLanguages::CHINESE_SIMPLIFIED},
    };
    for (const auto& [name, language] : languages)
        if (Trim(argument.lowered) == name)
        {
            term.number = static_cast<int>(language);
            return true;
        }
    return false;
}

// "a;b)": the last character closes the list, whatever it is. The terms keep their capitals, which some of them need.
static bool Terms(TagCondition& term, Argument argument)
{
    std::string_view list = Trim(argument.written);
    if (list.empty())
        return false;
    for (const std::string& inner : Split(list.substr(0, list.size() - 1), ";"))
        term.terms.emplace_back(Trim(inner));
    return true;
}

static bool Names(TagCondition& term, Argument argument)
{
    for (const std::string& name : Split(argument.lowered, "/"))
        term.names.emplace_back(Trim(name));
    return true;
}

// What several queries count

template <class Holds>
static int CountUnits(State run, Holds holds)
{
    return static_cast<int>(
        std::count_if(run.unitList.begin(), run.unitList.end(), [&](const auto& unit) { return holds(*unit); }));
}

static int CountUnitsNamed(State run, const std::string& id)
{
    return CountUnits(run, [&](const PlayData_Unit& unit) { return IsSameID(unit.originalUnitDataID, id); });
}

static int CountUnitsOfGroup(State run, const std::string& group)
{
    return CountUnits(run, [&](const PlayData_Unit& unit) {
        const std::string& own = unit.originalGameData->group2;
        return !own.empty() && IsSameID(own, group);
    });
}

static int CountHadUnits(State run, std::string_view id)
{
    return static_cast<int>(std::count_if(run.hadUnitList.begin(), run.hadUnitList.end(),
                                          [&](const std::string& had) { return IsSameID(had, id); }));
}

static int CountHadUnitsOfGroup(State run, const std::string& group)
{
    return static_cast<int>(std::count_if(run.hadUnitList.begin(), run.hadUnitList.end(), [&](const std::string& had) {
        auto row = GameDataManager::Instance().GetUnitData(had, false);
        return row && !row->group2.empty() && IsSameID(row->group2, group);
    }));
}

static int CountHadUnits(State run) { return static_cast<int>(run.hadUnitList.size()); }

static int CountTrue(State run, Term term, int enough)
{
    int count = 0;
    for (const TagCondition& inner : term.terms)
        if (run.GetTagCount(inner) > 0 && ++count == enough)
            break;
    return count;
}

static int Count(const OrderedMap<std::string, int>& counts, const std::string& name)
{
    const int* count = counts.Get(name);
    return count ? *count : 0;
}

// The argument has lost its capitals, the ids of tables have not.
static const std::string& RelicID(const std::string& id)
{
    for (const auto& relic : GameDataManager::Instance().relicList)
        if (IsSameID(relic->id, id))
            return relic->id;
    return id;
}

static int CountPlayed(const std::string& encounter)
{
    for (const auto& [id, count] : Explore().playedEncounterDict)
        if (IsSameID(id, encounter))
            return count;
    return 0;
}

struct Query
{
    std::string_view start;
    bool (*read)(TagCondition& term, Argument argument);
    int (*ask)(State run, Term term);
};

// The first whose start fits is asked: a start that continues another one stands before it. What follows the start of
// a query without an argument is passed over.
static constexpr Query queries[] = {
    {"$upgrade:", NameAndLevel, [](State run, Term term) -> int { return run.GetUpgradeLv(term.name) >= term.number; }},
    {"$and(", Terms,
     [](State run, Term term) -> int {
         return std::all_of(term.terms.begin(), term.terms.end(),
                            [&](Term inner) { return run.GetTagCount(inner) > 0; });
     }},
    {"$or(", Terms, [](State run, Term term) -> int { return CountTrue(run, term, 1) >= 1; }},
    {"$or2(", Terms, [](State run, Term term) -> int { return CountTrue(run, term, 2) >= 2; }},
    {"$appellation:", Name,
     [](State run, Term term) -> int {
         return std::any_of(run.appellationList.begin(), run.appellationList.end(),
                            [&](const auto& title) { return IsSameID(title->originalGameDataID, term.name); });
     }},
    {"$chapter:", Number, [](State run, Term term) -> int { return run.chapter == term.number; }},
    {"$usergetreliccount", Nothing, [](State run, Term) { return run.getRelicCount; }},
    {"$killenemytag:", NameAndCount,
     [](State run, Term term) -> int { return Count(run.killEnemyTagCountDict, term.name) >= term.number; }},
    {"$language:", Language,
     [](State, Term term) -> int {
         return static_cast<int>(GameDataManager::Instance().selectLanguage) == term.number;
     }},
    {"$checkgold:", Number, [](State run, Term term) -> int { return run.gold() >= term.number; }},
    {"$checkpotion:", Number, [](State run, Term term) -> int { return run.potion() >= term.number; }},
    {"$checkpowder:", Number, [](State run, Term term) -> int { return run.powder() >= term.number; }},
    {"$hadrelikindcount", Nothing, [](State run, Term) { return static_cast<int>(run.relicDict.size()); }},
    {"$weather:rain", Nothing, [](State, Term) -> int { return Explore().weather == eWeather::RAIN; }},
    {"$weather:wind", Nothing, [](State, Term) -> int { return Explore().weather == eWeather::WIND; }},
    {"$weather:evil", Nothing, [](State, Term) -> int { return Explore().weather == eWeather::EVIL; }},
    {"$weather:normal", Nothing, [](State, Term) -> int { return Explore().weather == eWeather::NORMAL; }},
    {"$playedencounter:", Name, [](State, Term term) { return CountPlayed(term.name); }},
    {"$toldlately:", Name, [](State, Term term) -> int { return ToldLately::Has(term.name); }},
    {"$hadunit:", Name,
     [](State run, Term term) { return CountUnitsNamed(run, term.name) + CountHadUnits(run, term.name); }},
    {"$getableunit:", Name, [](State run, Term term) -> int { return run.AbleGetUnit(term.name); }},
    {"$unit:", Name, [](State run, Term term) { return CountUnitsNamed(run, term.name); }},
    {"$archerunit", Nothing,
     [](State run, Term) {
         return CountUnits(run, [](const auto& unit) { return unit.originalGameData->type == eUnit_Type::ARCHER; });
     }},
    {"$militiaunit", Nothing,
     [](State run, Term) {
         return CountUnits(run, [](const auto& unit) { return unit.originalGameData->type == eUnit_Type::MILITIA; });
     }},
    {"$unit_alive:", Name,
     [](State run, Term term) {
         return CountUnits(
             run, [&](const auto& unit) { return unit.hp() > 0 && IsSameID(unit.originalUnitDataID, term.name); });
     }},
    {"$unit_alive", Nothing, [](State run, Term) { return run.GetAliveUnitCount(); }},
    {"$unit_hp0", Nothing,
     [](State run, Term) { return CountUnits(run, [](const auto& unit) { return unit.hp() <= 0; }); }},
    {"$unit", Nothing, [](State run, Term) { return static_cast<int>(run.unitList.size()); }},
    {"$recheck:", Name, [](State run, Term term) -> int { return run.RegisterEncounterDict.contains(term.name); }},
    {"$relic:", Name, [](State run, Term term) -> int { return run.hasRelic(RelicID(term.name)); }},
    {"$reliccount", Nothing, [](State run, Term) { return run.GetAllRelicCount(false); }},
    {"$getablerelic:", Name, [](State run, Term term) -> int { return run.AbleGetRelic(RelicID(term.name), true); }},
    {"$getablereliccount", Nothing,
     [](State run, Term) {
         const auto& relics = GameDataManager::Instance().relicList;
         return static_cast<int>(std::count_if(relics.begin(), relics.end(),
                                               [&](const auto& relic) { return run.AbleGetRelic(relic->id, true); }));
     }},
    {"$topappellation:", Name,
     [](State run, Term term) -> int {
         return run.topAppellation && IsSameID(run.topAppellation->originalGameDataID, term.name);
     }},
    {"$appellationcount", Nothing, [](State run, Term) { return static_cast<int>(run.appellationList.size()); }},
    {"$getreliccount", Nothing, [](State run, Term) { return run.GetAllRelicCount(false); }},
    {"$hadunit_group2:", Name,
     [](State run, Term term) { return CountUnitsOfGroup(run, term.name) + CountHadUnitsOfGroup(run, term.name); }},
    {"$unlockone_relics:", Names,
     [](State run, Term term) -> int {
         return std::any_of(term.names.begin(), term.names.end(),
                            [&](const std::string& relic) { return run.IsUnlockRelic(RelicID(relic)); });
     }},
    {"$unlockrelic:", Name, [](State run, Term term) -> int { return run.IsUnlockRelic(RelicID(term.name)); }},
    {"$hasunit_group2:", Name, [](State run, Term term) { return CountUnitsOfGroup(run, term.name); }},
    {"$clearchater:", Number, [](State run, Term term) -> int { return term.number < run.chapter; }},
    {"$killhero", Nothing,
     [](State run, Term) {
         return CountHadUnits(run) - static_cast<int>(run.unitList.size()) - run.dischargeUnitCount;
     }},
    {"$killbattleslot:", WrittenName,
     [](State run, Term term) { return Count(run.killBattleSlotUnitCountDict, term.name); }},
    {"$killbattleslot_lastbattle:", WrittenName,
     [](State run, Term term) { return Count(run.killBattleSlotUnitCountDict_lastBattle, term.name); }},
    {"$visitsite", Nothing, [](State run, Term) { return run.visitSite; }},
    {"$has_selectunit:", WrittenName,
     [](State, Term term) -> int { return RunHostNow().UserHasSelectUnit(term.name); }},
    {"$hadunit", Nothing, [](State run, Term) { return CountHadUnits(run); }},
    {"$gold", Nothing, [](State run, Term) { return run.gold(); }},
    {"$powder", Nothing, [](State run, Term) { return run.powder(); }},
    {"$potion", Nothing, [](State run, Term) { return run.potion(); }},
    {"$gameovercount", Nothing, [](State, Term) { return RunHostNow().GetGameOverCount(); }},
    {"$allupgrade_unit", Nothing, [](State, Term) -> int { return RunHostNow().IsAllUnitUpgrade(); }},
    {"$winningstreak_maxs:", Number, [](State run, Term term) -> int { return run.winningstreak_max >= term.number; }},
    {"$noexitbattleslot_fatigue", Nothing, [](State run, Term) -> int { return run.noExitBattleslot_fatigue; }},
    {"$nodamage_fatigue", Nothing, [](State run, Term) -> int { return run.noDamageUnit_fatigue; }},
    {"$allupgrade", Nothing, [](State run, Term) -> int { return run.AllUpgradeComplete(); }},
    {"$winningstreak_max", Nothing,
     [](State run, Term) { return run.winningstreak_max >= 2 ? run.winningstreak_max : 0; }},
    {"$nofail", Nothing, [](State run, Term) -> int { return run.failcount == 0; }},
    {"$fail", Nothing, [](State run, Term) { return run.failcount; }},
    {"$saveload_count_0", Nothing, [](State run, Term) -> int { return run.saveload_count() == 0; }},
    {"$saveload_count", Nothing, [](State run, Term) { return run.saveload_count(); }},
    {"$revive", Nothing, [](State run, Term) { return run.reviveUnitCnt; }},
    {"$chapter10battleclear_nodeadbattleslot", Nothing,
     [](State run, Term) -> int { return run.chapter10BattleClear_NoDeadNattleslot; }},
    {"$chapter10battleclear_nodeadunit", Nothing,
     [](State run, Term) -> int { return run.chapter10BattleClear_NoDeadUnit; }},
    {"$chapter10battleclear_1waveclear", Nothing,
     [](State run, Term) -> int { return run.chapter10BattleClear_1waveclear; }},
    {"$chapter10battleclear_8battleunit", Nothing,
     [](State run, Term) -> int { return run.chapter10BattleClear_8battleunit; }},
    {"$chapter10battleclear_8nobattleunit", Nothing,
     [](State run, Term) -> int { return run.chapter10BattleClear_8nobattleunit; }},
};

static int AskAchievement(State, Term term) { return RunHostNow().GetAchievement_Clear(term.name); }
static int AskGameMode(State, Term term) { return GameModes::HasMode(term.name); }
static int AskNothing(State, Term) { return 0; }

TagCondition::TagCondition(std::string_view term) : lowered(NameKey(term))
{
    if (term.empty())
        ask = AskNothing;
    else if (StartsWith(term, "#~"))
        name = Trim(term); // written by the start of the run, which keeps the case of the id
    else if (StartsWith(term, "#") && term.size() > 1)
    {
        ask = AskAchievement;
        name = term.substr(1);
    }
    else if (StartsWith(term, "&"))
    {
        ask = AskGameMode;
        name = term.substr(1);
    }
    else if (StartsWith(term, "$"))
    {
        ask = AskNothing;
        auto query = std::find_if(std::begin(queries), std::end(queries),
                                  [&](const Query& known) { return StartsWith(lowered, known.start); });
        if (query != std::end(queries) && query->read(*this, {term.substr(query->start.size()),
                                                              std::string_view(lowered).substr(query->start.size())}))
            ask = query->ask;
    }
}

// A list within a list comes apart at its ";", so that its brackets no longer match.
bool TagCondition::IsSound() const
{
    return ask != AskNothing &&
           std::count(lowered.begin(), lowered.end(), '(') == std::count(lowered.begin(), lowered.end(), ')') &&
           std::all_of(terms.begin(), terms.end(), [](Term inner) { return inner.IsSound(); });
}

const std::shared_ptr<const TagCondition>& ReadCondition(std::string_view term)
{
    static std::unordered_map<std::string, std::shared_ptr<const TagCondition>, TextHash, std::equal_to<>> known;
    auto found = known.find(term);
    if (found == known.end())
        found = known.emplace(term, std::make_shared<const TagCondition>(term)).first;
    return found->second;
}

int UserDataManager::GetTagCount(std::string_view term, bool noCheckAppellation) const
{
    return GetTagCount(*ReadCondition(term), noCheckAppellation);
}

int UserDataManager::GetTagCount(const CountedTerm& term) const
{
    if (!term.compiled)
        term.compiled = ReadCondition(term.term);
    return GetTagCount(*term.compiled);
}

int UserDataManager::GetTagCount(const TagCondition& term, bool noCheckAppellation) const
{
    int value = 0;
    if (term.ask)
        value = term.ask(*this, term);
    else
    {
        const int* count = tagDict.Get(term.lowered);
        if (!count && !term.name.empty())
            count = tagDict.Get(term.name);
        if (!count)
            return 0; // also if a title counts as this tag
        value = *count;
    }
    if (!noCheckAppellation && !autoTagDict.empty())
        value += Count(autoTagDict, term.lowered);
    return value;
}
