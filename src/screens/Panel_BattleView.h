#pragma once

#include "engine/core/Component.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Label;
class RecyclingList;
class Toggle;
template <class T>
class TypeBuilder;

std::string DescribeGroup(std::string_view group); // the foes of a wave: "raider:2,  raider[SHIELD]:1"

// For developers: any battle of the game, with the run's soldiers, in any weather.
class Panel_BattleView : public Component
{
public:
    static inline Panel_BattleView* sInstance = nullptr; // null while its scene isn't loaded

    void Init(); // reads the tables anew and lists their battles
    void Show(); // the arrows and potions of the battle before are there again

    void SetWeather();
    void SetLog();
    void OnClickLoadAndStart();
    void OnClickLoadAndPause();
    void OnClickUpgrade();

    void OnCreate() override { sInstance = this; }
    void OnDestroy() override;
    static void Describe(TypeBuilder<Panel_BattleView>& type);

    RecyclingList* wrapper = nullptr;
    Label *label_SelectStage = nullptr, *label_StageInfo = nullptr;
    Toggle *toggle_Weather_normal = nullptr, *toggle_Weather_rain = nullptr, *toggle_Weather_wind = nullptr;
    Toggle *toggle_Weather_evil = nullptr, *toggle_BattleLog = nullptr;

    // Each battle with its first wave, and the foes of its first group
    std::vector<std::string> stageList, stageExList, stageDescList;
    std::optional<int> start_totalArrow, start_potion; // when the panel was first shown

private:
    void ListStages();
    void OnItemRefresh(Object& element, int index);
    void OnItemClick(int index);
};
