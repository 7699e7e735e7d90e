#pragma once

class Object;
struct PlayData_Unit;

// Wakes one who has fallen, for a potion, in sight and hearing of the player. Below the screen that is open stands who
// helped. False, and nothing is paid: he doesn't lie, or there is no potion.
bool WakeFallen(PlayData_Unit& unit, Object& screen);
