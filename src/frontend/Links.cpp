#include "frontend/Links.h"

#include "engine/core/Object.h"
#include "gamedata/GameDataManager.h"

#include <algorithm>

std::string AddressOf(std::string_view key) { return GameDataManager::Instance().GetText(key, true); }

void ShowRow(const std::vector<LinkButton>& row, float distance)
{
    float x = -distance * (static_cast<float>(std::ranges::count(row, true, &LinkButton::isShown)) - 1) / 2;
    for (const LinkButton& link : row)
    {
        link.button->SetActive(link.isShown);
        link.button->SetLocalX(x);
        x += link.isShown ? distance : 0;
    }
}
