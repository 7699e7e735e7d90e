/*
 * Looks up a found relic in the game tables and fills a notice with its name, description and
 * picture, with a sound.
 */
#include "screens/WindowNotice_Relic.h"

#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Relic.h"

void WindowNotice_Relic::Show(std::string_view relicID)
{
    const GameDataManager& data = GameDataManager::Instance();
    const auto row = data.GetRelic(relicID, true);
    if (!row)
        return Leave();
    // The row is known by now, so a missing relic never gets as far as opening.
    Open(4);
    label->SetText(Format(data.GetText("text_getrelic"), data.CheckAndSetLanguageStr(row->name)));
    label_Desc->SetText(data.CheckAndSetLanguageStr(row->desc));
    icon->SetPicture(row->icon);
    RunHostNow().PlaySound("GetRelic");
}

void WindowNotice_Relic::Describe(TypeBuilder<WindowNotice_Relic>& type)
{
    FIELDS(type, icon, label, label_Desc, tweenList);
    HANDLERS(type, OnClickHide);
}
