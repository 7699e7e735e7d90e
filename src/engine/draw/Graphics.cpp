/*
 * Plays a batch with OpenGL ES 2: Draw sends up its vertices and indices once, then goes through
 * its steps in order, which switch targets, draw triangles, copy a texture or add bloom. Textures
 * go by their number in a list that outlives the context; Made creates the GL objects behind a
 * number when they are first needed, so numbers stay good through Close and another Open. Copies
 * and bloom passes draw one big triangle with programs and attributes of their own, so
 * BeginTriangles has to follow them before more triangles come.
 */
#include "engine/draw/Graphics.h"

#include "engine/draw/Atlas.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Camera.h"

#include <GLES2/gl2.h>
#include <algorithm>
#include <cstddef>
#include <utility>

// Colours are premultiplied: light is what adds its colour and covers nothing. It is marked by a large u, so that it
// needs no draw call of its own.
static const char* const kBatchVertex = R"(
attribute vec4 place; // x, y, u, v
attribute vec4 tint, fill;
uniform vec2 area, pixel;
varying vec2 at;
varying vec4 own;
varying vec3 over;
void main()
{
    float light = step(LIGHT * 0.5, place.z);
    at = vec2(place.z - LIGHT * light, place.w) * pixel;
    own = vec4(tint.rgb * (1.0 - fill.a) * tint.a, tint.a * (1.0 - light));
    over = fill.rgb * fill.a * tint.a;
    gl_Position = vec4(place.xy * area, 0.0, 1.0);
})";

// MakeProgram puts this before each fragment shader, since ES 2 gives floats there no default
// precision and high precision is optional. `picture` is not set from outside: it keeps its
// initial 0, which is texture unit 0.
static const char* const kFragmentHead = R"(
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
uniform sampler2D picture;
varying vec2 at;
)";

// `own` scales the texel, `over` lays the fill on in the texel's shape. With a fill alpha of 1,
// `own` has no colour left, and only the silhouette in the fill colour remains. For light the
// alpha of `own` is 0, so blending keeps the whole background and adds to it.
static const char* const kBatchFragment = R"(
varying vec4 own;
varying vec3 over;
void main()
{
    vec4 texel = texture2D(picture, at);
    gl_FragColor = texel * own + vec4(over * texel.a, 0.0);
})";

// A corner at -1 gives 0 and one at 3 gives 2, so over the visible part, from -1 to 1, `at` runs
// from 0 to 1.
static const char* const kCoverVertex = R"(
attribute vec4 place;
varying vec2 at;
void main()
{
    at = place.xy * 0.5 + 0.5;
    gl_Position = vec4(place.xy, 0.0, 1.0);
})";

// What is brighter than `amount`, in a quarter of the size.
static const char* const kBrightFragment = R"(
uniform float amount;
uniform vec2 pixel; // of the source
void main()
{
    vec3 sum = texture2D(picture, at + vec2(-pixel.x, -pixel.y)).rgb + texture2D(picture, at + vec2(pixel.x, -pixel.y)).rgb
             + texture2D(picture, at + vec2(-pixel.x, pixel.y)).rgb + texture2D(picture, at + pixel).rgb;
    sum *= 0.25;
    float brightest = max(sum.r, max(sum.g, sum.b));
    gl_FragColor = vec4(sum * smoothstep(amount, amount + 0.3, brightest), 1.0);
})";

// Nine steps of a bell curve out of five looks between the pixels.
static const char* const kBlurFragment = R"(
uniform vec2 pixel;
void main()
{
    vec3 sum = texture2D(picture, at).rgb * 0.227027
             + (texture2D(picture, at + pixel * 1.384615).rgb + texture2D(picture, at - pixel * 1.384615).rgb) * 0.316216
             + (texture2D(picture, at + pixel * 3.230769).rgb + texture2D(picture, at - pixel * 3.230769).rgb) * 0.070270;
    gl_FragColor = vec4(sum, 0.0); // light
})";

// The picture and the light that shines from it.
static const char* const kJoinFragment = R"(
uniform sampler2D light;
uniform float amount;
void main()
{
    gl_FragColor = texture2D(picture, at) + texture2D(light, at) * amount;
})";

static const char* const kCopyFragment = R"(
void main()
{
    gl_FragColor = texture2D(picture, at);
})";

// The same numbers hold in each program, because MakeProgram binds them to the names. PointAt and
// Cover can therefore set up attributes without asking a program.
enum Attribute : GLuint { kPlace, kTint, kFill };

Graphics& TheGraphics()
{
    static auto& graphics = *new Graphics; // whatever ends last may still have a texture to give back
    return graphics;
}

// ---- the context -------------------------------------------------------------------------------------------------

static GLuint Compile(GLenum kind, std::string source, std::string& problem)
{
    // The shader tests u against the very constant the batch uses: from half of it upward a vertex
    // is light, and the whole of it is taken off again to get the real u.
    source.insert(0, "#define LIGHT " + std::to_string(Batch::kLight) + "\n");
    GLuint shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good)
    {
        char log[500] = "";
        glGetShaderInfoLog(shader, sizeof log, nullptr, log);
        // Written only on failure, so an empty text after several shaders means that each
        // compiled.
        problem = log;
    }
    return shader;
}

// Returns a program even when it failed; only `problem` tells.
Graphics::Program Graphics::MakeProgram(const char* vertexShader, const char* fragmentShader, std::string& problem)
{
    Program program{glCreateProgram()};
    glAttachShader(program.name, Compile(GL_VERTEX_SHADER, vertexShader, problem));
    glAttachShader(program.name, Compile(GL_FRAGMENT_SHADER, std::string(kFragmentHead) + fragmentShader, problem));
    // Has to come before linking, as bindings take effect only at the next link.
    glBindAttribLocation(program.name, kPlace, "place");
    glBindAttribLocation(program.name, kTint, "tint");
    glBindAttribLocation(program.name, kFill, "fill");
    glLinkProgram(program.name);
    GLint good = 0;
    glGetProgramiv(program.name, GL_LINK_STATUS, &good);
    // A compile error says more than the link error that follows from it, so it is kept. This text
    // also serves when the compiler failed with an empty log.
    if (!good && problem.empty())
        problem = "a shader can't be linked";
    // A uniform that the program lacks gives -1, which GL ignores when it is set. So Cover can
    // hand `amount` and `pixel` to any program.
    program.area = glGetUniformLocation(program.name, "area");
    program.amount = glGetUniformLocation(program.name, "amount");
    program.pixel = glGetUniformLocation(program.name, "pixel");
    program.light = glGetUniformLocation(program.name, "light");
    return program;
}

// Needs a current context and an empty `problem`, since text in it counts as failure. May be
// called again for a new context, as it first forgets the old names. The bloom programs are left
// to the first Bloom.
bool Graphics::Open(std::string& problem)
{
    Close();
    batchProgram = MakeProgram(kBatchVertex, kBatchFragment, problem);
    copyProgram = MakeProgram(kCoverVertex, kCopyFragment, problem);
    if (!problem.empty())
        return false;
    // Set before the white pixel is written below, because WriteTexture does nothing while this is
    // false.
    open = true;
    GLint largest = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &largest);
    // A driver that allows 16384 still gives 8192; if the query leaves 0, it becomes 1024.
    largestTexture = std::clamp(largest, 1024, 8192);
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    glGenBuffers(1, &coverBuffer);
    // Four floats for each corner, as kPlace expects. The long side runs along x + y = 2 and so
    // just touches the upper right corner of the screen at (1, 1).
    const float corners[] = {-1, -1, 0, 0, 3, -1, 0, 0, -1, 3, 0, 0}; // one triangle that covers all
    glBindBuffer(GL_ARRAY_BUFFER, coverBuffer);
    glBufferData(GL_ARRAY_BUFFER, sizeof corners, corners, GL_STATIC_DRAW);
    const std::uint32_t whitePixel = 0xffffffffu;
    // The number survives a change of context, so only the pixel is written anew.
    if (white < 0)
        white = AddTexture(1, 1);
    WriteTexture(white, 0, 0, 1, 1, &whitePixel);
    // For premultiplied colours: the source is added as it is, and the background keeps what the
    // source's alpha leaves. Set once here; the passes only switch blending on and off.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    return true;
}

// The context takes everything with it; what was in textures is brought there again when it is drawn.
void Graphics::Close()
{
    TheAtlas().Forget();
    // Width and height stay, and from them Made creates each texture again, without its contents.
    for (Texture& texture : textures)
        texture.name = texture.framebuffer = 0;
    // The zero name of joinProgram is also what makes Bloom build its programs again.
    batchProgram = copyProgram = brightProgram = blurProgram = joinProgram = {};
    open = false;
}

// ---- textures ----------------------------------------------------------------------------------------------------

int Graphics::AddTexture(int width, int height)
{
    // A width of 0 marks a free slot, so no texture may be added with that width. If number 2 is
    // the first one dropped, the next call returns 2 again. No GL call is made, so this works
    // without a context.
    auto free = std::find_if(textures.begin(), textures.end(), [](const Texture& texture) { return !texture.width; });
    if (free == textures.end())
        free = textures.emplace(textures.end());
    *free = {0, 0, width, height};
    return static_cast<int>(free - textures.begin());
}

// Creates the texture on first use with undefined contents, together with a framebuffer, so that
// it can be drawn into, read back and copied from as well as sampled.
Graphics::Texture& Graphics::Made(int number)
{
    Texture& texture = textures[static_cast<std::size_t>(number)];
    if (texture.name)
        return texture;
    glGenTextures(1, &texture.name);
    glBindTexture(GL_TEXTURE_2D, texture.name);
    // There are no mipmaps, which the default filter would ask for, and ES 2 samples sizes that
    // are no powers of two only when clamped to the edge. Without these settings such textures
    // would come out black.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, texture.width, texture.height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    glGenFramebuffers(1, &texture.framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, texture.framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.name, 0);
    return texture;
}

// Keeps the number and the width. The height must not be less than before, as all the old rows are
// copied into the new texture.
void Graphics::GrowTexture(int number, int height)
{
    Texture& texture = textures[static_cast<std::size_t>(number)];
    Texture before = std::exchange(texture, {0, 0, texture.width, height});
    // Nothing has been created yet, or there is no context: the new height is enough, and Made
    // will use it.
    if (!open || !before.name)
        return;
    Made(number);
    // Made has just bound the new framebuffer, but the copy reads from the bound one, so the old
    // one has to be bound here. Row 0 stays row 0, so places counted in pixels still hold.
    glBindFramebuffer(GL_FRAMEBUFFER, before.framebuffer);
    glBindTexture(GL_TEXTURE_2D, texture.name);
    glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, before.width, before.height);
    Delete(before);
}

// While closed the pixels are dropped, and the caller has to bring them again after Open.
void Graphics::WriteTexture(int texture, int x, int y, int width, int height, const std::uint32_t* pixels)
{
    if (!open)
        return;
    glBindTexture(GL_TEXTURE_2D, Made(texture).name);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}

// The number is free afterwards, and a later AddTexture may give it to another texture.
void Graphics::DropTexture(int number) { Delete(textures[static_cast<std::size_t>(number)]); }

// Without a context only the record is cleared, since its names went with the old one. GrowTexture
// passes a copy, so its slot stays in use.
void Graphics::Delete(Texture& texture) const
{
    if (open && texture.name)
    {
        glDeleteFramebuffers(1, &texture.framebuffer);
        glDeleteTextures(1, &texture.name);
    }
    texture = {};
}

// Needs an open context. It waits until what was drawn so far is finished, so it costs far more
// than a draw.
Raster Graphics::Read(int number)
{
    Texture& texture = Made(number);
    glBindFramebuffer(GL_FRAMEBUFFER, texture.framebuffer);
    Raster raster(texture.width, texture.height);
    glReadPixels(0, 0, texture.width, texture.height, GL_RGBA, GL_UNSIGNED_BYTE, raster.pixels.data());
    // With 5 rows, 0 changes with 4 and 1 with 3, while 2 stays.
    for (int y = 0; y < raster.height / 2; ++y) // from the top, not from below
        std::swap_ranges(&raster.At(0, y), &raster.At(0, y) + raster.width, &raster.At(0, raster.height - 1 - y));
    return raster;
}

// ---- drawing -----------------------------------------------------------------------------------------------------

void Graphics::Bind(const Area& area)
{
    glBindFramebuffer(GL_FRAMEBUFFER, area.texture < 0 ? 0 : Made(area.texture).framebuffer);
    glViewport(area.x, area.y, area.width, area.height);
    glDisable(GL_SCISSOR_TEST);
}

// Clears in the framebuffer that is bound, so Bind comes first. glClear heeds the scissor but not
// the viewport, hence the scissor round the area.
void Graphics::Clear(const Area& area, Colour colour)
{
    glEnable(GL_SCISSOR_TEST);
    glScissor(area.x, area.y, area.width, area.height);
    // Premultiplied like the rest: white at alpha 0.5 is cleared to 0.5 in all four channels.
    glClearColor(colour.r * colour.a, colour.g * colour.a, colour.b * colour.a, colour.a);
    glClear(GL_COLOR_BUFFER_BIT);
    glDisable(GL_SCISSOR_TEST);
}

// Indices have 16 bits and ES 2 knows no base vertex, so each step counts from its own first
// vertex and the pointers move there. They refer to the array buffer bound at this moment, which
// has to be vertexBuffer.
static void PointAt(std::uint32_t firstVertex)
{
    auto offset = [&](std::size_t member) {
        return reinterpret_cast<const void*>(firstVertex * sizeof(Vertex) + member);
    };
    // Reads four floats from x on, so x, y, u and v must stay next to each other in Vertex.
    glVertexAttribPointer(kPlace, 4, GL_FLOAT, GL_FALSE, sizeof(Vertex), offset(offsetof(Vertex, x)));
    glVertexAttribPointer(kTint, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), offset(offsetof(Vertex, tint)));
    glVertexAttribPointer(kFill, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), offset(offsetof(Vertex, fill)));
}

// Sets up again what Cover changes: program, buffer and attributes.
void Graphics::BeginTriangles(Vec2 units)
{
    glUseProgram(batchProgram.name);
    // The origin is in the middle: at 720 units across, x = 360 becomes 1 and x = -360 becomes -1.
    glUniform2f(batchProgram.area, 2 / units.x, 2 / units.y);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    glEnableVertexAttribArray(kPlace);
    glEnableVertexAttribArray(kTint);
    glEnableVertexAttribArray(kFill);
    glEnable(GL_BLEND);
}

void Graphics::Clip(const Batch::Step& step, const Area& area, Vec2 units)
{
    if (!step.clip)
        return glDisable(GL_SCISSOR_TEST);
    // The corners of a clip go to the nearest pixels, so that two that share an edge neither overlap nor part.
    auto pixel = [](float at, float all, int pixels) {
        // At 720 units on 1080 pixels, an edge at 90 goes to (0.125 + 0.5) * 1080 = 675, whichever
        // clip it belongs to.
        return static_cast<int>(std::lround((at / all + 0.5f) * static_cast<float>(pixels)));
    };
    int left = pixel(step.clip->left, units.x, area.width), right = pixel(step.clip->right, units.x, area.width);
    int low = pixel(step.clip->bottom, units.y, area.height), high = pixel(step.clip->top, units.y, area.height);
    glEnable(GL_SCISSOR_TEST);
    // GL refuses negative sizes and would keep the previous scissor; a size of 0 draws nothing, as
    // an empty clip should.
    glScissor(area.x + left, area.y + low, std::max(0, right - left), std::max(0, high - low));
}

void Graphics::DrawTriangles(const Batch::Step& step, const Area& area, Vec2 units)
{
    Clip(step, area, units);
    PointAt(step.firstVertex);
    // Steps without a texture take the white pixel, which leaves their colours as they are, so one
    // program serves both.
    const Texture& texture = Made(step.texture < 0 ? white : step.texture);
    glBindTexture(GL_TEXTURE_2D, texture.name);
    // u and v are in pixels and are scaled by the size the texture has now, so a batch gathered
    // before the texture grew still hits the right place.
    glUniform2f(batchProgram.pixel, 1.0f / static_cast<float>(texture.width),
                1.0f / static_cast<float>(texture.height));
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(step.count), GL_UNSIGNED_SHORT,
                   reinterpret_cast<const void*>(step.firstIndex * sizeof(std::uint16_t)));
}

void Graphics::Draw(const Batch& batch, int target, int width, int height, const ScreenEffects& effects)
{
    if (!open)
        return;
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(batch.Vertices().size_bytes()), batch.Vertices().data(),
                 GL_STREAM_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(batch.Indices().size_bytes()), batch.Indices().data(),
                 GL_STREAM_DRAW);

    const Area canvas = CanvasIn(target, width, height);
    // Without an Effects step nothing would bring the picture from the working texture to the
    // target, so only a batch that has one takes that way.
    const bool blooms = effects.bloom && std::ranges::any_of(batch.Steps(), [](const Batch::Step& step) {
                            return step.kind == Batch::Step::Kind::Effects;
                        });
    Area screen = blooms ? Area{Working(0, canvas.width, canvas.height), 0, 0, canvas.width, canvas.height} : canvas;
    Area area = screen;
    Vec2 units;
    // Area and units come from Target steps, so one has to precede the first triangles.
    for (const Batch::Step& step : batch.Steps())
        switch (step.kind)
        {
        case Batch::Step::Kind::Target:
            // A negative number means the screen: the working texture while bloom is still to
            // come, otherwise the canvas in the target.
            area = step.texture < 0 ? screen : WholeOf(step.texture);
            units = step.units;
            if (step.texture < 0 && step.clear)
            {
                Bind({target, 0, 0, width, height});
                Clear({target, 0, 0, width, height}, Colour::black); // beside the canvas too
            }
            Bind(area);
            if (step.clear)
                Clear(area, *step.clear);
            BeginTriangles(units);
            break;
        case Batch::Step::Kind::Copy:
            Copy(area, step.texture, step, units);
            BeginTriangles(units);
            break;
        case Batch::Step::Kind::Effects:
            if (blooms)
                Bloom(screen, canvas, effects, step, units);
            // Later steps go straight to the target, over the finished bloom and untouched by it.
            area = screen = canvas;
            Bind(area);
            BeginTriangles(units);
            break;
        case Batch::Step::Kind::Triangles:
            DrawTriangles(step, area, units);
            break;
        }
}

// The largest area of the canvas's shape that fits, centred. For a canvas of 720 by 1280 in 1080
// by 2400, the scale is min(1.5, 1.875), which gives 1080 by 1920 with 240 pixels free above and
// below.
Graphics::Area Graphics::CanvasIn(int target, int width, int height)
{
    float scale = std::min(static_cast<float>(width) / kCanvas.x, static_cast<float>(height) / kCanvas.y);
    int canvasWidth = std::min(width, static_cast<int>(std::lround(kCanvas.x * scale)));
    int canvasHeight = std::min(height, static_cast<int>(std::lround(kCanvas.y * scale)));
    return {target, (width - canvasWidth) / 2, (height - canvasHeight) / 2, canvasWidth, canvasHeight};
}

Graphics::Area Graphics::WholeOf(int texture) const
{
    const Texture& whole = textures[static_cast<std::size_t>(texture)];
    return {texture, 0, 0, whole.width, whole.height};
}

// ---- passes over the whole picture -------------------------------------------------------------------------------

int Graphics::Working(int index, int width, int height)
{
    // Kept from one draw to the next and replaced only when the size changes. Index 0 holds the
    // picture itself, 1 what shines, 2 and 3 the two blurs.
    int& texture = working[index];
    if (texture >= 0 && (WholeOf(texture).width != width || WholeOf(texture).height != height))
    {
        DropTexture(texture);
        texture = -1;
    }
    if (texture < 0)
        texture = AddTexture(width, height);
    return texture;
}

// For textures that cover as many pixels as they have: mixing neighbours would change nothing but the time it takes.
static void SampleExactly(GLuint texture, bool on)
{
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, on ? GL_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, on ? GL_NEAREST : GL_LINEAR);
}

// Draws one texture over the bound area by a program of its own.
void Graphics::Cover(int source, const Program& program, float amount, Vec2 pixel)
{
    glUseProgram(program.name);
    glUniform1f(program.amount, amount);
    glUniform2f(program.pixel, pixel.x, pixel.y);
    glBindBuffer(GL_ARRAY_BUFFER, coverBuffer);
    glEnableVertexAttribArray(kPlace);
    // Only places are in coverBuffer, and these programs read neither tint nor fill.
    glDisableVertexAttribArray(kTint);
    glDisableVertexAttribArray(kFill);
    glVertexAttribPointer(kPlace, 4, GL_FLOAT, GL_FALSE, 0, nullptr);
    glBindTexture(GL_TEXTURE_2D, Made(source).name);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

// Pixel for pixel, over whatever was there.
void Graphics::Copy(const Area& area, int source, const Batch::Step& step, Vec2 units)
{
    // The source replaces what is there, alpha included, instead of being laid over it.
    glDisable(GL_BLEND);
    SampleExactly(Made(source).name, true);
    // The clip only cuts the copy: the source still spans the whole area.
    Clip(step, area, units);
    Cover(source, copyProgram);
    glEnable(GL_BLEND);
}

// What shines is gathered in a quarter of the size, and spread in an eighth, where it costs next to nothing.
void Graphics::Bloom(const Area& from, const Area& to, const ScreenEffects& effects, const Batch::Step& step,
                     Vec2 units)
{
    if (!joinProgram.name)
    {
        std::string problem;
        brightProgram = MakeProgram(kCoverVertex, kBrightFragment, problem);
        blurProgram = MakeProgram(kCoverVertex, kBlurFragment, problem);
        joinProgram = MakeProgram(kCoverVertex, kJoinFragment, problem);
    }
    // From 1080 by 1920, a share of 4 gives 270 by 480 and a share of 8 gives 135 by 240. At least
    // one pixel is left for tiny targets.
    auto smaller = [&](int index, int share) {
        const int width = std::max(1, from.width / share), height = std::max(1, from.height / share);
        return Area{Working(index, width, height), 0, 0, width, height};
    };
    const Area bright = smaller(1, 4), across = smaller(2, 8), light = smaller(3, 8);
    const Vec2 pixel{1.0f / static_cast<float>(from.width), 1.0f / static_cast<float>(from.height)};
    // Bind switches the scissor off, so Clip comes after it. Clip works in units, so it marks the
    // same part of the picture in each size.
    auto pass = [&](const Area& area, int source, const Program& program, float amount, Vec2 reach) {
        Bind(area);
        Clip(step, area, units);
        Cover(source, program, amount, reach);
    };

    glDisable(GL_BLEND);
    // Each pixel here stands for 4 by 4 of the source. The four looks fall on the corners between
    // pixels, and linear filtering averages 2 by 2 at each, so all 16 count.
    pass(bright, from.texture, brightProgram, effects.bloomThreshold, pixel);
    // Eight source pixels are one pixel here. Blurring across and then down gives the full spread
    // with five looks each, reaching about 26 source pixels. The weights add up to 1, so no light
    // is gained. Two textures are needed, as a pass can't read what it draws into.
    pass(across, bright.texture, blurProgram, 0, {pixel.x * 8, 0});
    pass(light, across.texture, blurProgram, 0, {0, pixel.y * 8});

    // The light stays on unit 1 while unit 0 becomes active again, because the other texture calls
    // here count on it.
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, Made(light.texture).name);
    glActiveTexture(GL_TEXTURE0);
    glUseProgram(joinProgram.name);
    glUniform1i(joinProgram.light, 1);
    SampleExactly(Made(from.texture).name, true);
    pass(to, from.texture, joinProgram, effects.bloomStrength, {});
    // The next bloom reads this texture between its pixels, which needs linear filtering again.
    SampleExactly(Made(from.texture).name, false);
    glEnable(GL_BLEND);
}
