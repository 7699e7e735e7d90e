#pragma once

struct ExploreScene;

// Opens and closes what lies over the journey: map, upgrades, party, repairs. Only while orders are heeded, or over a
// store.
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
    bool IsAbleBackButton() const; // nothing is open that the key would close

    static void HideScreens();             // what menus have opened; a map that a story shows stays
    static void HideStops();               // and what the site offers: the journey goes on without them
    void ShowTab(const char* state) const; // the buttons of the menu show which screen is open
    void RefreshTabs() const;              // and whether they open any

private:
    bool IsAble() const;
    void Open(const char* state) const;

    ExploreScene* scene; // or null: there is nothing to open
};
