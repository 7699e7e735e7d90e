#include "engine/draw/Camera.h"

#include "engine/core/Clock.h"
#include "engine/core/Type.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/KeepView.h"
#include "engine/draw/PictureSources.h"
#include "engine/ui/Widget.h"

#include <algorithm>
#include <utility>

// ---- textures to draw into ---------------------------------------------------------------------------------------

namespace {

// Of pictures that are gone: a long journey makes thousands, and few stand at the same time.
std::vector<int>& FreeNumbers()
{
    static auto& numbers = *new std::vector<int>;
    return numbers;
}

int AddPicture(PictureSource source)
{
    if (FreeNumbers().empty())
        return AddPictureSource(std::move(source));
    const int number = FreeNumbers().back();
    FreeNumbers().pop_back();
    ReplacePictureSource(number, std::move(source));
    return number;
}

class CameraPicture : public RenderTexture
{
public:
    explicit CameraPicture(Vec2 units)
    {
        picture.size = units;
        picture.pivot = units / 2;
        PictureSource source;
        source.name = "what a camera sees";
        source.size = units;
        source.draw = [](float) { return Raster(1, 1); }; // nothing, until a camera has drawn into it
        picture.id = AddPicture(std::move(source));
    }
    ~CameraPicture() override
    {
        if (texture >= 0)
            TheGraphics().DropTexture(texture);
        TheAtlas().SetTexture(picture.id, -1);
        FreeNumbers().push_back(picture.id);
    }

    Vec2 Size() const override { return picture.size; }
    const Picture& Shown() const override { return picture; }

    bool IsCurrent() const { return texture >= 0 && pixelsPerUnit == TheAtlas().PixelsPerUnit(); }

    // The texture for the window's present size. A new one is empty.
    int Texture()
    {
        if (!IsCurrent())
        {
            if (texture >= 0)
                TheGraphics().DropTexture(texture);
            pixelsPerUnit = TheAtlas().PixelsPerUnit();
            const int width = static_cast<int>(std::ceil(picture.size.x * pixelsPerUnit));
            const int height = static_cast<int>(std::ceil(picture.size.y * pixelsPerUnit));
            texture = TheGraphics().AddTexture(width, height);
            TheAtlas().SetTexture(picture.id, texture, width, height);
        }
        return texture;
    }

private:
    Picture picture;
    int texture = -1;
    float pixelsPerUnit = 0;
};

std::vector<Camera*>& Cameras()
{
    static auto& cameras = *new std::vector<Camera*>; // outlives every game of the process
    return cameras;
}

} // namespace

std::shared_ptr<RenderTexture> RenderTexture::Create(Vec2 units) { return std::make_shared<CameraPicture>(units); }

// ---- cameras -----------------------------------------------------------------------------------------------------

Camera::Camera() { Cameras().push_back(this); }
Camera::~Camera() { std::erase(Cameras(), this); }

float Camera::Scale() const { return (target ? target->Size().y : kCanvas.y) / 2 / size; }

Vec3 Camera::ToCanvas(Vec3 world) const
{
    const Vec3 eye = object->Position();
    return {(world.x - eye.x) * Scale(), (world.y + world.z - eye.y - eye.z) * Scale() + viewportY * kCanvas.y};
}

Vec3 Camera::ToWorld(Vec3 canvas) const
{
    const Vec3 eye = object->Position();
    return {canvas.x / Scale() + eye.x, (canvas.y - viewportY * kCanvas.y) / Scale() + eye.y + eye.z};
}

float Camera::Left() const { return ToWorld({kCanvas.x / -2, 0}).x; }
float Camera::Right() const { return ToWorld({kCanvas.x / 2, 0}).x; }

void Camera::DrawWorld(Batch& batch) const
{
    struct Seen
    {
        std::uint64_t order;
        Drawable* drawable;
    };
    static std::vector<Seen> seen; // one camera after the other uses it
    seen.clear();
    const Object* lastTop = nullptr; // most neighbours in the list stand in the same tree
    bool isOnCanvas = false;
    const std::vector<Drawable*>& all = Drawable::All();
    for (std::size_t i = 0; i < all.size(); ++i)
    {
        Drawable* drawable = all[i];
        if (!drawable || !drawable->object || !drawable->IsRunning() || !(layers >> drawable->object->layer & 1))
            continue;
        const Object* top = drawable->object;
        while (top->Parent())
            top = top->Parent();
        if (std::exchange(lastTop, top) != top)
            isOnCanvas = IsOnCanvas(*top);
        if (!isOnCanvas)
            seen.push_back({static_cast<std::uint64_t>(drawable->SortingOrder() + 32768) << 32 | i, drawable});
    }
    std::ranges::sort(seen, {}, &Seen::order);

    const Vec3 origin = ToCanvas({});
    if (background)
        batch.DrawRectangle({}, kCanvas / -2, kCanvas / 2, *background, *background);
    batch.SetView(Scale(), origin.XY());
    for (const Seen& each : seen)
        each.drawable->Draw(batch);
    batch.SetView(1, {});
}

// Cameras with the same target draw over each other; the first one finds it empty.
static void DrawIntoTarget(Batch& batch, const Camera& camera, bool isFirst)
{
    auto& picture = static_cast<CameraPicture&>(*camera.target);
    batch.SetTarget(picture.Texture(), picture.Size(), TheAtlas().PixelsPerUnit(),
                    isFirst ? std::optional(Colour::clear) : std::nullopt);
    camera.DrawWorld(batch);
}

bool Camera::TakeTurn() const
{
    if (!object || !IsRunning())
        return false;
    return everyFrame || !target || std::exchange(isDue, false) ||
           !static_cast<const CameraPicture&>(*target).IsCurrent();
}

static void ClipToWhatIsSeen(Batch& batch)
{
    const ScreenEffects& effects = TheScreenEffects();
    batch.PushClip({-kCanvas.x / 2, effects.bottom}, {kCanvas.x / 2, effects.top});
}

void DrawCameras(Batch& batch, const std::function<void()>& drawOverFarthest)
{
    static std::vector<const Camera*> running;
    running.clear();
    std::ranges::copy_if(Cameras(), std::back_inserter(running), &Camera::TakeTurn);
    std::ranges::stable_sort(running, {}, &Camera::depth);

    for (auto camera = running.begin(); camera != running.end(); ++camera)
        if ((*camera)->target)
            DrawIntoTarget(batch, **camera, std::none_of(running.begin(), camera, [&](const Camera* before) {
                               return before->target == (*camera)->target;
                           }));
    batch.SetTarget(-1, kCanvas, TheAtlas().PixelsPerUnit(), Colour::black);
    ClipToWhatIsSeen(batch);
    batch.BeginBackdrop();
    bool isFarthest = true;
    for (const Camera* camera : running)
    {
        if (camera->target)
            continue;
        camera->DrawWorld(batch);
        if (std::exchange(isFarthest, false))
            drawOverFarthest();
    }
    if (isFarthest)
        drawOverFarthest();
    batch.AddEffects();
    batch.PopClip();
}

void Camera::RenderNow()
{
    if (!target || !TheGraphics().IsOpen())
        return;
    static Batch batch;
    batch.Begin();
    DrawIntoTarget(batch, *this, true);
    TheAtlas().Finish(kLongestLoad);
    TheGraphics().Draw(batch, -1, 0, 0, {}); // nothing of it goes to the screen
}

void KeepView(const std::vector<Camera*>& cameras, const std::shared_ptr<RenderTexture>& into)
{
    if (!TheGraphics().IsOpen())
        return;
    static Batch batch;
    batch.Begin();
    for (Camera* camera : cameras)
    {
        auto own = std::exchange(camera->target, into);
        DrawIntoTarget(batch, *camera, camera == cameras.front());
        camera->target = std::move(own);
    }
    TheAtlas().Finish(kLongestLoad);
    TheGraphics().Draw(batch, -1, 0, 0, {});
}

void Camera::Describe(TypeBuilder<Camera>& type) { FIELDS(type, size, layers, depth, background, viewportY); }

ScreenEffects& TheScreenEffects()
{
    static ScreenEffects effects;
    return effects;
}
