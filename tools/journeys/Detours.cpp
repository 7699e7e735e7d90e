#include "Detours.h"

#include "../players/Breaches.h"
#include "CampViews.h"
#include "Reload.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "framework/Localize.h"
#include "framework/WindowMessageBox.h"
#include "frontend/Lobby.h"
#include "gamedata/GameDataManager.h"
#include "persistence/SaveLoadHelper.h"
#include "screens/WindowConfig.h"

#include <iterator>

namespace {

constexpr float kSettled = 8; // seconds after which nothing comes by itself any more

void Wait(Host& host, float seconds) { host.Step(static_cast<int>(seconds * 50)); }

bool Nothing(Host&) { return true; }
bool SaveAndContinue(Host&) { return GoesOnUnchanged(); }

bool IsAtTitle() { return Lobby::Instance && Lobby::Instance->object->IsActive(); }

bool LeaveAndComeBack(Host& host)
{
    constexpr float kLongest = 20;
    if (!SaveLoadHelper::Save(true, SaveLoadHelper::kSlot))
        return true; // nothing is saved here
    WindowConfig::sInstance->Show();
    WindowConfig::sInstance->Restart();
    if (!host.StepUntil(IsAtTitle, kLongest))
        return false;
    for (int i = 0; i < kLongest && IsAtTitle(); ++i)
    {
        IsShown<WindowMessageBox>() ? WindowMessageBox::sInstance->OnClick_Hide() : Lobby::Instance->OnClick_Continue();
        Wait(host, 1);
    }
    return host.StepUntil(CampViews::IsAtCamp, kLongest);
}

bool ReadInOtherLanguages(Host& host)
{
    const eLanguages own = GameDataManager::Instance().selectLanguage;
    for (const eLanguages language :
         {eLanguages::KOREAN, eLanguages::JAPANESE, eLanguages::CHINESE_SIMPLIFIED, eLanguages::ENGLISH, own})
    {
        ChangeLanguage(language);
        Wait(host, 1);
    }
    return true;
}

struct Detour
{
    const char* rule;
    bool (*take)(Host&); // false: there was no way back
};

constexpr Detour kDetours[] = {
    {"Who looks at all screens again sees the same", Nothing},
    {"Who saves and continues finds all as it was", SaveAndContinue},
    {"Who leaves and comes back finds all as it was", LeaveAndComeBack},
    {"Who has read another language finds all as it was", ReadInOtherLanguages},
};

} // namespace

void TakeDetours(Host& host, Breaches& breaches, int first, int count)
{
    Wait(host, kSettled);
    if (!CampViews::GoThere(host))
        return; // a story or a deed is told first
    auto before = CampViews::Of(host);
    for (int i = first; i < first + count; ++i)
    {
        const Detour& detour = kDetours[static_cast<std::size_t>(i) % std::size(kDetours)];
        if (!before)
            return breaches.Tell("Escape closes what is open", "the camp", "it didn't");
        if (!detour.take(host))
            return breaches.Tell(detour.rule, "the camp", "there was no way back");
        Wait(host, kSettled);
        const auto after = CampViews::GoThere(host) ? CampViews::Of(host) : std::nullopt;
        if (const std::string difference = after ? before->DifferenceTo(*after) : ""; !difference.empty())
            breaches.Tell(detour.rule, "the camp", difference);
        before = after;
    }
}
