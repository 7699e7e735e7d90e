#pragma once

class Enemy;
class GameProcess;
class Unit;

// Whether a fighter who stands could walk a little way, past all who are there, and strike somebody or come clearly
// nearer to his target.
bool IsWayOpen(const GameProcess& battle, const Unit& soldier);
bool IsWayOpen(const GameProcess& battle, const Enemy& foe);
