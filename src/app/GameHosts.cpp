#include "app/GameHosts.h"

#include "app/SingleBattle.h"
#include "battle/BattleHost.h"
#include "engine/core/Engine.h"
#include "framework/SoundManager.h"
#include "runstate/RunHost.h"
#include "runstate/RunTables.h"
#include "screens/Panel_BattleView.h"
#include "screens/WindowConfigSpeed.h"
#include "screens/WindowConfig_InBattle.h"
#include "screens/WindowRelicInfo.h"

namespace {

class GameBattleHost : public BattleHost
{
public:
    void EndBattle(const BattleOutcome& outcome) override
    {
        if (SingleBattle::sInstance)
            SingleBattle::sInstance->EndBattle(outcome);
    }
    bool IsMenuShown() const override
    {
        return IsShown<WindowConfig_InBattle>() || IsShown<WindowConfigSpeed>() || IsShown<WindowRelicInfo>();
    }
    bool IsBattleViewShown() const override
    {
        return Panel_BattleView::sInstance && Panel_BattleView::sInstance->object->IsActive();
    }
    void ShowBattleView(bool show) override
    {
        if (Panel_BattleView* panel = Panel_BattleView::sInstance; panel && show)
            panel->Show();
        else if (panel)
            panel->object->SetActive(false);
    }
    void ShowConfig_InBattle() override
    {
        if (WindowConfig_InBattle::sInstance)
            WindowConfig_InBattle::sInstance->Show();
    }
    bool Show_RelicInBattle(const std::string& id, std::function<void()> yes, std::function<void()> no) override
    {
        if (WindowRelicInfo::sInstance)
            WindowRelicInfo::sInstance->Show_RelicInBattle(id, std::move(yes), std::move(no));
        return WindowRelicInfo::sInstance;
    }
};

class GameRunHost : public RunHost
{
public:
    void PlaySound(std::string_view name) override { SoundManager::instance().PlaySoundOnce(name); }
    void PlaySound(const std::vector<std::string>& oneOf) override
    {
        if (!oneOf.empty())
            PlaySound(oneOf[static_cast<std::size_t>(LookRandom().Int(0, static_cast<int>(oneOf.size())))]);
    }

    // There is no journey yet: the ways out of one lead to the title, or into another battle.
    void EndReward(const std::shared_ptr<PlayData_Reward>&) override { LoadScene("title"); }
    void GotoMainMenu() override { LoadScene("title"); }
    void Restart() override { LoadScene("battle"); }
};

} // namespace

void ConnectHosts()
{
    static GameBattleHost battle;
    static GameRunHost run;
    SetBattleHost(&battle);
    SetRunHost(&run);
    RunTables::Connect();
}
