#pragma once

class Breaches;
class Host;

// What a player may do where the journey waits for him, without going on. Each detour leads back to the same place,
// where all is as it was.
void TakeDetour(Host& host, Breaches& breaches, int which); // by that number
