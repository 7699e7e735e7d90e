#include "engine/draw/FigureAsset.h"

#include "engine/draw/ReadOnce.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <stdexcept>

using nlohmann::json;

int FigureAsset::Find(const NameIndex& index, std::string_view name)
{
    auto found = index.find(name);
    return found == index.end() ? kNone : found->second;
}

namespace {

// The last key that has come by that time, or the first one.
const FigureAsset::Key* KeyBefore(const FigureAsset::Key* first, const FigureAsset::Key* end, float time)
{
    const auto* after = std::upper_bound(first, end, time, [](float t, const auto& key) { return t < key.time; });
    return after == first ? first : after - 1;
}

} // namespace

Vec2 FigureAsset::Animation::Between(Curve curve, float time, Vec2 withoutKeys) const
{
    if (!curve.count)
        return withoutKeys;
    const Key* first = &keys[curve.first];
    const Key* end = first + curve.count;
    const Key* from = KeyBefore(first, end, time);
    const Key* to = from + 1;
    if (to == end || time <= from->time)
        return {from->x, from->y};
    float share = (time - from->time) / (to->time - from->time);
    return {from->x + (to->x - from->x) * share, from->y + (to->y - from->y) * share};
}

int FigureAsset::Animation::ImageAt(Curve curve, float time) const
{
    const Key* first = &keys[curve.first];
    return static_cast<int>(KeyBefore(first, first + curve.count, time)->x);
}

namespace {

constexpr std::string_view kGroups[] = {"lower", "upper", "shield"};
constexpr unsigned kAllGroups = 7;

unsigned GroupBit(std::string_view name)
{
    for (unsigned i = 0; i < std::size(kGroups); ++i)
        if (kGroups[i] == name)
            return 1u << i;
    throw std::runtime_error("no such group: " + std::string(name));
}

// Reads a figure's file. Throws a std::exception that says what is wrong with it.
class FigureReader
{
public:
    FigureReader(std::string_view name, const json& file) : folder("figures/" + std::string(name)), file(file) {}

    std::shared_ptr<FigureAsset> Read()
    {
        ReadBones();
        ReadImages();
        ReadSlots();
        ReadSkins();
        ReadAnchors();
        figure->setupPose = ReadAnimation({{"length", 0}});
        ReadAnimations();
        figure->mix = file.value("mix", 0.0f);
        return std::move(figure);
    }

private:
    static Vec2 Point(const json& pair) { return {pair.at(0).get<float>(), pair.at(1).get<float>()}; }

    static int Known(const FigureAsset::NameIndex& index, const std::string& name)
    {
        int found = FigureAsset::Find(index, name);
        if (found == FigureAsset::kNone)
            throw std::runtime_error("unknown name: " + name);
        return found;
    }

    int ImageOf(const json& name) const
    {
        const auto& text = name.get_ref<const std::string&>();
        return text.empty() ? FigureAsset::kNone : Known(figure->imageNames, text);
    }

    void ReadBones()
    {
        for (const json& entry : file.at("bones"))
        {
            FigureAsset::Bone bone;
            if (entry.contains("parent"))
                bone.parent = Known(figure->boneNames, entry["parent"]);
            if (entry.contains("at"))
                bone.at = Point(entry["at"]);
            bone.turn = entry.value("turn", 0.0f);
            figure->boneNames.emplace(entry.at("name"), figure->bones.size());
            figure->bones.push_back(bone);
        }
    }

    // Figures may share a file through a path relative to their folder.
    std::string PictureName(const std::string& path) const
    {
        std::string name = (std::filesystem::path(folder) / path).lexically_normal().generic_string();
        constexpr std::string_view kEnding = ".svg";
        if (name.starts_with("..") || !name.ends_with(kEnding))
            throw std::runtime_error("not a picture of the art: " + path);
        return name.substr(0, name.size() - kEnding.size());
    }

    void ReadImages()
    {
        for (const auto& [name, entry] : file.at("images").items())
        {
            figure->imageNames.emplace(name, figure->images.size());
            figure->images.push_back({PictureName(entry.at("file")), Point(entry.at("size")), Point(entry.at("pivot")),
                                      entry.value("soft", false)});
        }
    }

    void ReadSlots()
    {
        for (const json& entry : file.at("slots"))
        {
            figure->slotNames.emplace(entry.at("name"), figure->slots.size());
            figure->slots.push_back({Known(figure->boneNames, entry.at("bone")),
                                     GroupBit(entry.at("group").get<std::string>()), ImageOf(entry.at("image"))});
        }
    }

    void ReadSkins()
    {
        for (const auto& [name, swaps] : file.at("skins").items())
        {
            std::vector<int> images;
            for (const auto& slot : figure->slots)
                images.push_back(slot.image);
            for (const auto& [slot, image] : swaps.items())
                images[Known(figure->slotNames, slot)] = ImageOf(image);
            figure->skinNames.emplace(name, figure->skins.size());
            figure->skins.push_back(std::move(images));
        }
    }

    void ReadAnchors()
    {
        for (const auto& [name, entry] : file.at("anchors").items())
        {
            figure->anchorNames.emplace(name, figure->anchors.size());
            figure->anchors.push_back({Known(figure->boneNames, entry.at("bone")), Point(entry.at("at"))});
        }
    }

    void ReadAnimations()
    {
        for (const auto& [name, entry] : file.at("animations").items())
        {
            try
            {
                figure->animations.push_back(ReadAnimation(entry));
            }
            catch (const std::exception& fault)
            {
                throw std::runtime_error(name + ": " + fault.what());
            }
            figure->animationNames.emplace(name, figure->animations.size() - 1);
        }
    }

    FigureAsset::Animation ReadAnimation(const json& entry) const
    {
        FigureAsset::Animation animation;
        animation.length = entry.at("length");
        animation.bones.resize(figure->bones.size());
        animation.slots.resize(figure->slots.size());
        using Asset = FigureAsset;
        ReadCurves(entry, "turn", figure->boneNames, animation.keys, animation.bones, &Asset::BoneCurves::turn);
        ReadCurves(entry, "move", figure->boneNames, animation.keys, animation.bones, &Asset::BoneCurves::move);
        ReadCurves(entry, "scale", figure->boneNames, animation.keys, animation.bones, &Asset::BoneCurves::scale);
        ReadCurves(entry, "alpha", figure->slotNames, animation.keys, animation.slots, &Asset::SlotCurves::alpha);
        ReadCurves(entry, "image", figure->slotNames, animation.keys, animation.slots, &Asset::SlotCurves::image);
        for (const json& event : entry.value("events", json::array()))
            animation.events.push_back({event.at(0), event.at(1)});
        ChooseDrawn(entry, animation);
        return animation;
    }

    template <class Curves>
    void ReadCurves(const json& entry, const char* kind, const FigureAsset::NameIndex& names,
                    std::vector<FigureAsset::Key>& keys, std::vector<Curves>& owners,
                    FigureAsset::Curve Curves::*curve) const
    {
        if (!entry.contains(kind))
            return;
        const bool isImage = std::string_view(kind) == "image";
        for (const auto& [name, list] : entry[kind].items())
        {
            owners[Known(names, name)].*curve = {static_cast<int>(keys.size()), static_cast<int>(list.size())};
            for (const json& key : list)
            {
                float time = key.at(0);
                if (&key != &list.front() && time < keys.back().time)
                    throw std::runtime_error("keys of " + name + " out of order");
                keys.push_back({time, isImage ? static_cast<float>(ImageOf(key.at(1))) : key.at(1).get<float>(),
                                key.size() > 2 ? key[2].get<float>() : 0});
            }
        }
    }

    void ChooseDrawn(const json& entry, FigureAsset::Animation& animation) const
    {
        unsigned groups = entry.contains("groups") ? 0 : kAllGroups;
        for (const json& group : entry.value("groups", json::array()))
            groups |= GroupBit(group.get<std::string>());

        std::vector<bool> needed(figure->bones.size());
        for (std::size_t i = 0; i < figure->slots.size(); ++i)
        {
            if (!(figure->slots[i].group & groups))
                continue;
            animation.drawnSlots.push_back(static_cast<int>(i));
            for (int bone = figure->slots[i].bone; bone != FigureAsset::kNone; bone = figure->bones[bone].parent)
                needed[bone] = true;
        }
        for (std::size_t i = 0; i < needed.size(); ++i)
            if (needed[i])
                animation.drawnBones.push_back(static_cast<int>(i));
    }

    std::string folder;
    const json& file;
    std::shared_ptr<FigureAsset> figure = std::make_shared<FigureAsset>();
};

std::shared_ptr<FigureAsset> ReadFigure(std::string_view name, const json& file)
{
    return FigureReader(name, file).Read();
}

} // namespace

std::shared_ptr<const FigureAsset> FindFigure(std::string_view name)
{
    static ReadOnce<FigureAsset> figures("figure", "art/figures/{0}/figure.json", ReadFigure);
    return figures.Find(name);
}
