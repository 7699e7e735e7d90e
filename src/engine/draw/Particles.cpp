/*
 * Runs one particle effect: births, ageing, deaths and drawing. Play leads through Start to Begin,
 * which sets the clock to 0 and picks the seed; after that Update moves the clock on through
 * MoveTo, which ages particles, removes the dead and lets Emit add those born in between. Draw
 * changes no particle, as PlaceOf computes each place from the values drawn at birth and the age.
 * Lots hang on the seed and a particle's number, not on the frames. The swarms point into the
 * recipe, so both are replaced together.
 */
#include "engine/draw/Particles.h"

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/core/Type.h"
#include "engine/draw/Batch.h"
#include "engine/draw/ParticleRecipe.h"

#include <algorithm>
#include <cmath>

// What is drawn by lot at birth. Everything else follows from the age.
struct ParticleSystem::Particle
{
    // After MoveTo the age of those kept is at least 0 and below their life.
    float age, life;
    Vec2 start, velocity;
    float size, turn, spin, light;
    float phase; // of the swing, in turns
    unsigned short picture;
    bool mirrored;
    Affine from; // the place of the effect at its birth, for those that stay behind
};

// The living particles of one emitter, oldest first among those of one run. The emitter belongs to
// the recipe that the system holds. The salt keeps emitters with equal particle numbers from
// drawing equal lots.
struct ParticleSystem::Swarm
{
    const ParticleRecipe::Emitter* emitter;
    std::uint64_t salt;
    std::vector<Particle> particles;
};

// Constructor and destructor stand here because Swarm is complete only from this point on.
ParticleSystem::ParticleSystem() = default;
ParticleSystem::~ParticleSystem() = default;

const std::string& ParticleSystem::Sound() const
{
    // Something for the returned reference to point to when there is no recipe.
    static const std::string none;
    return recipe ? recipe->sound : none;
}

bool ParticleSystem::SetRecipe(std::string_view name)
{
    recipeName = name;
    recipe = FindParticleRecipe(name);
    // These pointed into the previous recipe, which may be gone by now.
    swarms.clear();
    playing = false;
    if (!recipe)
        return false;
    // The salt is the emitter's index in the top 8 bits; the numbers made in AddBurst leave those
    // bits free.
    for (const auto& emitter : recipe->emitters)
        swarms.push_back({&emitter, static_cast<std::uint64_t>(swarms.size()) << 56, {}});
    // Copies: from here on the course follows these members and not the recipe.
    duration = recipe->duration;
    loops = recipe->loops;
    if (recipe->order != 0)
        SetSortingOrder(recipe->order);
    if (IsRunning() && playsWhenEnabled)
        Start();
    return true;
}

// ---- its course

namespace {

// Children that are switched off are passed over with everything below them; the object at the top
// is not tested.
template <class Call>
void ForEachAtOrBelow(const Object& object, const Call& call)
{
    for (const auto& component : object.Components())
        if (auto* system = dynamic_cast<ParticleSystem*>(component.get()))
            call(*system);
    for (const Object* child : object.Children())
        if (child->IsActiveSelf())
            ForEachAtOrBelow(*child, call);
}

} // namespace

void ParticleSystem::Play(bool below)
{
    if (below)
        ForEachAtOrBelow(*object, [](ParticleSystem& system) { system.Start(); });
    else
        Start();
}

void ParticleSystem::Start()
{
    // A system that was paused or is still giving off particles just goes on. One whose duration
    // has passed begins anew, and particles still in the air stay, as Begin doesn't clear them.
    bool goesOn = playing && (paused || loops || time < duration);
    paused = false;
    if (goesOn || !recipe)
        return;
    Begin();
    // One step from 0 to the warm time gives birth to what would have been born by then, at the
    // right ages.
    if (recipe->warm > 0)
        MoveTo(recipe->warm);
}

void ParticleSystem::Begin()
{
    playing = true;
    time = 0;
    // With the fixed seed the effect looks the same each time it is played.
    seed = automaticSeed ? LookRandom().Next() : 1;
}

void ParticleSystem::Stop(bool below, bool clear)
{
    if (below)
        ForEachAtOrBelow(*object, [clear](ParticleSystem& system) { system.End(clear); });
    else
        End(clear);
}

void ParticleSystem::End(bool clear)
{
    // Without clearing, births end but the particles in the air live on, since Update runs while
    // there are some left.
    playing = paused = false;
    if (clear)
        for (Swarm& swarm : swarms)
            swarm.particles.clear();
}

void ParticleSystem::Pause(bool below)
{
    if (below)
        ForEachAtOrBelow(*object, [](ParticleSystem& system) { system.paused = true; });
    else
        paused = true;
}

bool ParticleSystem::IsAliveAlone() const { return (playing && (loops || time < duration)) || Count() > 0; }

bool ParticleSystem::IsAlive(bool below) const
{
    bool alive = IsAliveAlone();
    if (below && !alive)
        ForEachAtOrBelow(*object, [&alive](const ParticleSystem& system) { alive = alive || system.IsAliveAlone(); });
    return alive;
}

void ParticleSystem::Simulate(float seconds, bool below, bool restart)
{
    if (below)
        ForEachAtOrBelow(*object, [=](ParticleSystem& system) { system.ShowAt(seconds, restart); });
    else
        ShowAt(seconds, restart);
}

void ParticleSystem::ShowAt(double seconds, bool restart)
{
    if (!recipe)
        return;
    if (restart || !playing)
    {
        End(true);
        Begin();
    }
    // The seconds count from the present moment, or from 0 after a restart. Pausing afterwards
    // keeps Update from moving the picture on; Play lifts it.
    MoveTo(time + seconds);
    paused = true;
}

int ParticleSystem::Count() const
{
    std::size_t count = 0;
    for (const Swarm& swarm : swarms)
        count += swarm.particles.size();
    return static_cast<int>(count);
}

void ParticleSystem::CutRemainingLife(float seconds)
{
    // Shortens lives but doesn't lengthen them. Looks follow age / life, so they jump ahead: at
    // age 1 of 4, cut to 0.5 more, the share goes from 0.25 to 0.67.
    for (Swarm& swarm : swarms)
        for (Particle& particle : swarm.particles)
            particle.life = std::min(particle.life, particle.age + seconds);
}

void ParticleSystem::OnCreate()
{
    // A scene file fills in the name alone, so the recipe itself is still to be found.
    if (!recipe && !recipeName.empty()) // named by a scene file
        SetRecipe(recipeName);
}

void ParticleSystem::OnEnable()
{
    if (playsWhenEnabled)
        Start();
}

void ParticleSystem::OnDisable() { End(true); }

void ParticleSystem::Update()
{
    if (paused || !IsAliveAlone())
        return;
    MoveTo(time + (realTime ? UnscaledFrameTime() : DeltaTime()) * speed);
}

// ---- births and deaths

void ParticleSystem::MoveTo(double moment)
{
    const auto passed = static_cast<float>(moment - time);
    if (time == 0)
        lastPlace = object->Position(); // it may have been put into its place since it began
    for (Swarm& swarm : swarms)
    {
        // The old ones age before new ones are added, because Add gives the newborn their age at
        // the end of the step. An age below 0 comes from a step back in time.
        for (Particle& particle : swarm.particles)
            particle.age += passed;
        std::erase_if(swarm.particles, [](const Particle& p) { return p.age >= p.life || p.age < 0; });
        // Whoever was born longer ago than the longest life is dead already. A jump of 60 seconds
        // with lives of up to 2 thus looks at the last 2 seconds only.
        if (playing && emits)
            Emit(swarm, std::max(time, moment - recipe->longestLife), moment);
    }
    time = moment;
    // Add needs the place before this step, so it is renewed after the births.
    lastPlace = object->Position();
}

// The recipe's scale goes into the axes alone; the position stays that of the object.
Affine ParticleSystem::Here() const
{
    Affine place = object->WorldMatrix();
    for (float* axis : {&place.xx, &place.xy, &place.yx, &place.yy})
        *axis *= recipe->scale;
    return place;
}

// Neighbouring numbers give seeds that have nothing in common.
static std::uint64_t Scatter(std::uint64_t number)
{
    // Each step can be undone, the products too, since they wrap around and the factors are odd.
    // Different numbers therefore give different seeds.
    number += 0x9e3779b97f4a7c15;
    number = (number ^ (number >> 30)) * 0xbf58476d1ce4e5b9;
    number = (number ^ (number >> 27)) * 0x94d049bb133111eb;
    return number ^ (number >> 31);
}

// Those born from one moment up to another. Both ends are told apart in the same way, so that frames that follow each
// other neither miss nor repeat one.
void ParticleSystem::Emit(Swarm& swarm, double from, double to) const
{
    const ParticleRecipe::Emitter& emitter = *swarm.emitter;
    const auto before = static_cast<std::ptrdiff_t>(swarm.particles.size());
    // From here on times are the emitter's own, counted from the end of its delay. The duration is
    // counted from the start of the effect: with a delay of 0.5 and a duration of 2, births end at
    // 1.5.
    const Stretch stretch{std::max(from - emitter.delay, 0.0), to - emitter.delay};
    const double end = loops ? stretch.to : std::min<double>(to, duration) - emitter.delay;

    // Particle n is born at n / rate, and the start belongs to the stretch while the end doesn't.
    // At 10 a second, 0.25 to 0.5 gives numbers 3 and 4; number 5, due at 0.5, falls to the next
    // frame.
    for (double number = std::ceil(stretch.from * emitter.rate); number < end * emitter.rate; ++number)
        Add(swarm, stretch, number / emitter.rate, static_cast<std::uint64_t>(number));
    for (std::size_t i = 0; i < emitter.bursts.size(); ++i)
        for (double round = loops ? std::floor(stretch.from / duration) : 0;; ++round)
        {
            const double moment = round * duration + emitter.bursts[i].time;
            if (moment >= end || (round > 0 && !loops))
                break;
            if (moment >= stretch.from)
                AddBurst(swarm, stretch, moment, i);
        }
    // Steady births and bursts were added one after the other. Sorting the new ones by age lets
    // younger particles be drawn over older ones, as they are across frames.
    std::stable_sort(swarm.particles.begin() + before, swarm.particles.end(),
                     [](const Particle& a, const Particle& b) { return a.age > b.age; });
}

void ParticleSystem::AddBurst(Swarm& swarm, const Stretch& stretch, double moment, std::size_t burst) const
{
    // Made from the burst's index and its moment in milliseconds, so that rounds of a loop differ
    // while a replay with the same seed doesn't. The shift clears the top 8 bits for the salt.
    std::uint64_t number = Scatter(burst << 32 ^ static_cast<std::uint64_t>(moment * 1000)) >> 8;
    Random dice(Scatter(seed ^ number));
    const auto count = static_cast<int>(std::lround(swarm.emitter->bursts[burst].count.Draw(dice)));
    // The number goes up for those already dead as well, so the others keep their lots. Eight
    // spread evenly get the phases 0, 0.125 and so on up to 0.875.
    for (int i = 0; i < count; ++i)
        if (Particle* born = Add(swarm, stretch, moment, ++number); born && swarm.emitter->even)
            born->phase = static_cast<float>(i) / static_cast<float>(count);
}

// Returns null if the particle's life is over before the stretch ends. The pointer holds until the
// next one is added to the swarm.
ParticleSystem::Particle* ParticleSystem::Add(Swarm& swarm, const Stretch& stretch, double moment,
                                              std::uint64_t number) const
{
    Particle born = Born(swarm, number);
    born.age = static_cast<float>(stretch.to - moment);
    if (born.age >= born.life)
        return nullptr;
    if (recipe->world)
    {
        born.from = Here();
        // Spreads births along the way the object has moved, or they would clump at one place per
        // frame. In a stretch of 0.1 seconds, one born 0.025 before the end lies a quarter of the
        // way back.
        born.from.at = Lerp(born.from.at, lastPlace, born.age / static_cast<float>(stretch.to - stretch.from));
    }
    return &swarm.particles.emplace_back(born);
}

namespace {

Vec2 Towards(float degrees) { return {std::cos(degrees / kDegrees), std::sin(degrees / kDegrees)}; }

Vec2 DrawOffset(const ParticleRecipe::Emitter& emitter, Random& dice)
{
    if (emitter.shape == ParticleRecipe::Shape::Box)
    {
        float x = dice.Float(-1, 1), y = dice.Float(-1, 1);
        return {emitter.area.x * x, emitter.area.y * y};
    }
    Vec2 way = Towards(dice.Float(0, 360));
    // The root fills a disc evenly: half the radius encloses a quarter of the area, and a lot of
    // 0.25 gives a share of 0.5.
    float share = emitter.shape == ParticleRecipe::Shape::Ring ? 1 : std::sqrt(dice.Float01());
    return {emitter.area.x * way.x * share, emitter.area.y * way.y * share};
}

} // namespace

// Each particle has dice of its own: what becomes of it doesn't depend on when the frames fall.
ParticleSystem::Particle ParticleSystem::Born(const Swarm& swarm, std::uint64_t number) const
{
    const ParticleRecipe::Emitter& emitter = *swarm.emitter;
    Random dice(Scatter(seed ^ Scatter(swarm.salt ^ number)));
    Particle born{};
    // The order of these lots is part of how an effect looks: one more in between changes what
    // follows for the same seed.
    born.life = emitter.life.Draw(dice);
    const Vec2 offset = DrawOffset(emitter, dice);
    const Vec2 way = Towards(emitter.angle.Draw(dice));
    born.start = emitter.at + offset;
    // At least 1, so that an emitter without an area doesn't divide by 0. With an area of (40, 10)
    // those at the far right get the full speed and those at the top a quarter.
    const float reach = std::max({emitter.area.x, emitter.area.y, 1.0f}); // a flat ring spreads flat
    born.velocity = (emitter.outward ? offset / reach : way) * emitter.speed.Draw(dice);
    born.size = emitter.size.Draw(dice);
    born.turn = emitter.turn.Draw(dice);
    born.spin = emitter.spin.Draw(dice);
    born.light = emitter.light.Draw(dice);
    born.phase = dice.Float01();
    born.picture = static_cast<unsigned short>(dice.Int(0, static_cast<int>(emitter.pictures.size())));
    born.mirrored = emitter.mirror && dice.Float01() < 0.5f;
    return born;
}

// ---- what is seen

void ParticleSystem::Draw(Batch& batch)
{
    for (const Swarm& swarm : swarms)
        if (!swarm.particles.empty())
            DrawSwarm(batch, swarm);
}

void ParticleSystem::DrawSwarm(Batch& batch, const Swarm& swarm) const
{
    const ParticleRecipe::Emitter& emitter = *swarm.emitter;
    // Looked up at the first drawing and kept in the recipe, for other systems that use it as
    // well.
    if (emitter.drawn.empty())
        for (const std::string& name : emitter.pictures)
            emitter.drawn.push_back(&FindPicture(name));
    const Affine here = Here();
    const Colour base = startColour.WithAlpha(startColour.a * alpha);
    batch.SetAdditive(emitter.additive);
    for (const Particle& particle : swarm.particles)
    {
        // The share of life picks one of the 65 looks, rounded down. The last is reached when a
        // life has been cut to the present age.
        const auto& look = emitter.looks[static_cast<std::size_t>(particle.age / particle.life * emitter.kLooks)];
        Colour tint = look.colour * base;
        if (tint.a < 1 / 255.0f)
            continue;
        tint = {tint.r * particle.light, tint.g * particle.light, tint.b * particle.light, tint.a};
        std::size_t picture = particle.picture;
        // Runs on from the picture drawn at birth: of 3 pictures, starting at 2 with a pace of 10,
        // age 0.25 shows (2 + 2) % 3 = 1.
        if (emitter.pace > 0)
            picture = (picture + static_cast<std::size_t>(particle.age * emitter.pace)) % emitter.drawn.size();
        batch.DrawPicture(*emitter.drawn[picture],
                          PlaceOf(particle, swarm, recipe->world ? particle.from : here, look.size), tint);
    }
    batch.SetAdditive(false);
}

// Where a particle has got to, in closed form: its speed and the pull on it, slowed by the air.
Affine ParticleSystem::PlaceOf(const Particle& particle, const Swarm& swarm, const Affine& from, float growth)
{
    const ParticleRecipe::Emitter& emitter = *swarm.emitter;
    const float age = particle.age, drag = emitter.drag;
    // Drag is the rate of an exponential decay. Flown is the way per unit of starting speed,
    // pulled the way per unit of pull: a drag of 2 at age 1 gives 0.135 left, 0.432 flown and
    // 0.284 pulled. Without drag the divisions would be by 0, hence the plain formulas.
    const float left = drag > 0 ? std::exp(-drag * age) : 1; // of the speed
    const float flown = drag > 0 ? (1 - left) / drag : age;
    const float pulled = drag > 0 ? (age - flown) / drag : age * age / 2;

    Vec2 at = particle.start + particle.velocity * flown;
    if (emitter.swingTurns != 0)
    {
        float angle = (particle.phase + age * emitter.swingTurns) * 2 * kPi;
        at += {emitter.swing.x * std::cos(angle), emitter.swing.y * std::sin(angle)};
    }
    // The pull keeps the world's directions and takes just its size from the effect, measured on
    // the y axis.
    const float scale = std::sqrt(from.yx * from.yx + from.yy * from.yy);
    Affine place;
    place.at = Vec3(from * at + emitter.pull * (pulled * scale), from.at.z);

    const float size = particle.size * growth;
    if (emitter.along)
    {
        // The direction of flight is the speed at this age, without the swing. Such particles
        // ignore turn, spin and mirroring.
        Vec2 speed{from.xx * particle.velocity.x + from.yx * particle.velocity.y,
                   from.xy * particle.velocity.x + from.yy * particle.velocity.y};
        Vec2 way = (speed * left + emitter.pull * (flown * scale)).Normalized() * (size * scale);
        place.xx = way.x, place.xy = way.y, place.yx = -way.y, place.yy = way.x;
        return place;
    }
    float c = size, s = 0;
    if (float turn = particle.turn + particle.spin * age; turn != 0)
        c = size * std::cos(turn / kDegrees), s = size * std::sin(turn / kDegrees);
    // Turns the x axis round, which mirrors the picture about its own upright axis even when it is
    // turned.
    const float side = particle.mirrored ? -1.0f : 1.0f;
    place.xx = (from.xx * c + from.yx * s) * side;
    place.xy = (from.xy * c + from.yy * s) * side;
    place.yx = from.yx * c - from.xx * s;
    place.yy = from.yy * c - from.xy * s;
    return place;
}

void ParticleSystem::Describe(TypeBuilder<ParticleSystem>& type)
{
    type.Field("recipe", &ParticleSystem::recipeName);
    FIELDS(type, playsWhenEnabled, startColour, speed, realTime, automaticSeed, sortingOrder);
}
