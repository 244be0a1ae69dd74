#pragma once

#include "platform/display/Filter.h"
#include "platform/display/TextureSheet.h"

#include <functional>

namespace quenbrook {

class DisplayObject;
class Renderer;
struct GraphicsProgram;

// The filtered picture of an object, in the object's own space.
struct FilterCache {
    Ref<TextureSheet> picture;
    int contextNumber = 0;
    Rectangle place;
};

// Draws one object through its filter: into a picture of its own, the filter over that, and the result as
// one quad.
class FilterPass {
public:
    static void draw(Renderer& renderer, DisplayObject& object, Filter& filter);

    // What filters are made of.
    void recolor(const std::array<double, 20>& matrix);
    // Radii in stage units.
    void blur(double x, double y);
    void glow(int rgb, double alpha, double blurX, double blurY, double strength);

private:
    FilterPass(Renderer& renderer, DisplayObject& object, Filter& filter);

    void drawNow();
    void drawCached();
    Ref<TextureSheet> filtered(int width, int height, const Matrix& place, double pixelsPerUnit);
    void blurAlong(double radius, Point step);
    void paint(const GraphicsProgram& program, const std::function<void()>& setValues,
               TextureSheet* second = nullptr);
    void show(TextureSheet& sheet, const Rectangle& place);

    Renderer& renderer;
    DisplayObject& object;
    Filter& filter;
    Ref<TextureSheet> picture;
    double pixelsPerUnit = 1;
};

}
