/*
 * Hands out the registered host, which it doesn't own, or a default one.
 */
#include "gamedata/GameDataHost.h"

static GameDataHost* current = nullptr;

GameDataHost& GameDataHostNow()
{
    static GameDataHost nobody;
    return current ? *current : nobody;
}

void SetGameDataHost(GameDataHost* host) { current = host; }
