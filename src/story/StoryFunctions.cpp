/*
 * Builds the table of functions that stories can call, and runs the calls. A row holds a name, the
 * kinds of its arguments, what to call and, if it prints one, its tag. A call enters through
 * StoryFunction::operator(), which turns the given values into the declared kinds, so the rows can
 * read them by index without further checks. Many rows only print a tag, with the values written
 * out or waiting in StoryArguments under a key; the effect comes when StoryCommands reads that
 * tag. Others answer or act at once, on the run, the view or the state in StoryCommands.
 */
#include "story/StoryFunctions.h"

#include "framework/Common.h"
#include "gamedata/OriginalGameData_Appellation.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Appellation.h"
#include "runstate/PlayData_Store.h"
#include "runstate/PlayData_Unit.h"
#include "story/StoryTags.h"
#include "story/TagRows.h"

#include <algorithm>

namespace {
using enum StoryArgument;
using Arguments = StoryFunction::Arguments;
using Stored = StoryArguments::Value;

// These three rely on operator() having converted the values: the type asked for must be that of
// the declared kind, or std::get throws.
std::string TextOf(const Arguments& given, std::size_t index) { return std::get<std::string>(given[index]); }
int IntOf(const Arguments& given, std::size_t index) { return std::get<int>(given[index]); }
float FloatOf(const Arguments& given, std::size_t index) { return std::get<float>(given[index]); }

std::string Written(std::string_view tag, std::string_view value)
{
    // A tag whose row is bare is written without the value. All others, unknown ones too, get the
    // quoted form, without which TagStart would not take them for a tag.
    const StoryTag* row = FindStoryTag(tag);
    return row && row->bare ? Format("<{0}>", tag) : Format("<{0}=\"{1}\">", tag, value);
}

std::string WrittenKey(StoryCommands& story, std::string_view tag, std::vector<Stored> values)
{
    // If this is the first list stored, the tag carries 1 and its values are found with Get(1,
    // index). Each call takes a new key, even for equal values and even while a knot is only
    // looked into.
    return Written(tag, ToText(story.arguments.AddBindFuncParameter(std::move(values))));
}

std::vector<Stored> ToStore(const Arguments& given)
{
    std::vector<Stored> values;
    // The two variants are different types, so each value is unpacked and put in again under its
    // own type. That type matters later: Get<float> on a value stored as int gives 0.
    for (const StoryValue& value : given)
        std::visit([&](const auto& plain) { values.emplace_back(plain); }, value);
    return values;
}

// The kinds of rows

// Prints <tag="a,b">. The tag has the function's name, unless it is given.
StoryFunction Prints(std::string_view name, std::vector<StoryArgument> arguments, std::string_view tag = {})
{
    // The view is kept in the row as long as the table lives, so names and tags have to be
    // literals or last as long.
    const std::string_view printed = tag.empty() ? name : tag;
    return {name, std::move(arguments),
            [printed](StoryCommands&, const Arguments& given) {
                std::string values;
                // The first value is known by its address and gets no comma before it: "hero" and
                // 2 become "hero,2". The tag's parameter is split at commas again, so a text that
                // has some itself arrives as several values; lists therefore go through PrintsKey.
                // With no arguments the loop doesn't run, and front() is not asked of an empty
                // list.
                for (const StoryValue& value : given)
                    values += (&value == &given.front() ? "" : ",") + StoryValueAs<std::string>(value);
                return Written(printed, values);
            },
            printed};
}

// Prints <tag="17">: the values wait under that key.
StoryFunction PrintsKey(std::string_view name, std::vector<StoryArgument> arguments, std::string_view tag = {},
                        eRemoveAction action = eRemoveAction::NONE)
{
    const std::string_view printed = tag.empty() ? name : tag;
    return {name, std::move(arguments),
            [printed, action](StoryCommands& story, const Arguments& given) {
                // Values keep the order of the arguments, and the tag reads them by index, so a
                // change of order here has to be made there too.
                std::vector<Stored> values = ToStore(given);
                // The action comes behind the arguments: SelectUnit_Delete_kill stores its key at
                // 0 and KILL at 1. Without an action there is no further value.
                if (action != eRemoveAction::NONE)
                    values.emplace_back(action);
                return WrittenKey(story, printed, std::move(values));
            },
            printed};
}

// Prints a tag for choices, and what the player reads about it.
StoryFunction Price(std::string_view name, std::string_view text)
{
    return {name,
            {Int},
            [name, text](StoryCommands&, const Arguments& given) {
                // When the button is built, the tag is carried out and cut away, and the words
                // behind it stay as part of the label. Each text is given the amount first and the
                // arrows of the run second, whatever the price is in.
                return Written(name, ToText(IntOf(given, 0))) +
                       Format(StoryText(text), IntOf(given, 0), Run().totalArrow());
            },
            name};
}

StoryFunction PriceOfRelic(std::string_view name)
{
    return {name,
            {Relic},
            [name](StoryCommands&, const Arguments& given) -> StoryValue {
                const GameDataManager& tables = GameDataManager::Instance();
                const auto relic = tables.GetRelic(TextOf(given, 0), true);
                // An unknown relic gives neither a tag nor words, so the choice gets no condition
                // from this call.
                if (!relic)
                    return {};
                // The tag carries the id, by which the relic can be found again; the words carry
                // its name.
                return Written(name, TextOf(given, 0)) +
                       Format(StoryText("text_button_need"), tables.CheckAndSetLanguageStr(relic->name));
            },
            name};
}

std::string TextOfSlotPrice(const std::string& id, int count)
{
    // Compared without outer spaces and without regard to case, so " AllUnit " is meant too. This
    // text takes the count as its first value, while those below take the name first and the count
    // second.
    if (ToLower(Trim(id)) == "allunit")
        return Format(StoryText("text_button_need_allhuman"), count);
    const auto slot = GameDataManager::Instance().GetBattleSlotData(id, true);
    // The empty text for an unknown slot is a signal: PriceOfSlot prints nothing then. For a known
    // one, accumulate decides between the two wordings.
    return slot ? Format(StoryText(slot->accumulate ? "text_button_need_human" : "text_button_need_object"),
                         GameDataManager::Instance().CheckAndSetLanguageStr(slot->text), count)
                : std::string();
}

StoryFunction PriceOfSlot(std::string_view name, std::string_view tag, eRemoveAction action)
{
    return {name,
            {BattleSlot, Int},
            [tag, action](StoryCommands& story, const Arguments& given) -> StoryValue {
                // The words are made first, so that an unknown slot leaves before anything is
                // stored under a key.
                const std::string text = TextOfSlotPrice(TextOf(given, 0), IntOf(given, 1));
                if (text.empty())
                    return {};
                // Stored as id, count and action, at 0, 1 and 2. The action is there even if it is
                // NONE, as for CheckBattleSlot, unlike in PrintsKey.
                return WrittenKey(story, tag, {TextOf(given, 0), IntOf(given, 1), action}) + text;
            },
            tag};
}

StoryFunction RemovesFromSlot(std::string_view name, eRemoveAction action)
{
    return {name,
            {BattleSlot, Int},
            [action](StoryCommands& story, const Arguments& given) {
                // Taking away is adding a negative count: 3 soldiers to be killed are stored as -3
                // and KILL. The row AddBattleSlot shares this tag but stores two values only, so
                // nothing is at index 2 there.
                return WrittenKey(story, "AddBattleSlot", {TextOf(given, 0), -IntOf(given, 1), action});
            },
            "AddBattleSlot"};
}

// Answers at once.
template <class Answer>
StoryFunction Answers(std::string_view name, std::vector<StoryArgument> arguments, Answer answer)
{
    return {name, std::move(arguments), [answer](StoryCommands& story, const Arguments& given) -> StoryValue {
                // The answer is computed even while a knot is only looked into, so an answer must
                // not change anything.
                auto value = answer(story, given);
                // A yes or no reaches the story as the number 1 or 0. The test is made while
                // compiling, since the line below it would not compile for a text.
                if constexpr (std::is_same_v<decltype(value), bool>)
                    return value ? 1 : 0;
                else
                    return value;
            }};
}

// Acts at once, but not while a knot is only looked into, and prints nothing.
template <class Action>
StoryFunction Acts(std::string_view name, std::vector<StoryArgument> arguments, Action action)
{
    return {name, std::move(arguments), [action](StoryCommands& story, const Arguments& given) -> StoryValue {
                // Asked at each call and not when the table is built, so the same row serves a
                // trial run and a real one.
                if (!story.onlyCheckInk)
                    action(story, given);
                // The same empty text whether or not the action ran, so a trial run sees the
                // passage that the player would.
                return std::string();
            }};
}

// The same, but also then.
template <class Action>
StoryFunction ActsAlways(std::string_view name, std::vector<StoryArgument> arguments, Action action)
{
    return {name, std::move(arguments), [action](StoryCommands& story, const Arguments& given) -> StoryValue {
                // Fits actions that later calls build on in a trial run as well, such as the parts
                // of a site order. Anything that must not happen in a trial has to go through Acts
                // instead.
                action(story, given);
                return std::string();
            }};
}

StoryFunction DoesNothing(std::string_view name, std::vector<StoryArgument> arguments)
{
    // The name stays bound with its number of arguments, so stories that call it still run.
    return ActsAlways(name, std::move(arguments), [](StoryCommands&, const Arguments&) {});
}

// What is behind some of them

std::string IdOf(const std::string& id) { return id; }
// Chosen by what the list holds: an id is passed on as it is, a soldier gives the id of his data.
// The pointer isn't tested, so the lists may not hold null.
std::string IdOf(const std::shared_ptr<PlayData_Unit>& unit) { return unit->originalUnitDataID; }

template <class List>
StoryFunction CountsSelected(std::string_view name, OrderedMap<std::string, List> Selections::*kind)
{
    // The pointer to member says which of the dictionaries is meant, so one template serves
    // soldiers, relics and spirits. A key without a list counts as 0. What a tag in the same piece
    // of text selects isn't counted yet, as tags are carried out after the text is printed.
    return Answers(name, {Key}, [kind](StoryCommands& story, const Arguments& given) {
        const List* list = (story.selections.*kind).Get(TextOf(given, 0));
        return list ? static_cast<int>(list->size()) : 0;
    });
}

// An unknown key gives the number 0, as stories test for it.
template <class List>
StoryFunction NamesSelected(std::string_view name, OrderedMap<std::string, List> Selections::*kind)
{
    return Answers(name, {Key, Int}, [kind](StoryCommands& story, const Arguments& given) -> StoryValue {
        const List* list = (story.selections.*kind).Get(TextOf(given, 0));
        // A negative index turns into a huge one, so the single comparison below covers both ends:
        // in a list of two, -1 and 2 both give an empty text.
        const auto at = static_cast<std::size_t>(IntOf(given, 1));
        if (!list)
            return 0;
        return at < list->size() ? IdOf((*list)[at]) : std::string();
    });
}

std::string NameOfUnit(const std::string& id)
{
    const auto row = GameDataManager::Instance().GetUnitData(id, false);
    // An unknown id shows up as a text in brackets, Korean for "cannot be found", where
    // NameOfTitle stays empty.
    return row ? GameDataManager::Instance().CheckAndSetLanguageStr(row->name) : "[찾을수없음]";
}

std::string IdOfTitle(const std::shared_ptr<PlayData_Appellation>& title)
{
    // There may be no such title; the story then gets an empty id, which NameOfTitle accepts.
    return title ? title->originalGameDataID : std::string();
}

std::string NameOfTitle(const std::string& id)
{
    // An empty id is not looked up at all, so a story can pass on the answer of
    // GetTopAppellationID without testing it first.
    const auto row = id.empty() ? nullptr : GameDataManager::Instance().GetAppellation(id, true);
    return row ? row->name : std::string();
}

std::string ChapterDescription()
{
    // Without a current chapter the description is empty.
    const auto& chapter = Explore().currentChapter;
    return chapter ? GameDataManager::Instance().GetLanguageText(chapter->desc_mapinfo_storyencoutner, true, false)
                   : std::string();
}

// Draws at random from a list of ids and keeps the result, so that the story can ask for each by
// index afterwards. An earlier draw is replaced, even if nothing is left of this one.
void PickGetAbleUnitList(StoryCommands& story, const Arguments& given)
{
    std::vector<std::string> able = Split(TextOf(given, 0), ",");
    Common::StringArrayInit(able);
    // Goes before the draw, so that soldiers who can't be had take no places: of five ids with two
    // such, a count of 4 still gives three.
    std::erase_if(able, [](const std::string& id) { return id.empty() || !Run().AbleGetUnit(id); });
    Common::ShuffleList(able);
    // A negative count is raised to 0 before it becomes unsigned, and the size is never exceeded,
    // as resize would fill up with empty ids. With three ids, counts of -1, 2 and 9 leave none,
    // two and three.
    able.resize(std::min(able.size(), static_cast<std::size_t>(std::max(IntOf(given, 1), 0))));
    story.pickUnitList = std::move(able);
}

void PickGetAbleStoreData(StoryCommands& story, const Arguments& given)
{
    // A store is built only for an id that the table has. For any other the list is emptied, so no
    // earlier draw is mistaken for this one.
    const bool exists = GameDataManager::Instance().GetStoreData(TextOf(given, 0), true) != nullptr;
    // The store itself lasts for this line only; just its list of soldiers is kept.
    story.pickUnitList = exists ? PlayData_Store(TextOf(given, 0)).buyUnitList : std::vector<std::string>();
}

StoryFunction BeginsSiteOrder(std::string_view name, StoryArgument change, SiteOrder StoryCommands::*order)
{
    // The first call for an order. It fills in three texts and leaves the rest of the order as the
    // last one had it. It runs in a trial too, because the call that ends the order stores it in
    // either case.
    return ActsAlways(name, {Labels, Labels, change}, [order](StoryCommands& story, const Arguments& given) {
        (story.*order).needLabels = TextOf(given, 0);
        (story.*order).prohibitedLabels = TextOf(given, 1);
        (story.*order).change = TextOf(given, 2);
    });
}

StoryFunction EndsSiteOrder(std::string_view name, std::string_view tag, SiteOrder StoryCommands::*order)
{
    // Comes last, as it hands over whatever the earlier calls have put into the order.
    return {name,
            {Encounter, Encounter, Encounter},
            [tag, order](StoryCommands& story, const Arguments& given) {
                (story.*order).ifDone = TextOf(given, 0);
                (story.*order).ifNone = TextOf(given, 1);
                (story.*order).inNextArea = TextOf(given, 2);
                // The order is copied, whole, to index 0. The next one can therefore be put
                // together in the same member while this tag still waits to be carried out.
                return WrittenKey(story, tag, {story.*order});
            },
            tag};
}

void SetTextPos(StoryCommands& story, int x, int y, std::string_view pivot)
{
    story.view.SetTextPos(x, y, ToLower(Trim(pivot)));
    // Set here, so that both functions that place the text leave this mark on the passage.
    story.passage.skipPos = true;
}

void SetTextPosPivot(StoryCommands& story, const Arguments& given)
{
    // Made plain before it is compared below; SetTextPos does it once more for texts that come
    // straight from a story.
    const std::string pivot = ToLower(Trim(TextOf(given, 0)));
    // "Top" gives 542 and "bottom" 0. Any other word, misspelt ones too, gives 225.
    SetTextPos(story, 0, pivot == "top" ? 542 : pivot == "bottom" ? 0 : 225, pivot);
}

StoryFunction SetsColour(std::string_view name, void (StoryView::*set)(::Colour))
{
    // The plain name Colour means the kind of argument here, because of the using enum above, so
    // the type needs its leading colons.
    return Acts(name, {StoryArgument::Colour}, [set](StoryCommands& story, const Arguments& given) {
        // A text that can't be read as a colour leaves the view as it is.
        if (const auto colour = ::Colour::Parse(Trim(TextOf(given, 0))))
            (story.view.*set)(*colour);
    });
}

std::vector<StoryFunction> AllFunctions()
{
    using S = StoryCommands;
    using A = Arguments;
    // Stories call these names as they are written, and each is bound with its number of
    // arguments, so a change to either has to be made in the stories too. Names must differ, as
    // FindStoryFunction stops at the first match. A name may differ from the tag that it prints:
    // AddUnit_NoText prints AddUnit_Notext, and several rows can share one tag.
    return {
        // Questions
        Answers("IsGameRuntime", {}, [](S&, const A&) { return true; }),
        Answers("GetGold", {}, [](S&, const A&) { return Run().gold(); }),
        Answers("GetPowder", {}, [](S&, const A&) { return Run().powder(); }),
        Answers("GetPotion", {}, [](S&, const A&) { return Run().potion(); }),
        Answers("GetFatigue", {}, [](S&, const A&) { return Run().fatigue(); }),
        Answers("HasAppellation", {Title}, [](S&, const A& given) { return Run().isGetAppellation(TextOf(given, 0)); }),
        Answers("GetTopAppellationID", {}, [](S&, const A&) { return IdOfTitle(Run().topAppellation); }),
        Answers("GetLastAppellationID", {}, [](S&, const A&) { return IdOfTitle(Run().GetLastAppellation()); }),
        Answers("GetAppellationName", {Title}, [](S&, const A& given) { return NameOfTitle(TextOf(given, 0)); }),
        Answers("HasTag", {Term}, [](S&, const A& given) { return Run().IsOnTag(TextOf(given, 0)); }),
        Answers("GetTagCount", {Term}, [](S&, const A& given) { return Run().GetTagCount(TextOf(given, 0)); }),
        Answers("GetUnitName", {Text}, [](S&, const A& given) { return NameOfUnit(TextOf(given, 0)); }),
        Answers("GetBattleSlot", {BattleSlot},
                [](S&, const A& given) { return Run().GetBattleSlotUnitAndCallCount(TextOf(given, 0)); }),
        Answers("GetAbleAddBattleSlot", {BattleSlot},
                [](S&, const A& given) { return Run().GetAbleAddBattleSlotUnitAndCallCount(TextOf(given, 0)); }),
        Answers("GetChapterDesc", {}, [](S&, const A&) { return ChapterDescription(); }),
        Answers("GetChapter", {}, [](S&, const A&) { return Run().chapter; }),
        Answers("GetMaxChapter", {}, [](S&, const A&) { return Run().maxChapter(); }),
        Answers("GetScore", {}, [](S&, const A&) { return Run().GetScore(); }),

        // What follows
        Acts("RequestNextEncounter", {Encounters},
             [](S& story, const A& given) { story.next.RequestNextEncounter(TextOf(given, 0), false); }),
        Acts("RequestNextEncounterOnlyExecuteOne", {Encounters},
             [](S& story, const A& given) { story.next.RequestNextEncounter(TextOf(given, 0), true); }),
        Acts("RegisterBattleReward", {Encounters, Encounters},
             [](S& story, const A& given) { story.next.RegisterBattleReward(TextOf(given, 0), TextOf(given, 1)); }),
        Acts("RequestResetInkVar", {}, [](S& story, const A&) { story.next.resetInkVar = true; }),

        // Prices of choices
        Price("NeedGold", "text_button_need_gold"),
        Price("NeedPowder", "text_button_need_powder"),
        Price("NeedPotion", "text_button_need_potion"),
        Price("NeedFood", "text_button_need_food"),
        Price("NeedFatigue", "text_button_need_fatigue"),
        Price("NeedArrow", "text_button_need_arrow"),
        PriceOfSlot("NeedBattleSlot_kill", "NeedBattleSlot", eRemoveAction::KILL),
        PriceOfSlot("NeedBattleSlot_missing", "NeedBattleSlot", eRemoveAction::MISSING),
        PriceOfSlot("NeedBattleSlot_exit", "NeedBattleSlot", eRemoveAction::EXIT),
        PriceOfRelic("NeedRelic"),
        Price("CheckGold", "text_button_need_gold"),
        Price("CheckPowder", "text_button_need_powder"),
        Price("CheckPotion", "text_button_need_potion"),
        Price("CheckFood", "text_button_need_food"),
        Price("CheckFatigue", "text_button_need_fatigue"),
        Price("CheckArrow", "text_button_need_arrow"),
        PriceOfSlot("CheckBattleSlot", "CheckBattleSlot", eRemoveAction::NONE),
        PriceOfRelic("CheckRelic"),
        Prints("IsAbleRevivalSpiritUnit", {}),

        // The run
        Prints("AddGold", {Int}),
        Prints("AddPowder", {Int}),
        Prints("AddPotion", {Int}),
        Prints("AddFood", {Int}),
        Prints("AddFatigue", {Int}),
        Prints("AddArrow", {Int}),
        {"AddUnit",
         {Unit},
         [](S&, const A& given) { return TextOf(given, 0).empty() ? "" : Written("AddUnit", TextOf(given, 0)); },
         "AddUnit"},
        Prints("AddUnit_NoText", {Unit}, "AddUnit_Notext"),
        PrintsKey("AddUnitList", {Units, Int}),
        Acts("PickGetAbleUnitList", {Units, Int}, PickGetAbleUnitList),
        Acts("PickGetAbleStoreData", {StoryArgument::Store}, PickGetAbleStoreData),
        Answers("GetUnitID_PickGetAbleUnit", {Int},
                [](S& story, const A& given) {
                    // Reads the last draw and doesn't draw again, so the same index gives the same
                    // id until the next pick. An index past the end, or a negative one, gives an
                    // empty text, by which a story can tell that there are no more.
                    const auto at = static_cast<std::size_t>(IntOf(given, 0));
                    return at < story.pickUnitList.size() ? story.pickUnitList[at] : std::string();
                }),
        PrintsKey("AddBattleSlot", {BattleSlot, Int}),
        RemovesFromSlot("RemoveBattleSlot_kill", eRemoveAction::KILL),
        RemovesFromSlot("RemoveBattleSlot_missing", eRemoveAction::MISSING),
        RemovesFromSlot("RemoveBattleSlot_exit", eRemoveAction::EXIT),
        Prints("DamageMulAllUnit", {Float}),
        Prints("AllUnitSetHPPercent_NoHeal", {Float}),
        Prints("HealAllUnit", {Float}),
        Prints("AllReiviveUnit", {}),
        Prints("AddRelic", {Relic}),
        Prints("AddRelicIgnoreHad", {Relic}),
        Prints("AddRandomRelic", {Int}),
        PrintsKey("AddRelicList", {Relics, Int}),
        PrintsKey("AddRelicListCheckUnlock", {Relics, Int}),
        Prints("RemoveRelic", {Relic}),
        Prints("Upgrade", {Upgrade}),
        Prints("UpgradeRandom", {Int}),
        Prints("UpgradeGroup", {UpgradeGroup}),
        Prints("AddTag", {Tag, Int}),
        Prints("RemoveTag", {Tag, Int}),
        Prints("OnTag", {Tag}),
        Prints("OffTag", {Tag}),
        Prints("RegisterEncounter", {Text, Encounter}),
        Prints("SetWeather", {Weather}),
        Prints("NextChapter", {Chapter}),
        Prints("MoveChapter", {Chapter}),
        Prints("GotoLobby", {}),

        // Soldiers, relics and spirits that the story picks
        PrintsKey("AddAndSelectUnit", {Unit, Key}),
        PrintsKey("AddAndSelectUnitList", {Units, Int, Key}),
        Prints("SelectUnit", {Key, Int}),
        PrintsKey("SelectUnit_UnitIDList", {Key, Units, Int}),
        Prints("UnSelectUnit", {Key}),
        Prints("SelectDeadUnit", {Key, Int}),
        Prints("SelectAliveUnit", {Key, Int}),
        Prints("SelectUnit_NoText", {Key, Int}, "NoText_SelectUnit"),
        Prints("SelectDeadUnit_NoText", {Key, Int}, "NoText_SelectDeadUnit"),
        Prints("SelectAliveUnit_NoText", {Key, Int}, "NoText_SelectAliveUnit"),
        Prints("SelectUnitName", {Key}),
        Prints("SelectUnit_Damage", {Key, Float}),
        Prints("SelectUnit_HP0", {Key}),
        Prints("SelectUnit_AddHP", {Key, Float}),
        Prints("SelectUnit_Reivie", {Key}),
        Prints("SelectUnit_ReivieAndHeal", {Key}),
        Prints("SelectUnit_OnlyIdx", {Key, Int}),
        PrintsKey("SelectUnit_Delete_kill", {Key}, "SelectUnit_Delete", eRemoveAction::KILL),
        PrintsKey("SelectUnit_Delete_missing", {Key}, "SelectUnit_Delete", eRemoveAction::MISSING),
        PrintsKey("SelectUnit_Delete_exit", {Key}, "SelectUnit_Delete", eRemoveAction::EXIT),
        CountsSelected("SelectUnitCount", &Selections::selectUnitDict),
        Prints("SelectUnit_SetHPPercent_NoHeal", {Key, Float}),
        NamesSelected("GetSelectUnitID", &Selections::selectUnitDict),
        Prints("ReservationGetUnit", {Unit}),
        PrintsKey("SelectRelic", {Key, Int}),
        PrintsKey("SelectRelic_List", {Key, Relics, Int}),
        Prints("SelectRelic_Remove", {Key}),
        Prints("SelectRelicName", {Key}),
        CountsSelected("SelectRelicCount", &Selections::selectRelicDict),
        NamesSelected("GetSelectRelicID", &Selections::selectRelicDict),
        Prints("UnSelectRelic", {Key}),
        Prints("ReservationGetRelic", {Relic}),
        Prints("SelectSpiritUnit", {Key, Int}),
        PrintsKey("SelectSpiritUnit_UnitIDList", {Key, Units, Int}),
        CountsSelected("SelectSpiritUnitCount", &Selections::selectSpiritUnitDict),
        NamesSelected("GetSelectSpiritUnitID", &Selections::selectSpiritUnitDict),
        Prints("UnSelectSpiritUnit", {Key}),
        PrintsKey("RevivalSelectSpiritUnit", {Key, Int}),
        Answers("GetCountSpiritUnit", {}, [](S&, const A&) { return Run().GetAbleRevivalSpiritUnit(); }),

        // The map
        Prints("SelectSite_Current", {Int}),
        Prints("SelectSite_CurrentNextMainSite", {Int}),
        PrintsKey("SelectSite_AbleMove", {Labels, Labels}),
        Prints("SelectSite_SetCount", {Int}),
        Answers("GetSelectSiteCount", {}, [](S&, const A&) { return static_cast<int>(SelectedSites().size()); }),
        Prints("SelectSite_EndSite", {Int}),
        Prints("SelectSite_StartSite", {Int}),
        PrintsKey("SelectSite", {Labels, Labels}),
        PrintsKey("SelectMainRouteSite", {Labels, Labels}),
        PrintsKey("SelectSubRouteSite_StartMainSite", {Labels, Labels, Int}),
        PrintsKey("SelectSubRouteSite_EndMainSite", {Labels, Labels, Int}),
        PrintsKey("SelectSubRouteSite_GoalSite", {Labels, Labels, Int}),
        PrintsKey("CreateStaticSite_StartSite", {StaticSites, Int, Labels}),
        PrintsKey("CreateStaticSite_EndSite", {StaticSites, Int, Labels}),
        BeginsSiteOrder("ChangeSiteOne1", Site, &S::changeSiteOne),
        EndsSiteOrder("ChangeSiteOne2", "ChangeSiteOne", &S::changeSiteOne),
        BeginsSiteOrder("AddLabelSiteOne1", Labels, &S::addLabelSiteOne),
        EndsSiteOrder("AddLabelSiteOne2", "AddLabelSiteOne", &S::addLabelSiteOne),
        BeginsSiteOrder("AddLabelSites1", Labels, &S::addLabelSites),
        ActsAlways("AddLabelSites2", {Int, Int},
                   [](S& story, const A& given) {
                       // This order takes three calls, and this is the second. It has to come
                       // before the third, which copies the order; if it is left out, the numbers
                       // of an earlier order are still there. The orders for a single site have no
                       // such step.
                       story.addLabelSites.least = IntOf(given, 0);
                       story.addLabelSites.most = IntOf(given, 1);
                   }),
        EndsSiteOrder("AddLabelSites3", "AddLabelSites", &S::addLabelSites),
        Prints("AddLabel", {Labels}),
        Prints("RemoveLabel", {Labels}),
        PrintsKey("GoToSite", {Encounter, Encounter}),
        PrintsKey("ChangeSite", {Site, Int}),
        Prints("ViewMap", {Bool}),
        PrintsKey("HighlightSite", {Bool}),
        Prints("HighlightSiteReset", {}),
        PrintsKey("MoveMapCamera", {Float}),
        Prints("MoveMapCameraAutoMoveTime", {}),
        PrintsKey("LockPosMap", {Bool}),

        // Looks
        DoesNothing("Img", {Text}),
        SetsColour("SetTextBGColor", &StoryView::SetTextBGColor),
        SetsColour("SetBGColor", &StoryView::SetBGColor),
        Acts("SetFontSize", {Int, Int},
             [](S& story, const A& given) { story.view.SetFontSize(IntOf(given, 0), IntOf(given, 1)); }),
        Acts("SetFontSpacningY", {Int}, [](S& story, const A& given) { story.view.SetFontSpacningY(IntOf(given, 0)); }),
        Acts("SetFontSpacningX", {Int}, [](S& story, const A& given) { story.view.SetFontSpacningX(IntOf(given, 0)); }),
        Acts("SetTextPosPivot", {TextPlace}, SetTextPosPivot),
        Acts("SetTextPos", {Int, Int, TextPlace},
             [](S& story, const A& given) { SetTextPos(story, IntOf(given, 0), IntOf(given, 1), TextOf(given, 2)); }),
        Acts("SetTextScroll", {Int, Float, Float},
             [](S& story, const A& given) {
                 story.view.SetTextScroll(IntOf(given, 0), FloatOf(given, 1), FloatOf(given, 2));
             }),
        Acts("SetTextLineScroll", {Float, Float},
             [](S& story, const A& given) { story.view.SetTextLineScroll(FloatOf(given, 0), FloatOf(given, 1)); }),
        ActsAlways("FIStoryWindow", {Float, Float},
                   [](S& story, const A& given) {
                       // Zero or less as the first value leaves the window alone. The call is
                       // passed on in a trial run as well.
                       if (FloatOf(given, 0) > 0)
                           story.view.FIStoryWindow(FloatOf(given, 0), FloatOf(given, 1));
                   }),
        ActsAlways("FIStoryWindow_NextKnot", {Float, Float},
                   [](S& story, const A& given) {
                       if (FloatOf(given, 0) > 0)
                           story.view.FIStoryWindow_NextKnot(FloatOf(given, 0), FloatOf(given, 1));
                   }),
        {"WaitTime",
         {Float, Encounter},
         [](S& story, const A& given) {
             // WaitTimeAndFO prints the same tag with three values, so -1 fills the place of its
             // second one and the encounter is at index 2 either way. It has to be a float, since
             // Get finds a value only under its exact type.
             return WrittenKey(story, "WaitTime", {FloatOf(given, 0), -1.0f, TextOf(given, 1)});
         },
         "WaitTime"},
        PrintsKey("WaitTimeAndFO", {Float, Float, Encounter}, "WaitTime"),
        PrintsKey("ChangeBG", {Direction, Float}),
        Prints("SaveBG", {}),
        PrintsKey("RestoreBG", {Float}),
        Prints("ShowWeather", {}),
        Prints("HideWeather", {}),
        PrintsKey("HideTextBG", {Bool}),
        PrintsKey("SetInvisibleButton", {Bool}),
        PrintsKey("SetHideUITop", {Bool}),
        Prints("SetTheme_LockPick", {}),
        Prints("PlaySound", {Sound}),
        DoesNothing("RequestUnitListPopup", {}),
        Acts("ViewUnitListPopup", {}, [](S& story, const A&) { story.view.ViewUnitListPopup(); }),
        Prints("ViewUnitAbility", {Unit}),
        Prints("CheckAndViewUnitAbility", {Unit}),
    };
}
} // namespace

// Gives the row just what it declares: surplus values are dropped, and a missing one is converted
// from an empty StoryValue. A row of Key and Int that is called with "hero", 2 and 5 gets the text
// "hero" and the number 2.
StoryValue StoryFunction::operator()(StoryCommands& story, const Arguments& given) const
{
    Arguments typed;
    for (std::size_t i = 0; i < arguments.size(); ++i)
        switch (const StoryValue value = i < given.size() ? given[i] : StoryValue(); arguments[i])
        {
        case Int:
            typed.emplace_back(StoryValueAs<int>(value));
            break;
        case Float:
            typed.emplace_back(StoryValueAs<float>(value));
            break;
        case Bool:
            typed.emplace_back(StoryValueAs<bool>(value));
            break;
        // All other kinds, such as Relic, Units or Labels, are handed on as texts. A new kind that
        // is to be a number needs a case of its own, or IntOf will throw in its rows.
        default:
            typed.emplace_back(StoryValueAs<std::string>(value));
        }
    // There is now one value for each declared kind, in the same order, on which the index in
    // TextOf, IntOf and FloatOf relies.
    return call(story, typed);
}

std::span<const StoryFunction> StoryFunctions()
{
    // Built at the first call and not changed afterwards. InkBindingFunc keeps references to the
    // rows, and FindStoryFunction gives out pointers to them, so the list must not grow or move
    // later.
    static const std::vector<StoryFunction> functions = AllFunctions();
    return functions;
}

const StoryFunction* FindStoryFunction(std::string_view name)
{
    // Looks for the exact name, upper and lower case included. Callers have to expect null for a
    // name that no row has.
    for (const StoryFunction& function : StoryFunctions())
        if (function.name == name)
            return &function;
    return nullptr;
}
