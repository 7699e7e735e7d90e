#pragma once

#include "engine/core/Component.h"
#include "engine/core/OrderedMap.h"

#include <string>
#include <vector>

class Figure;
class GameOverScreen;
class ResultAllGood;
class UnitDetailInfo;
class Widget;
struct BattleOutcome;
template <class T>
class TypeBuilder;

// What is left of the party after a single battle, what that cost and what it brought; or the end of the run.
class BattleAftermath : public Component
{
public:
    void Prepare();                              // the battle is about to begin
    void TakeBack(const BattleOutcome& outcome); // the party, as it comes out of it
    void Show(const std::string& stageID);

    void OnStart() override;
    static void Describe(TypeBuilder<BattleAftermath>& type);

    Object *camp = nullptr, *lanternLight = nullptr;
    std::vector<Figure*> marchUnit;
    GameOverScreen* gameOverScreen = nullptr;
    Widget* curtain = nullptr; // before everything: one picture follows the other softly

private:
    void RaiseCurtain() const;

    ResultAllGood* summary = nullptr;
    bool isWon = false, isOver = false; // nobody has come back
    int potionBefore = 0;
    OrderedMap<std::string, int> slotsBefore;
};
