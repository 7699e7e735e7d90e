#pragma once

// Makes the components, windows, effects and texts of this folder known to scenes, layouts and pools.
void RegisterFramework();
