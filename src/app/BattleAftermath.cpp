/*
 * Carries a battle fought on its own over to the picture that follows it. Prepare notes the
 * potions and battle slot counts, TakeBack writes the hit points back to the run, counts the
 * differences and closes the curtain, and Show fades it away over either the game over screen or
 * the camp with the result window. The three calls belong in that order: Show relies on isWon and
 * isOver from TakeBack, which in turn subtracts what Prepare stored.
 */
#include "app/BattleAftermath.h"

#include "battle/BattleHost.h"
#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "engine/ui/Widget.h"
#include "explore/GameoverTip.h"
#include "framework/SoundManager.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Site.h"
#include "runstate/ExploreState.h"
#include "runstate/Pick.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/PlayData_Reward.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunData.h"
#include "screens/GameOverScreen.h"
#include "screens/PartyPicture.h"
#include "screens/ResultAllGood.h"
#include "screens/UnitDetailInfo.h"
#include "screens/WindowBattleResult.h"
#include "units/Unit.h"

#include <algorithm>

// The summary lies over the window of the result.
void BattleAftermath::OnStart()
{
    summary = Instantiate("ResultAllGood", &Canvas())->Get<ResultAllGood>();
    summary->detailInfo = Instantiate("UnitDetailInfo", &Canvas())->Get<UnitDetailInfo>();
    summary->object->SetLocalY(612);
    summary->object->SetLocalScale({0.9f, 0.9f, 1});
    summary->Reset();
    // Moved after the summary and its detail panel were put on the canvas, so that it can cover
    // them too.
    curtain->object->SetParent(&Canvas());
}

void BattleAftermath::RaiseCurtain() const
{
    constexpr float kTakes = 0.5f;
    // The end switches the object off instead of leaving it there unseen; TakeBack switches it on
    // again.
    Tween(1, 0, kTakes, [this](float alpha) { curtain->SetAlpha(alpha); },
          {.owner = curtain->object, .done = [this] { curtain->object->SetActive(false); }});
}

void BattleAftermath::Prepare()
{
    camp->SetActive(false);
    summary->Reset();
    Explore().lastHeroList = ReadRun()->unitList;
    potionBefore = ReadRun()->potion();
    slotsBefore.clear();
    for (const auto& [id, slot] : ReadRun()->battleSlotDict)
        slotsBefore[id] = ReadRun()->GetBattleSlotUnitAndCallCount(id);
}

void BattleAftermath::TakeBack(const BattleOutcome& outcome)
{
    const GameDataManager& texts = GameDataManager::Instance();
    curtain->object->SetActive(true);
    curtain->SetAlpha(1);
    isWon = outcome.win;
    // A defeat ends the run only if nobody is left and nobody ran away; a single runaway still
    // leads to the camp.
    isOver = !outcome.win && outcome.unitList.empty() && outcome.runaway_unitList.empty();
    for (const Unit* unit : outcome.allList)
    {
        const auto soldier = ReadRun()->GetUnitData(unit->playDataUniqueID);
        if (!soldier)
            continue;
        // Measured before SetHP replaces the old value, with the new one taken as at least zero:
        // from 20 to -7 counts as 20 lost, from 30 to 12 as 18. A unit that gained hit points
        // comes out negative and gets no line.
        const int lost = soldier->hp() - std::max(unit->hp, 0);
        soldier->SetHP(unit->hp);
        if (soldier->hp() == 0)
            summary->AddUnitInfo_VeryBad(soldier->originalUnitDataID, texts.GetText("text_aftermath_fallen"));
        else if (lost > 0)
            summary->AddUnitInfo_Bad(soldier->originalUnitDataID, Format(texts.GetText("text_aftermath_hurt"), lost));
    }
    for (const auto& [id, before] : slotsBefore)
        summary->AddBattleSlot(id, ReadRun()->GetBattleSlotUnitAndCallCount(id) - before);
    summary->AddPotion(ReadRun()->potion() - potionBefore);
}

// What a site that has this battle gives for it.
static std::string DrawRewardFor(const std::string& stageID, bool isWon)
{
    for (const auto& [id, site] : GameDataManager::Instance().siteDict)
    {
        const std::vector<std::string>& rewards = isWon ? site->successEncounters : site->failEncounters;
        // The first site with this stage and a reward for this result decides; one whose list is
        // empty is passed over and the search goes on.
        if (std::ranges::count(site->encounterIDs, stageID) > 0 && !rewards.empty())
            return Pick(rewards);
    }
    return isWon ? "win_1a" : "lose_a";
}

void BattleAftermath::Show(const std::string& stageID)
{
    RaiseCurtain();
    if (isOver)
    {
        summary->Reset();
        return gameOverScreen->Show(GetGameoverTip());
    }
    // A copy, so that taking out the fallen for the picture leaves the run's own list as it is.
    auto standing = ReadRun()->unitList;
    std::erase_if(standing, [](const auto& unit) { return unit->hp() == 0; });
    StandParty(marchUnit, standing, 58, 40);
    lanternLight->SetActive(marchUnit.front()->Asset() == "captain"); // who carries it
    camp->SetActive(true);
    SoundManager::instance().PlayBGM(isWon ? "victory" : "defeat");
    WindowBattleResult::sInstance->Show(std::make_shared<PlayData_Reward>(DrawRewardFor(stageID, isWon)));
}

void BattleAftermath::Describe(TypeBuilder<BattleAftermath>& type)
{
    FIELDS(type, camp, lanternLight, marchUnit, gameOverScreen, curtain);
}
