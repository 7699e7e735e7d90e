#pragma once

// Makes the windows and screens of this folder known to layouts.
void RegisterScreens();
