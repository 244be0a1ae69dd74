#pragma once

#include "platform/display/ClipRegion.h"
#include "platform/display/DrawList.h"
#include "platform/display/GraphicsSurface.h"
#include "platform/display/TextureSheet.h"

#include <functional>
#include <memory>

namespace quenbrook {

class GraphicsObjects;
class SpareSheets;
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
    // Pixels that a unit of the stage has.
    double contentScale() const { return scale; }

    // What the window shows, for tests and pictures.
    Pixels readPixels();

    struct Work {
        int drawCalls = 0;
        size_t quads = 0;
    };
    // Of the last frame; nothing when it was the same as the one before.
    const Work& lastFrame() const { return work; }

    // Collects what `content` draws and puts it on the sheet. `place` leads from the content's units to
    // pixels.
    void drawInto(TextureSheet& sheet, const Matrix& place, const std::function<void()>& content);
    void clear(TextureSheet& sheet, int rgb, double alpha);
    Pixels readPixels(TextureSheet& sheet);

    void draw(DisplayObject& object) override;
    void quads(const Texture* texture, Smoothing smoothing, std::span<const Corner> corners) override;
    void glyphs(const BitmapFont& font, const TextStyle& style, double fontSize,
                std::span<const Corner> corners) override;
    void particles(const Texture& texture, BlendFunction blend, std::span<const Corner> corners) override;

private:
    friend class FilterPass;

    // What is drawn into now. Its quads are collected until it is complete, so that no target is left and
    // entered again, however deep filters and textures nest.
    struct Target {
        DrawList list;
        float width = 0;
        float height = 0;
        double pixelsPerUnit = 1;
        const ClipRegion* clip = nullptr;
    };
    struct Blending {
        BlendFunction function;
        // Light added to the picture: the same function with colours that cover nothing.
        bool covers = true;
    };

    void provideObjects();
    void drawMasked(DisplayObject& object, DisplayObject& mask);
    void drawContent(DisplayObject& object);
    void place(const Texture& texture, QuadLook look, bool covers, std::span<const Corner> corners);
    void add(std::span<const Corner, 4> corners, QuadLook look, bool covers);
    void addClipped(std::span<const Corner, 4> corners, QuadLook look, bool covers);
    static Blending blendingOf(BlendMode mode);

    Ref<GraphicsSurface> graphics;
    std::unique_ptr<GraphicsObjects> objects;
    int objectsContext = 0;
    std::unique_ptr<SpareSheets> spareSheets;
    std::vector<std::unique_ptr<Target>> targets;
    size_t depth = 0;
    Target* target = nullptr;
    std::vector<Polygon> clipped;

    Ref<TextureSheet> stagePicture;
    double scale = 1;
    Rectangle lastViewPort;
    uint64_t lastChanges = 0;
    int lastContext = 0;
    bool isShown = false;
    Work work;
};

}
