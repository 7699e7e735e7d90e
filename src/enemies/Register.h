#pragma once

// Makes foes known to the pools, under the name that the tables give as their prefab.
void RegisterEnemies();
