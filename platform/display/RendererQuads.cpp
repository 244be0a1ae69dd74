#include "platform/display/BitmapFont.h"
#include "platform/display/Renderer.h"
#include "platform/display/TextStyle.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>

namespace quenbrook {

namespace {

constexpr BlendFunction NORMAL{GL_ONE, GL_ONE_MINUS_SRC_ALPHA};

uint32_t premultiplied(uint32_t rgb, float alpha, bool covers)
{
    float opacity = std::clamp(alpha, 0.0f, 1.0f);
    auto channel = [&](int shift) {
        return static_cast<uint32_t>(static_cast<float>(rgb >> shift & 0xFF) * opacity + 0.5f);
    };
    auto cover = covers ? static_cast<uint32_t>(opacity * 255 + 0.5f) : 0u;
    return channel(16) | channel(8) << 8 | channel(0) << 16 | cover << 24;
}

uint16_t share(float value)
{
    return static_cast<uint16_t>(std::clamp(value, 0.0f, 1.0f) * 65535 + 0.5f);
}

uint8_t byteOf(double value)
{
    return static_cast<uint8_t>(std::lround(std::clamp(value, 0.0, 1.0) * 255));
}

// Keeps of a quad what lies over the pixels that there are.
bool cutToRegion(std::span<Corner, 4> quad, const Texture& texture)
{
    const Rectangle& frame = texture.untrimmed();
    auto left = static_cast<float>(-frame.x / frame.width), top = static_cast<float>(-frame.y / frame.height);
    float right = left + static_cast<float>(texture.regionInSheet().width / frame.width);
    float bottom = top + static_cast<float>(texture.regionInSheet().height / frame.height);

    Corner whole[4];
    std::copy(quad.begin(), quad.end(), whole);
    float width = whole[1].u - whole[0].u, height = whole[2].v - whole[0].v;
    for (Corner& corner : quad) {
        corner.u = std::clamp(corner.u, left, right);
        corner.v = std::clamp(corner.v, top, bottom);
        float across = width != 0 ? (corner.u - whole[0].u) / width : 0;
        float down = height != 0 ? (corner.v - whole[0].v) / height : 0;
        auto mix = [&](float Corner::*value) {
            float above = whole[0].*value + (whole[1].*value - whole[0].*value) * across;
            float below = whole[2].*value + (whole[3].*value - whole[2].*value) * across;
            return above + (below - above) * down;
        };
        corner.x = mix(&Corner::x);
        corner.y = mix(&Corner::y);
    }
    return quad[0].u != quad[1].u && quad[0].v != quad[2].v;
}

}

Renderer::Blending Renderer::blendingOf(BlendMode mode)
{
    switch (mode) {
    case BlendMode::None:
        return {{GL_ONE, GL_ZERO}};
    case BlendMode::Add:
        return {NORMAL, false};
    case BlendMode::Multiply:
        return {{GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA}};
    case BlendMode::Erase:
        return {{GL_ZERO, GL_ONE_MINUS_SRC_ALPHA}};
    default:
        return {NORMAL};
    }
}

void Renderer::quads(const Texture* texture, Smoothing smoothing, std::span<const Corner> corners)
{
    Blending blending = blendingOf(state.blendMode);
    QuadLook look;
    if (texture) {
        uint32_t sheet = texture->sheet().handle();
        if (sheet == 0)
            return;
        look.sheet = target->list.use(blending.function, sheet, smoothing);
        place(*texture, look, blending.covers, corners);
        return;
    }
    target->list.use(blending.function, 0, smoothing);
    for (size_t i = 0; i + 4 <= corners.size(); i += 4)
        add(corners.subspan(i).first<4>(), look, blending.covers);
}

void Renderer::particles(const Texture& texture, BlendFunction blend, std::span<const Corner> corners)
{
    uint32_t sheet = texture.sheet().handle();
    if (sheet == 0)
        return;
    // Colours are premultiplied here, so the source's own alpha is in them.
    if (blend.source == GL_SRC_ALPHA)
        blend.source = GL_ONE;
    bool covers = !(blend == BlendFunction{GL_ONE, GL_ONE});
    QuadLook look;
    look.sheet = target->list.use(covers ? blend : NORMAL, sheet, Smoothing::Bilinear);
    place(texture, look, covers, corners);
}

void Renderer::glyphs(const BitmapFont& font, const TextStyle& style, double fontSize,
                      std::span<const Corner> corners)
{
    if (!font.sheet || font.size <= 0 || fontSize <= 0)
        return;
    if (font.spread <= 0)
        return quads(font.sheet.get(), Smoothing::Bilinear, corners);
    const Texture& sheet = *font.sheet;
    uint32_t name = sheet.sheet().handle();
    if (name == 0)
        return;
    Blending blending = blendingOf(state.blendMode);
    QuadLook look;
    look.sheet = target->list.use(blending.function, name, Smoothing::Bilinear);
    target->list.mixIn();

    // The sheet's distances run over twice the spread.
    double range = 2 * font.spread / font.size;
    double pixelsPerUnit = std::sqrt(std::abs(state.matrix.determinant()));
    double pixelsOfRange = range * fontSize * pixelsPerUnit;
    // A softness of one unit is one pixel at any scale; only what goes beyond it grows with the text.
    double unitsOfSoftness = style.softness * range * fontSize;
    double softPixels = 1 + std::max(0.0, unitsOfSoftness - 1) * pixelsPerUnit;
    double halfSoft = std::clamp(softPixels / pixelsOfRange / 2, 1.0 / 255, 0.5);

    using Effect = TextStyle::Effect;
    if (style.effect != Effect::None) {
        double reach = style.effect == Effect::Outline ? style.width / range : style.blur / range;
        reach = std::min(reach, 0.5 - halfSoft);
        bool isOutline = style.effect == Effect::Outline;
        double edge = isOutline ? 0.5 - reach : 0.5 - reach / 2;
        QuadLook outer = look;
        outer.edge = byteOf(edge);
        outer.softness = std::max<uint8_t>(1, byteOf(isOutline ? halfSoft : std::max(halfSoft, reach / 2)));
        outer.outerAlpha =
            byteOf(style.outerAlphaStart > 0 ? style.outerAlphaEnd / style.outerAlphaStart : 1);
        auto offsetX = static_cast<float>(style.effect == Effect::DropShadow ? style.offsetX * fontSize : 0);
        auto offsetY = static_cast<float>(style.effect == Effect::DropShadow ? style.offsetY * fontSize : 0);
        std::vector<Corner> below(corners.begin(), corners.end());
        for (Corner& corner : below) {
            corner.x += offsetX;
            corner.y += offsetY;
            corner.color = static_cast<uint32_t>(style.color);
            corner.alpha *= static_cast<float>(style.alpha * style.outerAlphaStart);
        }
        place(sheet, outer, blending.covers, below);
    }
    look.edge = byteOf(0.5);
    look.softness = std::max<uint8_t>(1, byteOf(halfSoft));
    look.outerAlpha = 255;
    place(sheet, look, blending.covers, corners);
}

// From coordinates of a texture to those of its sheet.
void Renderer::place(const Texture& texture, QuadLook look, bool covers, std::span<const Corner> corners)
{
    const Rectangle& whole = texture.placeInSheet();
    auto left = static_cast<float>(whole.x), top = static_cast<float>(whole.y);
    auto width = static_cast<float>(whole.width), height = static_cast<float>(whole.height);
    bool isTrimmed = texture.isTrimmed();
    for (size_t i = 0; i + 4 <= corners.size(); i += 4) {
        std::array<Corner, 4> quad;
        std::copy_n(&corners[i], 4, quad.begin());
        if (isTrimmed && !cutToRegion(quad, texture))
            continue;
        for (Corner& corner : quad) {
            corner.u = left + corner.u * width;
            corner.v = top + corner.v * height;
        }
        add(quad, look, covers);
    }
}

void Renderer::add(std::span<const Corner, 4> corners, QuadLook look, bool covers)
{
    const Matrix& m = state.matrix;
    auto a = static_cast<float>(m.a), b = static_cast<float>(m.b), c = static_cast<float>(m.c),
         d = static_cast<float>(m.d), tx = static_cast<float>(m.tx), ty = static_cast<float>(m.ty);
    float x[4], y[4];
    for (size_t i = 0; i < 4; ++i) {
        x[i] = a * corners[i].x + c * corners[i].y + tx;
        y[i] = b * corners[i].x + d * corners[i].y + ty;
    }
    bool isOutside = std::max({x[0], x[1], x[2], x[3]}) < 0 || std::max({y[0], y[1], y[2], y[3]}) < 0 ||
                     std::min({x[0], x[1], x[2], x[3]}) > target->width ||
                     std::min({y[0], y[1], y[2], y[3]}) > target->height;
    if (isOutside)
        return;

    if (target->clip) {
        std::array<Corner, 4> placed;
        for (size_t i = 0; i < 4; ++i) {
            placed[i] = corners[i];
            placed[i].x = x[i];
            placed[i].y = y[i];
        }
        if (!target->clip->contains(placed))
            return addClipped(placed, look, covers);
    }

    auto opacity = static_cast<float>(state.alpha);
    uint32_t color = 0;
    Vertex* vertex = target->list.nextQuad();
    for (size_t i = 0; i < 4; ++i) {
        const Corner& corner = corners[i];
        if (i == 0 || corner.color != corners[i - 1].color || corner.alpha != corners[i - 1].alpha)
            color = premultiplied(corner.color, corner.alpha * opacity, covers);
        vertex[i] = {x[i], y[i], share(corner.u), share(corner.v), color, look};
    }
}

void Renderer::addClipped(std::span<const Corner, 4> placed, QuadLook look, bool covers)
{
    clipped.clear();
    target->clip->cut(placed, clipped);
    auto opacity = static_cast<float>(state.alpha);
    for (const Polygon& figure : clipped) {
        // A fan of quads; the last one may be a triangle.
        for (size_t i = 1; i + 1 < figure.size(); i += 2) {
            const Corner* corners[] = {&figure[0], &figure[i], &figure[std::min(i + 2, figure.size() - 1)],
                                       &figure[i + 1]};
            Vertex* vertex = target->list.nextQuad();
            for (const Corner* corner : corners)
                *vertex++ = {corner->x,
                             corner->y,
                             share(corner->u),
                             share(corner->v),
                             premultiplied(corner->color, corner->alpha * opacity, covers),
                             look};
        }
    }
}

}
