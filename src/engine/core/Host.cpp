/*
 * Runs a World frame by frame for callers that have no window. The input methods only queue
 * events, and nothing answers them until Step runs a frame. While a Host lives, the folders of the
 * whole process are those of its options; its end puts the earlier ones back, so hosts that
 * overlap must end in the reverse order of their making.
 */
#include "engine/core/Host.h"

#include "engine/Connect.h"
#include "engine/core/Clock.h"
#include "engine/core/World.h"

struct Host::State
{
    // Must stay declared before the world: members are initialised in this order, so the new
    // folders are already in use while the world is built.
    Folders foldersBefore;
    World world;

    explicit State(const Options& options)
        : foldersBefore(std::exchange(GameFolders(), options.folders)), world(SettingsFile(options), options.seed)
    {}
    // This body runs before the members are destroyed, so the world ends with the earlier folders
    // back in use.
    ~State() { GameFolders() = std::move(foldersBefore); }

    static std::filesystem::path SettingsFile(const Options& options)
    {
        return options.settingsInMemory ? std::filesystem::path() : options.folders.data / "settings.json";
    }
};

Host::Host() : Host(Options()) {}

Host::Host(Options options) : state(std::make_unique<State>(options)) { ConnectEngine(state->world, options); }

Host::~Host() = default;

void Host::Step(int frames, float seconds)
{
    for (int i = 0; i < frames; ++i)
        state->world.RunFrame(seconds);
}

bool Host::StepUntil(const std::function<bool()>& done, float longest, float seconds)
{
    // The limit counts RealTime, not the seconds given to the frames. The condition is asked
    // first, so one that already holds runs no frame, and one met by the last frame counts even if
    // the time is up.
    for (double end = RealTime() + longest; !done(); Step(1, seconds))
        if (RealTime() >= end)
            return false;
    return true;
}

void Host::Press(Vec2 at, int finger) { state->world.input.Add({InputEvent::Kind::Press, at, finger}); }
void Host::Move(Vec2 to, int finger) { state->world.input.Add({InputEvent::Kind::Move, to, finger}); }
void Host::Release(Vec2 at, int finger) { state->world.input.Add({InputEvent::Kind::Release, at, finger}); }

void Host::Click(Vec2 at)
{
    // Press and release each get a frame of their own; queued together, both would arrive in the
    // same one.
    Press(at);
    Step();
    Release(at);
    Step();
}

bool Host::Click(std::string_view objectName)
{
    // Without the hook no object can be found, and the click fails like one on an unknown name.
    const auto& touchPoint = state->world.hooks.touchPoint;
    std::optional<Vec2> at = touchPoint ? touchPoint(objectName) : std::nullopt;
    if (at)
        Click(*at);
    return at.has_value();
}

void Host::Key(std::string_view key)
{
    InputEvent event{InputEvent::Kind::Key};
    event.text = key;
    state->world.input.Add(std::move(event));
}

void Host::Type(std::string_view text)
{
    InputEvent event{InputEvent::Kind::Text};
    event.text = text;
    state->world.input.Add(std::move(event));
}

void Host::Focus(bool focused)
{
    InputEvent event{InputEvent::Kind::Focus};
    event.on = focused;
    state->world.input.Add(std::move(event));
}

void Host::Pause(bool paused)
{
    InputEvent event{InputEvent::Kind::Pause};
    event.on = paused;
    state->world.input.Add(std::move(event));
}

bool Host::HasQuit() const { return state->world.HasQuit(); }

bool Host::SavePicture(const std::filesystem::path& png)
{
    const auto& save = state->world.hooks.savePicture;
    return save && save(png);
}
