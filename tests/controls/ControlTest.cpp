/*
 * Checks when a Control is initialized, drawn and reported complete, and how it measures itself. A
 * Panel writes each of these steps into a log that the test shares with it. nextTurn() lets one
 * frame pass and empties the log, so each expectation sees the steps of that frame alone, in their
 * order.
 */
#include "platform/controls/Control.h"
#include "tests/kit/ScreenTest.h"

#include <gmock/gmock.h>

using namespace quenbrook;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Log = std::vector<std::string>;

class Panel : public Control {
public:
    Panel(std::string name, Log& log) : log(log) { setName(std::move(name)); }

    std::function<void()> onDraw;

    // Stands for a getter that needs a finished layout: validate() does the pending work at once,
    // without waiting for a frame.
    double measure()
    {
        validate();
        return 20;
    }

protected:
    void onMade() override
    {
        Control::onMade();
        addEventListener(CREATION_COMPLETE, Callback([this] { log.push_back(name() + " complete"); }));
    }
    void initialize() override { log.push_back(name() + " initialized"); }
    void draw() override
    {
        log.push_back(name() + " drawn");
        if (onDraw)
            onDraw();
    }

private:
    Log& log;
};

class ControlTest : public ScreenTest {
protected:
    Log nextTurn()
    {
        step();
        return std::exchange(log, {});
    }

    Log log;
};

TEST_F(ControlTest, IsDrawnOnceAFrameOuterBeforeInner)
{
    auto outer = make<Panel>("outer", log), inner = make<Panel>("inner", log);
    // Drawing the outer panel changes the inner one, so a single draw each is possible only if the
    // outer comes first. The inner was put on the stage earlier, which must not matter.
    outer->onDraw = [&] { inner->setSize(outer->width(), 10); };
    stage().addChild(inner);
    stage().addChild(outer);
    outer->addChild(inner);
    EXPECT_THAT(log, IsEmpty());
    EXPECT_THAT(nextTurn(), ElementsAre("outer initialized", "outer drawn", "outer complete",
                                        "inner initialized", "inner drawn", "inner complete"));
    outer->setSize(100, 100);
    outer->invalidate();
    // Two changes to the outer panel make one draw. The inner is drawn because its width went to
    // 100.
    EXPECT_THAT(nextTurn(), ElementsAre("outer drawn", "inner drawn"));
    EXPECT_EQ(inner->width(), 100);
    EXPECT_THAT(nextTurn(), IsEmpty());
}

TEST_F(ControlTest, MeasuresAreRightBeforeTheStageAndTheirReadingCompletesNothing)
{
    auto panel = make<Panel>("panel", log);
    EXPECT_EQ(panel->measure(), 20);
    EXPECT_THAT(std::exchange(log, {}), ElementsAre("panel initialized", "panel drawn"));
    stage().addChild(panel);
    // Drawing was done off the stage; completion had to wait for it.
    EXPECT_THAT(nextTurn(), ElementsAre("panel complete"));
    panel->removeFromParent();
    panel->invalidate();
    EXPECT_THAT(nextTurn(), IsEmpty());
    stage().addChild(panel);
    // The change made off the stage is drawn on return, and completion is not told twice.
    EXPECT_THAT(nextTurn(), ElementsAre("panel drawn"));
}

TEST_F(ControlTest, HasBoundsOfItsOwn)
{
    auto panel = make<Panel>("panel", log);
    addQuad("card", {-50, 0, 500, 100}, panel.get());
    panel->setSize(136, 60);
    panel->setScale(2);
    // The size set counts, not the quad that sticks out: 136 * 2 = 272. A width of 100 at scale 2
    // then makes 50 in the panel's own space, and the scale stays.
    EXPECT_EQ(panel->width(), 272);
    panel->setWidth(100);
    EXPECT_EQ(panel->getBounds(panel.get()), (Rectangle{0, 0, 50, 60}));
    EXPECT_EQ(panel->scaleX(), 2);
}

// Otherwise the game would stand still.
TEST_F(ControlTest, ThoseThatNeverSettleGoOnInTheNextFrame)
{
    auto restless = make<Panel>("restless", log);
    restless->onDraw = [&] { restless->invalidate(); };
    stage().addChild(restless);
    // One initialization, ten draws and one completion; the next frame has the ten draws alone.
    EXPECT_EQ(nextTurn().size(), 12u);
    EXPECT_EQ(nextTurn().size(), 10u);
}

}
