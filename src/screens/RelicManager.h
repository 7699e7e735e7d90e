#pragma once

#include "engine/core/Component.h"

#include <vector>

class Sprite;
class UIRelicInfo;
template <class T>
class TypeBuilder;

// The list of the relics that the run holds, on the map: those for the road, and below a line those for battle.
class RelicManager : public Component
{
public:
    static inline RelicManager* sInstance = nullptr; // null until it is first shown

    void Show();
    void Hide(); // the relics are no longer new
    void Refresh();

    void OnCreate() override { sInstance = this; }
    void OnDestroy() override;
    bool OnBackKey() override;
    static void Describe(TypeBuilder<RelicManager>& type);

    Sprite *sprite_BG = nullptr, *sprite_Line = nullptr;
    Object* hint = nullptr; // keeps to the lower edge of sprite_BG
    std::vector<UIRelicInfo*> uiRelic1List, uiRelic2List;

    struct Grid
    {
        int columns = 0;
        float cell = 0, scale = 1;

        int RowsOf(int count) const;
        float FirstX(int count) const;
        void Place(const std::vector<UIRelicInfo*>& list, float firstX, float top) const;
    };

private:
    void LayOutOne(const std::vector<UIRelicInfo*>& list, int count);
    void LayOutBoth(int countForRoad, int countForBattle);
    void PlaceGround(float top, float height);

    Grid grid;
};
