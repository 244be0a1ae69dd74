/*
 * Lets a mask render itself into a list of corners in the target's space. Textures and colours are
 * dropped, and text counts with the quads of its glyphs.
 */
#include "platform/display/MaskOutline.h"

namespace quenbrook {

std::vector<Corner> MaskOutline::of(DisplayObject& mask, const Matrix& place)
{
    MaskOutline painter;
    painter.state.matrix = place;
    // Calls render() and not draw(), which would apply the mask's own matrix on top of `place` and
    // leave out an invisible mask.
    mask.render(painter);
    return std::move(painter.outline);
}

void MaskOutline::draw(DisplayObject& object)
{
    if (!object.visible())
        return;
    Matrix outer = state.matrix;
    state.matrix = object.transformationMatrix().then(outer);
    object.render(*this);
    state.matrix = outer;
}

void MaskOutline::quads(const Texture*, Smoothing, std::span<const Corner> corners)
{
    for (const Corner& corner : corners) {
        Point place = state.matrix.apply(Point{corner.x, corner.y});
        outline.push_back({static_cast<float>(place.x), static_cast<float>(place.y), 0, 0});
    }
}

void MaskOutline::glyphs(const BitmapFont&, const TextStyle&, double, std::span<const Corner> corners)
{
    quads(nullptr, Smoothing::Bilinear, corners);
}

}
