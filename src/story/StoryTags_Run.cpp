/*
 * Carries out the story tags that change the run: resources, followers, units, relics, upgrades,
 * tag counts, weather and chapters. A handler gets a StoryTagCall, reads its arguments from it and
 * changes Run() or the run's host. Most of those that tell the player compare the run before and
 * after, so the line shows what really changed and not what was asked for. The table at the end
 * ties tag names to handlers and to the moments at which they may run, and RunTags() hands it out.
 */
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_Upgrade.h"
#include "persistence/AchievementManager.h"
#include "runstate/Pick.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/WeatherDeck.h"
#include "screens/MarchViews.h"
#include "screens/Notices.h"
#include "screens/resources/Resource.h"
#include "story/TagRows.h"

// What stories give to the run and take from it.

void TakeFollowers(const std::string& battleSlotID, int count, eRemoveAction how)
{
    // Sent before the count changes, so that watchers know the manner of leaving when the removal
    // comes.
    Tell(&MarchWatcher::March_RemoveAction, how);
    const int before = Run().GetBattleSlotUnitAndCallCount(battleSlotID);
    Run().RemoveBattleSlotUnitAndCallCount(battleSlotID, count);
    // What is recorded is the drop between the two counts, not `count`: from 5 down to 2 records
    // 3. With EXIT nothing is recorded here.
    if (how != eRemoveAction::EXIT) // with a goodbye
        Run().CheckAndAddBattleSlotUnitAndCallCount(battleSlotID,
                                                    before - Run().GetBattleSlotUnitAndCallCount(battleSlotID));
}

namespace {
// Gives or takes, and tells how much it has made.
int Change(eCostType type, int by)
{
    // Dereferenced without a test, so the type must be one that FindResource knows.
    const Resource& resource = *FindResource(type);
    const int before = resource.count(Run());
    resource.set(Run(), before + by);
    // Counted again instead of returning `by`, because the resource may settle on another number
    // than the one set. The result is negative when something was taken.
    return resource.count(Run()) - before;
}

// Type and line are template arguments, so that an instance is a plain function of a StoryTagCall
// and fits into the table.
template <eCostType Type, void (ResultAllGood::*Line)(int)>
void Add(StoryTagCall& tag)
{
    Report(tag, Line, Change(Type, tag.number));
}

// Puts its sentence into the story text itself, with the change and the new total, where the other
// resources report a line.
void AddArrow(StoryTagCall& tag)
{
    const int added = Change(eCostType::ARROW, tag.number);
    tag.inserted = Format(StoryText("text_se_arrow"), added, Run().totalArrow());
}

// Fatigue does not go through Change(), but follows the same rule: the reported number is the
// measured difference.
void AddFatigue(StoryTagCall& tag)
{
    const int before = Run().fatigue();
    Run().SetFatigue(before + tag.number);
    Report(tag, &ResultAllGood::AddFatigue, Run().fatigue() - before);
}

void AddBattleSlot(StoryTagCall& tag)
{
    const std::string id = Given<std::string>(tag, 0);
    const int count = Given<int>(tag, 1), before = Run().GetBattleSlotUnitAndCallCount(id);
    // The sign chooses the direction: -3 takes 3 followers. The manner of leaving, argument 2, is
    // read only in that case.
    if (count < 0)
        TakeFollowers(id, -count, Given<eRemoveAction>(tag, 2));
    else
        Run().AddBattleSlotUnitAndCallCount(id, count);
    const int after = Run().GetBattleSlotUnitAndCallCount(id);
    if (after != before)
        Report(tag, &ResultAllGood::AddBattleSlot, id, after - before);
    // The warning looks at the resulting count, not at the change. With warningCount 10, going
    // from 12 to 11 still shows it.
    const auto row = GameDataManager::Instance().GetBattleSlotData(id, true);
    if (row && !row->warningCountText.empty() && after >= row->warningCount)
        Report(tag, &ResultAllGood::View_SystemMessage, StoryText(row->warningCountText));
}

void AddUnit(StoryTagCall& tag)
{
    if (Run().CreateUnit(tag.text))
        Report(tag, &ResultAllGood::AddUnitInfo_VeryGood, tag.text, StoryText("text_se_unit_get"));
}

void AddUnit_Notext(StoryTagCall& tag) { Run().CreateUnit(tag.text); }

// Health in the order of unitList. Two such lists are equal only if they have the same length and
// the same health at each place.
std::vector<int> HealthOfAll()
{
    std::vector<int> health;
    for (const auto& unit : Run().unitList)
        health.push_back(unit->hp());
    return health;
}

// Told if it makes a difference to anybody.
template <class Action>
void ForHealthOfAll(StoryTagCall& tag, void (ResultAllGood::*line)(std::string_view), std::string_view key,
                    Action action)
{
    const std::vector<int> before = HealthOfAll();
    action();
    if (HealthOfAll() != before)
        Report(tag, line, Format(StoryText(key), Percent(tag.fraction)));
}

void HealAllUnit(StoryTagCall& tag)
{
    ForHealthOfAll(tag, &ResultAllGood::AddGood_Other, "text_se_allunit_heal",
                   [&] { Run().AllUnitHealAndDamage(tag.fraction); });
}

void DamageMulAllUnit(StoryTagCall& tag)
{
    // The sign is turned for the run only: a fraction of 0.3 is applied as -0.3, while the text
    // gets the percent of 0.3.
    ForHealthOfAll(tag, &ResultAllGood::AddBad_Other, "text_se_allunit_damagepercent",
                   [&] { Run().AllUnitHealAndDamage(-tag.fraction); });
}

void AllUnitSetHPPercent_NoHeal(StoryTagCall& tag)
{
    ForHealthOfAll(tag, &ResultAllGood::AddBad_Other, "text_se_allunit_hppercent",
                   [&] { Run().AllUnitSetHPPercent_NoHeal(tag.fraction); });
}

void AllReiviveUnit(StoryTagCall& tag)
{
    ForHealthOfAll(tag, &ResultAllGood::AddGood_Other, "text_se_allunit_healandrevive", [] { Run().AllUnitRevival(); });
}

// `checkHad` is handed on to the run and is the one difference between the two tags that give
// relics. Nothing is told if the run refuses the relic.
void GainRelic(StoryTagCall& tag, bool checkHad)
{
    if (Run().AddRelic(tag.text, checkHad, false))
        Report(tag, &ResultAllGood::AddRelic_Good, tag.text);
}

void AddRelic(StoryTagCall& tag) { GainRelic(tag, true); }
void AddRelicIgnoreHad(StoryTagCall& tag) { GainRelic(tag, false); }

void RemoveRelic(StoryTagCall& tag)
{
    if (Run().RemoveRelic(tag.text))
        Report(tag, &ResultAllGood::AddRelic_Bad, tag.text);
}

void RaiseUpgrade(StoryTagCall& tag, const std::string& id)
{
    // The level is read again after the attempt. If it has not moved, there is neither a message
    // nor an achievement check.
    const int level = Run().GetUpgradeLv(id);
    Run().Upgrade(id, level + 1, true, false);
    if (Run().GetUpgradeLv(id) == level)
        return; // there is no higher one
    // The text is taken from the row of level 1, whatever level was reached, so an upgrade raised
    // here needs that row.
    const std::string text = GameDataManager::Instance().GetUpgradeData(id, 1, true)->upgradeText_StoryEncounter;
    Report(tag, &ResultAllGood::AddGood_Other,
           Format(StoryText("text_se_upgrade"), GameDataManager::Instance().CheckAndSetLanguageStr(text)));
    // Comes after the upgrade is in place, since the check has to see the new level; the notices
    // follow the check.
    AchievementManager::Instance().CheckAndProcessInUpgradeAfter();
    Notices::ViewNewAchievementUpgradeAfter();
}

void Upgrade(StoryTagCall& tag) { RaiseUpgrade(tag, tag.text); }

// Raises one upgrade of the group, or of all.
void UpgradeOneOf(StoryTagCall& tag, const std::string* group)
{
    // Candidates are gathered first, so that the draw is made among upgrades that can still be
    // raised.
    std::vector<std::string> able;
    for (const auto& [id, levels] : GameDataManager::Instance().upgradeDict)
    {
        // The row of level 1 decides the group, compared without regard to case. An id without
        // that row belongs to no group.
        const auto first = group ? GameDataManager::Instance().GetUpgradeData(id, 1, false) : nullptr;
        if ((!group || (first && ToLower(first->group) == ToLower(*group))) && Run().AbleUpgrade(id, true))
            able.push_back(id);
    }
    // Keeps Pick() from getting an empty list; the story text says instead that nothing can be
    // upgraded.
    if (able.empty())
        tag.inserted = StoryText("text_se_disableupgrade");
    else
        RaiseUpgrade(tag, Pick(able));
}

void UpgradeRandom(StoryTagCall& tag) { UpgradeOneOf(tag, nullptr); }
// The pointer is never null here, so an empty text means a group with an empty name and not all
// upgrades.
void UpgradeGroup(StoryTagCall& tag) { UpgradeOneOf(tag, &tag.text); }

void AddTag(StoryTagCall& tag)
{
    // While IsOnlyRead() holds, the counts stay as they are. Part 0 is the tag, part 1 the amount.
    if (!IsOnlyRead())
        Run().AddTagCount(tag.Part(0), ParseInt(tag.Part(1)));
}

void RemoveTag(StoryTagCall& tag)
{
    if (!IsOnlyRead())
        Run().SubTagCount(tag.Part(0), ParseInt(tag.Part(1)));
}

void OnTag(StoryTagCall& tag)
{
    if (!IsOnlyRead())
        Run().OnTag(tag.text);
}

void OffTag(StoryTagCall& tag)
{
    if (!IsOnlyRead())
        Run().OffTag(tag.text);
}

void RegisterEncounter(StoryTagCall& tag) { Run().RegisterEncounter(tag.Part(0), tag.Part(1)); }

void SetWeather(StoryTagCall& tag)
{
    const std::string name = ToLower(tag.text);
    // Case does not matter, and a name not listed here gives normal weather.
    WeatherDeck::Set(name == "rain"   ? eWeather::RAIN
                     : name == "wind" ? eWeather::WIND
                     : name == "evil" ? eWeather::EVIL
                                      : eWeather::NORMAL);
}

void ShowWeather(StoryTagCall&) { WeatherDeck::Hide(false); }
void HideWeather(StoryTagCall&) { WeatherDeck::Hide(true); }

void NextChapter(StoryTagCall& tag)
{
    if (IsOnlyRead())
        return;
    // Without a name the host goes on as by its next button; with one it goes to the chapter
    // named.
    if (tag.text.empty())
        RunHostNow().OnClickNext(true);
    else
        RunHostNow().NextChapter(tag.text);
}

void MoveChapter(StoryTagCall& tag)
{
    if (!IsOnlyRead())
        RunHostNow().MoveChapter(tag.text, {}, false);
}

void GotoLobby(StoryTagCall&)
{
    if (!IsOnlyRead())
        RunHostNow().GameClear();
}

// AddFood has a null handler, so code that walks the table must test before calling. NextChapter
// and MoveChapter have kShown alone, unlike the other rows.
const StoryTag Tags[] = {
    {"AddGold", kShownOrClicked, Add<eCostType::GOLD, &ResultAllGood::AddGold>},
    {"AddPowder", kShownOrClicked, Add<eCostType::POWDER, &ResultAllGood::AddPowder>},
    {"AddPotion", kShownOrClicked, Add<eCostType::POTION, &ResultAllGood::AddPotion>},
    {"AddFood", kShownOrClicked, nullptr}, // the band eats what it finds
    {"AddArrow", kShownOrClicked, AddArrow},
    {"AddFatigue", kShownOrClicked, AddFatigue},
    {"AddBattleSlot", kShownOrClicked, AddBattleSlot},
    {"AddUnit", kShownOrClicked, AddUnit},
    {"AddUnit_Notext", kShownOrClicked, AddUnit_Notext},
    {"HealAllUnit", kShownOrClicked, HealAllUnit},
    {"DamageMulAllUnit", kShownOrClicked, DamageMulAllUnit},
    {"AllUnitSetHPPercent_NoHeal", kShownOrClicked, AllUnitSetHPPercent_NoHeal},
    {"AllReiviveUnit", kShownOrClicked, AllReiviveUnit, StoryTag::Bare},
    {"AddRelic", kShownOrClicked, AddRelic},
    {"AddRelicIgnoreHad", kShownOrClicked, AddRelicIgnoreHad},
    {"RemoveRelic", kShownOrClicked, RemoveRelic},
    {"Upgrade", kShownOrClicked, Upgrade},
    {"UpgradeRandom", kShownOrClicked, UpgradeRandom},
    {"UpgradeGroup", kShownOrClicked, UpgradeGroup},
    {"AddTag", kShownOrClicked, AddTag},
    {"RemoveTag", kShownOrClicked, RemoveTag},
    {"OnTag", kShownOrClicked, OnTag},
    {"OffTag", kShownOrClicked, OffTag},
    {"RegisterEncounter", kShownOrClicked, RegisterEncounter},
    {"SetWeather", kShownOrClicked, SetWeather},
    {"ShowWeather", kShownOrClicked, ShowWeather, StoryTag::Bare},
    {"HideWeather", kShownOrClicked, HideWeather, StoryTag::Bare},
    {"NextChapter", kShown, NextChapter},
    {"MoveChapter", kShown, MoveChapter},
    {"GotoLobby", kShownOrClicked, GotoLobby, StoryTag::Bare},
};
} // namespace

// The span points to a static array, so it stays valid as long as the program runs.
std::span<const StoryTag> RunTags() { return Tags; }
