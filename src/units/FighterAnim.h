#pragma once

#include <string_view>

struct FighterAnims;

// What the three layers of a fighter are to play. Without a name, or with "@", the body goes on with what it plays, and
// the others are put away.
struct FighterAnim
{
    std::string_view body = {};
    float bodySpeed = 1;
    bool bodyLoops = true;
    std::string_view upper = {}, shield = {};
    float upperSpeed = 1; // of both
    bool upperLoops = true;
    int holdFrame = -1; // at which both stop, at 30 a second

    // What he does with it in the fight
    enum class Deed { None, GetsReady, GetsReadyAsHeWalks, ShowsParry } deed = Deed::None;

    // Of foes
    bool upperAlone = false;                                                        // it shows the whole body
    enum class Begin { AtStart, BodyAnywhere, AllAnywhere } begin = Begin::AtStart; // so that nobody moves in step

    // What his row has for it
    static FighterAnim Idle(const FighterAnims& row);
    static FighterAnim Move(const FighterAnims& row);
    static FighterAnim Rush(const FighterAnims& row);
    static FighterAnim TurnToRush(const FighterAnims& row); // from a weapon that he holds ready
    static FighterAnim Pushed(const FighterAnims& row, bool lands);
    static FighterAnim Skill(const FighterAnims& row, bool isReady);
    // The legs go on so, and the upper half does it
    FighterAnim Attack(const FighterAnims& row) const;
    FighterAnim GetReady(const FighterAnims& row) const;
    FighterAnim GetReadyAsHeWalks(const FighterAnims& row) const;
};
