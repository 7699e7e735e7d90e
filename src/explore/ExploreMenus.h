#pragma once

struct ExploreScene;

// Opens and closes what lies over the journey: map, upgrades, party, repairs. Only while orders are heeded.
class ExploreMenus
{
public:
    explicit ExploreMenus(ExploreScene* scene) : scene(scene) {}

    void OnclickMenu_Default();
    void OnclickMenu_Map();
    void OnClickMenu_Upgrade();
    void OnClickMenu_UnitList();
    void OnClickMenu_Config();
    void OnClick_ShowRepair();
    bool IsAbleBackButton() const;

    static void ShowTab(const ExploreScene& scene, const char* state);
    static void HideScreens(); // what menus have opened; a map that a story shows stays

private:
    ExploreScene* scene; // or null: there is nothing to open
};
