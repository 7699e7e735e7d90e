// What the gallery shows, and how.

#include "devtools/Gallery.h"
#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Figure.h"
#include "engine/draw/FigureAsset.h"
#include "engine/draw/LightningBolt.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Scenery.h"
#include "engine/draw/Spline.h"
#include "engine/draw/Trail.h"
#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"
#include "engine/ui/HitArea.h"
#include "engine/ui/Input.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

#include <algorithm>
#include <set>

namespace {

using Names = std::vector<std::string>;
using Folder = std::filesystem::path;

// ---- help --------------------------------------------------------------------------------------------------------

// The folders that hold a certain file, or the files with an ending, by name.
Names In(const Folder& folder, const char* holds, const char* ending)
{
    // With holds given, ending isn't looked at. The stem leaves the ending off, so rain.json is
    // listed as rain.
    Names names;
    // With this the iterator doesn't throw: a folder that is missing gives an empty list, and so
    // an empty page.
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(GameFolders().content / folder, error))
        if (holds ? std::filesystem::exists(entry.path() / holds) : entry.path().extension() == ending)
            names.push_back(entry.path().stem().string());
    // A directory yields its entries in no certain order.
    std::ranges::sort(names);
    return names;
}

// Called before anything else is put on the stage, so the ground comes first among its children.
// Both colours must be readable for Colour::Parse, as its result is used without a test.
void AddGround(Object& stage, const char* above, const char* below)
{
    auto& ground = Object::Create("ground", &stage)->Add<Sprite>();
    ground.SetOwnSize(kCanvas);
    ground.SetFade(*Colour::Parse(above), *Colour::Parse(below));
}

// Does something again and again while the thing is shown.
class Repeats : public Component
{
public:
    // Must be set before the first Update, as calling an empty function throws.
    std::function<void()> call;
    float seconds = 1;

    void Update() override
    {
        // left begins at 0, so the first call comes with the first Update. After that it counts
        // down from seconds: with 0.5 and frames of 0.016 the next one comes 32 frames later. With
        // seconds at 0 it calls in each frame.
        if ((left -= FrameTime()) > 0)
            return;
        left = seconds;
        call();
    }

private:
    float left = 0;
};

// ---- figures -----------------------------------------------------------------------------------------------------

constexpr const char* kLayers[] = {"_Shield", "_LowerBody", "_UpperBody"};

// The layers of one movement count as one: "Attack" is Attack_UpperBody with Attack_Shield.
Names Movements(const std::string& figure)
{
    // A set, so that layers with the same beginning become one entry, and the entries are sorted.
    // Only a name that ends in Body or _Shield is cut, at its last underscore: Jump_Attack_Shield
    // becomes Jump_Attack, while Attack_Down stays whole. An unknown figure has no movements.
    std::set<std::string> names;
    if (auto asset = FindFigure(figure))
        for (const auto& [animation, number] : asset->animationNames)
            names.insert(animation.substr(0, animation.find('_') == std::string::npos ? animation.size()
                                             : EndsWith(animation, "Body") || EndsWith(animation, "_Shield")
                                                 ? animation.rfind('_')
                                                 : animation.size()));
    return {names.begin(), names.end()};
}

// Builds one fighter in one skin. The asset must exist, which ShowFigure has tested.
void AddFigure(Object& stage, const std::string& name, const std::string& skin, const std::string& movement, Vec2 feet)
{
    constexpr float kScale = 2.2f;
    const auto asset = FindFigure(name);
    Object* fighter = Object::Create(skin, &stage);
    fighter->SetLocalPosition(feet);
    fighter->SetLocalScale({kScale, kScale, 1});
    // Each animation gets a Figure of its own below the fighter, so that the layers share its
    // place and scale and play side by side.
    auto play = [&](const std::string& animation) {
        auto& figure = Object::Create(animation, fighter)->Add<Figure>();
        figure.SetAsset(name);
        figure.SetSkin(skin);
        figure.Play(animation, true);
    };
    // An animation with the very name of the movement moves the whole figure, so no layers are
    // added to it.
    if (asset->animationNames.contains(movement))
        return play(movement);
    // If a figure has Attack_UpperBody and Attack_Shield only, its lower body plays
    // Idle_LowerBody. A layer that has neither is left out.
    for (const std::string layer : kLayers) // what the movement leaves alone stands idle
        if (asset->animationNames.contains(movement + layer))
            play(movement + layer);
        else if (asset->animationNames.contains("Idle" + layer))
            play("Idle" + layer);
}

void ShowFigure(Object& stage, const std::string& name, const std::string& movement)
{
    AddGround(stage, "1c2a42", "0c1321");
    const auto asset = FindFigure(name);
    if (!asset)
        return;
    // Sorted, so that each skin keeps its place when one goes from movement to movement.
    std::set<std::string> skins;
    for (const auto& [skin, number] : asset->skinNames)
        skins.insert(skin);
    // One fighter for each skin, one below the other: at 150, -270, -690 and so on.
    float y = 150;
    for (const std::string& skin : skins)
    {
        AddFigure(stage, name, skin, movement, {-40, y});
        y -= 420;
    }
}

// ---- what flies and flashes --------------------------------------------------------------------------------------

void ShowParticles(Object& stage, const std::string& name)
{
    AddGround(stage, "131d30", "1c2a42");
    auto& particles = Object::Create(name, &stage)->Add<ParticleSystem>();
    particles.SetRecipe(name);
    auto& repeats = stage.Add<Repeats>();
    repeats.seconds = 0.5f;
    // Looks twice a second and starts the effect again only when its last particle is gone, so an
    // endless one is never interrupted. The callback holds a plain reference, which is why Repeats
    // sits on the same stage as the particles: both go when the stage does.
    repeats.call = [&particles] {
        if (!particles.IsAlive())
            particles.Play();
    };
}

// Lightning and trail are built in their own way; any other kind is a ribbon along a spline, and
// its name is also that of the picture.
void ShowPath(Object& stage, const std::string& kind)
{
    AddGround(stage, "54433b", "35231f");
    if (kind == "lightning")
    {
        auto& bolts = Object::Create(kind, &stage)->Add<LightningBolts>();
        // seconds keeps its default, so a bolt strikes once a second.
        stage.Add<Repeats>().call = [&bolts] { bolts.Strike({40, 500}, {-60, -300}); };
        return;
    }
    if (kind == "trail")
    {
        auto& trail = Object::Create(kind, &stage)->Add<Trail>();
        trail.width = 14;
        auto& repeats = stage.Add<Repeats>(); // it runs after the mouse, else in a circle
        repeats.seconds = 0;
        repeats.call = [&trail] {
            // Four radians a second, brought into one turn: a round takes about 1.57 seconds.
            const float turn = static_cast<float>(std::fmod(GameTime() * 4, 2 * kPi));
            const Vec2 circle{std::cos(turn) * 220, std::sin(turn) * 220};
            trail.object->SetLocalPosition(Input::MousePosition().value_or(circle));
        };
        return;
    }
    auto& path = Object::Create(kind, &stage)->Add<SplineRibbon>();
    std::vector<SplinePoint> points(5);
    // As many places as there are points above; the loop below counts by the points.
    const Vec2 places[] = {{-280, -350}, {-60, -220}, {-120, 40}, {180, 120}, {260, 380}};
    for (std::size_t i = 0; i < points.size(); ++i)
        points[i].position = places[i];
    path.SetPoints(points);
    path.picture = kind;
    path.width = 12;
    path.spacing = kind == "route-line" ? 0 : 19;
    auto& repeats = stage.Add<Repeats>();
    repeats.seconds = 0;
    // The ribbon grows for two seconds and then stands whole for one: at 1 second the value is
    // 0.5, at 2.5 it would be 1.25 and is held at 1. After 3 seconds it begins again.
    repeats.call = [&path] { path.clipTo = static_cast<float>(std::min(1.0, std::fmod(GameTime(), 3) / 2)); };
}

// ---- places ------------------------------------------------------------------------------------------------------

void ShowPlace(Object& stage, const std::string& name)
{
    auto& place = Object::Create(name, &stage)->Add<Scenery>();
    place.SetPlace(name);
    // The stage itself takes the drag, over the whole canvas, so one can pull the place from any
    // point.
    stage.Add<Panel>().SetOwnSize(kCanvas);
    // The camera goes against the pointer, so the place follows the hand: 30 to the right takes 30
    // from the camera.
    stage.Add<HitArea>().OnDrag([&place](const Pointer& pointer) { place.camera -= pointer.delta.x; });
}

void ShowSound(Object& stage, const std::string& name)
{
    AddGround(stage, "131d30", "0c1321");
    auto& label = Object::Create("name", &stage)->Add<Label>();
    label.SetText(Format("{0}\n{1} s", name, Audio::SoundLength(name)));
    // Silences the sound before this one, so that going quickly through the page doesn't pile them
    // up.
    Audio::StopAll();
    Audio::PlayOnce(name);
}

} // namespace

// Gathers the names once, when the gallery starts. F5 rereads layouts and pictures but not these
// lists, so a file added meanwhile appears only after the gallery is opened again. The order of
// the pages is that of the tabs.
std::vector<GalleryPage> GalleryPages()
{
    Names layouts = Layouts::Names(), sounds;
    // The gallery's own layouts are left out, so that it doesn't show itself among the screens.
    std::erase_if(layouts, [](const std::string& name) { return StartsWith(name, "Gallery"); });
    for (const Audio::Known& sound : Audio::KnownSounds())
        sounds.push_back(sound.name);
    return {
        {"Screens", layouts,
         [](const std::string& item) {
             // The empty name goes in front of the states, so each screen opens without any state
             // and has at least one variant.
             Names states = Layouts::States(item);
             states.insert(states.begin(), "");
             return states;
         },
         [](Object& stage, const std::string& item, const std::string& state) {
             // The picture is built on its own and then hung onto the stage. If it can't be built,
             // the stage stays empty.
             if (Object* built = Layouts::BuildPicture(item, state, false))
                 built->SetParent(&stage);
         }},
        {"Widgets",
         {"GalleryWidgets"},
         {},
         [](Object& stage, const std::string& item, const std::string&) {
             Layouts::ShowSamples(*Layouts::Build(item, &stage));
         }},
        {"Figures", In("art/figures", "figure.json", ""), Movements, ShowFigure},
        {"Effects",
         In("particles", nullptr, ".json"),
         {},
         [](Object& stage, const std::string& item, const std::string&) { ShowParticles(stage, item); }},
        {"Paths",
         {"route-line", "route-dash", "route-dash-seen", "route-dot", "lightning", "trail"},
         {},
         [](Object& stage, const std::string& item, const std::string&) { ShowPath(stage, item); }},
        {"Places",
         In("art/scenery", "place.json", ""),
         {},
         [](Object& stage, const std::string& item, const std::string&) { ShowPlace(stage, item); }},
        {"Sounds",
         sounds,
         {},
         [](Object& stage, const std::string& item, const std::string&) { ShowSound(stage, item); }},
    };
}
