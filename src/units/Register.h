#pragma once

// Makes soldiers known to the pools, under the name that the tables give as their prefab.
void RegisterUnits();
