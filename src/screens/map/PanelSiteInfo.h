#pragma once

#include "engine/core/Component.h"

#include <string>

class Label;
class PlayData_SiteInArea;
class Sprite;
template <class T>
class TypeBuilder;

// What the band knows about a site of the map.
class PanelSiteInfo : public Component
{
public:
    void Show(const PlayData_SiteInArea& siteInfo, const std::string& desc);

    Sprite *sprite_BG = nullptr, *sprite_Mark = nullptr, *sprite_Mark2 = nullptr, *questmark = nullptr;
    Sprite* sprite_Icon = nullptr;    // what one sees of it from far off
    Sprite* spriteSiteInfo = nullptr; // as the map shows it
    Label *label_Desc = nullptr, *label_Desc2 = nullptr;

    static void Describe(TypeBuilder<PanelSiteInfo>& type);

private:
    void ShowDisc(const PlayData_SiteInArea& site) const;
};
