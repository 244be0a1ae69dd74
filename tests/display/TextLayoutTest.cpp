#include "platform/display/TextLayout.h"
#include "platform/display/BitmapFont.h"
#include "tests/kit/FixedFont.h"

#include <gtest/gtest.h>

#include <limits>

using namespace quenbrook;

namespace {

constexpr double ENDLESS = std::numeric_limits<double>::infinity();

// What stands on each line, with "/" between lines. Spaces show where they were kept.
std::string linesOf(const TextLayout& layout)
{
    // A change of height is taken for a new line, so this suits text of one size: mixed sizes
    // differ in height within a line. Empty lines leave no trace.
    std::string text;
    double y = -1;
    for (const TextLayout::Letter& letter : layout.letters()) {
        if (!text.empty() && letter.place.y != y)
            text += '/';
        y = letter.place.y;
        text += static_cast<char>(letter.glyph->code);
    }
    return text;
}

TextFormat format(double size, HorizontalAlign horizontal = HorizontalAlign::Left,
                  VerticalAlign vertical = VerticalAlign::Top)
{
    TextFormat result;
    result.size = size;
    result.horizontalAlign = horizontal;
    result.verticalAlign = vertical;
    return result;
}

}

TEST(TextLayout, BreaksDropsAndShrinks)
{
    struct Case {
        std::string text;
        TextBox box;
        std::string lines;
        double size = 10;
    };
    // "-35 %" holds together at its space, so five characters share 40 and get size 8. Lines that
    // would end below the box are left out, as 3 x 12 is more than 30, but the first one stays
    // even in a height of 4. Shrinking stops at 3, and then a long word may break. The last line
    // need not fit with its full height: at size 6 two lines take 14.4 and still pass in 14. One
    // literal is in two pieces because "cd" would be read as more hex digits.
    const Case cases[] = {
        {"ab cd ef", {50, 100}, "ab cd/ef"},
        {"ab  cd", {45, 100}, "ab/cd"},
        {"ab\r\ncd\ref\n", {100, 100}, "ab/cd/ef"},
        {"ab\xC2\xA0"
         "cd",
         {35, 100},
         "ab/cd"},
        // A French mark stays with its word.
        {"ab cd ! ef", {55, 100}, "ab/cd !/ef"},
        {"-35 %", {40, 100, true, true}, "-35 %", 8},
        {"abcdef", {30, 100}, "abc/def"},
        {"abcdef", {5, 100}, ""},
        {"ab cd\nef", {30, 100, false}, "ab /ef"},
        {"ab cd ef", {20, 30}, "ab/cd"},
        {"ab", {100, 4}, "ab"},
        // Shrinking: by the width without wrapping, by a long word, by the height, and at its end.
        {"abcd", {30, 100, false, true}, "abcd", 7},
        {"ab cdef", {30, 100, true, true}, "ab/cdef", 7},
        {"ab\ncd", {30, 14, true, true}, "ab/cd", 6},
        {"ab", {100, 8, true, true}, "ab", 8},
        {"ab cd", {100, 100, true, true}, "ab cd", 10},
        {"abcdef", {9, 100, true, true}, "abc/def", 3},
    };
    auto font = fixedFont();
    for (const Case& c : cases) {
        TextLayout layout(*font, format(10), plainCharacters(c.text, 0), c.box);
        EXPECT_EQ(linesOf(layout), c.lines) << c.text << " in " << c.box.width << " x " << c.box.height;
        EXPECT_EQ(layout.size(), c.size) << c.text << " in " << c.box.width << " x " << c.box.height;
    }
}

TEST(TextLayout, BoxOfItsOwnMeasureFits)
{
    auto font = fixedFont();
    font->padding = 2;
    for (double size : {7.3, 11.0, 29.99}) {
        for (const char* text : {"PLAY", "two\nlines", "iii"}) {
            auto characters = plainCharacters(text, 0);
            TextLayout natural(*font, format(size), characters, {ENDLESS, ENDLESS});
            // Rounding to twentieths can make the box a little smaller than the text: 119.96
            // becomes 119.95. The layout has to bear that, or text would shrink or wrap in the
            // very box made for it.
            double width = std::round(natural.bounds().width * 20) / 20;
            double height = std::round(natural.bounds().height * 20) / 20;
            TextLayout boxed(*font, format(size), characters, {width, height, true, true});
            EXPECT_EQ(boxed.size(), size) << text;
            EXPECT_EQ(linesOf(boxed), linesOf(natural)) << text;
        }
    }
}

TEST(TextLayout, AlignsLinesInTheBox)
{
    auto font = fixedFont();
    auto text = plainCharacters("abc\nd", 0);
    // The lines are 60 and 20 wide, so they start at 40 and 80. Together they are 48 high, which
    // leaves 26 above them.
    TextLayout layout(*font, format(20, HorizontalAlign::Right, VerticalAlign::Center), text, {100, 100});
    ASSERT_EQ(layout.letters().size(), 4u);
    EXPECT_EQ(layout.letters()[0].place, (Point{40, 26}));
    EXPECT_EQ(layout.letters()[3].place, (Point{80, 50}));
    EXPECT_EQ(layout.bounds(), (Rectangle{40, 26, 60, 48}));
}

TEST(TextLayout, KerningSpacingAndLeading)
{
    auto font = fixedFont();
    Glyph v = *font->glyph('V');
    // The pair is kept with its second letter, under the code of the first. In "AV" the V stands
    // at 10 + 1 - 3 = 8.
    v.kerning['A'] = -3;
    font->addGlyph(v);
    TextFormat look = format(10);
    look.letterSpacing = 1;
    look.leading = 5;
    TextLayout kerned(*font, look, plainCharacters("AV\nA", 0), {100, 100});
    EXPECT_EQ(kerned.letters()[1].place.x, 8);
    EXPECT_EQ(kerned.letters()[2].place.y, 17);
    look.kerning = false;
    EXPECT_EQ(TextLayout(*font, look, plainCharacters("AV", 0), {100, 100}).letters()[1].place.x, 11);
}

TEST(TextLayout, MissingLettersAreReplacedOrLeftOut)
{
    auto font = fixedFont("x");
    EXPECT_EQ(linesOf(TextLayout(*font, format(10), plainCharacters("axb€", 0), {100, 100})), "ab");
    // A glyph with code 0 stands in for letters the font lacks, so x and the euro sign get a frame
    // each.
    Glyph frame = *font->glyph('a');
    frame.code = 0;
    font->addGlyph(frame);
    // A joiner and an accent show nothing by themselves.
    const auto letters = plainCharacters("axb€\xE2\x80\x8D\xCC\x81", 0);
    EXPECT_EQ(TextLayout(*font, format(10), letters, {100, 100}).letters().size(), 4u);
}

TEST(TextLayout, Markup)
{
    auto shown = [](std::string_view text) {
        std::string result;
        for (const TextCharacter& character : markedCharacters(text, 0, 10))
            result += static_cast<char>(character.code);
        return result;
    };
    EXPECT_EQ(shown("a<br>b<BR/>c"), "a\nb\nc");
    EXPECT_EQ(shown("<3 <b>x</b> </font> a > b <font"), "<3 <b>x</b> </font> a > b <font");

    // A size in the markup becomes a factor of the base size, 20 / 10 = 2. The inner tag sets no
    // colour and keeps the one around it.
    auto text = markedCharacters("a<font color='#AFEBFF'>b<font size=\"20\">c</font>d</font>e", 7, 10);
    const std::pair<int, double> looks[] = {{7, 1}, {0xAFEBFF, 1}, {0xAFEBFF, 2}, {0xAFEBFF, 1}, {7, 1}};
    ASSERT_EQ(text.size(), 5u);
    for (size_t i = 0; i < text.size(); ++i)
        EXPECT_EQ(std::pair(text[i].color, text[i].scale), looks[i]) << i;

    // Small letters stand on the foot line of the large one, and the line is as high as that.
    auto font = fixedFont();
    // The foot line is 8 down at size 10 and 16 down at size 20, so the small letter is lowered by
    // 8.
    TextLayout layout(*font, format(10), markedCharacters("a<font size='20'>b</font><br>c", 0, 10),
                      {100, 100});
    EXPECT_EQ(layout.letters()[0].place, (Point{0, 8}));
    EXPECT_EQ(layout.letters()[1].place, (Point{10, 0}));
    EXPECT_EQ(layout.letters()[2].place, (Point{0, 24}));
}
