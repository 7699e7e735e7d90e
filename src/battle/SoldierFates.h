#pragma once

#include <string>
#include <vector>

struct BattleData;
struct PlayData_Unit;

// What has become of the party in a battle, in the words of the logs that developers read.
class SoldierFates
{
public:
    explicit SoldierFates(const BattleData& battle) : battle(battle) {}

    struct Line
    {
        std::string text;  // "근접 Swordsman : 35/40"
        int hp = 0;        // now
        bool found = true; // in one of the battle's lists
    };
    static bool HasLine(const PlayData_Unit& soldier); // who had fallen before has none, nor who is told by his kind
    Line LineOf(const PlayData_Unit& soldier) const;

    std::vector<std::string> Kinds() const; // "Militia  6명 -> 4명 (사망:2 명)"
    std::string IDs() const;

private:
    const BattleData& battle;
};
