#pragma once

// Makes the projectiles and their templates known.
void RegisterProjectiles();
