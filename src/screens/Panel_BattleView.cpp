/*
 * Lists the battles of the game data and starts the chosen one with the run's own soldiers. Init
 * loads the tables, fills three lists that share one index, and gives the recycling list its
 * callbacks; a click then writes the battle's id into label_SelectStage. That label is the
 * selection: the rows compare themselves with it and the start buttons read it. Show puts back the
 * supplies before another try.
 */
#include "screens/Panel_BattleView.h"

#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Lists.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_StageSpawnInfo.h"
#include "runstate/ExploreState.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"

void Panel_BattleView::OnDestroy()
{
    // A panel that was created later has already taken sInstance over, and must not lose it here.
    if (sInstance == this)
        sInstance = nullptr;
}

// ---- the list ----------------------------------------------------------------------------------------------------

static std::string Join(const std::vector<std::string>& words, std::string_view between)
{
    std::string text;
    for (const std::string& word : words)
        text.append(text.empty() ? "" : between).append(word);
    return text;
}

std::string DescribeGroup(std::string_view group)
{
    OrderedMap<std::string, int> counts;
    // Foes count together when their id and their first start state agree; later states don't
    // separate them.
    for (const auto& foe : GameDataManager::Instance().GetSpawnGroup(group))
        ++counts[foe->startState.empty() ? foe->enemyID : foe->enemyID + "[" + foe->startState.front() + "]"];
    std::vector<std::string> words;
    for (const auto& [kind, count] : counts)
        words.push_back(kind + ":" + ToText(count));
    return Join(words, ",  ");
}

void Panel_BattleView::ListStages()
{
    stageList.clear();
    stageExList.clear();
    stageDescList.clear();
    for (const auto& [id, stage] : GameDataManager::Instance().stageDict)
    {
        // An empty id would read as no choice at all in the start buttons.
        if (id.empty())
            continue;
        stageList.push_back(id);
        stageExList.push_back(id + "  -  " + Join(stage->wave1List, ", "));
        stageDescList.push_back(stage->wave1List.empty() ? "" : DescribeGroup(stage->wave1List.front()));
    }
}

void Panel_BattleView::Init()
{
    GameDataManager& data = GameDataManager::Instance();
    if (!UserDataManager::playerDataID2.empty())
        data.SetPlayerID(UserDataManager::playerDataID2);
    data.AllLoadGameDataTable(true);

    label_SelectStage->SetText("");
    label_StageInfo->SetText("");
    object->SetActive(true);
    object->Get<Widget>()->SetAlpha(1);
    ListStages();
    wrapper->onRefresh = [this](Object& element, int index) { OnItemRefresh(element, index); };
    wrapper->onClick = [this](Object&, int index) { OnItemClick(index); };
    // The count comes last, when the lists and both callbacks that the rows depend on are in
    // place.
    wrapper->SetCount(static_cast<int>(stageList.size()));
    toggle_Weather_normal->Set(true);
}

void Panel_BattleView::OnItemRefresh(Object& element, int index)
{
    const auto place = static_cast<std::size_t>(index);
    const bool isChosen = stageList[place] == label_SelectStage->Text();
    element.Find("Label")->Get<Label>()->SetText(stageExList[place]);
    element.Find("Label2")->Get<Label>()->SetText(stageDescList[place]);
    element.Find("row")->Get<Sprite>()->SetPicture(isChosen ? "list-row-selected" : "list-row");
}

void Panel_BattleView::OnItemClick(int index)
{
    const auto place = static_cast<std::size_t>(index);
    LogInfo("Click item " + ToText(index));
    label_SelectStage->SetText(stageList[place]);
    label_StageInfo->SetText(stageExList[place] + "\n" + stageDescList[place]);
    // The row chosen before has to lose its mark too, so refreshing one element isn't enough.
    wrapper->RefreshAll();
}

// ---- a battle ----------------------------------------------------------------------------------------------------

void Panel_BattleView::Show()
{
    object->SetActive(true);
    wrapper->RefreshAll();
    // Both amounts are stored together, so one test serves for both. With 30 arrows at the first
    // Show and 12 shot since, the next Show sets 30 again.
    if (!start_totalArrow)
    {
        start_totalArrow = Run().totalArrow();
        start_potion = Run().potion();
    }
    Run().SetTotalArrow(*start_totalArrow);
    Run().SetPotion(*start_potion);
}

void Panel_BattleView::SetWeather()
{
    RunHost& game = RunHostNow();
    eWeather& weather = Explore().weather;
    const bool rain = toggle_Weather_rain->Value(), wind = toggle_Weather_wind->Value();
    const bool evil = toggle_Weather_evil->Value();
    game.Rain(rain);
    game.Wind(wind);
    game.Evil(evil);
    // Explore keeps a single weather, while the game got each switch by itself. Rain and wind
    // together give WIND here, though Rain(true) was called as well; with none of the three on it
    // is NORMAL.
    weather = evil ? eWeather::EVIL : wind ? eWeather::WIND : rain ? eWeather::RAIN : eWeather::NORMAL;
}

void Panel_BattleView::SetLog() { Explore().battleLog = toggle_BattleLog->Value(); }

void Panel_BattleView::OnClickLoadAndStart()
{
    if (label_SelectStage->Text().empty())
        return;
    SetWeather();
    SetLog();
    GameProcess::sInstance->SetTestModePause(false);
    GameProcess::sInstance->StartBattle(label_SelectStage->Text(), true, Run().unitList, false);
    object->SetActive(false);
}

void Panel_BattleView::OnClickLoadAndPause()
{
    // Tested here as well: the call below would return without a battle, and the pause would still
    // be set.
    if (label_SelectStage->Text().empty())
        return;
    OnClickLoadAndStart();
    // Comes after the start, which sets the pause to false.
    GameProcess::sInstance->SetTestModePause(true);
}

void Panel_BattleView::OnClickUpgrade()
{
    Run().SetPowder(100000);
    RunHostNow().ShowUpgradeScreen();
}

void Panel_BattleView::Describe(TypeBuilder<Panel_BattleView>& type)
{
    FIELDS(type, wrapper, label_SelectStage, label_StageInfo, toggle_Weather_normal, toggle_Weather_rain,
           toggle_Weather_wind, toggle_Weather_evil, toggle_BattleLog);
    HANDLERS(type, SetWeather, SetLog, OnClickLoadAndStart, OnClickLoadAndPause, OnClickUpgrade);
}
