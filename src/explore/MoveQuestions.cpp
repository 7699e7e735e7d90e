#include "explore/MoveQuestions.h"

#include "area/PlayData_Area.h"
#include "engine/core/Settings.h"
#include "explore/EncounterHost.h"
#include "explore/ExploreScreen.h"
#include "explore/Journey.h"
#include "explore/Played.h"
#include "explore/SiteQueue.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Store.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_DynamicCallStoryEncounter.h"
#include "runstate/PlayData_Place.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"

#include <optional>

using Timing = eDynamicCallStoryEncounterTiming;

namespace {

struct Question
{
    std::string text, relicID = {};         // the relic would help, and is offered
    bool playSound = true, isGrave = false; // of a grave one No is the bright answer
};

// The last relic that has something to say about this wins.
std::optional<Question> AskedByRelic(eRelicMoveBeforeMsg condition)
{
    std::optional<Question> question;
    for (const auto& [id, relic] : Run().relicDict)
        if (relic->originalGameData->condition_movebefore_msg == condition &&
            !relic->originalGameData->movebefore_msg.empty())
            question = {relic->originalGameData->movebefore_msg, id};
    return question;
}

std::optional<Question> AboutTheFallen()
{
    if (!Run().IsNeedRevivalHeal())
        return {};
    Question question = AskedByRelic(eRelicMoveBeforeMsg::HP0).value_or(Question{"text_warning_Move_hp0"});
    question.isGrave = true;
    return question;
}

std::optional<Question> AboutTheRows()
{
    const auto& party = Run().unitList;
    const auto inFront = std::count_if(party.begin(), party.end(), [](const auto& unit) { return unit->militiaPos; });
    if (inFront == 0)
        return Question{"text_warning_Move_noswrod"};
    if (inFront == std::ssize(party))
        return Question{"text_warning_Move_noarcher"};
    return {};
}

std::optional<Question> AboutFatigue()
{
    const bool canRest = MoveQuestions::IsAbleRest(), isWornOut = Run().fatigue() >= Run().fatigueMax;
    const std::optional<Question> byRelic = AskedByRelic(eRelicMoveBeforeMsg::FATIGUE);
    if (byRelic && isWornOut)
        return byRelic;
    if (canRest && Run().fatigue() >= Run().warning_Fatigue())
        return Question{"text_warning_MoveVillage_fatigue"};
    return {};
}

// Whoever trades by the road goes on from there, and camps only at the next site.
std::optional<Question> AboutTheStore()
{
    if (Explore().phase == Phase::Site)
        return Question{"text_CloseStore_Move"};
    return {};
}

std::optional<Question> AboutTheWay()
{
    const ExploreState& now = Explore();
    if (now.currentSite->nextSite && !now.ChosenWay()->nextSite)
        return Question{Run().chapter == Run().maxChapter() ? "text_Move_GotoEndSite_Last" : "text_Move_GotoEndSite",
                        "", false};
    if (now.currentPlace)
        return Question{"text_MoveVillage", "", false};
    return {};
}

constexpr std::optional<Question> (*kQuestions[])() = {AboutTheFallen, AboutTheRows, AboutFatigue, AboutTheStore,
                                                       AboutTheWay};

// The first move of a run: how often one was really played
void CountPlayedRun()
{
    if (IsAtRunsFirstSite())
        GameSettings().SetInt("replayCount2", GameSettings().GetInt("replayCount2") + 1);
}

} // namespace

void MoveQuestions::Ask()
{
    if (!Explore().mayLeave())
        return journey.Refuse("OnClickNext");
    if (Explore().ChosenWay())
        AskFrom(0);
    else
        journey.OnclickMenu_Map();
}

void MoveQuestions::AskFrom(std::size_t next)
{
    std::optional<Question> question;
    while (next < std::size(kQuestions) && !question)
        question = kQuestions[next++]();
    if (!question)
        return ProcessMoveSite();
    if (!WindowMessageBox::sInstance)
        return AskFrom(next);
    auto yes = [this, next, journey = Ref<Journey>(&journey)] {
        if (journey && Explore().mayLeave())
            AskFrom(next);
    };
    WindowMessageBox::sInstance->Show_YesNo(GameDataManager::Instance().GetLanguageText(question->text, false, false),
                                            yes, {}, question->playSound, question->relicID);
    if (question->isGrave)
        WindowMessageBox::sInstance->AllowEscapeButton();
}

bool MoveQuestions::IsAbleRest()
{
    const auto& place = Explore().currentPlace;
    if (!place)
        return false;
    const std::string* buttons[] = {&place->button1EncounterID, &place->button2EncounterID, &place->button3EncounterID,
                                    &place->button4EncounterID};
    return std::any_of(std::begin(buttons), std::end(buttons), [](const std::string* id) {
        const auto store = GameDataManager::Instance().GetStoreData(*id, false);
        return store && store->restFatigueValue > 0;
    });
}

void MoveQuestions::ProcessMoveSite()
{
    ExploreState& now = Explore();
    if (now.phase != Phase::Leaving)
    {
        CountPlayedRun();
        journey.Host().CloseStore();
        journey.Plays(Playing::Nothing);
        journey.Enter(Phase::Leaving);
    }
    if (const std::string next = SiteQueue::TakeBeforeLeaving(); !next.empty())
        return journey.PlayEncounter(next);
    if (const auto call = Played::DrawStoryCall(Timing::MOVE_BEFORE))
    {
        Run().SelectDynamicCallStoryEncounter(*call);
        return journey.PlayEncounter(call->encounterID());
    }

    Played::PassTime({Timing::CHECKENCOUNTER, Timing::MOVE_BEFORE});
    journey.Screen().HideTexts();
    journey.MoveSite(*now.ChosenWay(), {.tween = Run().playerData->tweenNextSiteMode});
}
