#include "platform/controls/TextInput.h"
#include "platform/display/Fonts.h"
#include "platform/display/Touch.h"
#include "platform/runtime/NativeEvents.h"
#include "platform/runtime/NativeStage.h"
#include "tests/kit/FixedFont.h"
#include "tests/kit/ScreenTest.h"

#include <gmock/gmock.h>

using namespace quenbrook;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class TextInputTest : public ScreenTest {
protected:
    TextInputTest()
    {
        Fonts::add(fixedFont());
        input = addInput("name", 0);
    }

    Ref<TextInput> addInput(std::string name, double y)
    {
        auto added = make<TextInput>();
        added->setName(std::move(name));
        added->setSize(100, 20);
        added->setY(y);
        TextFormat format;
        format.size = 10;
        format.horizontalAlign = HorizontalAlign::Left;
        added->setEditor(format);
        for (const char* type : {TextInput::ENTER, TextInput::FOCUS_IN, TextInput::FOCUS_OUT})
            added->addEventListener(type, Callback([this, object = added.get()](Event& event) {
                                        log.push_back(object->name() + " " + event.type + " " +
                                                      object->text());
                                    }));
        return stage().addChild(added);
    }

    void type(std::string text)
    {
        runtime->nativeStage().enterText(std::move(text));
        step();
    }
    void press(int keyCode)
    {
        runtime->nativeStage().pressKey(keyCode);
        step();
    }
    std::vector<std::string> takeLog() { return std::exchange(log, {}); }

    Ref<TextInput> input;
    std::vector<std::string> log;
};

TEST_F(TextInputTest, ATouchElsewhereTakesTheFocusBeforeItIsHeard)
{
    auto find = addQuad("find", {200, 0, 50, 50});
    find->addEventListener(TouchEvent::TOUCH, Callback([&] { log.push_back("find pressed"); }));
    auto other = addInput("other", 100);
    input->setAlpha(0);
    fingers.press(*input);
    fingers.release();
    step();
    type("Ann");
    EXPECT_TRUE(input->hasFocus());
    fingers.press(*find);
    step();
    EXPECT_THAT(takeLog(), ElementsAre("name focusIn ", "name focusOut Ann", "find pressed"));
    type("lost");
    EXPECT_EQ(input->text(), "Ann");

    input->setFocus();
    fingers.press(*other, 2);
    step();
    EXPECT_THAT(takeLog(), ElementsAre("name focusIn Ann", "name focusOut Ann", "other focusIn "));

    // Who loses it may hand it on; each one that got it still hears its end.
    auto third = addInput("third", 200);
    other->addEventListener(TextInput::FOCUS_OUT, Callback([&] { third->setFocus(); }));
    input->setFocus();
    third->clearFocus();
    EXPECT_THAT(takeLog(), ElementsAre("other focusOut ", "third focusIn ", "third focusOut "));
}

TEST_F(TextInputTest, EveryFocusEndsOnce)
{
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"cleared", [&] { input->clearFocus(); }},
        {"back key", [&] { press(KeyCode::BACK); }},
        {"deactivated",
         [&] {
             input->once(TextInput::DEACTIVATE, Callback([&] { input->clearFocus(); }));
             runtime->nativeStage().deactivate();
             step();
             runtime->nativeStage().activate();
             step();
         }},
        {"hidden with its window", [&] { input->removeFromParent(); }},
        {"disposed", [&] { input->dispose(); }},
    };
    input->setText("x");
    for (const auto& [name, end] : ends) {
        SCOPED_TRACE(name);
        stage().addChild(input);
        input->setFocus();
        input->setFocus();
        end();
        EXPECT_THAT(takeLog(), ElementsAre("name focusIn x", "name focusOut x"));
        EXPECT_FALSE(input->hasFocus());
    }
}

TEST_F(TextInputTest, TypingKeepsItsLimits)
{
    int changes = 0;
    bool gameHeard = false;
    stage().addEventListener(KeyboardEvent::KEY_DOWN, Callback([&] { gameHeard = true; }));
    input->addEventListener(TextInput::CHANGE, Callback([&] { ++changes; }));
    input->setMaxChars(4);
    input->setRestrict("A-Za-z0-9 ");
    // A hint may be longer than what can be typed.
    input->setText("Enter the code");
    input->once(TextInput::FOCUS_IN, Callback([&] { input->setText(""); }));
    input->setFocus();
    type("a-b");
    type("ü7\n");
    type("cd");
    EXPECT_EQ(input->text(), "ab7c");
    press(KeyCode::LEFT);
    press(KeyCode::BACKSPACE);
    press(KeyCode::HOME);
    press(KeyCode::DELETE_KEY);
    type("Z");
    EXPECT_EQ(input->text(), "Zbc");
    press(KeyCode::ENTER);
    EXPECT_THAT(takeLog(), ElementsAre("name focusIn Enter the code", "name enter Zbc"));
    EXPECT_EQ(changes, 8);
    EXPECT_FALSE(gameHeard);

    input->setRestrict("");
    input->setText("");
    type("жü€🙂x");
    press(KeyCode::BACKSPACE);
    EXPECT_EQ(input->text(), "жü€");
}

TEST_F(TextInputTest, TheCaretStaysInViewAndFollowsTouches)
{
    input->setPaddings(0, 0, 0, 10);
    fingers.press(*input);
    step();
    type("a text that is far too long");
    auto caret = [&] {
        auto* window = static_cast<Sprite*>(input->getChildAt(0));
        return window->getChildAt(1)->getBounds(input.get());
    };
    EXPECT_NEAR(caret().right(), 100, 0.1);
    press(KeyCode::HOME);
    EXPECT_NEAR(caret().x, 10, 0.1);
    fingers.press({42, 10}, 2);
    step();
    EXPECT_NEAR(caret().x, 40, 0.1);

    TextFormat format;
    format.size = 10;
    format.horizontalAlign = HorizontalAlign::Left;
    format.verticalAlign = VerticalAlign::Top;
    input->setEditor(format, true);
    input->setText("");
    type("one\n");
    EXPECT_NEAR(caret().x, 10, 0.1);
    EXPECT_NEAR(caret().bottom(), 18, 0.1) << "the second line is seen whole";
    type("two\n\nthree");
    press(KeyCode::UP);
    press(KeyCode::UP);
    type("!");
    EXPECT_EQ(input->text(), "one\n!two\n\nthree");
}

}
