/*
 * Checks typing into a layout's text, a text that writes itself, and a picture in place of the
 * pointer. The tests act through simulated fingers and the native stage and then let a frame pass
 * before they look. The first two share one field on the stage, which the fixture creates anew for
 * each test.
 */
#include "customDisplayObjects/Cursor.h"
#include "customDisplayObjects/CustomTextInput.h"
#include "customDisplayObjects/TypeWriter.h"
#include "tests/toolkit/ToolkitTest.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

class Typing : public ToolkitTest {
protected:
    Typing()
    {
        TextFormat format;
        format.size = 10;
        field = stage().addChild(make<TextField>(200, 20, "", format));
        field->moveTo({30, 40});
    }

    Ref<TextField> field;
};

TEST_F(Typing, TakesThePlaceOfTheLayoutsTextWhileItHasTheFocus)
{
    // Collects the callbacks in order, so the final "in out " proves that each came once and the
    // focus came first.
    std::string told;
    auto clear = [&told](CustomTextInput& input) {
        told += "in ";
        input.setText("");
    };
    Ref<CustomTextInput> input =
        make<CustomTextInput>(*field, false, Callback(clear), Callback([&told] { told += "out "; }));
    input->setText("your name");
    EXPECT_EQ(field->text(), "your name");
    // At rest the input lies unseen exactly over the field, which shows the words for it.
    EXPECT_EQ(input->getBounds(&stage()), field->getBounds(&stage()));
    EXPECT_EQ(input->alpha(), 0);

    // The press is aimed at the layout's field, yet the input takes the focus. The two swap their
    // alphas, so only one of them is visible at a time.
    fingers.press(*field);
    fingers.release();
    step();
    EXPECT_EQ(field->alpha(), 0);
    EXPECT_EQ(input->alpha(), 1);
    runtime->nativeStage().enterText("Ann");
    step();
    EXPECT_EQ(field->text(), "") << "it follows when the typing is over";
    // A press elsewhere takes the focus away, and only then does the field receive the typed text.
    fingers.press(Point{500, 500});
    step();
    EXPECT_EQ(field->text(), "Ann");
    EXPECT_EQ(field->alpha(), 1);
    EXPECT_EQ(input->alpha(), 0);
    EXPECT_EQ(told, "in out ");
}

TEST_F(Typing, ATextAppearsLetterByLetter)
{
    std::vector<std::string> shown;
    bool isOver = false;
    // The first letter takes two bytes in UTF-8, so a text cut by bytes would show half a letter.
    TypeWriter::run(field.get(), "ёlk", 0.1).then(Callback([&isOver] { isOver = true; }));
    // The moments add up to 0, 0.05, 0.15 and 0.25 seconds. With 0.1 seconds a letter the first
    // shows at once, the second from 0.1 and the third from 0.2.
    for (double moment : {0.0, 0.05, 0.1, 0.1}) {
        play(moment);
        shown.push_back(field->text());
    }
    EXPECT_THAT(shown, testing::ElementsAre("ё", "ё", "ёl", "ёlk"));
    step();
    EXPECT_TRUE(isOver);

    // More letters than frames: the time holds.
    TypeWriter::run(field.get(), std::string(101, 'x'));
    play(0.5);
    // The first letter and 50 more at 0.01 seconds each make 51. The tolerance of 2 allows for
    // frames that bring several letters.
    EXPECT_NEAR(double(field->text().size()), 51, 2);
    play(0.6);
    EXPECT_EQ(field->text().size(), 101u);

    int ended = 0;
    // An empty text or no field at all still has to report its end, or whoever waits would be
    // stuck. The empty text also wipes the field.
    TypeWriter::run(field.get(), "").then(Callback([&ended] { ++ended; }));
    TypeWriter::run(nullptr, "text").then(Callback([&ended] { ++ended; }));
    EXPECT_EQ(field->text(), "");
    step();
    EXPECT_EQ(ended, 2);

    TypeWriter::run(field.get(), "text", 0.1).then(Callback([&ended] { ++ended; }));
    field->dispose();
    play(0.4);
    EXPECT_EQ(ended, 3) << "who waits goes on without the field";
}

TEST_F(Typing, APictureFollowsThePointer)
{
    Ref<Quad> first = make<Quad>(10, 10), second = make<Quad>(10, 10);
    // The cursor owns its picture: showing another disposes the first, and hide disposes the last.
    Cursor::show(first);
    Cursor::show(second);
    EXPECT_TRUE(first->isDisposed());

    fingers.hover(Point{300, 200});
    step();
    EXPECT_EQ(second->x(), 300);
    // Added after the cursor and thus above it, so the cursor has to move to the top again when
    // the pointer returns.
    addQuad("later", {0, 0, 50, 50});
    fingers.leaveWindow();
    step();
    EXPECT_FALSE(second->parent()) << "outside the window";
    fingers.hover(Point{100, 100});
    step();
    EXPECT_EQ(stage().getChildIndex(second.get()), stage().numChildren() - 1);

    Cursor::hide();
    EXPECT_TRUE(second->isDisposed());
}

}
}
