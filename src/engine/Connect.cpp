#include "engine/Connect.h"

#include "engine/core/Type.h"
#include "engine/core/World.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Frame.h"
#include "engine/draw/LightningBolt.h"
#include "engine/draw/Particles.h"
#include "engine/draw/PictureSources.h"
#include "engine/draw/Scenery.h"
#include "engine/draw/Spline.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Trail.h"
#include "engine/scene/Followers.h"
#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"
#include "engine/ui/Button.h"
#include "engine/ui/Input.h"
#include "engine/ui/Label.h"
#include "engine/ui/Lists.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/WidgetTweens.h"

// What layouts may put on their objects by name.
static void RegisterEngineComponents()
{
    RegisterComponent<Camera>("Camera");
    RegisterComponent<Figure>("Figure");
    RegisterComponent<BoneFollower>("BoneFollower");
    RegisterComponent<LightningBolts>("LightningBolts");
    RegisterComponent<ParticleSystem>("ParticleSystem");
    RegisterComponent<Scenery>("Scenery");
    RegisterComponent<SplineRibbon>("SplineRibbon");
    RegisterComponent<SpriteRenderer>("SpriteRenderer");
    RegisterComponent<Trail>("Trail");

    RegisterComponent<Grid>("Grid");
    RegisterComponent<PopupList>("PopupList");
    RegisterComponent<TypewriterEffect>("TypewriterEffect");
    RegisterComponent<TweenAlpha>("TweenAlpha");
    RegisterComponent<TweenColour>("TweenColour");
    RegisterComponent<TweenPosition>("TweenPosition");
    RegisterComponent<TweenScale>("TweenScale");
    RegisterComponent<PlaceWhileShown>("PlaceWhileShown");
}

// What was found in the content of the game before this one, if that lay elsewhere.
static void ForgetOtherContent()
{
    static std::filesystem::path seen = GameFolders().content;
    if (seen != GameFolders().content)
        RereadPictures();
    seen = GameFolders().content;
}

void ConnectEngine(World& world, const Host::Options& options)
{
    ForgetOtherContent();
    RegisterEngineComponents();
    Audio::Begin();
    Input::Connect(world);
    Layouts::Connect(world);
    if (options.drawing)
        world.hooks.savePicture = [width = options.width, height = options.height](const std::filesystem::path& png) {
            return SaveFrame(png, width, height);
        };
}
