#pragma once

// Makes the components of this folder known to scenes and layouts.
void RegisterBattle();
