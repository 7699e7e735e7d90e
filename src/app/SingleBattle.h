#pragma once

#include "engine/core/Component.h"

#include <memory>
#include <string>

class BattleAftermath;
struct BattleOutcome;
class UserDataManager;

// A battle without a journey around it, fought by the party of a new run: the scene "battle". In the battle view
// developers choose one after the other from the list of all.
class SingleBattle : public Component
{
public:
    static inline SingleBattle* sInstance = nullptr; // null while its scene isn't loaded
    static inline std::string stageID;               // empty: developers choose the first one, too

    SingleBattle();
    ~SingleBattle() override;
    void EndBattle(const BattleOutcome& outcome);

    BattleAftermath* aftermath = nullptr;

    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;

private:
    Routine coBattle();
    Routine coBattleView();

    std::unique_ptr<UserDataManager> run;
};

void RegisterSingleBattle();
