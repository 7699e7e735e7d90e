#include "screens/map/PanelSiteInfo.h"

#include "area/PlayData_SiteInArea.h"
#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_SiteInfo.h"
#include "screens/map/MapLooks.h"
#include "screens/map/ViewSiteInMap.h"

void PanelSiteInfo::Show(const PlayData_SiteInArea& siteInfo, const std::string& desc)
{
    const GameDataManager& tables = GameDataManager::Instance();
    const std::string spacing = tables.GetText("map_sitedesc_fontspacningy", true);
    const auto row = SiteInfoOf(siteInfo);
    label_Desc->SetLineSpacing(ParseFloat(spacing) > 0 ? ParseFloat(spacing) : 16);
    label_Desc->SetText(desc);
    label_Desc2->SetText(tables.CheckAndSetLanguageStr(row->text));
    ShowSiteMarks(*row, sprite_Mark, sprite_Mark2, questmark);
    sprite_Icon->object->SetActive(!row->desc_icon.empty());
    sprite_Icon->SetPicture(row->desc_icon);
    ShowDisc(siteInfo);
    object->SetActive(true);
}

void PanelSiteInfo::ShowDisc(const PlayData_SiteInArea& site) const
{
    const SiteLook look = LookOf(site);
    Object& icon = *spriteSiteInfo->object->Child("icon");
    spriteSiteInfo->SetPicture(look.disc);
    icon.SetActive(look.signSize > 0);
    icon.Get<Sprite>()->SetPicture(SignOf(site, *SiteInfoOf(site)));
    icon.Get<Sprite>()->SetFlat(Colour::Parse(look.signColour));
}

void PanelSiteInfo::Describe(TypeBuilder<PanelSiteInfo>& type)
{
    FIELDS(type, sprite_BG, sprite_Icon, spriteSiteInfo, sprite_Mark, sprite_Mark2, questmark, label_Desc, label_Desc2);
}
