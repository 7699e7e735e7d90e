#pragma once

#include <string>
#include <string_view>
#include <vector>

// What follows the encounter that plays, as its story asks for it. A request is an encounter, a package of them, or
// several of both with commas between; where it can, the pick avoids what was played before.
class NextEncounter
{
public:
    void Begin(); // a knot starts: the last one's requests are gone
    void RequestNextEncounter(std::string_view request, bool executeOnlyOne);
    void RegisterBattleReward(std::string_view success, std::string_view runaway);
    void Set(std::string encounter); // this one, without a pick
    void ForgetExecuted() { executedEncounterList.clear(); }

    std::string nextEncounter;                              // empty: the site ends
    std::string resister_BattleWin, resister_BattleRunaway; // after the battle that follows
    bool resetInkVar = false;                               // the story begins anew when this encounter ends

private:
    std::string ProcessAndSelectEncounter(std::string_view source, bool executeOnlyOne) const;

    std::vector<std::string> executedEncounterList; // what was picked since the story began anew
};
