#pragma once

#include "gamedata/RowModel.h"
#include "gamedata/Weather.h"

#include <optional>

NAMED_ENUM(eRelicRecommand, NONE, FATIGUE, FATIGUENOT0, HP0, HP0ORNEEDHEAL, RESURRECTION_HP0, RESURRECTION)
NAMED_ENUM(eRelicMoveBeforeMsg, NONE, FATIGUE, HP0)

// A relic and what using it does.
struct OriginalGameData_Relic : iOriginalGameData
{
    std::string id, logCode, icon, icon2, condition_ModeID;
    eRelicRecommand recommand{}, condition_use{};
    eRelicMoveBeforeMsg condition_movebefore_msg{};
    std::string movebefore_msg;

    // Texts (keys)
    std::string name, desc, desc_mapscreen, desc_mapscreen2;

    // How it is held and used
    bool onlyOne = false, inBattle = false;
    std::string textInBattle;
    bool allowGetInGameMode = false;
    std::string callBattleSlotID;
    eWeather setWeather = eWeather::RANDOM; // RANDOM sets none
    int keepWeatherCount = 0;
    std::string callEncounter;
    int fatigue = 0;
    bool retreat = false;
    int addMagicArrow = 0;

    // What it does in battle
    std::vector<std::string> unitBuffs;
    std::vector<float> unitBufftimes;
    std::vector<std::string> skills;
    std::optional<std::vector<std::string>> skillTargetGroups; // none given: everybody; an empty list: nobody
    bool skillTarget_ignoreDefenceState = false;
    int skillTargetMaxCount = 0;
    float skillTaragetExeucteProb = 0;
    bool skillTarget_Enemy = false;
    std::string sound;

    std::string_view key() const override { return id; }
    static const Columns& columns();
};
