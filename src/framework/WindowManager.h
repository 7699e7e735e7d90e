#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Type.h"

#include <string>
#include <vector>

// The root of a scene's windows: they are its direct children. It lets each of them register at the start, also those
// that start hidden. A window that is seen keeps the back key from the screens below: their OnBackKey isn't asked.
class WindowManager : public Component
{
public:
    static inline WindowManager* instance = nullptr; // null while its scene isn't loaded

    std::vector<std::string> windows; // the layouts of its windows, from back to front; all start hidden

    bool IsShowChild() const;   // a window is open,
    static bool IsBattleHeld(); // and one for which the battle waits

    // After the windows have started, before the lobby and the run controller, who may open one.
    static constexpr int kStartOrder = StartOrder::window + 1;
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;
    bool OnBackKey() override;

private:
    std::vector<Object*> startHideGameObject; // switched on only so that they register
    std::vector<Ref<Object>> holdBattle;      // noted at the start: each step of a battle asks
};
