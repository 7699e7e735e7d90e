/*
 * Turns the names that content uses into Picture records and keeps, under each record's id, the
 * source it is drawn from. The first lookup reads the index files into a catalogue; after that a
 * name is answered from memory or searched for once on disk, and the result is remembered even if
 * nothing was found. Records and sources stand in deques that only grow at the end, so references
 * and ids handed out stay good when the catalogue is forgotten.
 */
#include "engine/draw/Pictures.h"

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/OrderedMap.h"
#include "engine/draw/PictureSources.h"

#include <deque>
#include <fstream>
#include <nlohmann/json.hpp>
#include <set>
#include <unordered_map>

using Json = nlohmann::json;

// Also the size of an art file whose head can't be read.
static constexpr Vec2 kPlaceholderSize{64, 64};

// Hash and comparison take a string_view as it is, so a lookup needs no string of its own.
template <class Value>
using TextMap = std::unordered_map<std::string, Value, TextHash, std::equal_to<>>;

// What the index files say about the art, and the pictures that somebody has asked for.
struct PictureCatalogue
{
    TextMap<Picture> described;     // by path below art/, without ids
    // A null entry means that the art was looked for and isn't there. Paths are keys here too,
    // beside the names that led to them.
    TextMap<const Picture*> found;  // by the name that was asked for
    std::set<std::string> seamless; // laid side by side with themselves
    bool read = false;

    void Read();
    void ReadIndex(const std::filesystem::path& file, const std::string& folder);
    void ReadPlace(const std::filesystem::path& file, const std::string& folder);
};

static PictureCatalogue& Catalogue()
{
    static PictureCatalogue catalogue;
    return catalogue;
}

static std::deque<PictureSource>& Sources()
{
    static auto& sources = *new std::deque<PictureSource>(1); // 0 is no picture; workers read them to the very end
    return sources;
}

// A deque, since adding at its end moves no older element: the catalogue and the callers of
// FindPicture hold on to addresses in it.
static std::deque<Picture>& Pictures()
{
    static std::deque<Picture> pictures;
    return pictures;
}

int AddPictureSource(PictureSource source)
{
    Sources().push_back(std::move(source));
    // The id is the index of the source just added; the first one gets 1.
    return static_cast<int>(Sources().size()) - 1;
}

void ReplacePictureSource(int picture, PictureSource source)
{
    Sources()[static_cast<std::size_t>(picture)] = std::move(source);
}

const PictureSource& SourceOf(int picture) { return Sources()[static_cast<std::size_t>(picture)]; }

// An empty catalogue has `read` off, which makes Find read again. Art asked for after this gets a
// new record and a new id, even if an older record of it exists.
void RereadPictures() { Catalogue() = {}; }

// ---- the indexes -------------------------------------------------------------------------------------------------

void PictureCatalogue::Read()
{
    // Set before the reading, so that a broken index isn't tried again at every lookup.
    read = true;
    const std::filesystem::path art = GameFolders().content / "art";
    // Each file has its own try: a fault in one leaves the others, and the pieces entered before
    // it, in the catalogue.
    auto tryTo = [this](auto readFile, const std::filesystem::path& file, const std::string& folder) {
        try
        {
            (this->*readFile)(file, folder);
        }
        catch (const Json::exception& fault)
        {
            LogErrorOnce("Can't read " + file.string() + ": " + fault.what());
        }
    };
    for (const char* folder : {"interface", "icons", "effects", "scenery", "pictures", "title"})
        tryTo(&PictureCatalogue::ReadIndex, art / folder / "index.json", folder);
    // With an error code, a missing folder gives an empty loop instead of an exception.
    std::error_code error;
    for (const auto& place : std::filesystem::directory_iterator(art / "scenery", error))
        if (std::filesystem::exists(place.path() / "place.json"))
            tryTo(&PictureCatalogue::ReadPlace, place.path() / "place.json",
                  "scenery/" + place.path().filename().string());
}

static Json ReadJson(const std::filesystem::path& file) { return Json::parse(ReadFile(file).value_or("")); }

// Leaves `into` as it was when the field is missing or has another form, so the caller sets the
// default first.
static void ReadPair(const Json& json, const char* field, Vec2& into)
{
    auto found = json.find(field);
    if (found != json.end() && found->is_array() && found->size() >= 2 && (*found)[0].is_number())
        into = {(*found)[0], (*found)[1]};
}

void PictureCatalogue::ReadIndex(const std::filesystem::path& file, const std::string& folder)
{
    for (const Json& piece : ReadJson(file))
    {
        if (!piece.is_object() || !piece.contains("size"))
            continue; // a remark
        Picture picture;
        ReadPair(piece, "size", picture.size);
        // The middle is the default and must be set between size and pivot: a piece of 100 by 40
        // is held at 50, 20 unless the index says otherwise.
        picture.pivot = picture.size / 2;
        ReadPair(piece, "pivot", picture.pivot);
        picture.margin = piece.value("margin", 0.0f);
        // Anything but four numbers in a row leaves the slices at 0, and the picture counts as one
        // without them.
        if (piece.contains("slice") && piece["slice"].is_array() && piece["slice"].size() == 4)
            for (std::size_t i = 0; i < 4; ++i)
                picture.slice[i] = piece["slice"][i];
        const std::string path = folder + "/" + piece.value("name", "");
        // If a path is described twice, the first description stays.
        described.emplace(path, picture);
        if (piece.value("repeat", false))
            seamless.insert(path);
    }
}

void PictureCatalogue::ReadPlace(const std::filesystem::path& file, const std::string& folder)
{
    const Json place = ReadJson(file);
    // A layer file "hills.svg" in "scenery/wood" becomes "scenery/wood/hills", the form in which
    // Find asks for it. A place without layers throws, which Read logs.
    for (const Json& layer : place.at("layers"))
        if (layer.value("repeat", false))
            seamless.insert(folder + "/" + std::filesystem::path(layer.value("file", "")).stem().string());
}

// ---- finding -----------------------------------------------------------------------------------------------------

// Where art by this name may lie, below art/. Empty: the name leads out of it.
static std::string Below(std::string_view start, std::string_view name)
{
    // Normalising first lets a name climb within the art: "icons" with "../effects/arrow" gives
    // "effects/arrow", but with "../../arrow" it gives "../arrow" and is refused. An absolute name
    // replaces the start and is refused for its slash.
    std::string path = (std::filesystem::path(start) / name).lexically_normal().generic_string();
    return path.starts_with("..") || path.starts_with("/") ? "" : path;
}

static std::string Locate(std::string_view name)
{
    if (name.starts_with("screens/"))
        name.remove_prefix(8); // as the layouts name the pictures of screens
    if (name.ends_with(".svg"))
        name.remove_suffix(4);
    if (name.empty())
        return "";
    std::error_code fault; // names can be too long for a disk
    // The first hit counts, so "panel" in interface/ hides one in icons/. The last start is art/
    // itself, for names that bring their folder.
    for (const char* start : {"interface", "icons", "."})
    {
        std::string path = Below(start, name);
        if (!path.empty() && std::filesystem::is_regular_file(GameFolders().content / "art" / (path + ".svg"), fault))
            return path;
    }
    return "";
}

static Picture OwnSize(const std::filesystem::path& file)
{
    // Only the first 600 bytes are read, so the head tag must end within them. A shorter file
    // leaves blanks behind its text.
    std::string start(600, ' ');
    std::ifstream(file, std::ios::binary).read(start.data(), static_cast<std::streamsize>(start.size()));
    SvgHead head;
    Picture picture;
    picture.size = ReadSvgHead(start, head) ? head.size : kPlaceholderSize;
    picture.pivot = picture.size / 2;
    return picture;
}

static const Picture& Placeholder()
{
    // Made at the first missing name and shared by all of them, so they have one id between them.
    static const Picture placeholder = [] {
        Picture made;
        made.size = kPlaceholderSize;
        made.pivot = made.size / 2;
        made.id = AddPictureSource({"placeholder", made.size, {}, [](float pixelsPerUnit) {
                                        return DrawPlaceholder(kPlaceholderSize, pixelsPerUnit);
                                    }});
        return made;
    }();
    return placeholder;
}

static const Picture* Find(std::string_view name)
{
    PictureCatalogue& catalogue = Catalogue();
    if (!catalogue.read)
        catalogue.Read();
    if (auto known = catalogue.found.find(name); known != catalogue.found.end())
        return known->second;

    std::string path = Locate(name);
    const Picture* picture = nullptr;
    // Several names can lead to one file, such as "panel" and "interface/panel". They share one
    // record and so one id.
    if (auto same = catalogue.found.find(path); !path.empty() && same != catalogue.found.end())
        picture = same->second;
    else if (!path.empty())
    {
        std::filesystem::path file = GameFolders().content / "art" / (path + ".svg");
        auto described = catalogue.described.find(path);
        // The index goes before the file's own size, as it also knows pivot, margin and slices.
        Picture made = described != catalogue.described.end() ? described->second : OwnSize(file);
        made.id = AddPictureSource({path, made.size, file, {}, catalogue.seamless.contains(path)});
        picture = &Pictures().emplace_back(made);
        catalogue.found.emplace(path, picture);
    }
    // Does nothing if the name was the path itself, which is entered already.
    catalogue.found.emplace(name, picture);
    return picture;
}

const Picture& FindPicture(std::string_view name)
{
    if (const Picture* picture = Find(name))
        return *picture;
    LogErrorOnce("There is no picture named \"" + std::string(name) + "\"");
    return Placeholder();
}

// Logs nothing, but a hit makes the record just as FindPicture would.
bool HasPicture(std::string_view name) { return Find(name) != nullptr; }
