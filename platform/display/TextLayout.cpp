/*
 * Finds the place of each letter of a text in its box. Typesetter breaks the text into lines at
 * one size, measuring in units of the font's native size. The constructor of TextLayout runs it,
 * again at smaller sizes if the box shrinks its text, then scales the lines to the box's units,
 * aligns them and stores letters, lines and extent.
 */
#include "platform/display/TextLayout.h"

#include "platform/display/BitmapFont.h"

#include <utf8proc.h>

#include <cmath>

namespace quenbrook {

namespace {

// In units of the box: a box that was given a rounded measure still holds its text.
constexpr double ROUNDING = 0.05;

constexpr char32_t LINE_FEED = 10;
constexpr char32_t CARRIAGE_RETURN = 13;
constexpr char32_t NO_BREAK_SPACE = 160;

bool endsLine(char32_t code)
{
    return code == LINE_FEED || code == CARRIAGE_RETURN;
}

bool isSpace(char32_t code)
{
    return code == ' ' || code == '\t';
}

// Accents by themselves, joiners, directions and the like.
bool isInvisible(char32_t code)
{
    switch (utf8proc_category(utf8proc_int32_t(code))) {
    case UTF8PROC_CATEGORY_CC:
    case UTF8PROC_CATEGORY_CF:
    case UTF8PROC_CATEGORY_MN:
    case UTF8PROC_CATEGORY_ME:
        return true;
    default:
        return false;
    }
}

// French sets a space before these, and no line begins with them.
bool belongsToWordBefore(char32_t code)
{
    return code == '!' || code == '?' || code == ':' || code == ';' || code == '%' || code == U'»';
}

// The share of the free room that goes before the text: with 30 units left over, centring puts 15
// there.
double share(HorizontalAlign align)
{
    return align == HorizontalAlign::Left ? 0 : align == HorizontalAlign::Center ? 0.5 : 1;
}

double share(VerticalAlign align)
{
    return align == VerticalAlign::Top ? 0 : align == VerticalAlign::Center ? 0.5 : 1;
}

// All measures in units of the font's native size.
struct SetLetter {
    // Both pointers lead into the font and the text given to the typesetter, which must outlive
    // the lines.
    const Glyph* glyph;
    const TextCharacter* character;
    double pen;

    double left() const { return pen + glyph->xOffset * character->scale; }
    double right() const
    {
        double advance = pen + glyph->xAdvance * character->scale;
        // A picture may reach beyond its advance: advance 10 and width 12 without offset give 12.
        // Letter spacing isn't included, so none follows the last letter of a line.
        return std::max(advance, left() + glyph->width * character->scale);
    }
};

struct SetLine {
    size_t firstCharacter = 0;
    std::vector<SetLetter> letters;
    double top = 0;
    double scale = 0;

    double width() const { return letters.empty() ? 0 : letters.back().right(); }
};

// Breaks a text into lines at one size.
class Typesetter {
public:
    Typesetter(const BitmapFont& font, const TextFormat& format, const std::vector<TextCharacter>& text,
               const TextBox& box)
        : font(font), format(format), text(text), box(box)
    {
    }

    // Whether the whole text fits. If it needn't, whatever has no room is left out.
    bool set(double size, bool mustFit);

    const std::vector<SetLine>& result() const { return lines; }
    double height() const;

private:
    bool fillLine(SetLine& line);
    bool endFullLine(SetLine& line, size_t lastSpace);
    void skipLineEnd();
    void dropSpacesAtEnd(SetLine& line) const;
    const Glyph* glyphOf(char32_t code) const;

    const BitmapFont& font;
    const TextFormat& format;
    const std::vector<TextCharacter>& text;
    const TextBox& box;

    std::vector<SetLine> lines;
    bool fitting = false;
    double roomWidth = 0;
    double roomHeight = 0;
    // Index of the next character to set. fillLine and its helpers move it on, and the next line
    // begins there.
    size_t next = 0;
};

bool Typesetter::set(double size, bool mustFit)
{
    // Native size 32 drawn at 16 gives 0.5, so a box 100 wide without padding has room for about
    // 200 native units.
    double unit = size / font.size;
    fitting = mustFit;
    roomWidth = (box.width - 2 * font.padding + ROUNDING) / unit;
    roomHeight = (box.height - 2 * font.padding + ROUNDING) / unit;
    lines.clear();
    next = 0;

    double top = 0;
    while (next < text.size()) {
        SetLine line;
        line.firstCharacter = next;
        if (!fillLine(line))
            return false;
        // A blank line keeps the height of normal text. Others start at 0, so that a line of only
        // small letters gets their scale.
        line.scale = line.letters.empty() ? 1 : 0;
        for (const SetLetter& letter : line.letters)
            line.scale = std::max(line.scale, letter.character->scale);

        // A first line that is too high shows nevertheless: better than none.
        bool passesBottom = top + font.size * line.scale > roomHeight;
        // The lines set so far stay in the result, which is what shows when the text needn't fit.
        if (passesBottom && (mustFit || !lines.empty()))
            return false;
        line.top = top;
        top += font.lineHeight * line.scale + format.leading;
        lines.push_back(std::move(line));
    }
    return true;
}

// False when nothing more can be set.
bool Typesetter::fillLine(SetLine& line)
{
    constexpr size_t NONE = std::string::npos;
    size_t lastSpace = NONE;
    double pen = 0;
    char32_t previous = 0;
    for (; next < text.size(); ++next) {
        const TextCharacter& character = text[next];
        char32_t code = character.code == NO_BREAK_SPACE ? U' ' : character.code;
        if (endsLine(code)) {
            dropSpacesAtEnd(line);
            skipLineEnd();
            return true;
        }
        const Glyph* glyph = glyphOf(code);
        // A character without glyph takes no room and leaves `previous` alone, so its neighbours
        // are kerned as a pair.
        if (!glyph)
            continue;

        if (format.kerning) {
            // The table belongs to the right-hand letter and is looked up by the code of the
            // left-hand one.
            auto kerning = glyph->kerning.find(previous);
            if (kerning != glyph->kerning.end())
                pen += kerning->second * character.scale;
        }
        SetLetter letter{glyph, &character, pen};
        bool passesEdge = letter.left() + glyph->width * character.scale > roomWidth;
        // A space doesn't end a line even beyond the edge; the next letter that has no room does.
        if (passesEdge && !isSpace(code))
            return endFullLine(line, lastSpace);

        line.letters.push_back(letter);
        pen += (glyph->xAdvance + format.letterSpacing) * character.scale;
        previous = code;
        // A line can break at this space, unless a mark that belongs to the word before follows,
        // as in "Oui !".
        if (isSpace(code) && !(next + 1 < text.size() && belongsToWordBefore(text[next + 1].code)))
            lastSpace = line.letters.size() - 1;
    }
    return true;
}

// `next` is the character that has no room.
bool Typesetter::endFullLine(SetLine& line, size_t lastSpace)
{
    // Without wrapping the rest of the line is passed over up to its line end. The cut line is
    // kept, unless the text must fit.
    if (!box.wraps) {
        while (next < text.size() && !endsLine(text[next].code))
            ++next;
        skipLineEnd();
        return !fitting;
    }

    // NONE is the largest size_t, so this also fails when the line has no space to break at.
    if (lastSpace < line.letters.size()) {
        SetLine untilSpace;
        untilSpace.firstCharacter = line.firstCharacter;
        untilSpace.letters.assign(line.letters.begin(), line.letters.begin() + static_cast<long>(lastSpace));
        dropSpacesAtEnd(untilSpace);
        if (!untilSpace.letters.empty()) {
            // Goes back to the character after the space. Letters and characters may differ in
            // number, so the index comes from the pointer: in "ab cd" with no room for d, the line
            // becomes "ab" and next is 3.
            next = static_cast<size_t>(line.letters[lastSpace].character - text.data()) + 1;
            line = std::move(untilSpace);
            return true;
        }
    }
    // A word too long for the line is broken before the letter without room. An empty line has to
    // give up, since `next` would stay put and set would loop forever.
    return !fitting && !line.letters.empty();
}

void Typesetter::skipLineEnd()
{
    if (next >= text.size())
        return;
    // A carriage return with a line feed is one line end, not two.
    bool isPair =
        text[next].code == CARRIAGE_RETURN && next + 1 < text.size() && text[next + 1].code == LINE_FEED;
    next += isPair ? 2 : 1;
}

void Typesetter::dropSpacesAtEnd(SetLine& line) const
{
    // Asks for the glyph's code, so a tab drawn with the space's glyph is dropped as well.
    while (!line.letters.empty() && isSpace(line.letters.back().glyph->code))
        line.letters.pop_back();
}

const Glyph* Typesetter::glyphOf(char32_t code) const
{
    const Glyph* glyph = font.glyph(code);
    if (!glyph && code == '\t')
        glyph = font.glyph(' ');
    // An invisible character without glyph is left out; others get the font's glyph for code 0, if
    // it has one.
    return glyph || isInvisible(code) ? glyph : font.glyph(0);
}

double Typesetter::height() const
{
    // Leading after the last line isn't counted, and that line is at least as high as the font's
    // size.
    return lines.empty() ? 0 : lines.back().top + std::max(font.lineHeight, font.size) * lines.back().scale;
}

}

TextLayout::TextLayout(const BitmapFont& font, const TextFormat& format,
                       const std::vector<TextCharacter>& text, const TextBox& box)
    : fittingSize(format.size)
{
    // Written as a negation so that a size that is no number is refused too.
    if (text.empty() || font.size <= 0 || !(format.size > 0))
        return;

    Typesetter setter(font, format, text, box);
    // The text must fit only while a smaller size is left to try. From 12 it goes to 11, 10 and so
    // on; at SMALLEST_SIZE whatever has room is taken.
    while (!setter.set(fittingSize, box.shrinks && fittingSize > SMALLEST_SIZE) && box.shrinks &&
           fittingSize > SMALLEST_SIZE)
        fittingSize = std::max(SMALLEST_SIZE, fittingSize - 1);

    double unit = fittingSize / font.size;
    double textWidth = 0;
    for (const SetLine& line : setter.result())
        textWidth = std::max(textWidth, line.width() * unit);
    double textHeight = setter.height() * unit;
    // An endless side takes the text's own measure, since aligning within infinity gives no usable
    // place.
    double roomWidth = std::isinf(box.width) ? textWidth : box.width - 2 * font.padding;
    double roomHeight = std::isinf(box.height) ? textHeight : box.height - 2 * font.padding;
    // Negative when the text is higher than its room: centred text then sticks out equally above
    // and below.
    double top = (roomHeight - textHeight) * share(format.verticalAlign);

    for (const SetLine& line : setter.result()) {
        double left = font.padding + (roomWidth - line.width() * unit) * share(format.horizontalAlign);
        placedLines.push_back({{left, font.padding + top + line.top * unit}, line.firstCharacter});
        for (const SetLetter& letter : line.letters) {
            // With a baseline of 24, a letter of scale 1 in a line of scale 2 moves down by 24.
            double scale = letter.character->scale;
            // Letters of different sizes stand on one foot line.
            double y = line.top + font.baseline * (line.scale - scale) + letter.glyph->yOffset * scale;
            Point place{left + letter.left() * unit, font.padding + top + y * unit};
            // Colour and index are stored by value, so the characters may go after this; the glyph
            // still needs its font.
            placed.push_back({letter.glyph, place, scale * unit, letter.character->color,
                              static_cast<size_t>(letter.character - text.data())});
        }
    }
    extent = {(roomWidth - textWidth) * share(format.horizontalAlign), top, textWidth + 2 * font.padding,
              textHeight + 2 * font.padding};
}

}
