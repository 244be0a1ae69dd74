#pragma once

#include "platform/display/GraphicsSurface.h"
#include "platform/display/Painter.h"
#include "platform/display/TextureSheet.h"

#include <memory>

namespace quenbrook {

class ClipRegion;
class DrawList;
class GraphicsPrograms;
class Stage;

// Draws the display list with OpenGL ES 3. The stage is drawn into a picture of its own, which the window
// shows below the overlay layer.
class Renderer final : public Painter {
public:
    explicit Renderer(SDL_Window& window);
    ~Renderer() override;

    // Of the present run; none without a window.
    static Renderer* current();

    // Draws the stage unless nothing changed since the last time. The view port is in device pixels.
    void drawStage(Stage& stage, const Rectangle& viewPort);
    // Shows the stage's picture and the overlay in the window. It also works while the display is stopped.
    void present();

    GraphicsSurface& surface() const { return *graphics; }

    // What the window shows, for tests and pictures.
    Pixels readPixels();

    struct Work {
        int drawCalls = 0;
        int quads = 0;
    };
    // Of the last frame; nothing when it was the same as the one before.
    const Work& lastFrame() const { return work; }

    void draw(DisplayObject& object) override;
    void quads(const Texture* texture, Smoothing smoothing, std::span<const Corner> corners) override;
    void glyphs(const BitmapFont& font, const Texture& sheet, const TextStyle& style, double fontSize,
                std::span<const Corner> corners) override;
    void particles(const Texture& texture, BlendFunction blend, std::span<const Corner> corners) override;

private:
    Ref<GraphicsSurface> graphics;
    Work work;
};

}
