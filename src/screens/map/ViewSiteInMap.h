#pragma once

#include "area/SiteRef.h"
#include "engine/core/Component.h"
#include "gamedata/RowModel.h"

#include <vector>

class Button;
class Label;
class Sprite;
class Widget;
struct OriginalGameData_SiteInfo;
struct SiteLook;
template <class T>
class TypeBuilder;

// A site on the drawn map. It shows its site as that stands when it is refreshed.
class ViewSiteInMap : public Component
{
public:
    void Init(PlayData_SiteInArea& site, Object& names); // below which its name stands, over the other sites
    void Refresh();
    bool CheckAndRefresh(); // only if another row shows the site now: they follow the run's tags
    // Of all marks and of the names that have their places: below the disc or above, else to a side.
    void KeepNameClear(const std::vector<ViewSiteInMap*>& sites, const std::vector<ViewSiteInMap*>& placed) const;

    void viewGlow(bool on) const;
    void viewSelected(bool on) const;
    void SetAlpha(float alpha) const; // with its name
    PlayData_SiteInArea* Site() const { return data; }

    // The layout
    Widget* mainSprite = nullptr;
    Button* sprite = nullptr;
    Sprite *sprite_glow = nullptr, *sprite_selected = nullptr;
    Sprite *mark = nullptr, *mark2 = nullptr, *questmark = nullptr; // known to the band, a named enemy, a task
    Label *label_Text = nullptr, *label_DebugText = nullptr;

    void OnDestroy() override;
    static void Describe(TypeBuilder<ViewSiteInMap>& type);

private:
    void AskForRow() const;
    void ShowDisc(const OriginalGameData_SiteInfo& info) const;
    void ShowDeveloperText() const;
    void ShowName(const OriginalGameData_SiteInfo& info, const SiteLook& look) const;
    float OverlapAt(Vec2 place, const std::vector<ViewSiteInMap*>& sites,
                    const std::vector<ViewSiteInMap*>& placed) const;

    SiteRef data;
    TableRow<OriginalGameData_SiteInfo> shownRow;
};

// Shows or hides what a row says of a site, on the map and beside it.
void ShowSiteMarks(const OriginalGameData_SiteInfo& info, Sprite* familiar, Sprite* named, Sprite* quest);

// Both sit on the site's button. Where the way is free, a click chooses it,
class SelectNextTargetSite : public Component
{
public:
    void OnClick();
    static void Describe(TypeBuilder<SelectNextTargetSite>& type);
};

// and any click tells what is known of the site.
class ViewSiteInfo : public Component
{
public:
    void OnClick();
    static void Describe(TypeBuilder<ViewSiteInfo>& type);
};
