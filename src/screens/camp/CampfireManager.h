#pragma once

#include "engine/core/Component.h"

#include <map>
#include <memory>
#include <vector>

class Sprite;
class TweenColour;
struct PlayData_Unit;
template <class T>
class TypeBuilder;

// The band round its fire: who is hurt, who has fallen, and who can be woken for a potion. Archers and swordsmen have
// places of their own; who finds none isn't shown. No screen of the game has it yet: one that wants it switches it on.
class CampfireManager : public Component
{
public:
    void Hide();
    void Refresh(bool showsHPBar);
    void RevivalMode(bool offered); // a button lies over everyone who has fallen
    bool revivalMode() const { return mRevivalMode; }
    void Onclick_Revival(Object& button);

    // The layout: for each place a figure, its health, how it blinks after a fall, and its button
    std::vector<Sprite*> archerList, militiaList;
    std::vector<Sprite*> archerHPList, militiaHPList;
    std::vector<TweenColour*> archerDeadEffectList, militiaDeadEffectList;
    std::vector<Sprite*> archerButtonList, militiaButtonList;

    bool viewHPBar = false;
    float timeOffViewHPBar = -1; // seconds until the health fades; below 0 it stays

    void OnStart() override { RevivalMode(false); }
    void OnEnable() override { Refresh(viewHPBar); }
    void Update() override;
    static void Describe(TypeBuilder<CampfireManager>& type);

private:
    struct Place
    {
        Sprite *figure, *health;
        TweenColour* deadEffect;
        Sprite* button;
    };
    std::vector<Place> PlacesOf(bool archers) const;
    void Seat(const std::shared_ptr<PlayData_Unit>& unit, const Place& place);
    void FadeHealth(float seconds);

    std::map<int, std::shared_ptr<PlayData_Unit>> unitDataList; // by the button's object
    bool mRevivalMode = false;
    bool foHPBar = false; // the health fades
};
