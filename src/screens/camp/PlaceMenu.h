#pragma once

#include "framework/BaseWindow.h"

#include <memory>
#include <vector>

class Label;
class Sprite;
struct PlayData_Place;

// A place on the way: what it is, and up to four doors side by side. What waits behind a door is played before what it
// leads to, once.
class PlaceMenu : public BaseWindow<PlaceMenu>
{
public:
    void Show(std::shared_ptr<PlayData_Place> place);
    void Refresh();
    void Hide() { object->SetActive(false); }

    void OnClick_Door(Object& door); // the one that it shows
    void OnClick_Button1() { Open(1); }
    void OnClick_Button2() { Open(2); }
    void OnClick_Button3() { Open(3); }
    void OnClick_Button4() { Open(4); }

    Label* label_Text = nullptr;
    std::vector<Label*> label_buttonTextList;
    std::vector<Sprite*> sprite_buttonList;
    std::vector<Object*> gameboject_EventList; // news behind a door
    Object *sprite_Button_Heal = nullptr, *sprite_Button_Plan = nullptr;
    Object* needRest = nullptr; // on the door behind which one can rest
    Widget* healButtonHighlight2 = nullptr;

    std::shared_ptr<PlayData_Place> placedata; // the last one
    int viewPlaceCount = 0;                    // doors

    void Update() override;
    static void Describe(TypeBuilder<PlaceMenu>& type);

private:
    void ShowDoor(std::size_t door, int button);
    void PlaceDoors();
    void Open(int button);

    std::vector<int> buttonOfDoor;
};
