#pragma once

#include "platform/base/Geometry.h"
#include "platform/display/DisplayObject.h"
#include "platform/display/Image.h"

#include <cstdint>
#include <span>

namespace quenbrook {

class BitmapFont;
struct TextStyle;

// A corner in the drawing object's own space. Texture coordinates run from 0 to 1 over the untrimmed
// picture, also when that is a region of a sheet: the painter leaves out what was trimmed. The colour is
// 0xRRGGBB, not premultiplied.
struct Corner {
    float x;
    float y;
    float u;
    float v;
    uint32_t color = 0xFFFFFF;
    float alpha = 1;
};

// Source and destination factors of a blend function, by the graphics interface's numbers.
struct BlendFunction {
    int source;
    int destination;
    bool operator==(const BlendFunction&) const = default;
};

// What objects draw with. It collects everything into few draw calls, over containers and textures.
class Painter {
public:
    virtual ~Painter() = default;

    // Of the object that is drawing now: its place on the target, in pixels, and its alpha times its
    // parents'.
    const Matrix& matrix() const { return state.matrix; }
    double alpha() const { return state.alpha; }

    // Places whatever the object that is drawing now draws from here on.
    void transform(const Matrix& inner);
    // Moves the object that is drawing now onto whole pixels, so that small letters stay sharp. Turned ones
    // stay where they are.
    void snapToPixels();

    // Draws a child with all that belongs to it: place, alpha, blend mode, mask and filter.
    virtual void draw(DisplayObject& object) = 0;

    // Four corners a quad, in the order top left, top right, bottom left, bottom right. Without a texture
    // the quad has its plain colour.
    virtual void quads(const Texture* texture, Smoothing smoothing, std::span<const Corner> corners) = 0;
    // One quad from the object's origin with the whole texture: what most objects are.
    virtual void rectangle(const Texture* texture, Smoothing smoothing, double width, double height,
                           int color);
    // Letters, with texture coordinates over the font's whole sheet; `fontSize` is the drawn one. The style's
    // effect lies below all letters of the call. Fonts without distances are plain pictures.
    virtual void glyphs(const BitmapFont& font, const TextStyle& style, double fontSize,
                        std::span<const Corner> corners) = 0;
    // Particles bring their own blend function.
    virtual void particles(const Texture& texture, BlendFunction blend, std::span<const Corner> corners) = 0;

protected:
    struct State {
        Matrix matrix;
        double alpha = 1;
        BlendMode blendMode = BlendMode::Normal;
    };
    State state;
};

}
