#include "explore/Rewards.h"

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "explore/EncounterHost.h"
#include "explore/Journey.h"
#include "explore/SiteQueue.h"
#include "framework/ConsoleManager.h"
#include "framework/Extensions.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Place.h"
#include "runstate/PlayData_Reward.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"
#include "screens/MapViews.h"

// ---- what it gives, in the order in which the player reads of it ---------------------------------------------------

static void GiveTags(const PlayData_Reward& reward)
{
    for (const std::string& tag : reward.AddTags())
        Run().AddTagCount(tag, 1);
    for (const std::string& tag : reward.SubTags())
        Run().SubTagCount(tag, 1);
    for (const std::string& tag : reward.OnTags())
        Run().OnTag(tag);
    for (const std::string& tag : reward.OffTags())
        Run().OffTag(tag);
}

// Nothing can be taken that isn't there. The reward notes what was really given, for its text.
static void GiveResources(PlayData_Reward& reward)
{
    UserDataManager& run = Run();
    auto give = [&](int& amount, int (UserDataManager::*held)() const, void (UserDataManager::*set)(int)) {
        const int before = (run.*held)();
        (run.*set)(Bounded(std::int64_t{before} + amount));
        amount = (run.*held)() - before;
    };
    give(reward.gold, &UserDataManager::gold, &UserDataManager::SetGold);
    give(reward.powder, &UserDataManager::powder, &UserDataManager::SetPowder);
    give(reward.potion, &UserDataManager::potion, &UserDataManager::SetPotion);
    give(reward.arrow_fire, &UserDataManager::arrow_fire, &UserDataManager::SetArrow_fire);
    give(reward.arrow_thunder, &UserDataManager::arrow_thunder, &UserDataManager::SetArrow_thunder);
    give(reward.fatigue, &UserDataManager::fatigue, &UserDataManager::SetFatigue);
}

// What couldn't be given, as an upgrade that is complete, isn't told either.
static void GiveEach(std::vector<std::string>& things, bool (*give)(const std::string& thing))
{
    std::vector<std::string> given;
    for (const std::string& thing : things)
        if (give(thing))
            given.push_back(thing);
    things = std::move(given);
}

static bool RaiseUpgrade(const std::string& upgrade)
{
    const int level = Run().GetUpgradeLv(upgrade);
    Run().Upgrade(upgrade, level + 1, true, false);
    return Run().GetUpgradeLv(upgrade) != level;
}

static bool GiveRelic(const std::string& relic) { return Run().AddRelic(relic, true, false); }

static void GiveSoldiers(PlayData_Reward& reward)
{
    auto add = [&](const std::string& id) {
        Run().CreateUnit(id);
        reward.unitTagIDList.push_back(id);
    };
    auto remove = [&](const std::string& id) {
        Run().RemoveUnit(id);
        reward.unitTagIDList.push_back(id);
    };
    Extensions::ForEach(reward.AddUnits(), add);
    Extensions::ForEach(reward.RemoveUnits(), remove);
    if (!reward.AddRandomUnit.empty())
        add(reward.AddRandomUnit);
    if (!reward.RemoveRandomUnit.empty())
        remove(reward.RemoveRandomUnit);
}

static void StrikeDown(PlayData_Reward& reward)
{
    if (reward.DeadRandomUnit() <= 0)
        return;
    auto living = Run().unitList;
    std::erase_if(living, [](const auto& soldier) { return soldier->hp() <= 0; });
    RuleRandom().Shuffle(living);
    living.resize(std::min(living.size(), static_cast<std::size_t>(reward.DeadRandomUnit())));
    for (const auto& soldier : living)
    {
        soldier->SetHP(0);
        reward.unitTagIDList.push_back(soldier->originalUnitDataID);
    }
}

// Where nobody is hurt or has fallen, nothing is told of it.
static void GiveHealth(PlayData_Reward& reward)
{
    if (reward.hpMulAllUnit > 0 && !Run().IsNeedAllHeal())
        reward.hpMulAllUnit = 0;
    reward.allUnitRevival &= Run().IsNeedRevivalHeal();
    if (reward.hpMulAllUnit != 0)
        Run().AllUnitHealAndDamage(reward.hpMulAllUnit);
    if (reward.allUnitRevival)
        Run().AllUnitRevival();
}

// Texts of a button: what it says, its picture, its encounter, and perhaps what plays before.
static void ChangePlace(const PlayData_Reward& reward)
{
    PlayData_Place* place = Explore().currentPlace.get();
    int button = 0;
    for (const auto* change : {&reward.ChangePlaceButton1(), &reward.ChangePlaceButton2(), &reward.ChangePlaceButton3(),
                               &reward.ChangePlaceButton4()})
    {
        ++button;
        if (place && change->size() >= 3)
            place->SetButtonInfo(button, (*change)[0], (*change)[1], (*change)[2],
                                 change->size() > 3 ? (*change)[3] : std::string());
    }
}

static void PromiseArrows(const PlayData_Reward& reward)
{
    const std::vector<std::string>& volley = reward.SupportBattle_Arrow();
    if (volley.size() >= 3)
        SiteQueue::PromiseArrows(
            std::make_shared<SupportArrow>(SupportArrow{volley[0], ParseInt(volley[1]), ParseInt(volley[2])}));
}

void Rewards::GetReward(std::string_view id)
{
    ConsoleManager::instance().Log("GetReward - " + (id.empty() ? "null" : std::string(id)), true, Colour::white);
    auto reward = std::make_shared<PlayData_Reward>(id);
    GiveTags(*reward);
    GiveResources(*reward);
    GiveSoldiers(*reward);
    StrikeDown(*reward);
    for (const std::string& slot : reward->BattleSlots())
        Run().AddBattleSlotUnitAndCallCount(slot, 1);
    if (PlayData_SiteInArea* site = Explore().currentSite; site && !reward->AddStaticSite.empty())
        AddSubRoute_Playing(*site, reward->AddStaticSite, {});
    GiveHealth(*reward);
    GiveEach(reward->upgrades, RaiseUpgrade);
    GiveEach(reward->relics, GiveRelic);
    ChangePlace(*reward);
    PromiseArrows(*reward);
    Show(reward);
}

// ---- how it is told, and what follows ------------------------------------------------------------------------------

void Rewards::Show(const std::shared_ptr<PlayData_Reward>& reward)
{
    shown = reward;
    switch (reward->rewardWindowType())
    {
    case eRewardWindowType::NONE:
        return journey.EndReward(reward);
    case eRewardWindowType::STORYENCOUNTER:
        return journey.Host().ShowStoryOfReward(reward);
    default:
        return journey.Host().ShowReward(reward);
    }
}

// Into one with the next number, or one that keeps the number. False: it names none that there is.
static bool ChangeChapter(Journey& journey, const PlayData_Reward& reward)
{
    if (!reward.goNextChapter.empty())
        return journey.NextChapter(reward.goNextChapter);
    return !reward.goChapter.empty() && journey.StartChapter(reward.goChapter);
}

void Rewards::EndReward(const std::shared_ptr<PlayData_Reward>& reward)
{
    if (!reward || std::exchange(shown, nullptr) != reward)
        return; // it was read already, or belongs to a journey that is over
    if (journey.RequestCheckGameOver_NoUnit())
        return;
    if (ChangeChapter(journey, *reward))
        return; // its first move comes by itself
    if (reward->nextEncounter.empty())
        return journey.EndSite();
    Explore().RegisterBattleReward(reward->nextBattleEncounterSuccessReward, reward->nextBattleEncounterRunawyReward);
    journey.PlayEncounter(reward->nextEncounter);
}
