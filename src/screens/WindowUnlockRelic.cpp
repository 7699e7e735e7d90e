#include "screens/WindowUnlockRelic.h"

#include "engine/core/Text.h"
#include "engine/ui/Sprite.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "runstate/GameModes.h"
#include "runstate/RunHost.h"

void WindowUnlockRelic::Show(std::string_view relicIDs, float seconds)
{
    Open(seconds);
    for (Sprite* icon : iconList)
        icon->object->SetActive(false);
    std::size_t count = 0;
    for (const std::string& id : Split(relicIDs, ","))
        if (const auto row = GameDataManager::Instance().GetRelic(id, true); row && count < iconList.size())
        {
            Sprite& icon = *iconList[count++];
            icon.SetPicture(row->icon);
            icon.object->SetActive(true);
            GameModes::ViewNewModeInfo(id);
        }
    constexpr float kHalfStep = 45; // from one icon to the next
    Object& icons = *iconList.front()->object->Parent();
    icons.SetLocalX(icons.LocalScale().x * -kHalfStep * (static_cast<float>(count) - 1));
    RunHostNow().PlaySound("Notice");
}

bool WindowUnlockRelic::IsHeld() const { return IsShown<WindowMessageBox>(); }

void WindowUnlockRelic::Describe(TypeBuilder<WindowUnlockRelic>& type)
{
    FIELDS(type, tweenList, iconList);
    HANDLERS(type, OnClickHide);
}
