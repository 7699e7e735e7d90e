#pragma once

#include "engine/core/Component.h"
#include "engine/core/Routine.h"

#include <vector>

class TextInput;
template <class T>
class TypeBuilder;

// For developers, on the lobby: scores for the ranking, memory and saves.
class LobbyTests : public Component
{
public:
    void OnClick_RemoveHiScore(); // of this device
    void OnClick_Dev_AddScore();
    void OnClick_Dev_AddRandomIDScore();
    void OnClick_Dev_AddScore2();  // so many between two scores, by chance
    void OnClick_Dev_AddScore2b(); // in even steps
    void OnClickTest();
    void CheckAndRegsiterRanking();
    void OnClick_SaveFileCopytoTmp();
    void CullPoolObject();
    void TestPoolManagerCull(); // the same by itself from time to time, until the next touch
    void LoadSafeModeScene();
    void OnDestroy() override { culling.Stop(); } // nobody could any more
    static void Describe(TypeBuilder<LobbyTests>& type);

    TextInput *dev_input_ID = nullptr, *dev_input_Score = nullptr, *dev_input_Score2 = nullptr,
              *dev_input_Count = nullptr;

private:
    struct Range
    {
        int first = 0, last = 0, count = 0;
    };
    Range ReadRange() const;

    RoutineHandle culling;
};
