#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vector.h"
#include "framework/BaseWindow.h"

#include <vector>

class Label;
class TextInfo;
class UnitDetailInfo;
class UnitInfo_UnitPos;
class Widget;
struct Pointer;

// The band in its two rows. Two soldiers change places when one is touched after the other, or dragged there; every
// change counts at once.
class UnitPosScreen : public BaseWindow<UnitPosScreen>
{
public:
    void Show();
    void Hide();
    void Refresh();
    void Cancel(); // nobody is chosen

    void OnClick_SelectUnit(Object& seat);
    void OnClick_SelectUnit_AddEmpty(); // the chosen one goes to the other row
    void OnClick_UnitDetailInfo();
    void OnClick_AppellationList();
    void OnClick_Back(); // to the camp, or to the story that has opened it

    std::vector<UnitInfo_UnitPos*> unitInfoList_militia, unitInfoList_archer;
    UnitDetailInfo* unitDetailInfo = nullptr;
    Label *labelTopAppellation = nullptr, *labelNoSword = nullptr, *labelNoArcher = nullptr;
    Object *select2OtherPos = nullptr, *selectObject = nullptr;
    Object* backButton = nullptr;       // in a story: the camp's menu isn't there,
    Object* beforeFirstMarch = nullptr; // nor here: other buttons take its place
    Object* neighbour = nullptr;        // lies on somebody in the chosen one's row, for the lesson to point at
    Widget* button_UnitDetail = nullptr;

    void OnCreate() override;
    void Update() override;
    void OnDisable() override { PutBack(); }
    bool OnBackKey() override;
    static void Describe(TypeBuilder<UnitPosScreen>& type);

private:
    void ShowChoice(std::size_t inFront, std::size_t behind);
    void MarkNeighbour(const std::vector<UnitInfo_UnitPos*>& row, const UnitInfo_UnitPos& seat);
    void LetBeDragged(UnitInfo_UnitPos& seat);
    void Drag(UnitInfo_UnitPos& seat, const Pointer& pointer);
    void Drop(Vec2 canvasPoint);
    void PutBack();
    UnitInfo_UnitPos* SeatAt(Vec2 canvasPoint) const; // also an empty one; or null
    void Changed(bool isDone);

    int selected = kNobody; // a soldier's uniqueID
    static constexpr int kNobody = -1;
    UnitInfo_UnitPos* dragged = nullptr; // or null
    Vec3 draggedFrom;
    Vec2 pressedAt;
    Ref<TextInfo> asking;
    bool applyed = false; // the order has changed since the screen opened
};

// Why a button of the screen does nothing: nobody is chosen. It goes by itself.
void AskForChoice(Object& screen, Ref<TextInfo>& asking);
