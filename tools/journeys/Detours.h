#pragma once

class Breaches;
struct Onlooker;

// What a player may do where the journey waits for him, without going on. Each detour leads back to the same place,
// where all is as it was.
void TakeDetour(const Onlooker& onlooker, Breaches& breaches, int which); // by that number
