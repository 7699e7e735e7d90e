#pragma once

#include <string_view>

class Object;

// Named pools of objects made from templates.

// Gives an active object: OnEnable runs at every use, OnCreate and OnStart once. It keeps the local position, rotation
// and scale of its last use. An unknown template logs once and gives null.
Object* Spawn(std::string_view pool, std::string_view templateName, Object* parent);

// Returns an object to the pool it came from; its references die. Twice does nothing; an object that came from no pool
// is only switched off. It keeps its parent and transform until its next use.
void Despawn(Object* object);

bool PoolKnows(std::string_view pool, std::string_view templateName); // has made one of these
void DropIdle(std::string_view pool);                                 // destroys what is not in use
int PoolInUse(std::string_view pool);
