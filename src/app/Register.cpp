#include "app/Register.h"

#include "app/TitleScreen.h"
#include "devtools/Gallery.h"
#include "framework/Register.h"
#include "screens/Register.h"

void RegisterGame()
{
    RegisterFramework();
    RegisterScreens();
    RegisterTitle();
    RegisterGallery();
}
