#pragma once

#include "engine/core/Colour.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Raster.h"

#include <cstdint>
#include <string>
#include <vector>

struct ScreenEffects;

// OpenGL ES 2: textures by number, and the drawing of a batch. Without a screen nothing happens and numbers are given
// all the same, so that whoever gathers a picture needn't care.
class Graphics
{
public:
    bool Open(std::string& problem); // with the context of the window that was just made
    void Close();
    bool IsOpen() const { return open; }

    int LargestTexture() const { return largestTexture; }
    int AddTexture(int width, int height);     // with anything in it
    void GrowTexture(int texture, int height); // keeps what it holds
    void WriteTexture(int texture, int x, int y, int width, int height, const std::uint32_t* pixels);
    void DropTexture(int texture);

    // Draws into a texture, or into the window for -1. The canvas gets the middle of it; what is left stays black.
    void Draw(const Batch& batch, int target, int width, int height, const ScreenEffects& effects);
    Raster Read(int texture); // what has been drawn into it

    struct Area // of a target, in pixels from its lower left corner
    {
        int texture, x, y, width, height;
    };
    static Area CanvasIn(int target, int width, int height);

private:
    struct Texture
    {
        unsigned name = 0, framebuffer = 0;
        int width = 0, height = 0;
    };
    struct Program
    {
        unsigned name = 0;
        int area = -1, amount = -1, pixel = -1, light = -1;
    };
    Texture& Made(int texture);
    void Delete(Texture& texture) const;
    Area WholeOf(int texture) const;
    static Program MakeProgram(const char* vertexShader, const char* fragmentShader, std::string& problem);

    void Bind(const Area& area);
    static void Clear(const Area& area, Colour colour);
    static void Clip(const Batch::Step& step, const Area& area, Vec2 units);
    void BeginTriangles(Vec2 units);
    void DrawTriangles(const Batch::Step& step, const Area& area, Vec2 units);

    int Working(int index, int width, int height);
    void Cover(int source, const Program& program, float amount = 0, Vec2 pixel = {});
    void Copy(const Area& area, int source, const Batch::Step& step, Vec2 units);
    void Bloom(const Area& from, const Area& to, const ScreenEffects& effects, const Batch::Step& step, Vec2 units);

    bool open = false;
    int largestTexture = 4096;
    std::vector<Texture> textures;
    Program batchProgram, copyProgram, brightProgram, blurProgram, joinProgram;
    unsigned vertexBuffer = 0, indexBuffer = 0, coverBuffer = 0;
    int white = -1;                    // for plain colours that have no picture beside them
    int working[4] = {-1, -1, -1, -1}; // textures of the passes
};

Graphics& TheGraphics();
