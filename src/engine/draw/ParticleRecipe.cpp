/*
 * Turns the JSON files of particle effects into recipes and refuses those that are malformed.
 * FindParticleRecipe hands ReadRecipe to a store shared by the whole program; ReadRecipe takes the
 * fields of the effect and calls ReadEmitter for each entry of its list. Both go through Fields,
 * which notes the names it was asked for, so the check for unknown names has to follow the last
 * question. Errors leave as exceptions, and the limits checked here are ones that the particle
 * system's loops and divisions rely on.
 */
#include "engine/draw/ParticleRecipe.h"

#include "engine/draw/ReadOnce.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <cmath>
#include <set>
#include <stdexcept>

using nlohmann::json;

namespace {

// The fields of a JSON object. Those that nobody asked for are misspelt.
class Fields
{
public:
    explicit Fields(const json& object) : object(object) {}

    // Notes the name even if the field is absent. The pointer leads into the parsed file and is
    // good no longer than that.
    const json* Find(const char* name)
    {
        asked.insert(name);
        auto found = object.find(name);
        return found == object.end() ? nullptr : &*found;
    }

    template <class T>
    void Read(const char* name, T& value)
    {
        // An absent field leaves the value alone, so the defaults are those written in the
        // recipe's structs.
        if (const json* field = Find(name))
            Take(*field, value);
    }

    void RefuseOthers() const
    {
        for (const auto& [name, value] : object.items())
            if (!asked.contains(name))
                throw std::runtime_error("unknown field \"" + name + '"');
    }

private:
    static void Take(const json& field, float& value) { value = field; }
    static void Take(const json& field, bool& value) { value = field; }
    static void Take(const json& field, int& value) { value = field; }
    static void Take(const json& field, std::string& value) { value = field.get<std::string>(); }
    static void Take(const json& field, Vec2& value) { value = {field.at(0), field.at(1)}; }
    static void Take(const json& field, ParticleRecipe::Range& value)
    {
        // A single 3 becomes the range 3 to 3, for which Range::Draw uses up no lot.
        value =
            field.is_array() ? ParticleRecipe::Range{field.at(0), field.at(1)} : ParticleRecipe::Range{field, field};
    }
    static void Take(const json& field, std::vector<std::string>& value)
    {
        value = field.is_array() ? field.get<std::vector<std::string>>() : std::vector<std::string>{field};
    }
    static void Take(const json& field, std::vector<ParticleRecipe::Burst>& value)
    {
        // Pairs of time and count, the count again a number or a range: [[0, 5], [0.5, [3, 6]]]
        // gives 5 at the start and 3 to 6 half a second later.
        for (const json& burst : field)
        {
            value.push_back({burst.at(0), {}});
            Take(burst.at(1), value.back().count);
        }
    }

    // A reference, so the parsed object must outlive this one.
    const json& object;
    std::set<std::string, std::less<>> asked;
};

Colour ReadColour(const json& text)
{
    auto colour = Colour::Parse(text.get_ref<const std::string&>());
    if (!colour)
        throw std::runtime_error("no colour: " + text.dump());
    return *colour;
}

// What a list of [share of life, value] gives at a share; a single value holds for the whole life.
template <class T, class ReadValue>
T OverLife(const json* field, float share, T otherwise, ReadValue read)
{
    if (!field)
        return otherwise;
    if (!field->is_array())
        return read(*field);
    if (field->empty())
        throw std::runtime_error("an empty list");
    // Finds the first key at or after the share, so keys must be listed in rising order. With [[0,
    // 0], [0.25, 1], [1, 0]] a share of 0.5 lies a third of the way from the second key to the
    // last and gives 0.67. Before the first key its value holds, after the last one the last. Two
    // keys at the same share make a sudden step.
    for (std::size_t i = 0; i < field->size(); ++i)
    {
        const json& key = (*field)[i];
        float at = key.at(0);
        if (share > at)
            continue;
        if (i == 0)
            return read(key.at(1));
        const json& before = (*field)[i - 1];
        float from = before.at(0);
        return Lerp(read(before.at(1)), read(key.at(1)), at > from ? (share - from) / (at - from) : 1);
    }
    return read(field->back().at(1));
}

void ReadLooks(Fields& fields, ParticleRecipe::Emitter& emitter)
{
    const json *grow = fields.Find("grow"), *fade = fields.Find("fade"), *colour = fields.Find("colour");
    auto number = [](const json& value) { return value.get<float>(); };
    // Worked out once for 65 evenly spaced shares, both ends included, so that drawing needs just
    // a look into the table.
    for (int i = 0; i <= emitter.kLooks; ++i)
    {
        float share = static_cast<float>(i) / static_cast<float>(emitter.kLooks);
        auto& look = emitter.looks[static_cast<std::size_t>(i)];
        look.size = OverLife(grow, share, 1.0f, number);
        look.colour = OverLife(colour, share, Colour::white, ReadColour);
        // Fade multiplies the colour's own alpha: 0.5 in both leaves 0.25.
        look.colour.a *= OverLife(fade, share, 1.0f, number);
    }
}

// If a file names several shapes, ring wins over disc and disc over box, as the later one
// overwrites the area. A box is given in full size and halved: [4, 2] becomes (2, 1). Disc and
// ring are given by their radius, or by two radii for an ellipse.
void ReadPlace(Fields& fields, ParticleRecipe::Emitter& emitter)
{
    fields.Read("at", emitter.at);
    if (const json* box = fields.Find("box"))
        emitter.area = Vec2{box->at(0), box->at(1)} / 2;
    for (auto [name, shape] : {std::pair{"disc", ParticleRecipe::Shape::Disc}, {"ring", ParticleRecipe::Shape::Ring}})
        if (const json* radius = fields.Find(name))
        {
            emitter.shape = shape;
            emitter.area = radius->is_array() ? Vec2{radius->at(0), radius->at(1)} : Vec2{*radius, *radius};
        }
}

// How many particles an emitter may have in the air; far more than a picture shows.
constexpr float kMostParticles = 10'000;

void Bound(const ParticleRecipe::Emitter& emitter)
{
    if (emitter.pictures.empty())
        throw std::runtime_error("an emitter without a picture");
    // Written as the negation of what must hold, so that a value that is not a number fails too.
    if (!(emitter.life.from >= 0 && emitter.life.to >= emitter.life.from && emitter.rate >= 0 && emitter.delay >= 0))
        throw std::runtime_error("a life, rate or delay below 0");
    if (std::ranges::any_of(emitter.bursts, [](const auto& burst) { return !(burst.time >= 0); }))
        throw std::runtime_error("a burst before the start");
    // Those born at a steady rate number at most rate times longest life at one time: 100 a second
    // living up to 2 seconds make 200, and a burst of 3 to 6 adds 6.
    float most = emitter.rate * emitter.life.to;
    for (const ParticleRecipe::Burst& burst : emitter.bursts)
        most += std::max(std::abs(burst.count.from), std::abs(burst.count.to));
    if (!(most <= kMostParticles))
        throw std::runtime_error("too many particles");
}

ParticleRecipe::Emitter ReadEmitter(const json& entry)
{
    Fields fields(entry);
    ParticleRecipe::Emitter emitter;
    fields.Read("picture", emitter.pictures);
    fields.Read("pace", emitter.pace);
    fields.Read("additive", emitter.additive);
    fields.Read("delay", emitter.delay);
    fields.Read("rate", emitter.rate);
    fields.Read("bursts", emitter.bursts);
    ReadPlace(fields, emitter);
    fields.Read("life", emitter.life);
    fields.Read("speed", emitter.speed);
    fields.Read("angle", emitter.angle);
    fields.Read("outward", emitter.outward);
    fields.Read("pull", emitter.pull);
    fields.Read("drag", emitter.drag);
    fields.Read("swing", emitter.swing);
    fields.Read("swingTurns", emitter.swingTurns);
    fields.Read("even", emitter.even);
    fields.Read("turn", emitter.turn);
    fields.Read("spin", emitter.spin);
    fields.Read("along", emitter.along);
    fields.Read("mirror", emitter.mirror);
    fields.Read("size", emitter.size);
    fields.Read("light", emitter.light);
    ReadLooks(fields, emitter);
    // Has to come after ReadPlace and ReadLooks as well, since they ask for names of their own. A
    // new field must be read above this line, or files that use it are refused.
    fields.RefuseOthers();
    Bound(emitter);
    return emitter;
}

std::shared_ptr<ParticleRecipe> ReadRecipe(std::string_view, const json& file)
{
    Fields fields(file);
    auto recipe = std::make_shared<ParticleRecipe>();
    // Its value is ignored; asking for it merely makes the name a known one.
    fields.Find("use"); // for people
    fields.Read("duration", recipe->duration);
    fields.Read("loops", recipe->loops);
    fields.Read("world", recipe->world);
    fields.Read("warm", recipe->warm);
    fields.Read("scale", recipe->scale);
    fields.Read("order", recipe->order);
    fields.Read("sound", recipe->sound);
    const json* emitters = fields.Find("emitters");
    fields.RefuseOthers();
    // Looping bursts divide by the duration and step on by it, so it must not be 0.
    constexpr float kShortest = 0.01f;
    if (!emitters || !(recipe->duration >= kShortest) || !(recipe->warm >= 0))
        throw std::runtime_error("no emitters, no duration, or a start before the start");
    for (const json& entry : *emitters)
    {
        recipe->emitters.push_back(ReadEmitter(entry));
        // MoveTo looks back no further than this for births, so it has to cover the longest life
        // among the emitters.
        recipe->longestLife = std::max(recipe->longestLife, recipe->emitters.back().life.to);
    }
    return recipe;
}

} // namespace

std::shared_ptr<const ParticleRecipe> FindParticleRecipe(std::string_view name)
{
    static ReadOnce<ParticleRecipe> recipes("particle effect", "particles/{0}.json", ReadRecipe);
    return recipes.Find(name);
}

std::vector<std::string> ParticleRecipeNames()
{
    std::vector<std::string> names;
    std::error_code missing;
    // With the error code a missing folder gives an empty list instead of an exception. Folders
    // are listed in no particular order, hence the sort below.
    for (const auto& file : std::filesystem::directory_iterator(GameFolders().content / "particles", missing))
        if (file.path().extension() == ".json")
            names.push_back(file.path().stem().string());
    std::sort(names.begin(), names.end());
    return names;
}
