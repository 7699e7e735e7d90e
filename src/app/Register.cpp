#include "app/Register.h"

#include "app/TitleScreen.h"
#include "framework/Register.h"

void RegisterGame()
{
    RegisterFramework();
    RegisterTitle();
}
