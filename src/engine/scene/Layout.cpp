/*
 * Turns layout files into objects and scene files into sets of layouts. Build and BuildPicture
 * both find the file, let Start make the root with its LayoutRoot, add what lies behind and then
 * have the LayoutRoot build the widgets; BuildPicture also applies a state and shows samples.
 * Connect hands these functions to the world as hooks for templates and scenes. The source of
 * texts is shared by all layouts and is asked through TextOf.
 */
#include "engine/scene/Layout.h"

#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/core/World.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/LayoutRoot.h"
#include "engine/ui/HitArea.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

#include <algorithm>

namespace {

// Empty until SetTextSource is called, which TextOf checks before each use.
Layouts::TextSource textSource;

// The whole screen in the colour of the night.
Object& AddNight(Object& root, const char* name, float alpha)
{
    Object* made = Object::Create(name, &root);
    const Colour night = Colour::Parse("0c0b10")->WithAlpha(alpha);
    auto& sprite = made->Add<Sprite>();
    sprite.SetOwnSize(kCanvas);
    sprite.SetFade(night, night);
    return *made;
}

// Darkens what lies behind a window, and takes all touches.
void AddShade(Object& root, float alpha)
{
    if (alpha > 0)
        AddNight(root, "shade", alpha).Add<HitArea>();
}

// Stands for a layout whose file is broken: nobody overlooks it.
void AddFaultSign(Object& root, const LayoutFile& file)
{
    auto& sign = Object::Create("fault", &root)->Add<Label>();
    sign.SetOwnSize({kCanvas.x, 200});
    sign.SetInk(*Colour::Parse("ff00ff"));
    sign.SetMarkup(false);
    sign.SetText("content/scenes/" + file.name + ".json can't be read");
}

// Gives a root even for a broken file, then with the sign below it. The LayoutRoot shares
// ownership of the file, so its content outlasts ForgetLayouts while the object stands.
Object* Start(const std::shared_ptr<const LayoutFile>& file, Object* parent)
{
    Object* root = Object::Create(file->name, parent ? parent : &Canvas());
    root->Add<Panel>();
    root->Add<LayoutRoot>().file = file;
    if (!file->fault.empty())
        AddFaultSign(*root, *file);
    return root;
}

std::filesystem::path SceneFile(std::string_view name)
{
    return GameFolders().content / "scenes" / (std::string(name) + ".scene.json");
}

void BuildScene(std::string_view name)
{
    const std::filesystem::path path = SceneFile(name);
    // Parsing without exceptions: a missing file and broken JSON both end as something that is no
    // object, and get the same log line.
    const Json scene = Json::parse(ReadFile(path).value_or(""), nullptr, false);
    if (!scene.is_object())
        return LogError("Can't read the scene " + path.string());
    for (const std::string& part : ReadNames(scene, "parts"))
        Instantiate(part, &Canvas());
}

} // namespace

namespace Layouts {

bool Exists(std::string_view name) { return FindLayout(name) != nullptr; }

Object* Build(std::string_view name, Object* parent)
{
    auto file = FindLayout(name);
    if (!file)
    {
        LogErrorOnce("There is no layout \"" + std::string(name) + "\"");
        return nullptr;
    }
    BuildScope scope;
    Object* root = Start(file, parent);
    // The shade is added before the widgets, as it has to lie behind them.
    AddShade(*root, ReadNumber(file->content, "shade"));
    root->Get<LayoutRoot>()->Build(Json::object());
    return root;
}

bool ShowState(Object& root, std::string_view state)
{
    auto* layout = root.Get<LayoutRoot>();
    if (!layout)
        return false;
    // The changes are applied even if there are none. The result is false for an object without a
    // LayoutRoot and for a named state that brings no changes.
    const Json& changes = layout->State(state);
    layout->Apply(changes);
    return state.empty() || !changes.empty();
}

void ShowSamples(Object& root)
{
    if (auto* layout = root.Get<LayoutRoot>())
        layout->ShowSamples();
}

// What stands behind a layout: another one, perhaps in a state ("GameProcess:wave"), or a picture.
static void BuildBehind(const std::string& behind, Object& root, bool isStill)
{
    // "GameProcess:wave" is cut at place 11 into "GameProcess" and "wave". Without a colon the
    // whole text is the name and the state is empty.
    const std::string name = behind.substr(0, behind.find(':'));
    const std::string state = behind.size() > name.size() ? behind.substr(name.size() + 1) : "";
    // Null means that no layout has this name, so the text is taken for a picture. A layout found
    // here brings along whatever its own file names behind it.
    if (Object* seen = BuildPicture(name, state, isStill))
    {
        seen->SetName("behind");
        seen->SetParent(&root);
        return;
    }
    auto& picture = Object::Create("behind", &root)->Add<Sprite>();
    picture.SetPicture(behind);
    picture.SetOwnSize(kCanvas);
}

Object* BuildPicture(std::string_view name, std::string_view state, bool isStill)
{
    auto file = FindLayout(name);
    if (!file)
        return nullptr;
    BuildScope scope;
    Object* root = Start(file, nullptr);
    auto& layout = *root->Get<LayoutRoot>();
    // Both flags must be set before Build runs below, so that it finds them.
    layout.showsSamples = true;
    layout.isStill = isStill;
    const Json& changes = layout.State(state);
    // What the state says goes before what the file says, here and for the shade. Ground, shade
    // and widgets are added in this order, from back to front.
    const std::string behind = ReadText(changes, "behind", ReadText(file->content, "behind"));
    if (!behind.empty())
        BuildBehind(behind, *root, isStill);
    else
        AddNight(*root, "ground", 1);
    AddShade(*root, ReadNumber(changes, "shade", ReadNumber(file->content, "shade")));
    layout.Build(changes);
    return root;
}

std::vector<std::string> States(std::string_view name)
{
    std::vector<std::string> names;
    auto file = FindLayout(name);
    if (const Json* states = file ? Member(file->content, "states") : nullptr; states && states->is_object())
        for (const auto& [state, changes] : states->items())
            names.push_back(state);
    return names;
}

void SetTextSource(TextSource source) { textSource = std::move(source); }

std::string TextOf(std::string_view layout, std::string_view widget, std::string_view sample)
{
    // A label with an empty sample isn't asked for at all.
    return textSource && !sample.empty() ? textSource(layout, widget, sample) : "";
}

void RefreshTexts()
{
    // Texts first, then the labels, so that these are laid out with the new words.
    for (LayoutRoot* layout : FindComponents<LayoutRoot>(false))
        layout->RefreshTexts();
    for (Label* label : FindComponents<Label>(false))
        label->LayOutAnew();
}

std::vector<std::string> Names()
{
    std::vector<std::string> names;
    // With the error code a folder that can't be opened gives an empty list instead of an
    // exception.
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(GameFolders().content / "scenes", error))
    {
        const std::string file = entry.path().filename().string();
        // Scene files end in ".json" too and have to be kept out by their longer ending.
        // "GameProcess.json" loses 5 characters and becomes "GameProcess".
        if (EndsWith(file, ".json") && !EndsWith(file, ".scene.json"))
            names.push_back(file.substr(0, file.size() - 5));
    }
    // The order in which a folder lists its files isn't defined.
    std::sort(names.begin(), names.end());
    return names;
}

void Reread() { ForgetLayouts(); }

void Connect(World& world)
{
    ForgetLayouts();
    world.hooks.knowsTemplate = Exists;
    world.hooks.buildTemplate = Build;
    world.hooks.knowsScene = [](std::string_view name) {
        std::error_code error;
        return std::filesystem::exists(SceneFile(name), error);
    };
    world.hooks.buildScene = BuildScene;
}
} // namespace Layouts
