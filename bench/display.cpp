/*
 * Compares the renderer's cost with that of bare OpenGL, and a moving screen with a resting one.
 * turningImages draws the same 20,000 small turning images twice a round, by BareLoop and through
 * the display list, and gives the ratio. screen draws a mixed scene after turning all its objects
 * and then again unchanged. FrameTimes collects the processor time of the main thread for each
 * side. Both benchmarks draw to one window, and a Renderer has to exist before anything calls
 * OpenGL.
 */
#include "platform/base/Run.h"
#include "platform/display/Fonts.h"
#include "platform/display/Image.h"
#include "platform/display/Renderer.h"
#include "platform/display/Sprite.h"
#include "platform/display/Stage.h"
#include "platform/display/TextField.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <benchmark/benchmark.h>

#include <algorithm>
#include <cmath>
#include <ctime>

using namespace quenbrook;

// Run with SDL_VIDEODRIVER=offscreen. The counters are milliseconds of the main thread a frame, driver
// included, in the quieter frames of a run in which both sides take turns.

namespace {

constexpr int WIDTH = 900;
constexpr int HEIGHT = 650;
constexpr int IMAGES = 20000;

// Made at the first call and shared by both benchmarks. The attributes come before the window
// because SDL reads them when it creates one.
SDL_Window& window()
{
    static SDL_Window* made = [] {
        SDL_Init(SDL_INIT_VIDEO);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        return SDL_CreateWindow("", 0, 0, WIDTH, HEIGHT, SDL_WINDOW_OPENGL);
    }();
    return *made;
}

// The times of one side of a comparison. add takes one frame, and quiet needs at least one to have
// been added.
class FrameTimes {
public:
    template <typename Frame>
    void add(Frame frame)
    {
        // The driver's other threads would still be busy with the frame before.
        glFinish();
        double start = threadTime();
        frame();
        milliseconds.push_back((threadTime() - start) * 1000);
    }
    // Gives the time that a tenth of the frames stay at or below: of 200 frames, number 20 in
    // rising order, counted from 0. Frames that something disturbed thus don't count. The list is
    // reordered, but a second call gives the same value.
    double quiet()
    {
        auto tenth = milliseconds.begin() + static_cast<ptrdiff_t>(milliseconds.size() / 10);
        std::nth_element(milliseconds.begin(), tenth, milliseconds.end());
        return *tenth;
    }

private:
    // In seconds, which add turns into milliseconds. Time in which the thread sleeps or waits
    // isn't counted.
    static double threadTime()
    {
        timespec now;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
        return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
    }

    std::vector<double> milliseconds;
};

Pixels white(int side)
{
    return {side, side, std::vector<uint8_t>(static_cast<size_t>(side * side) * 4, 255)};
}

// Where each image stands, and how far it has turned.
Point placeOf(size_t image)
{
    // Depends on the number alone, so both sides put an image at the same place. Image 200 stands
    // at 1400 % 900 = 500 and 2600 % 650 = 0.
    return {static_cast<double>(image * 7 % WIDTH), static_cast<double>(image * 13 % HEIGHT)};
}
double angleOf(size_t image, int frame)
{
    // In radians: each frame turns an image by 0.01, and the number's last two digits give it a
    // start of its own.
    return frame * 0.01 + static_cast<double>(image % 100);
}

uint32_t bareProgram()
{
    // Turns pixels into clip space: x from 0 to 900 becomes -1 to 1, and y from 0 to 650 becomes 1
    // to -1, as y grows downwards here. 450 and 325 are half of WIDTH and HEIGHT and must change
    // with them.
    const char* corners =
        "#version 300 es\n"
        "in vec2 p; in vec2 t; in vec4 c; out vec2 o; out vec4 k;"
        "void main() { o = t; k = c; gl_Position = vec4(p.x / 450. - 1., 1. - p.y / 325., 0, 1); }";
    const char* pixels = "#version 300 es\n"
                         "precision mediump float; in vec2 o; in vec4 k; uniform sampler2D s; out vec4 r;"
                         "void main() { r = texture(s, o) * k; }";
    uint32_t program = glCreateProgram();
    for (auto [kind, text] : {std::pair{GL_VERTEX_SHADER, corners}, {GL_FRAGMENT_SHADER, pixels}}) {
        uint32_t shader = glCreateShader(static_cast<unsigned>(kind));
        glShaderSource(shader, 1, &text, nullptr);
        glCompileShader(shader);
        glAttachShader(program, shader);
    }
    // The numbers are those that BareLoop gives its attributes. They take effect only at linking,
    // so they must be bound before it.
    glBindAttribLocation(program, 0, "p");
    glBindAttribLocation(program, 1, "t");
    glBindAttribLocation(program, 2, "c");
    glLinkProgram(program);
    glUseProgram(program);
    return program;
}

// The limit: one buffer filled by hand, one draw call.
class BareLoop {
public:
    BareLoop() : program(bareProgram()), corners(IMAGES * 6)
    {
        glGenTextures(1, &texture);
        glBindTexture(GL_TEXTURE_2D, texture);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, 64, 64, 0, GL_RGBA, GL_UNSIGNED_BYTE, white(64).rgba.data());
        // The default filter expects smaller copies of the texture. There is only the full size,
        // and without this line the texture would be incomplete and couldn't be sampled.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glGenVertexArrays(1, &layout);
        glBindVertexArray(layout);
        glGenBuffers(1, &buffer);
        glBindBuffer(GL_ARRAY_BUFFER, buffer);
        for (unsigned i = 0; i < 3; ++i)
            glEnableVertexAttribArray(i);
        // The offsets follow Corner: the place at byte 0, the texture's coordinates at 8 and the
        // colour at 16. The colour's bytes are scaled to between 0 and 1.
        glVertexAttribPointer(0, 2, GL_FLOAT, 0, sizeof(Corner), nullptr);
        glVertexAttribPointer(1, 2, GL_FLOAT, 0, sizeof(Corner), reinterpret_cast<void*>(8));
        glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, 1, sizeof(Corner), reinterpret_cast<void*>(16));
    }

    void frame(int number)
    {
        // Sets all the state it needs in every frame, because the renderer draws in between and
        // may leave other bindings behind. With sampler 0 bound, the texture's own filter applies.
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glViewport(0, 0, WIDTH, HEIGHT);
        glUseProgram(program);
        glBindVertexArray(layout);
        glBindBuffer(GL_ARRAY_BUFFER, buffer);
        glActiveTexture(GL_TEXTURE0);
        glBindTexture(GL_TEXTURE_2D, texture);
        glBindSampler(0, 0);
        glEnable(GL_BLEND);
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        glClear(GL_COLOR_BUFFER_BIT);
        for (size_t i = 0; i < IMAGES; ++i) {
            auto angle = static_cast<float>(angleOf(i, number));
            // The corners lie 1 pixel to each side of the middle before turning, so an image is 2
            // x 2 pixels. The upper left one, (-1, -1), turns to (-c + s, -s - c).
            float c = std::cos(angle), s = std::sin(angle);
            auto x = static_cast<float>(placeOf(i).x), y = static_cast<float>(placeOf(i).y);
            Corner* o = &corners[i * 6];
            o[0] = {x - c + s, y - s - c, 0, 0, ~0u};
            o[1] = {x + c + s, y + s - c, 1, 0, ~0u};
            o[2] = {x - c - s, y - s + c, 0, 1, ~0u};
            // The second triangle shares the diagonal with the first, so two of its corners are
            // copies.
            o[3] = o[2];
            o[4] = o[1];
            o[5] = {x + c - s, y + s + c, 1, 1, ~0u};
        }
        // Passing the whole size each time gives the buffer new storage, so the driver needn't
        // wait until the last frame's corners have been drawn.
        glBufferData(GL_ARRAY_BUFFER, static_cast<ptrdiff_t>(corners.size() * sizeof(Corner)), corners.data(),
                     GL_STREAM_DRAW);
        glDrawArrays(GL_TRIANGLES, 0, IMAGES * 6);
        SDL_GL_SwapWindow(&window());
    }

private:
    // One corner as OpenGL reads it, 20 bytes long. The order and size of its fields must match
    // the offsets in the constructor.
    struct Corner {
        float x, y, u, v;
        unsigned color;
    };

    uint32_t program;
    uint32_t texture = 0;
    uint32_t layout = 0;
    uint32_t buffer = 0;
    std::vector<Corner> corners;
};

Ref<Stage> emptyStage()
{
    auto stage = make<Stage>(*static_cast<Display*>(nullptr));
    stage->setStageWidth(WIDTH);
    stage->setStageHeight(HEIGHT);
    return stage;
}

void turningImages(benchmark::State& state)
{
    RunScope run;
    Renderer renderer(window());
    Ref<Stage> stage = emptyStage();
    auto texture = Texture::fromPixels(white(64));
    std::vector<Ref<Image>> images;
    for (int group = 0; group < 20; ++group) {
        auto outer = stage->addChild(make<Sprite>());
        for (int part = 0; part < 20; ++part) {
            auto inner = outer->addChild(make<Sprite>());
            // 20 x 20 sprites with 50 images each make up the 20,000 of the bare loop.
            for (int i = 0; i < IMAGES / 400; ++i) {
                auto image = inner->addChild(make<Image>(texture));
                image->moveTo(placeOf(images.size()));
                image->alignPivot();
                // 64 pixels become 2, the size that the bare loop draws.
                image->setScale(1 / 32.0);
                images.push_back(image);
            }
        }
    }
    auto listFrame = [&](int number) {
        for (size_t i = 0; i < images.size(); ++i)
            images[i]->setRotation(angleOf(i, number));
        renderer.drawStage(*stage, {0, 0, WIDTH, HEIGHT});
        renderer.present();
    };

    // Comes after the renderer, since its constructor already calls OpenGL and window() makes no
    // context.
    BareLoop bareLoop;
    FrameTimes bare, list;
    int number = 0;
    for (auto _ : state) {
        // One number for both sides, so they draw the same angles. Both times include handing the
        // frame to the window.
        ++number;
        bare.add([&] { bareLoop.frame(number); });
        list.add([&] { listFrame(number); });
    }
    state.counters["bare"] = bare.quiet();
    state.counters["list"] = list.quiet();
    state.counters["ratio"] = list.quiet() / bare.quiet();
    state.counters["drawCalls"] = renderer.lastFrame().drawCalls;
}
BENCHMARK(turningImages)->Unit(benchmark::kMillisecond)->Iterations(200);

// Letters of one size; what they look like plays no part here.
Ref<BitmapFont> blockFont()
{
    auto font = make<BitmapFont>();
    font->name = "Blocks";
    font->size = 20;
    font->lineHeight = 24;
    font->spread = 4;
    font->sheet = Texture::fromPixels(white(64));
    // From "!" to "~"; the space gets no glyph.
    for (char32_t code = 33; code < 127; ++code) {
        Glyph glyph;
        glyph.code = code;
        glyph.xAdvance = glyph.width = 11;
        glyph.height = 16;
        glyph.picture = {0.25, 0.25, 0.5, 0.5};
        font->addGlyph(glyph);
    }
    return font;
}

// A screen of 1,000 objects and 80 texts, with everything moving and with nothing moving. The counters are
// microseconds of the display's own work a frame, without the driver's.
void screen(benchmark::State& state)
{
    RunScope run;
    Renderer renderer(window());
    Ref<Stage> stage = emptyStage();
    Fonts::add(blockFont());
    std::vector<Ref<Texture>> sheets;
    for (int i = 0; i < 6; ++i)
        sheets.push_back(Texture::fromPixels(white(64)));
    std::vector<Ref<DisplayObject>> objects;
    for (size_t i = 0; i < 1000; ++i) {
        // Each tenth image opens a new sprite and the next nine join it as the stage's last child,
        // which makes 100 groups of 10. The cast holds because the stage gets only sprites as
        // children.
        auto group = i % 10 == 0 ? stage->addChild(make<Sprite>()) : Ref<Sprite>();
        auto* parent =
            group ? group.get() : static_cast<Sprite*>(stage->getChildAt(stage->numChildren() - 1));
        // The sheet changes after every 30 images: 0 to 29 use the first, 30 to 59 the second, and
        // 180 the first again.
        auto image = make<Image>(sheets[i / 30 % sheets.size()]);
        image->moveTo(placeOf(i));
        objects.push_back(parent->addChild(image));
        // The first 10 of every 125 images get a text beside them: 8 x 10 = 80.
        if (i % 125 < 10) {
            auto text = make<TextField>(150, 30, "Level " + std::to_string(i));
            text->editStyle([](TextStyle& style) { style.setOutline(0.1, 0); });
            objects.push_back(parent->addChild(text));
        }
    }

    FrameTimes moving, resting;
    auto draw = [&] { renderer.drawStage(*stage, {0, 0, WIDTH, HEIGHT}); };
    int number = 0;
    double calls = 0;
    for (auto _ : state) {
        ++number;
        for (size_t i = 0; i < objects.size(); ++i)
            objects[i]->setRotation(angleOf(i, number));
        moving.add(draw);
        renderer.present();
        calls = renderer.lastFrame().drawCalls;
        // Nothing has changed since the draw before, so this is the cost of a screen at rest.
        // present stays outside both measurements.
        resting.add(draw);
        renderer.present();
    }
    // From milliseconds to microseconds.
    state.counters["moving"] = moving.quiet() * 1000;
    state.counters["resting"] = resting.quiet() * 1000;
    state.counters["drawCalls"] = calls;
}
BENCHMARK(screen)->Unit(benchmark::kMillisecond)->Iterations(200);

}
