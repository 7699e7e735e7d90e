#pragma once

// Makes everything of the game known to the engine: components, templates and scenes of all folders.
void RegisterGame();
