#include "platform/display/TextField.h"
#include "platform/base/Run.h"
#include "platform/data/Xml.h"
#include "platform/display/Fonts.h"
#include "tests/kit/FixedFont.h"
#include "tests/kit/RecordingPainter.h"

#include <gtest/gtest.h>

using namespace quenbrook;

namespace {

struct TextFieldTest : testing::Test {
    TextFieldTest()
    {
        run.onLogLine = [this](const std::string& line) { log.push_back(line); };
        // The first font added also serves fields that ask for a font nobody has.
        Fonts::add(fixedFont());
        format.size = 10;
    }

    RunScope run;
    std::vector<std::string> log;
    TextFormat format;
};

}

TEST_F(TextFieldTest, TakesTheSizeOfItsText)
{
    // The five characters need 50 in one line. A width held at 30 breaks them into two lines, 24
    // high; a free width grows to 50 and leaves one line of 12.
    struct Case {
        AutoSize autoSize;
        double width, height;
        int lines;
    };
    // "ab cd" in a box of 30 x 50.
    for (const Case& c : {Case{AutoSize::None, 30, 50, 2}, Case{AutoSize::Horizontal, 50, 50, 1},
                          Case{AutoSize::Vertical, 30, 24, 2}, Case{AutoSize::Both, 50, 12, 1}}) {
        auto field = make<TextField>(30, 50, "ab cd", format);
        field->setX(7);
        field->setAutoSize(c.autoSize);
        EXPECT_EQ(std::tuple(field->width(), field->height(), field->lineCount(), field->x()),
                  std::tuple(c.width, c.height, c.lines, 7))
            << static_cast<int>(c.autoSize);
    }
}

TEST_F(TextFieldTest, MeasuresAtOnceAfterEachChange)
{
    auto field = make<TextField>(100, 100, "abc", format);
    field->setAutoSize(AutoSize::Both);
    EXPECT_EQ(field->width(), 30);
    field->setText("abcdef");
    EXPECT_EQ(field->width(), 60);
    field->editFormat([](TextFormat& f) { f.size = 20; });
    EXPECT_EQ(field->width(), 120);
    // A tooltip that is too wide wraps instead.
    field->setText("abc def");
    // At size 20 the seven characters need 140, so a width of 90 gives two lines of 24.
    field->setWidth(90);
    field->setAutoSize(AutoSize::Vertical);
    EXPECT_EQ(field->width(), 90);
    EXPECT_EQ(field->height(), 48);
    // The box of a scaled field is measured where its parent is.
    field->setScale(2);
    EXPECT_EQ(field->width(), 180);
    // 360 for the parent is 180 in the field's own units. The box grows and the scale stays, so
    // the 140 of text now fits in one line.
    field->setWidth(360);
    EXPECT_EQ(field->scaleX(), 2);
    EXPECT_EQ(field->lineCount(), 1);
    field->setWidth(std::nan(""));
    EXPECT_EQ(field->width(), 360);
}

TEST_F(TextFieldTest, ShrinksWithoutTouchingTheFormat)
{
    auto field = make<TextField>(27, 100, "abc", format);
    field->setAutoScale(true);
    // Without wrapping the three letters have to share 27, which gives 9 each.
    field->setWordWrap(false);
    EXPECT_EQ(field->drawnSize(), 9);
    EXPECT_EQ(field->format().size, 10);
    EXPECT_EQ(field->width(), 27);
}

TEST_F(TextFieldTest, MarkupOnlyWhenSwitchedOn)
{
    auto field = make<TextField>(500, 100, "a<br>b", format);
    EXPECT_EQ(field->lineCount(), 1);
    field->setMarkup(true);
    EXPECT_EQ(field->lineCount(), 2);
    EXPECT_EQ(field->text(), "a<br>b");
}

TEST_F(TextFieldTest, FindsFontsWhateverTheirCase)
{
    auto large = fixedFont();
    large->name = "Taha-Bold";
    // The same glyph measures now count for size 5, so at size 10 a letter is drawn twice as
    // large: 3 x 20 = 60.
    large->size = 5;
    Fonts::add(large);
    auto field = make<TextField>(500, 100, "abc", format);
    field->setAutoSize(AutoSize::Both);
    EXPECT_EQ(field->width(), 30) << "the first font";
    field->editFormat([](TextFormat& f) { f.font = "Taha-bold"; });
    EXPECT_EQ(field->width(), 60);
    EXPECT_TRUE(log.empty());
    // A font that comes later is found by fields that were asked before.
    field->editFormat([](TextFormat& f) { f.font = "later"; });
    EXPECT_EQ(field->width(), 30);
    large = fixedFont();
    large->name = "Later";
    large->size = 5;
    Fonts::add(large);
    EXPECT_EQ(field->width(), 60);
}

TEST_F(TextFieldTest, DrawsLettersWithTheirSpread)
{
    // The sign of the size is dropped, and asking for 40 from a font of 20 doubles its measures.
    // The spread is half the distance range.
    auto document = XmlElement::parse(R"(<font><info face="stroke_digits" size="-20"/>
        <common lineHeight="24" base="18" scaleW="100" scaleH="50"/><distanceField distanceRange="8"/>
        <chars><char id="49" x="10" y="5" width="18" height="28" xoffset="-3" yoffset="0" xadvance="12"/></chars>
        <kernings><kerning first="49" second="49" amount="-1"/></kernings></font>)");
    Ref<BitmapFont> font = Fonts::add(document, nullptr);
    ASSERT_TRUE(font);
    EXPECT_EQ(font->spread, 4);

    TextFormat digits;
    digits.font = "stroke_digits";
    digits.size = 40;
    digits.color = 0xFFCC00;
    digits.horizontalAlign = HorizontalAlign::Left;
    digits.verticalAlign = VerticalAlign::Top;
    auto field = make<TextField>(200, 100, "11", digits);
    RecordingPainter painter;
    field->render(painter);
    ASSERT_EQ(painter.corners.size(), 8u);
    // The first letter begins at -3 x 2 = -6 and ends at -6 + 18 x 2 = 30. Across the texture it
    // runs from 10 / 100 to 28 / 100.
    const Corner &first = painter.corners[0], &last = painter.corners[3];
    EXPECT_EQ(std::tuple(first.x, first.y, first.u, first.v, first.color),
              std::tuple(-6.f, 0.f, 0.1f, 0.1f, 0xFFCC00u));
    EXPECT_EQ(std::tuple(last.x, last.y, last.u, last.v), std::tuple(30.f, 56.f, 0.28f, 0.66f));
    // The second letter follows after (12 - 1) x 2 = 22, less the same 6.
    EXPECT_EQ(painter.corners[4].x, 16);

    // The score's digits have their outline without asking, until a field has a style of its own.
    EXPECT_EQ(painter.styles[0].effect, TextStyle::Effect::Outline);
    EXPECT_EQ(painter.styles[0].softness, 1 / 16.0);
    field->editStyle([](TextStyle& style) { style.setGlow(0.2, 0xFF0000); });
    field->render(painter);
    EXPECT_EQ(painter.styles[1].effect, TextStyle::Effect::Glow);
    EXPECT_EQ(painter.styles[1].softness, 1 / 16.0);
}
