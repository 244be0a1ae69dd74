/*
 * The pieces an overlay is built from: a picture decoded later, a label on a background, a button
 * and a scrolling text area. Constructors just store what they are given, and the children are
 * made in onMade(), so methods that touch them need that to have run. The text area keeps its text
 * as lines and hands its field a stretch from firstLine on; each change of text or position ends
 * in showLines().
 */
#include "platform/display/OverlayItems.h"

#include "platform/display/Image.h"
#include "platform/display/PictureDecoder.h"

#include <algorithm>
#include <cmath>

namespace quenbrook {

namespace {

// Between a text and the edge of its background, as a share of the text's size.
constexpr double MARGIN = 0.4;

constexpr int BUTTON_COLOR = 0x3478C6, PRESSED_BUTTON_COLOR = 0x1F4F87;

}

void OverlayPicture::load(Bytes file)
{
    // Each load takes a new number and unload() uses one up as well, so a late result is dropped.
    // If load 2 starts before load 1 is decoded, the first finds 1 against 2 and is ignored.
    int load = ++loads;
    PictureDecoder::decodeLater(std::move(file),
                                Callback(this, [this, load](std::optional<Picture>& picture) {
                                    if (load == loads)
                                        onDecoded(picture);
                                }));
}

void OverlayPicture::onDecoded(std::optional<Picture>& picture)
{
    // A picture that can't be decoded leaves the former one in place.
    if (!picture)
        return dispatchEventWith(IO_ERROR);
    auto texture = Texture::fromPixels(std::move(picture->pixels));
    if (image)
        image->removeFromParent(true);
    image = addChild(make<Image>(texture));
    dispatchEventWith(COMPLETE);
}

void OverlayPicture::unload()
{
    ++loads;
    if (image)
        image->removeFromParent(true);
    image = nullptr;
}

OverlayLabel::OverlayLabel(std::string text, double size, int color, int backgroundColor)
    : firstText(std::move(text)), backgroundColor(backgroundColor)
{
    format.size = size;
    format.color = color;
}

void OverlayLabel::onMade()
{
    Sprite::onMade();
    background = addChild(make<Quad>(1, 1, backgroundColor));
    field = addChild(make<TextField>(0, 0, "", format));
    field->setAutoSize(AutoSize::Both);
    field->moveTo({format.size * MARGIN, 0});
    setText(std::move(firstText));
}

void OverlayLabel::setText(std::string text)
{
    field->setText(std::move(text));
    // The field's x is the left margin, so twice that leaves the same on the right: a size of 20
    // gives 8 on each side.
    background->setWidth(field->width() + 2 * field->x());
    background->setHeight(field->height());
}

OverlayButton::OverlayButton(double width, double height, std::string text, Callback<> onClick)
    : size(width, height), text(std::move(text)), onClick(std::move(onClick))
{
}

void OverlayButton::onMade()
{
    OverlayControl::onMade();
    face = addChild(make<Quad>(size.x, size.y, BUTTON_COLOR));
    TextFormat format;
    format.size = size.y / 2;
    format.color = 0xFFFFFF;
    addChild(make<TextField>(size.x, size.y, text, format))->setAutoScale(true);
}

void OverlayButton::onPress(Point)
{
    face->setColor(PRESSED_BUTTON_COLOR);
}

void OverlayButton::onRelease(Point point)
{
    // The colour goes back wherever the pointer is released, but only a release inside the button
    // is a click.
    face->setColor(BUTTON_COLOR);
    if (Rectangle{0, 0, size.x, size.y}.contains(point))
        onClick();
}

OverlayTextArea::OverlayTextArea(double width, double height, double textSize) : size(width, height)
{
    format.size = textSize;
    format.horizontalAlign = HorizontalAlign::Left;
    format.verticalAlign = VerticalAlign::Top;
}

void OverlayTextArea::onMade()
{
    OverlayControl::onMade();
    addChild(make<Quad>(size.x, size.y, 0xFFFFFF));
    double margin = format.size * MARGIN;
    field = addChild(make<TextField>(size.x - 2 * margin, size.y - 2 * margin, "", format));
    field->moveTo({margin, margin});
}

void OverlayTextArea::setText(std::string_view text)
{
    // One empty line remains even for an empty text, since append() continues the last line.
    lines = {""};
    firstLine = 0;
    append(text);
}

void OverlayTextArea::append(std::string_view text)
{
    while (true) {
        size_t end = text.find('\n');
        // Text goes on in the last line until a line break opens a new one. "a\nb" followed by
        // "c\n" gives the lines "a", "bc" and an empty one. firstLine is left alone, so the view
        // stays where it is.
        lines.back() += text.substr(0, end);
        if (end == text.npos)
            break;
        lines.emplace_back();
        text.remove_prefix(end + 1);
    }
    showLines();
}

void OverlayTextArea::scrollToEnd()
{
    setScrollPosition(maxScrollPosition());
}

void OverlayTextArea::setScrollPosition(int line)
{
    firstLine = std::clamp(line, 0, maxScrollPosition());
    showLines();
}

// From the end backwards until the view is full: long lines take several rows.
int OverlayTextArea::maxScrollPosition()
{
    auto measure = make<TextField>(field->width(), 0, "", format);
    measure->setAutoSize(AutoSize::Vertical);
    double height = 0;
    auto line = static_cast<int>(lines.size());
    while (line > 0) {
        const std::string& text = lines[static_cast<size_t>(line - 1)];
        measure->setText(text.empty() ? " " : text);
        height += measure->height();
        if (height > field->height())
            break;
        --line;
    }
    // When the last line alone is higher than the view, the loop stops at once, and this keeps the
    // result on that line instead of behind it.
    return std::min(line, static_cast<int>(lines.size()) - 1);
}

void OverlayTextArea::showLines()
{
    // No line is lower than half the size of its letters.
    auto rows = static_cast<size_t>(size.y / format.size * 2) + 1;
    std::string text;
    for (size_t line = static_cast<size_t>(firstLine); line < lines.size() && rows-- > 0; ++line)
        text += lines[line] + "\n";
    field->setText(std::move(text));
}

void OverlayTextArea::onPress(Point point)
{
    pressedAt = point.y;
    pressedLine = firstLine;
}

void OverlayTextArea::onDrag(Point point)
{
    // Counted from the press and not from the last move, so rounding doesn't add up. With letters
    // of 10, a drag from 100 up to 70 shows the text three lines further on.
    setScrollPosition(pressedLine + static_cast<int>(std::lround((pressedAt - point.y) / format.size)));
}

void OverlayTextArea::onWheel(double towardsBeginning)
{
    setScrollPosition(firstLine - static_cast<int>(std::lround(towardsBeginning)));
}

}
