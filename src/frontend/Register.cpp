#include "frontend/Register.h"

#include "engine/core/Engine.h"
#include "frontend/WindowRanking.h"
#include "frontend/Window_RankingInputName.h"

void RegisterFrontend()
{
    RegisterComponent<UIRankingElement>("UIRankingElement");
    RegisterComponent<WindowRanking>("WindowRanking");
    RegisterComponent<Window_RankingInputName>("Window_RankingInputName");
}
