#pragma once

#include "engine/core/Component.h"
#include "engine/core/OrderedMap.h"

#include <string>
#include <string_view>
#include <vector>

class BattleSlotInfoAndAddText;
class Label;
class Sprite;
class UIRelic;
class UnitDetailInfo;
class UnitInfo_NameAndAddText;
template <class T>
class TypeBuilder;

// What was won and lost since the last reset: losses above, gains below. It grows downwards with its lines, and hides
// while it has none.
class ResultAllGood : public Component
{
public:
    void Reset();

    // Resources add up: one line shows their total.
    void AddGold(int v);
    void AddPowder(int v);
    void AddPotion(int v);
    void AddFatigue(int v);

    void AddRelic_Good(std::string_view id);
    void AddRelic_Bad(std::string_view id);
    void AddUnitInfo_VeryGood(std::string_view unitID, std::string_view text); // joins the party
    void AddUnitInfo_Good(std::string_view unitID, std::string_view text);
    void AddUnitInfo_Bad(std::string_view unitID, std::string_view text);
    void AddUnitInfo_VeryBad(std::string_view unitID, std::string_view text); // leaves it
    void AddBattleSlot(std::string_view id, int count);                       // adds up, too
    void AddBattleSlotBadDetail(std::string_view id, std::string_view text);
    void AddBad_Other(std::string_view text);
    void AddGood_Other(std::string_view text);
    void View_SystemMessage(std::string_view text);

    void RefreshPos(); // places all lines
    static void Describe(TypeBuilder<ResultAllGood>& type);

    OrderedMap<std::string, int> battleSlotDict; // what each slot won or lost
    int gold = 0, fatigue = 0, potion = 0, powder = 0;
    float width = 0; // of the widest line

    UnitDetailInfo* detailInfo = nullptr; // what a tap on a soldier opens
    Sprite* sprite_BG = nullptr;
    Label *label_bad_Fatigue = nullptr, *label_bad_Potion = nullptr, *label_bad_Powder = nullptr;
    Label *label_bad_Gold = nullptr, *label_good_Fatigue = nullptr, *label_good_Potion = nullptr;
    Label *label_good_Powder = nullptr, *label_good_Gold = nullptr;
    Label *label_bad_Others = nullptr, *label_good_Others = nullptr, *label_systemmsg = nullptr;
    std::vector<UnitInfo_NameAndAddText*> UnitInfo_veryBadList, UnitInfo_BadList, UnitInfo_veryGoodList;
    std::vector<UnitInfo_NameAndAddText*> UnitInfo_GoodList;
    std::vector<BattleSlotInfoAndAddText*> BattleSlotInfo_BadList, BattleSlotInfo_BadDetailList,
        BattleSlotInfo_GoodList;
    std::vector<UIRelic*> relic_BadList, relic_GoodList;

private:
    struct Cursor // from the middle of the panel's upper edge, downwards
    {
        float y = -13, height = 0;
    };
    struct Grid;

    void AddResource(int& total, int v, Label& bad, Label& good);
    void AddUnit(const std::vector<UnitInfo_NameAndAddText*>& list, std::string_view unitID, std::string_view text);
    void PlaceResources(const std::vector<Label*>& labels, Cursor& cursor);
    void PlaceGrid(const std::vector<Object*>& rows, const Grid& grid, Cursor& cursor);
    void PlaceDetails(Cursor& cursor);
    void PlaceText(Label& label, float above, float below, float margins, Cursor& cursor);
    void WidthCheck(float v);
};
