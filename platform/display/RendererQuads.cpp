/*
 * Turns quads, four corners each, into tinted vertices in the current target's draw list. An entry
 * point looks up the texture's sheet, registers blend function, sheet and smoothing with the list,
 * and packs the number it gets back into a Brush. paint takes the corners in fours and cuts quads
 * of trimmed textures; add applies the matrix, drops what lies off the target, clips, tints and
 * hands over. rectangle does these steps itself for the plain case. The order of corners is top
 * left, top right, bottom left, bottom right, and the cutting and the draw list both rely on it.
 */
#include "platform/display/BitmapFont.h"
#include "platform/display/Renderer.h"
#include "platform/display/TextStyle.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>

namespace quenbrook {

namespace {

// The source factor is one because vertex colours are already multiplied by their alpha.
constexpr BlendFunction NORMAL{GL_ONE, GL_ONE_MINUS_SRC_ALPHA};

uint32_t premultiplied(uint32_t rgb, float alpha, bool covers)
{
    if (alpha >= 1 && covers)
        return (rgb & 0xFF) << 16 | (rgb & 0xFF00) | (rgb >> 16 & 0xFF) | 0xFF000000;
    float opacity = std::clamp(alpha, 0.0f, 1.0f);
    auto channel = [&](int shift) {
        // The cast cuts off fractions, so adding 0.5 rounds to the nearest value.
        return static_cast<uint32_t>(static_cast<float>(rgb >> shift & 0xFF) * opacity + 0.5f);
    };
    auto cover = covers ? static_cast<uint32_t>(opacity * 255 + 0.5f) : 0u;
    return channel(16) | channel(8) << 8 | channel(0) << 16 | cover << 24;
}

// Values outside 0 to 1 are clamped before rounding, so the cast can't wrap; 0.5 gives 128.
uint8_t byteOf(double value)
{
    return static_cast<uint8_t>(std::lround(std::clamp(value, 0.0, 1.0) * 255));
}

// Keeps of a quad what lies over the pixels that there are.
bool cutToRegion(std::span<Corner, 4> quad, const Texture& texture)
{
    // Texture coordinates are shares of the untrimmed frame. With a frame at x = -10, 100 wide,
    // and a region 60 wide, pixels exist from 0.1 to 0.7, and a quad reaching from x = 0 to 200
    // shrinks to 20 to 140.
    const Rectangle& frame = texture.untrimmed();
    auto left = static_cast<float>(-frame.x / frame.width), top = static_cast<float>(-frame.y / frame.height);
    float right = left + static_cast<float>(texture.regionInSheet().width / frame.width);
    float bottom = top + static_cast<float>(texture.regionInSheet().height / frame.height);

    // The loop overwrites the quad while each corner is still worked out from the four original
    // ones.
    Corner whole[4];
    std::copy(quad.begin(), quad.end(), whole);
    float width = whole[1].u - whole[0].u, height = whole[2].v - whole[0].v;
    for (Corner& corner : quad) {
        corner.u = std::clamp(corner.u, left, right);
        corner.v = std::clamp(corner.v, top, bottom);
        // The share of the way across the original quad. A mirrored quad has a negative width and
        // still comes out right; a width of zero must not be divided by.
        float across = width != 0 ? (corner.u - whole[0].u) / width : 0;
        float down = height != 0 ? (corner.v - whole[0].v) / height : 0;
        // Mixes between all four corners, so that a turned or skewed quad keeps its slant. Colour
        // and alpha stay as they were.
        auto mix = [&](float Corner::*value) {
            float above = whole[0].*value + (whole[1].*value - whole[0].*value) * across;
            float below = whole[2].*value + (whole[3].*value - whole[2].*value) * across;
            return above + (below - above) * down;
        };
        corner.x = mix(&Corner::x);
        corner.y = mix(&Corner::y);
    }
    // A quad wholly in the trimmed border collapses to a line when clamped, and the caller then
    // skips it.
    return quad[0].u != quad[1].u && quad[0].v != quad[2].v;
}

}

Renderer::Blending Renderer::blendingOf(BlendMode mode)
{
    switch (mode) {
    case BlendMode::None:
        return {{GL_ONE, GL_ZERO}};
    case BlendMode::Add:
        // Add differs from normal blending only in the alpha written to the vertices, so both ask
        // the list for the same function.
        return {NORMAL, false};
    case BlendMode::Multiply:
        // Source times target, plus the target where the source is transparent.
        return {{GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA}};
    case BlendMode::Erase:
        // The source's colour has no effect; the target is scaled by one minus the source's alpha.
        return {{GL_ZERO, GL_ONE_MINUS_SRC_ALPHA}};
    default:
        return {NORMAL};
    }
}

// How the corners of one call become vertices.
struct Renderer::Brush {
    // `sheet` is the number that the list's `use` returned, not the GL handle. Without a texture
    // the place stays zero and each vertex gets the coordinates 0, 0.
    Brush(const Texture* texture, uint8_t sheet, bool covers) : texture(texture), covers(covers)
    {
        look.sheet = sheet;
        if (!texture)
            return;
        const Rectangle& whole = texture->placeInSheet();
        left = static_cast<float>(whole.x);
        top = static_cast<float>(whole.y);
        width = static_cast<float>(whole.width);
        height = static_cast<float>(whole.height);
    }

    Vertex vertex(float x, float y, const Corner& corner, uint32_t color) const
    {
        // Shares become places in the sheet: with left 128 and width 64, u = 0.5 gives 160.
        return {x, y, left + corner.u * width, top + corner.v * height, color, look};
    }

    const Texture* texture;
    // The texture in its sheet.
    float left = 0, top = 0, width = 0, height = 0;
    QuadLook look;
    bool covers;
};

void Renderer::quads(const Texture* texture, Smoothing smoothing, std::span<const Corner> corners)
{
    Blending blending = blendingOf(state.blendMode);
    uint32_t sheet = texture ? texture->sheet().handle() : 0;
    // Handle 0 is also what a call without texture passes on, so a sheet that has none must stop
    // here or it would pass for plain colour.
    if (texture && sheet == 0)
        return;
    paint(Brush(texture, target->list.use(blending.function, sheet, smoothing), blending.covers), corners);
}

// The same as `quads` in fewer steps: thousands of these are drawn a frame.
void Renderer::rectangle(const Texture* texture, Smoothing smoothing, double width, double height, int color)
{
    // This short way neither clips nor cuts, so such rectangles go to the base class.
    if (target->clip || (texture && texture->isTrimmed()))
        return Painter::rectangle(texture, smoothing, width, height, color);
    uint32_t sheet = texture ? texture->sheet().handle() : 0;
    if (texture && sheet == 0)
        return;
    const Matrix& m = state.matrix;
    auto x = static_cast<float>(m.tx), y = static_cast<float>(m.ty);
    auto acrossX = static_cast<float>(m.a * width), acrossY = static_cast<float>(m.b * width);
    auto downX = static_cast<float>(m.c * height), downY = static_cast<float>(m.d * height);
    // The smallest x of the parallelogram, whichever way its sides point. Mirrored with tx = 300
    // and acrossX = -100, left is 200 and the right end 200 + 100 = 300.
    float left = x + std::min(acrossX, 0.0f) + std::min(downX, 0.0f);
    float top = y + std::min(acrossY, 0.0f) + std::min(downY, 0.0f);
    bool isOutside = left > target->width || top > target->height ||
                     left + std::abs(acrossX) + std::abs(downX) < 0 ||
                     top + std::abs(acrossY) + std::abs(downY) < 0;
    // Tested before `use`, so an unseen rectangle registers nothing with the list.
    if (isOutside)
        return;

    Blending blending = blendingOf(state.blendMode);
    Brush brush(texture, target->list.use(blending.function, sheet, smoothing), blending.covers);
    uint32_t tint =
        premultiplied(static_cast<uint32_t>(color), static_cast<float>(state.alpha), blending.covers);
    float right = brush.left + brush.width, bottom = brush.top + brush.height;
    target->list.add({x, y, brush.left, brush.top, tint, brush.look},
                     {x + acrossX, y + acrossY, right, brush.top, tint, brush.look},
                     {x + downX, y + downY, brush.left, bottom, tint, brush.look},
                     {x + acrossX + downX, y + acrossY + downY, right, bottom, tint, brush.look});
}

void Renderer::particles(const Texture& texture, BlendFunction blend, std::span<const Corner> corners)
{
    uint32_t sheet = texture.sheet().handle();
    if (sheet == 0)
        return;
    // Colours are premultiplied here, so the source's own alpha is in them.
    if (blend.source == GL_SRC_ALPHA)
        blend.source = GL_ONE;
    // This has to follow the change of the source factor: GL_SRC_ALPHA with GL_ONE has become
    // GL_ONE twice by now and counts as additive. Such particles go under NORMAL with alpha 0, as
    // BlendMode::Add does.
    bool covers = blend != BlendFunction{GL_ONE, GL_ONE};
    uint8_t number = target->list.use(covers ? blend : NORMAL, sheet, Smoothing::Bilinear);
    paint(Brush(&texture, number, covers), corners);
}

void Renderer::glyphs(const BitmapFont& font, const TextStyle& style, double fontSize,
                      std::span<const Corner> corners)
{
    if (!font.sheet || font.size <= 0 || fontSize <= 0)
        return;
    // A font without spread holds plain pictures instead of distances and is drawn like any other
    // texture.
    if (font.spread <= 0)
        return quads(font.sheet.get(), Smoothing::Bilinear, corners);
    uint32_t sheet = font.sheet->sheet().handle();
    if (sheet == 0)
        return;
    Blending blending = blendingOf(state.blendMode);
    Brush brush(font.sheet.get(), target->list.use(blending.function, sheet, Smoothing::Bilinear),
                blending.covers);
    target->list.mixIn();

    // The sheet's distances run over twice the spread; here in shares of the font size.
    double range = 2 * font.spread / font.size;
    double softness = softnessOf(style, fontSize, range);
    // Painted first so that it lies below the letters. The brush is passed by value, so the
    // effect's settings don't reach the letters.
    if (style.effect != TextStyle::Effect::None)
        paintEffect(brush, style, fontSize, range, softness, corners);
    brush.look.edge = byteOf(0.5);
    brush.look.softness = byteOf(softness);
    brush.look.outerAlpha = 255;
    paint(brush, corners);
}

// Half the width of a letter's soft edge, as a share of the distances. A softness of one unit is one pixel at
// any scale; only what goes beyond that grows with the text.
double Renderer::softnessOf(const TextStyle& style, double fontSize, double range) const
{
    // The root of the determinant is the mean scale of the matrix: 2 for one that doubles both
    // sides.
    double pixelsPerUnit = std::sqrt(std::abs(state.matrix.determinant()));
    double pixels = 1 + std::max(0.0, style.softness * range * fontSize - 1) * pixelsPerUnit;
    // With range 0.25, size 20, scale 2 and style softness 0.4, pixels are 1 + (2 - 1) * 2 = 3 and
    // the result is 3 / 10 / 2 = 0.15. The lower limit keeps the byte at 1 or more; a scale of
    // zero divides to infinity and ends at 0.5.
    return std::clamp(pixels / (range * fontSize * pixelsPerUnit) / 2, 1.0 / 255, 0.5);
}

void Renderer::paintEffect(Brush brush, const TextStyle& style, double fontSize, double range,
                           double softness, std::span<const Corner> corners)
{
    bool isOutline = style.effect == TextStyle::Effect::Outline;
    bool isShadow = style.effect == TextStyle::Effect::DropShadow;
    // Capped so that the edge less its softness stays at 0 or above, where the distances end. With
    // range 0.25, softness 0.1 and a width or blur of 0.05, reach is 0.2: an outline's edge lies
    // at 0.3, a glow fades around 0.4 by 0.1 either way.
    double reach = std::min((isOutline ? style.width : style.blur) / range, 0.5 - softness);
    // An outline is full up to its end; glow and shadow fade from the letter's edge on.
    brush.look.edge = byteOf(isOutline ? 0.5 - reach : 0.5 - reach / 2);
    brush.look.softness = byteOf(isOutline ? softness : std::max(softness, reach / 2));
    // The corners' alpha below already holds outerAlphaStart, so only the ratio goes here: 0.8 to
    // 0.4 gives 0.5. An end above the start is clamped to 1.
    brush.look.outerAlpha =
        byteOf(style.outerAlphaStart > 0 ? style.outerAlphaEnd / style.outerAlphaStart : 1);

    // A copy, because the caller still paints the letters with the original corners.
    std::vector<Corner> below(corners.begin(), corners.end());
    for (Corner& corner : below) {
        // Offsets are shares of the font size, added before the matrix, so a shadow turns and
        // scales with its text.
        corner.x += static_cast<float>(isShadow ? style.offsetX * fontSize : 0);
        corner.y += static_cast<float>(isShadow ? style.offsetY * fontSize : 0);
        corner.color = static_cast<uint32_t>(style.color);
        corner.alpha *= static_cast<float>(style.alpha * style.outerAlphaStart);
    }
    paint(brush, below);
}

void Renderer::paint(const Brush& brush, std::span<const Corner> corners)
{
    bool isTrimmed = brush.texture && brush.texture->isTrimmed();
    // One to three corners left over at the end are ignored.
    for (size_t i = 0; i + 4 <= corners.size(); i += 4) {
        if (!isTrimmed) {
            add(brush, corners.subspan(i).first<4>());
            continue;
        }
        std::array<Corner, 4> quad;
        std::copy_n(&corners[i], 4, quad.begin());
        if (cutToRegion(quad, *brush.texture))
            add(brush, quad);
    }
}

void Renderer::add(const Brush& brush, std::span<const Corner, 4> corners)
{
    const Matrix& m = state.matrix;
    auto a = static_cast<float>(m.a), b = static_cast<float>(m.b), c = static_cast<float>(m.c),
         d = static_cast<float>(m.d), tx = static_cast<float>(m.tx), ty = static_cast<float>(m.ty);
    float x[4], y[4];
    for (size_t i = 0; i < 4; ++i) {
        x[i] = a * corners[i].x + c * corners[i].y + tx;
        y[i] = b * corners[i].x + d * corners[i].y + ty;
    }
    // A quad counts as outside only if all four corners lie beyond the same edge; one that merely
    // touches the edge is kept.
    auto isBefore = [](const float(&places)[4], float start) {
        return places[0] < start && places[1] < start && places[2] < start && places[3] < start;
    };
    auto isBehind = [](const float(&places)[4], float end) {
        return places[0] > end && places[1] > end && places[2] > end && places[3] > end;
    };
    if (isBefore(x, 0) || isBefore(y, 0) || isBehind(x, target->width) || isBehind(y, target->height))
        return;

    if (target->clip) {
        // The clip is compared in the target's space, so the copy carries transformed positions
        // with the old texture places and colours.
        std::array<Corner, 4> placed;
        for (size_t i = 0; i < 4; ++i) {
            placed[i] = corners[i];
            placed[i].x = x[i];
            placed[i].y = y[i];
        }
        if (!target->clip->contains(placed))
            return addClipped(brush, placed);
    }

    auto opacity = static_cast<float>(state.alpha);
    uint32_t color = 0;
    Vertex vertex[4];
    for (size_t i = 0; i < 4; ++i) {
        const Corner& corner = corners[i];
        // Neighbouring corners mostly share a colour, so it is worked out again only on a change.
        // Testing i == 0 first keeps the index from going below zero.
        if (i == 0 || corner.color != corners[i - 1].color || corner.alpha != corners[i - 1].alpha)
            color = premultiplied(corner.color, corner.alpha * opacity, brush.covers);
        vertex[i] = brush.vertex(x[i], y[i], corner, color);
    }
    target->list.add(vertex[0], vertex[1], vertex[2], vertex[3]);
}

// The corners are already in the target's space, so the matrix must not be applied again.
void Renderer::addClipped(const Brush& brush, std::span<const Corner, 4> placed)
{
    clipped.clear();
    target->clip->cut(placed, clipped);
    auto opacity = static_cast<float>(state.alpha);
    for (const Polygon& figure : clipped) {
        // A fan of quads; the last one may be a triangle.
        for (size_t i = 1; i + 1 < figure.size(); i += 2) {
            // Five corners give the quads 0, 1, 3, 2 and 0, 3, 4, 4, the second being a triangle.
            // The far corner comes last, as in other quads. Figures of fewer than three corners
            // draw nothing.
            const Corner* corners[] = {&figure[0], &figure[i], &figure[std::min(i + 2, figure.size() - 1)],
                                       &figure[i + 1]};
            Vertex vertex[4];
            for (size_t j = 0; j < 4; ++j) {
                const Corner& corner = *corners[j];
                uint32_t color = premultiplied(corner.color, corner.alpha * opacity, brush.covers);
                vertex[j] = brush.vertex(corner.x, corner.y, corner, color);
            }
            target->list.add(vertex[0], vertex[1], vertex[2], vertex[3]);
        }
    }
}

}
