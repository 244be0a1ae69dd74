/*
 * Drives a map's view port with simulated fingers and checks where the map ends up. Each press,
 * move or release takes effect when the test steps the screen, so the tests step after them and
 * then read the map's position and zoom. Dragging, gliding, zooming and timed moves all have to
 * keep the stage covered by the map.
 */
#include "game/area/AreaViewPort.h"
#include "platform/display/Stage.h"
#include "platform/display/Touch.h"
#include "tests/kit/ScreenTest.h"

namespace quenbrook {
namespace {

// A screen of 1000 × 600 shows the middle of a map twice as wide and high.
class ViewPort : public ScreenTest {
protected:
    ViewPort()
    {
        addQuad("map", {0, 0, MAP.width, MAP.height}, map.get());
        viewPort = make<AreaViewPort>(*map, MAP);
        // Centres at once, which puts the map at 500 - 1000 = -500 and 300 - 600 = -300.
        viewPort->centerTo(MAP.center(), 0);
    }

    Point place() const { return {map->x(), map->y()}; }
    void expectCovered() const
    {
        // Measured in the outermost container, so the map's position and zoom are both included.
        const Rectangle seen = map->getBounds(&map->base());
        EXPECT_LE(seen.x, 0);
        EXPECT_LE(seen.y, 0);
        EXPECT_GE(seen.right(), display->stage().stageWidth());
        EXPECT_GE(seen.bottom(), display->stage().stageHeight());
    }
    void drag(Point way, int steps)
    {
        for (int i = 0; i < steps; ++i) {
            // One step per move makes each move a frame of its own, which the speed of a throw
            // depends on.
            fingers.moveBy(way);
            step();
        }
    }

    static constexpr Rectangle MAP{0, 0, 2000, 1200};
    static constexpr Point MIDDLE{500, 300};
    // Declared before the view port because the constructor body hands the map to it.
    Ref<Sprite> map = addSprite("content");
    Ref<AreaViewPort> viewPort;
};

TEST_F(ViewPort, FollowsAFingerThatDoesNotTap)
{
    const Point start = place();
    EXPECT_EQ(start, Point(-500, -300));
    fingers.press(MIDDLE);
    step();
    // The finger moves 5 units in all, which is too little to be a drag.
    drag({3, 4}, 1);
    EXPECT_FALSE(viewPort->isDrag());
    EXPECT_EQ(place(), start);

    // The map moves by these 20 only; the first small move is not made up for.
    drag({10, 0}, 2);
    EXPECT_TRUE(viewPort->isDrag());
    EXPECT_EQ(place(), start + Point(20, 0));

    // It rests before it is lifted, so the map stays.
    play(0.1);
    fingers.release();
    play(0.1);
    EXPECT_FALSE(viewPort->isDrag());
    EXPECT_EQ(place(), start + Point(20, 0));

    fingers.press(MIDDLE);
    step();
    // A way of -3000 is cut off where the map's far edges meet the stage: 1000 - 2000 = -1000 and
    // 600 - 1200 = -600.
    drag({-300, -300}, 10);
    EXPECT_EQ(place(), Point(-1000, -600));
}

TEST_F(ViewPort, GlidesOnWhenItIsThrown)
{
    fingers.press(MIDDLE);
    step();
    drag({-10, 0}, 6);
    const double thrown = place().x;
    fingers.release();
    step();
    // The last four moves count, of which the latest count most.
    const double speed = 10 * (1 + 1.33 + 1.66 + 2) / (1 + 1.33 + 1.66 + 2 + 2.33);
    // The frame of the release weighs 2.33 in the divisor but adds no way, so the speed is 10 ×
    // 5.99 / 8.32, about 7.2 instead of 10.
    EXPECT_NEAR(place().x, thrown - speed, 0.01);
    step();
    // Each frame keeps 0.94 of the speed, so two frames cover 1 + 0.94 times the first.
    EXPECT_NEAR(place().x, thrown - speed * 1.94, 0.01);
    EXPECT_TRUE(viewPort->isDrag());

    play(3);
    EXPECT_FALSE(viewPort->isDrag());
    // The shrinking steps add up to speed / (1 - 0.94), about 120. The tolerance leaves room for
    // stopping early and for rounding to a whole pixel.
    EXPECT_NEAR(place().x, thrown - speed / 0.06, 2);
    EXPECT_EQ(place().x, std::round(place().x));

    // A touch holds it.
    fingers.press(MIDDLE);
    step();
    drag({20, 0}, 4);
    fingers.release();
    step();
    EXPECT_TRUE(viewPort->isDrag());
    fingers.press(MIDDLE);
    step();
    const Point held = place();
    EXPECT_FALSE(viewPort->isDrag());
    play(0.5);
    EXPECT_EQ(place(), held);
}

TEST_F(ViewPort, ZoomsBetweenTwoFingers)
{
    int taps = 0;
    // Counts the touches that end on the stage, to see whether a gesture still reaches listeners
    // as a tap.
    stage().addEventListener(TouchEvent::TOUCH, Callback([&](TouchEvent& event) {
                                 taps += event.getTouch(stage(), TouchPhase::Ended) != nullptr;
                             }));
    fingers.press(MIDDLE - Point(50, 0), 1);
    fingers.press(MIDDLE + Point(50, 0), 2);
    step();
    const Point between = map->globalToLocal(MIDDLE);
    // The fingers go from 100 apart to 150, hence a zoom of 1.5 around the point between them.
    fingers.moveBy({-25, 0}, 1);
    fingers.moveBy({25, 0}, 2);
    step();
    EXPECT_TRUE(viewPort->isZoom());
    EXPECT_DOUBLE_EQ(viewPort->getZoom(), 1.5);
    EXPECT_LT(distance(map->globalToLocal(MIDDLE), between), 1);

    // Both on one point, then far apart, then together.
    fingers.moveTo(MIDDLE, 1);
    fingers.moveTo(MIDDLE, 2);
    step();
    // No distance at all must still give a usable zoom. The lower limit is 0.5, where the map of
    // 2000 × 1200 just fills the stage of 1000 × 600.
    EXPECT_DOUBLE_EQ(viewPort->getZoom(), 0.5);
    expectCovered();
    for (double half : {10.0, 400.0, 1.0}) {
        fingers.moveTo(MIDDLE - Point(half, 0), 1);
        fingers.moveTo(MIDDLE + Point(half, 0), 2);
        step();
        // Only the wide spread of 800 reaches the upper limit of 2; the narrow ones stay at the
        // lower limit.
        EXPECT_DOUBLE_EQ(viewPort->getZoom(), half == 400 ? 2 : 0.5);
        expectCovered();
    }

    // The last finger neither moves the map nor taps what lies below.
    taps = 0;
    fingers.release(1);
    step();
    const Point rest = place();
    fingers.moveBy({-60, 0}, 2);
    step();
    EXPECT_EQ(place(), rest);
    // Forgets whatever the first finger's release counted, so that only the second one is judged.
    taps = 0;
    fingers.release(2);
    step();
    EXPECT_EQ(taps, 0);
}

TEST_F(ViewPort, HearsTheTapAfterBothFingersLeftAtOnce)
{
    fingers.press(MIDDLE, 1);
    fingers.press(MIDDLE + Point(50, 0), 2);
    step();
    // Both releases fall into one step, so the view port never sees a single finger left. The next
    // press must not be taken for the rest of a zoom.
    fingers.release(1);
    fingers.release(2);
    step();
    fingers.press(MIDDLE);
    step();
    EXPECT_FALSE(viewPort->isZoom());
}

TEST_F(ViewPort, BringsPointsToTheMiddleAsFarAsTheEdgesAllow)
{
    bool hasArrived = false;
    viewPort->zoomAndMove(2, Point(700, 500), 0.5, Callback([&] { hasArrived = true; }));
    play(0.25);
    EXPECT_FALSE(hasArrived);
    play(0.3);
    EXPECT_TRUE(hasArrived);
    // At zoom 2 the map lies at 500 - 1400 = -900 and 300 - 1000 = -700, well inside the limits,
    // so the point arrives exactly.
    EXPECT_EQ(map->localToGlobal({700, 500}), MIDDLE);
    viewPort->centerTo({10, 10}, 0);
    // Centring on 10:10 would need the map at 480:280 and bare the stage's corner, so it stops at
    // 0:0.
    EXPECT_EQ(place(), Point());

    // A touch stops the way there.
    hasArrived = false;
    viewPort->zoomAndMove(1, MAP.center(), 0.5, Callback([&] { hasArrived = true; }));
    play(0.1);
    fingers.press(MIDDLE);
    step();
    const Point stopped = place();
    play(1);
    EXPECT_EQ(place(), stopped);
    // A stopped move must not report its arrival, even long after its time is over.
    EXPECT_FALSE(hasArrived);
}

TEST_F(ViewPort, CoversAStageThatGrows)
{
    viewPort->setZoom(0.1);
    EXPECT_DOUBLE_EQ(viewPort->getZoom(), 0.5);
    expectCovered();
    display->resize(1800, 900);
    step();
    // The width needs 1800 / 2000 = 0.9 and the height only 900 / 1200 = 0.75. The larger one
    // counts, or a strip would stay bare.
    EXPECT_DOUBLE_EQ(viewPort->getZoom(), 0.9);
    expectCovered();
}

}
}
