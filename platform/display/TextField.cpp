/*
 * Keeps a text with its box and format and lays it out when a measure or a drawing first needs it.
 * Changes that move letters go through invalidate, which drops the cached Setting; style and pixel
 * snapping only mark the field as changed. setting() rebuilds the cache when it is gone or the
 * fonts' version has moved on, and measuring and rendering both read from it.
 */
#include "platform/display/TextField.h"

#include "platform/base/Run.h"
#include "platform/base/Text.h"
#include "platform/display/Fonts.h"
#include "platform/display/Painter.h"
#include "platform/display/TextLayout.h"

#include <cmath>
#include <limits>

namespace quenbrook {

// A laid-out text with the quads that draw it.
struct TextField::Setting {
    // Keeps the font alive as long as the layout, whose letters hold plain pointers to its glyphs.
    Ref<const BitmapFont> font;
    uint32_t fontsVersion;
    TextLayout layout;
    std::vector<Corner> corners;
};

namespace {

constexpr double ENDLESS = std::numeric_limits<double>::infinity();

void addCorners(std::vector<Corner>& corners, const TextLayout::Letter& letter, double spread)
{
    const Glyph& glyph = *letter.glyph;
    // A glyph without a picture, such as a space, has had its room in the layout but needs no
    // quad.
    if (glyph.picture.isEmpty())
        return;
    // Distances reach beyond the letter, so the quad grows on each side: a spread of 4 at scale
    // 0.5 adds 2.
    double margin = spread * letter.scale;
    auto left = static_cast<float>(letter.place.x - margin);
    auto top = static_cast<float>(letter.place.y - margin);
    auto right = static_cast<float>(letter.place.x + glyph.width * letter.scale + margin);
    auto bottom = static_cast<float>(letter.place.y + glyph.height * letter.scale + margin);
    auto u = static_cast<float>(glyph.picture.x), endU = static_cast<float>(glyph.picture.right());
    auto v = static_cast<float>(glyph.picture.y), endV = static_cast<float>(glyph.picture.bottom());
    auto color = static_cast<uint32_t>(letter.color);
    corners.push_back({left, top, u, v, color});
    corners.push_back({right, top, endU, v, color});
    corners.push_back({left, bottom, u, endV, color});
    corners.push_back({right, bottom, endU, endV, color});
}

}

TextField::TextField(double width, double height, std::string text, TextFormat format)
    : content(std::move(text)), look(std::move(format)), box{width, height}
{
}

TextField::~TextField() = default;

void TextField::setText(std::string text)
{
    if (text == content)
        return;
    content = std::move(text);
    invalidate();
}

void TextField::setFormat(TextFormat format)
{
    if (format == look)
        return;
    look = std::move(format);
    invalidate();
}

void TextField::setStyle(std::optional<TextStyle> style)
{
    distanceStyle = style;
    markChanged();
}

void TextField::setAutoScale(bool value)
{
    shrinks = value;
    invalidate();
}

void TextField::setWordWrap(bool value)
{
    wraps = value;
    invalidate();
}

void TextField::setAutoSize(AutoSize value)
{
    growing = value;
    invalidate();
}

void TextField::setMarkup(bool value)
{
    readsMarkup = value;
    invalidate();
}

void TextField::setPixelSnapping(bool value)
{
    snaps = value;
    markChanged();
}

void TextField::setWidth(double value)
{
    if (!std::isfinite(value))
        return logLine("A text's width is no number");
    // The box is in the field's own space: a width of 200 at scale 2 makes a box of 100. A scale
    // of zero can't be divided by, and a mirrored one would give a negative box.
    box.x = std::abs(scaleX() == 0 ? value : value / scaleX());
    invalidate();
}

void TextField::setHeight(double value)
{
    if (!std::isfinite(value))
        return logLine("A text's height is no number");
    box.y = std::abs(scaleY() == 0 ? value : value / scaleY());
    invalidate();
}

void TextField::invalidate()
{
    laidOut.reset();
    markChanged();
}

const TextField::Setting& TextField::setting() const
{
    // The reference returned here is valid only until the next invalidate or change of fonts.
    if (laidOut && laidOut->fontsVersion == Fonts::version())
        return *laidOut;

    Ref<const BitmapFont> font(Fonts::get(look.font));
    // An unknown font gets an empty one in its place, so nothing below has to test for null.
    if (!font)
        font = make<BitmapFont>();

    TextBox room{box.x, box.y, wraps, shrinks};
    // No letter passes an endless edge, so only line ends in the text itself break it.
    if (growing == AutoSize::Horizontal || growing == AutoSize::Both)
        room.width = ENDLESS;
    if (growing == AutoSize::Vertical || growing == AutoSize::Both)
        room.height = ENDLESS;
    if (growing == AutoSize::Vertical)
        room.wraps = true;

    auto characters =
        readsMarkup ? markedCharacters(content, look.color, look.size) : plainCharacters(content, look.color);
    TextLayout layout(*font, look, characters, room);
    std::vector<Corner> corners;
    for (const TextLayout::Letter& letter : layout.letters())
        addCorners(corners, letter, font->spread);
    laidOut.reset(new Setting{font, Fonts::version(), std::move(layout), std::move(corners)});
    return *laidOut;
}

Point TextField::boxSize() const
{
    if (growing == AutoSize::None)
        return box;
    // Only the growing sides come from the text. The stored box stays as it was and counts again
    // once auto size is off.
    const Rectangle& text = setting().layout.bounds();
    return {growing == AutoSize::Vertical ? box.x : text.width,
            growing == AutoSize::Horizontal ? box.y : text.height};
}

Rectangle TextField::textBounds() const
{
    return setting().layout.bounds();
}

double TextField::drawnSize() const
{
    return setting().layout.size();
}

const TextLayout& TextField::layout() const
{
    return setting().layout;
}

int TextField::lineCount() const
{
    return setting().layout.lineCount();
}

Rectangle TextField::getBounds(const DisplayObject* space) const
{
    Point size = boxSize();
    return getTransformationMatrix(space).apply(Rectangle{0, 0, size.x, size.y});
}

DisplayObject* TextField::hitTest(Point localPoint)
{
    if (!mayBeHit(localPoint))
        return nullptr;
    Point size = boxSize();
    // The whole box takes the touch, blank parts too, and children aren't asked.
    return Rectangle{0, 0, size.x, size.y}.contains(localPoint) ? this : nullptr;
}

void TextField::render(Painter& painter)
{
    const Setting& present = setting();
    if (!present.corners.empty()) {
        if (snaps)
            painter.snapToPixels();
        painter.glyphs(*present.font, drawnStyle(present), present.layout.size(), present.corners);
    }
    // Children are drawn after the text and so lie above it, also when the text is empty.
    Sprite::render(painter);
}

TextStyle TextField::drawnStyle(const Setting& present) const
{
    TextStyle style = distanceStyle.value_or(TextStyle());
    // This font gets an outline by itself, but only while no style was set.
    if (!distanceStyle && lower(present.font->name) == "stroke_digits")
        style.setOutline(0.1, 0x2A1238);
    // Zero counts as not set. At size 20 this gives 0.125. The size cancels out in the renderer,
    // where softness * range * fontSize is then 2.5 * range for any text.
    if (style.softness == 0)
        style.softness = 1 / (0.4 * present.layout.size());
    return style;
}

}
