#pragma once

#include "screens/NoticeWindow.h"

#include <string_view>

class Sprite;

// Relics that can turn up from now on.
class WindowUnlockRelic : public NoticeWindow<WindowUnlockRelic>
{
public:
    void Show(std::string_view relicIDs, float seconds); // ids with commas between them
    static void Describe(TypeBuilder<WindowUnlockRelic>& type);

    std::vector<Sprite*> iconList; // from left to right, below one parent

protected:
    bool IsHeld() const override;
};
