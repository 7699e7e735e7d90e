#include "battle/GameProcess.h"
#include "battle/SoldierFates.h"
#include "enemies/Enemy.h"
#include "engine/core/Text.h"
#include "framework/ConsoleManager.h"
#include "framework/WindowMessageBox.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunData.h"

// The log of a battle, for developers

// One of the party who is in no list: something went wrong.
std::string GameProcess::WarnOfMissingUnit() const
{
    std::string text = "로그바!! HP이상할듯 / ";
    if (debug_checkUnit1 || debug_checkUnit2)
        text += std::string("강제 후처리함") + (debug_checkUnit1 ? "1" : "") +
                (debug_checkUnit2 ? (debug_checkUnit1 ? ",2:" : "2:") + debug_checkUnit2_str : "");
    else
        text += "후처리안됨";
    if (WindowMessageBox::sInstance)
        WindowMessageBox::sInstance->Show(text);
    return "<<" + text + ">>";
}

std::string GameProcess::GetBattleLogText(bool uniqueID)
{
    const RunData& run = *ReadRun();
    const SoldierFates fates(*this);
    std::string text = Format(
        "플레이타임 : {0}s   -   \nWave : {1}\n화살소모 : {2},  포션소모 : {3}\n\t화염:{4},  천둥:{5}\n", playBatteTime,
        currentWave, useArrow_Fire + useArrowThunder, startPotion - run.potion(), useArrow_Fire, useArrowThunder);
    if (uniqueID)
        text += fates.IDs();
    for (const auto& soldier : run.unitList)
        if (SoldierFates::HasLine(*soldier))
        {
            const SoldierFates::Line line = fates.LineOf(*soldier);
            text += "\n" + line.text;
            if (!line.found && !ConsoleManager::noCheat)
                text += WarnOfMissingUnit();
            text += Format("    {0}->{1}[{2}]", soldier->mHP, line.hp, soldier->uniqueID);
        }
    text += "\n";
    for (const std::string& kind : fates.Kinds())
        text += "\n   " + kind;
    return text;
}
