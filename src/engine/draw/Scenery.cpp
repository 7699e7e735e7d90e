/*
 * Draws a named place as a stack of picture layers that shift with the camera, each by its own
 * parallax. A place is read from its JSON file when it is first needed, then kept and shared by
 * all that ask for the same name. SetPlace only notes the name and drops the old data; Draw and
 * Room get the new data through Loaded. An empty name draws nothing and has no room.
 */
#include "engine/draw/Scenery.h"

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/OrderedMap.h"
#include "engine/core/Type.h"
#include "engine/draw/Batch.h"

#include <algorithm>
#include <nlohmann/json.hpp>

struct SceneryPlace
{
    struct Layer
    {
        std::string name;
        Picture picture; // held at its upper left corner
        Vec2 at, size;   // from the canvas' upper left corner, y down
        float parallax;
        bool repeats;
    };
    std::vector<Layer> layers;
    std::size_t skyLayers = 0; // behind rain clouds
    float room = 0;
};

static std::shared_ptr<const SceneryPlace> ReadPlace(const std::string& name)
{
    auto place = std::make_shared<SceneryPlace>();
    const auto file = GameFolders().content / "art" / "scenery" / name / "place.json";
    try
    {
        // Checked within the try, so that a bad name is logged and replaced in the same way as a
        // broken file.
        if (!IsPlainName(name))
            throw std::runtime_error("not a plain name");
        const auto json = nlohmann::json::parse(ReadFile(file).value_or(""));
        place->skyLayers = json.value("sky", std::size_t{0});
        place->room = json.value("pan", 0.0f);
        for (const auto& layer : json.at("layers"))
        {
            const std::string picture = "scenery/" + name + "/" + layer.at("file").get<std::string>();
            const auto &at = layer.at("at"), &size = layer.at("size");
            place->layers.push_back({layer.at("name"),
                                     FindPicture(picture).WithPivot({}),
                                     {at.at(0), at.at(1)},
                                     {size.at(0), size.at(1)},
                                     layer.value("parallax", 1.0f),
                                     layer.value("repeat", false)});
        }
    }
    catch (const std::exception& fault)
    {
        LogErrorOnce("There is no place \"" + name + "\" (" + file.string() + "): " + fault.what());
        // Layers read before the fault are kept. Only when there are none does a single picture,
        // as large as the canvas, stand in for them.
        if (place->layers.empty())
            place->layers.push_back({"ground", FindPicture("scenery/" + name).WithPivot({}), {}, kCanvas, 1, false});
    }
    return place;
}

static std::shared_ptr<const SceneryPlace> FindPlace(const std::string& name)
{
    static OrderedMap<std::string, std::shared_ptr<const SceneryPlace>> places;
    auto& place = places[name];
    // Null means that the name is new. A faulty place is stored too, so its file isn't read again.
    if (!place)
        place = ReadPlace(name);
    return place;
}

void Scenery::SetPlace(std::string_view name)
{
    place = name;
    loaded = nullptr;
}

const SceneryPlace& Scenery::Loaded() const
{
    if (!loaded)
        loaded = FindPlace(place);
    return *loaded;
}

float Scenery::Room() const { return place.empty() ? 0 : Loaded().room; }

// Draws a layer at its place, over and over if it goes on endlessly.
static void DrawLayer(Batch& batch, const SceneryPlace::Layer& layer, Affine canvas, float camera, Colour tint)
{
    float x = layer.at.x - camera * layer.parallax;
    float last = x;
    if (layer.repeats)
    {
        // Rounding up leaves x above minus one width and at most 0: with a width of 500, both 300
        // and -700 become -200.
        x -= std::ceil(x / layer.size.x) * layer.size.x; // the one that reaches the left edge
        last = kCanvas.x - 1;
    }
    for (; x <= last; x += layer.size.x)
    {
        Affine corner = canvas;
        // Layers are measured from the upper left corner with y down, the object's space from the
        // canvas' middle with y up.
        corner.at = Vec3(canvas * Vec2{x - kCanvas.x / 2, kCanvas.y / 2 - layer.at.y}, canvas.at.z);
        batch.DrawPicture(layer.picture, corner, tint, Colour::clear, layer.size);
    }
}

void Scenery::Draw(Batch& batch)
{
    if (place.empty())
        return;
    const SceneryPlace& shown = Loaded();
    const Affine& canvas = object->WorldMatrix();
    for (std::size_t i = 0; i < shown.layers.size(); ++i)
    {
        const SceneryPlace::Layer& layer = shown.layers[i];
        if (layers.empty() || std::ranges::find(layers, layer.name) != layers.end())
            DrawLayer(batch, layer, canvas, camera, tint);
        // The clouds follow the last sky layer, so they hide the sky but not what stands before
        // it. Without sky layers the count never matches. If layers are chosen, "sky" has to be
        // the first of them.
        if (rainClouds > 0 && i + 1 == shown.skyLayers && (layers.empty() || layers.front() == "sky"))
        {
            const Picture& clouds = FindPicture("scenery/weather/cloud-bank");
            const SceneryPlace::Layer bank{"",  clouds.WithPivot({}), {0, shown.layers[0].at.y}, clouds.size, 0.06f,
                                           true};
            DrawLayer(batch, bank, canvas, camera, tint.WithAlpha(tint.a * rainClouds));
        }
    }
}

void Scenery::Describe(TypeBuilder<Scenery>& type)
{
    FIELDS(type, place, layers, camera, tint, rainClouds, sortingOrder);
}
