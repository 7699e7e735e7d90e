#pragma once

class Enemy;
class GameProcess;

// Whether a foe who stands could walk a little way, past all who are there, and strike somebody or come clearly nearer.
bool IsWayOpen(const GameProcess& battle, const Enemy& foe);
