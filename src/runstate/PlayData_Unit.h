#pragma once

#include "gamedata/RowModel.h"
#include "runstate/SavedRecord.h"

#include <optional>

enum class eUpgradeStatName : int;
struct OriginalGameData_Unit;

struct UnitValues
{
    int uniqueID = 0;
    std::string originalUnitDataID;
    bool militiaPos = true; // else among the archers
    int mHP = 0;
    int upgradeLv = 0; // 0 or 1
};

struct Saved_PlayData_Unit : UnitValues
{
    int cnt = 0; // the next free id at the time of saving
    bool noAdd = false;
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};

// A soldier of the party, as the run keeps him between battles. Copies of him are the same soldier.
struct PlayData_Unit : UnitValues
{
    explicit PlayData_Unit(std::string_view unitID); // new, in full health
    PlayData_Unit(std::string_view unitID, int uniqueID);
    PlayData_Unit(const PlayData_Unit& other);

    int hp() const { return mHP; }
    void SetHP(int value); // from 0 to maxHP; 0 is fallen
    int maxHP() const;
    float unitRevivalHP() const;
    float nextStage_healRatio() const;
    int nextStage_addFatigue() const;
    float nextStage_subUnitDeadProb() const;
    bool warningView() const; // in danger

    bool isUpgrade() const { return upgradeLv > 0; }
    bool ableUpgrade() const;
    bool UpgradeUnit(); // pays its powder; false if that fails

    void ReprocessValue() { m_maxHP = {}, m_unitRevivalHP = {}, m_nextStage_healRatio = {}; }
    Saved_PlayData_Unit GetSavedData() const;
    bool operator==(const PlayData_Unit& other) const { return uniqueID == other.uniqueID; }

    TableRow<OriginalGameData_Unit> originalGameData; // never null

    static inline int cnt = 0; // the next free id
    static void Reset() { cnt = 0; }

private:
    float Upgraded(eUpgradeStatName stat) const; // what the run's upgrades add

    // Until the upgrades change
    mutable std::optional<int> m_maxHP;
    mutable std::optional<float> m_unitRevivalHP, m_nextStage_healRatio;
};
