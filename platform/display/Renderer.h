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

// Draws the display list with OpenGL ES 3: first the stage, above it the overlay layer.
class Renderer final : public Painter {
public:
    explicit Renderer(SDL_Window& window);
    ~Renderer() override;

    // Of the present run; none without a window.
    static Renderer* current();

    // Collects the stage's picture anew unless nothing changed since the last time. The view port is in
    // device pixels.
    void drawStage(Stage& stage, const Rectangle& viewPort);
    // Brings stage and overlay into the window when one of them changed. It also works while the display is
    // stopped.
    void present();

    GraphicsSurface& surface() const { return *graphics; }

    // What the window shows, for tests and pictures.
    Pixels readPixels();

    struct Work {
        int drawCalls = 0;
        size_t quads = 0;
    };
    // Of the last frame; nothing when the window went on showing the one before.
    const Work& lastFrame() const { return work; }

    // Draws on the sheet what `content` draws with this painter. `place` leads from the content's units to
    // pixels.
    void drawInto(TextureSheet& sheet, const Matrix& place, const std::function<void()>& content);
    void clear(TextureSheet& sheet, int rgb, double alpha);
    Pixels readPixels(TextureSheet& sheet);

    void draw(DisplayObject& object) override;
    void quads(const Texture* texture, Smoothing smoothing, std::span<const Corner> corners) override;
    void rectangle(const Texture* texture, Smoothing smoothing, double width, double height,
                   int color) override;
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
    class Entry;
    struct Blending {
        BlendFunction function;
        // Light added to the picture: the same function with colours that cover nothing.
        bool covers = true;
    };

    struct Brush;

    void provideObjects();
    void collect(Target& target, int width, int height, const Matrix& place,
                 const std::function<void()>& content);
    void collectOverlay(int width, int height);
    void drawPicture(uint32_t framebuffer, int width, int height);
    void drawMasked(DisplayObject& object, DisplayObject& mask);
    void drawContent(DisplayObject& object);
    double softnessOf(const TextStyle& style, double fontSize, double range) const;
    void paintEffect(Brush brush, const TextStyle& style, double fontSize, double range, double softness,
                     std::span<const Corner> corners);
    void paint(const Brush& brush, std::span<const Corner> corners);
    void add(const Brush& brush, std::span<const Corner, 4> corners);
    void addClipped(const Brush& brush, std::span<const Corner, 4> placed);
    static Blending blendingOf(BlendMode mode);

    Ref<GraphicsSurface> graphics;
    std::unique_ptr<GraphicsObjects> objects;
    std::unique_ptr<SpareSheets> spareSheets;
    // Of textures that are drawn into while others are, the outermost first.
    std::vector<std::unique_ptr<Target>> nested;
    size_t depth = 0;
    Target* target = nullptr;
    std::vector<Polygon> clipped;

    Target stagePicture;
    int background = 0;
    Rectangle viewPort;
    uint64_t changes = 0;
    int picturesContext = 0;
    Target overlayPicture;
    uint64_t overlayChanges = 0;
    int overlaysContext = 0;
    bool isShown = true;
    Work work;
};

}
