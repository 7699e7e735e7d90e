/*
 * Fills one entry of a relic list from its ID and opens the relic window on a tap. Show keeps the
 * ID in relicID, and OnClick looks the relic up by it.
 */
#include "screens/UIRelic.h"

#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/Localize.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "screens/WindowRelicInfo.h"

// The labels are optional, so a layout may have any of the three and Show needn't check.
static void Write(Label* label, std::string_view text)
{
    if (!label)
        return;
    SetBoldForLanguage(*label);
    label->SetText(text);
}

void UIRelic::Show(std::string_view id)
{
    const GameDataManager& data = GameDataManager::Instance();
    const auto row = data.GetRelic(id, true);
    // An unknown ID changes nothing: the entry keeps its former relic and stays shown or hidden as
    // it was.
    if (!row)
        return;
    const std::string name = data.CheckAndSetLanguageStr(row->name), desc = data.CheckAndSetLanguageStr(row->desc);
    relicID = id;
    sprite->SetPicture(row->icon);
    Write(label_name, name);
    Write(label_desc, desc);
    Write(label_nameAndDesc, "[" + name + "]\n" + desc);
    object->SetActive(true);
}

void UIRelic::OnClick()
{
    if (WindowRelicInfo::sInstance)
        WindowRelicInfo::sInstance->Show_Relic(nullptr, relicID, true, {}, {});
}

void UIRelic::Describe(TypeBuilder<UIRelic>& type)
{
    FIELDS(type, sprite, label_name, label_desc, label_nameAndDesc);
    HANDLERS(type, OnClick);
}
