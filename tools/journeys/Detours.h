#pragma once

class Breaches;
class Host;

// What a player may do at a camp without going on. Each leads back to the same camp, where all is as it was.
void TakeDetours(Host& host, Breaches& breaches, int first, int count); // of a table, from that one on
