/*
 * Shows the options during a battle and lets the player give it up, after a question that tells
 * what this defeat would lead to. Only a yes closes the window and ends the battle through
 * GameOver.
 */
#include "screens/WindowConfig_InBattle.h"

#include "battle/GameProcess.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Stage.h"

void WindowConfig_InBattle::Show()
{
    ShowOptions();
    object->SetActive(true);
}

void WindowConfig_InBattle::OnClick_Abandon()
{
    // Runs when the question is answered, after this method has returned. It captures nothing and
    // finds the window and the battle through their instances.
    auto giveUp = [] {
        sInstance->Hide();
        GameProcess::sInstance->GameOver();
    };
    using enum GameProcess::Defeat;
    const GameProcess& battle = *GameProcess::sInstance;
    const GameProcess::Defeat defeat = battle.WhatDefeatIs(false);
    // Whether the stage allows going back matters only if the battle neither comes again nor the
    // run goes on after the defeat.
    const char* question = defeat == ComesAgain                       ? "text_battle_abandon_again"
                           : defeat == GoesOn                         ? "text_battle_abandon_goes_on"
                           : battle.currentBattleStagedata->allowBack ? "text_battle_abandon_back"
                                                                      : "text_battle_abandon";
    WindowMessageBox::sInstance->Show_YesNo(GameDataManager::Instance().GetText(question), giveUp);
    WindowMessageBox::sInstance->AllowEscapeButton();
}

bool WindowConfig_InBattle::OnBackKey()
{
    Hide();
    return true;
}

void WindowConfig_InBattle::Describe(TypeBuilder<WindowConfig_InBattle>& type)
{
    type.Inherit<Options>();
    HANDLERS(type, Show, Hide, OnClick_Abandon);
}
