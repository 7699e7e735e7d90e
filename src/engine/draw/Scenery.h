#pragma once

#include "engine/draw/Drawable.h"

#include <memory>
#include <string>
#include <vector>

struct SceneryPlace;
template <class T>
class TypeBuilder;

// A place of the art: a battle ground or a strip to march along, in layers that lie at different distances. Its object
// stands in the middle of the canvas that the place was drawn on.
class Scenery : public Drawable
{
public:
    const std::string& Place() const { return place; }
    void SetPlace(std::string_view name);
    // Only these, in the place's own order; none named: all. Fighters stand in front of the layer "ground".
    void SetLayers(std::vector<std::string> names) { layers = std::move(names); }

    float Room() const; // how far it reaches beyond the canvas on either side: so far it may stand aside

    float camera = 0; // how far the eye has moved to the right; far layers follow less
    Colour tint;
    float rainClouds = 0; // how far they close the sky, 0 to 1

    void Draw(Batch& batch) override;
    static void Describe(TypeBuilder<Scenery>& type);

private:
    const SceneryPlace& Loaded() const;

    std::string place;
    std::vector<std::string> layers;
    mutable std::shared_ptr<const SceneryPlace> loaded; // when it is first needed
};
