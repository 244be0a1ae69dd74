/*
 * Checks how a Clip turns touches into callbacks, decides what is hit, and finds its members, and
 * how a ClipText fixes its fitted size. The fixture puts a clip at 100, 100 with two 20 by 20
 * quads and a gap of 20 between them, and each callback adds a word to a shared list. Tests drive
 * the simulated fingers and then call takeTold, which steps once so that pending input is handled,
 * and empties the list for the next round.
 */
#include "customDisplayObjects/Clip.h"
#include "customDisplayObjects/ClipText.h"
#include "tests/toolkit/ToolkitTest.h"

#include <gmock/gmock.h>

using namespace quenbrook;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class ClipTest : public ToolkitTest {
protected:
    ClipTest() : clip(stage().addChild(make<Clip>()))
    {
        clip->moveTo({100, 100});
        addQuad("left", {0, 0, 20, 20}, clip.get());
        addQuad("right", {40, 0, 20, 20}, clip.get());
        auto tell = [this](const char* what) { return Callback([this, what] { told.push_back(what); }); };
        clip->setOnOverCallback(tell("over"));
        clip->setOnDownCallback(tell("down"));
        clip->setOnOutCallback(tell("out"));
        clip->setOnClickCallback(tell("click"));
    }

    std::vector<std::string> takeTold()
    {
        step();
        return std::exchange(told, {});
    }

    Ref<Clip> clip;
    std::vector<std::string> told;
};

TEST_F(ClipTest, ATapRunsThroughTheCycle)
{
    // The point 110, 110 is 10, 10 inside the clip, on the left quad. Press and release come
    // without a step between them, and still the whole cycle is told, with "out" before "click".
    fingers.press({110, 110});
    fingers.release();
    EXPECT_THAT(takeTold(), ElementsAre("over", "down", "out", "click"));

    // Released elsewhere it clicks all the same.
    fingers.press({110, 110});
    fingers.moveTo({500, 500});
    fingers.release();
    EXPECT_THAT(takeTold(), ElementsAre("over", "down", "out", "click"));

    fingers.hover({110, 110});
    EXPECT_THAT(takeTold(), ElementsAre("over"));
    fingers.hover({500, 500});
    EXPECT_THAT(takeTold(), ElementsAre("out"));
}

TEST_F(ClipTest, ALongPressIsToldOnceAndClicksAsWell)
{
    clip->setOnLongClickCallback(Callback([this](Clip& pressed, const Touch* touch) {
        EXPECT_EQ(&pressed, clip.get());
        EXPECT_EQ(touch->globalX, 110);
        told.push_back("long");
    }));
    // The press lasts 2.5 s and "long" comes once, without taking the place of the click.
    fingers.press({110, 110});
    play(2.5);
    fingers.release();
    EXPECT_THAT(takeTold(), ElementsAre("over", "down", "long", "out", "click"));

    // Half a second is too short for a long press. The wait after the release brings the time
    // since the press to 1.5 s, and no "long" may come from it.
    fingers.press({110, 110});
    play(0.5);
    fingers.release();
    play(1);
    EXPECT_THAT(takeTold(), ElementsAre("over", "down", "out", "click"));
}

TEST_F(ClipTest, APressThatDisposesIsOver)
{
    fingers.press({110, 110});
    EXPECT_THAT(takeTold(), ElementsAre("over", "down"));
    // Disposing in the middle of a press closes it with "out" but without a click. The finger is
    // still down, so the later release must not tell anything more.
    clip->dispose();
    EXPECT_THAT(takeTold(), ElementsAre("out"));
    clip->dispose();
    clip->setOnClickCallback(Callback([] {}));
    fingers.release();
    EXPECT_THAT(takeTold(), IsEmpty());
}

TEST_F(ClipTest, AnExtraHitAreaCoversTheGapsOfItsTime)
{
    EXPECT_EQ(clip->hitTest({30, 10}), nullptr);
    EXPECT_EQ(clip->hitTest({10, 10}), clip->getChildByName("left"));
    // The children span 0 to 60 by 0 to 20, and the area grows by 5 to the left and 30 downwards.
    // So -4, 49 is inside, while x = -6 and x = 61 are outside.
    clip->setHitRect(5, 0, 0, 30);
    // The area was measured when it was set, so it stays after the children are gone, and hits now
    // give the clip itself.
    clip->removeChildren(true);
    struct Case {
        Point point;
        bool isHit;
    };
    for (Case c :
         {Case{{10, 10}, true}, {{30, 10}, true}, {{-4, 49}, true}, {{-6, 10}, false}, {{61, 10}, false}})
        EXPECT_EQ(clip->hitTest(c.point), c.isHit ? clip.get() : nullptr) << c.point.x << ", " << c.point.y;
    clip->setTouchable(false);
    EXPECT_EQ(clip->hitTest({10, 10}), nullptr);
}

TEST_F(ClipTest, MembersAreReachedByPath)
{
    auto title = make<Clip>();
    auto text = make<ClipText>(100, 20);
    clip->setMember("title", title);
    title->setMember("text", text);
    // find answers null for a missing member or a wrong type, while need throws, naming both the
    // clip and the path.
    EXPECT_EQ(clip->find("title.text"), text.get());
    EXPECT_EQ(&clip->need<ClipText>("title.text"), text.get());
    EXPECT_EQ(clip->find<Clip>("title.text"), nullptr);
    EXPECT_EQ(clip->find("title.icon"), nullptr);
    clip->setName("window");
    try {
        clip->need<Clip>("title.text");
        FAIL();
    } catch (const std::exception& error) {
        EXPECT_THAT(error.what(),
                    testing::AllOf(testing::HasSubstr("window"), testing::HasSubstr("title.text")));
    }
    clip->setMember("title", text);
    EXPECT_EQ(clip->find("title"), text.get());
    clip->setMember("title", nullptr);
    EXPECT_FALSE(clip->hasMember("title"));
}

TEST_F(ClipTest, SavedScaleIsTheSizeThatFits)
{
    auto text = make<ClipText>(100, 100, "", TextFormat{.font = "Fixed", .size = 40});
    text->setAutoScale(true);
    // With no text there is no fitted size to keep, so the call changes nothing and scaling stays
    // on.
    text->saveScale();
    EXPECT_EQ(text->format().size, 40);
    EXPECT_TRUE(text->autoScale());

    text->setText("eight ch");
    double drawn = text->drawnSize();
    EXPECT_LT(drawn, 40);
    // Now the shrunken size becomes the format's own size and scaling is switched off.
    text->saveScale();
    EXPECT_EQ(text->format().size, drawn);
    EXPECT_FALSE(text->autoScale());
}

}
