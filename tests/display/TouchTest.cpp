/*
 * The tests put fingers and a mouse on a small screen and compare who hears which touch phases,
 * and in what order. Input waits until the next step, and its events then go from the target up to
 * the stage. The listeners write into one shared list, which nextTurn hands out and empties, so a
 * check covers what came since the last one. Where earlier news doesn't matter, a test steps and
 * clears the list itself.
 */
#include "platform/display/TouchProcessor.h"
#include "platform/runtime/NativeEvents.h"
#include "platform/runtime/NativeStage.h"
#include "tests/kit/ScreenTest.h"

#include <gmock/gmock.h>

using namespace quenbrook;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class TouchTest : public ScreenTest {
protected:
    TouchTest()
    {
        stage().setName("stage");
        listen(stage());
    }

    // Writes down what the object hears: its own touches' phases, or "-" when none is its own.
    void listen(DisplayObject& object)
    {
        // The letters are picked by the phase's number: hover, began, moved, stationary, ended.
        // The string must keep the order of the enum. A touch on a child counts for its parents
        // too, hence "panel b" for a finger on A.
        object.addEventListener(TouchEvent::TOUCH, Callback([this, &object](TouchEvent& event) {
                                    std::string phases;
                                    for (const Touch* touch : event.getTouches(object))
                                        phases += "hbmse"[static_cast<int>(touch->phase)];
                                    heard.push_back(object.name() + " " + (phases.empty() ? "-" : phases));
                                }));
    }
    Ref<Quad> addHearing(std::string name, const Rectangle& place, DisplayObjectContainer* parent = nullptr)
    {
        Ref<Quad> quad = addQuad(std::move(name), place, parent);
        listen(*quad);
        return quad;
    }
    std::vector<std::string> nextTurn()
    {
        step();
        return std::exchange(heard, {});
    }

    std::vector<std::string> heard;
};

TEST_F(TouchTest, ATouchKeepsTheTargetOnWhichItBegan)
{
    auto panel = addSprite("panel");
    listen(*panel);
    auto a = addHearing("A", {0, 0, 100, 100}, panel.get());
    auto b = addHearing("B", {200, 0, 100, 100});

    fingers.press(*a);
    EXPECT_THAT(nextTurn(), ElementsAre("A b", "panel b", "stage b"));
    fingers.moveTo(Fingers::middleOf(*b));
    EXPECT_THAT(nextTurn(), ElementsAre("A m", "panel m", "stage m"));
    // A finger at rest causes no event by itself. It shows as s beside the news of another, as in
    // "stage sb" below, while A and the panel, which have no news, are not called.
    EXPECT_THAT(nextTurn(), IsEmpty());
    fingers.press(*b, 2);
    EXPECT_THAT(nextTurn(), ElementsAre("B b", "stage sb"));

    // The lock stops new touches only.
    stage().setTouchable(false);
    fingers.press({500, 500}, 3);
    EXPECT_THAT(nextTurn(), IsEmpty());
    fingers.release(1);
    fingers.release(2);
    EXPECT_THAT(nextTurn(), ElementsAre("A e", "panel e", "B e", "stage ee"));
    stage().setTouchable(true);
    // Finger 3 came down under the lock, so it stays unheard even when the stage is touchable
    // again.
    fingers.moveTo({10, 10}, 3);
    fingers.release(3);
    EXPECT_THAT(nextTurn(), IsEmpty());
}

TEST_F(TouchTest, NothingIsMergedAwayAndEachObjectHearsAStepOnce)
{
    auto map = addSprite("map");
    listen(*map);
    addQuad("left", {0, 0, 500, 600}, map.get());
    addQuad("right", {500, 0, 500, 600}, map.get());
    double scale = 1;
    map->addEventListener(TouchEvent::TOUCH, Callback([&](TouchEvent& event) {
                              auto moved = event.getTouches(*map, TouchPhase::Moved);
                              if (moved.size() != 2)
                                  return;
                              const Touch &a = *moved[0], &b = *moved[1];
                              scale *= distance(a.getLocation(*map), b.getLocation(*map)) /
                                       distance(a.getPreviousLocation(*map), b.getPreviousLocation(*map));
                          }));
    fingers.press({400, 100});
    fingers.press({600, 100}, 2);
    EXPECT_THAT(nextTurn(), ElementsAre("map bb", "stage bb"));
    // The two moves of finger 1 end as one, and its previous place is the one before both. The
    // distance goes from 200 to 300, so the scale is 1.5.
    fingers.moveTo({380, 100});
    fingers.moveTo({650, 100}, 2);
    fingers.moveTo({350, 100});
    EXPECT_THAT(nextTurn(), ElementsAre("map mm", "stage mm"));
    EXPECT_DOUBLE_EQ(scale, 1.5);

    fingers.release(1);
    fingers.release(2);
    // The same finger comes back within the turn. Its old end, new start and new end take three
    // events, since a touch has one phase at a time.
    fingers.press({10, 10});
    fingers.release(1);
    EXPECT_THAT(nextTurn(), ElementsAre("map ee", "stage ee", "map b", "stage b", "map e", "stage e"));
}

TEST_F(TouchTest, PreviousMeansThePreviousEventOfTheSameTouch)
{
    std::vector<double> ways;
    stage().addEventListener(TouchEvent::TOUCH, Callback([&](TouchEvent& event) {
                                 ways.push_back(event.touches[0].getMovement(stage()).x);
                             }));
    fingers.press({10, 10});
    step();
    fingers.moveTo({20, 10});
    play(4 * Loop::TURN);
    // This press also brings the resting first finger, whose movement must then be 0. Its next
    // move counts from 20 and gives 15.
    fingers.press({500, 10}, 2);
    step();
    fingers.moveTo({35, 10});
    step();
    EXPECT_THAT(ways, ElementsAre(0, 10, 0, 15));
}

TEST_F(TouchTest, TheMouseLeavesWhatItHovered)
{
    auto panel = addSprite("panel");
    listen(*panel);
    auto a = addHearing("A", {0, 0, 100, 100}, panel.get());
    auto b = addHearing("B", {200, 0, 100, 100}, panel.get());
    fingers.hover(*a);
    EXPECT_THAT(nextTurn(), ElementsAre("A h", "panel h", "stage h"));
    // A has lost the mouse and is told so once, which shows as "-". Panel and stage still have it
    // through B.
    fingers.hover(*b);
    EXPECT_THAT(nextTurn(), ElementsAre("A -", "B h", "panel h", "stage h"));
    // A resting mouse is no second finger.
    fingers.press(*a);
    step();
    heard.clear();
    stage().once(TouchEvent::TOUCH, Callback([](TouchEvent& event) { EXPECT_EQ(event.touches.size(), 1u); }));
    fingers.release();
    EXPECT_THAT(nextTurn(), ElementsAre("A e", "panel e", "stage e"));
    fingers.leaveWindow();
    EXPECT_THAT(nextTurn(), ElementsAre("B -", "panel -", "stage -"));
}

TEST_F(TouchTest, TheStageGoesOnHearingOfATargetThatLeftIt)
{
    auto board = addSprite("board");
    listen(*board);
    auto tile = addHearing("tile", {0, 0, 100, 100}, board.get());
    fingers.press(*tile);
    step();
    heard.clear();
    // The touch outlives its target. With the tile gone the board is out of the chain as well, and
    // the stage alone hears the rest.
    tile->dispose();
    tile = nullptr;
    fingers.moveTo({50, 90});
    fingers.release();
    EXPECT_THAT(nextTurn(), ElementsAre("stage m", "stage e"));
}

TEST_F(TouchTest, WhatIsLetGoHearsNoEnd)
{
    auto a = addHearing("A", {0, 0, 100, 100});
    auto b = addHearing("B", {200, 0, 100, 100});
    fingers.press(*a, 1);
    step();
    heard.clear();
    // Letting go takes the touch from A but not from the stage, where finger 1 goes on resting
    // until it is lifted.
    display->touches().letGo();
    EXPECT_THAT(nextTurn(), ElementsAre("A -", "stage s"));
    fingers.press(*b, 2);
    EXPECT_THAT(nextTurn(), ElementsAre("B b", "stage sb"));
    fingers.release(1);
    fingers.release(2);
    EXPECT_THAT(nextTurn(), ElementsAre("B e", "stage ee"));
}

TEST_F(TouchTest, AStoppedEventReachesOnlyThoseWhoAreNotAbove)
{
    auto screen = addSprite("screen"), map = addSprite("map", {}, screen.get());
    listen(*screen);
    auto house = addHearing("house", {0, 0, 100, 100}, map.get());
    auto button = addHearing("button", {200, 0, 100, 100});
    map->addEventListener(TouchEvent::TOUCH, Callback([](Event& event) { event.stopPropagation(); }));
    // Both touches come in one turn. The map stops the event for the screen and the stage above
    // it, while the button, on another branch, still hears its own.
    fingers.press(*house);
    fingers.press(*button, 2);
    EXPECT_THAT(nextTurn(), ElementsAre("house b", "button b"));
}

TEST_F(TouchTest, TheNativeStageSpeaksInPixelsAndNotDuringAPause)
{
    NativeStage& native = runtime->nativeStage();
    display->setViewPort({100, 0, 2000, 1200});
    addHearing("A", {200, 100, 10, 10});
    native.addEventListener(NativeStage::MOUSE_UP, Callback([&] { heard.push_back("mouse up"); }));
    // The view port starts at 100 and shows the stage at twice its size, so pixel 504 is (504 -
    // 100) / 2 = 202, which lies in A.
    native.press(1, {504, 204});
    native.lift(1, {504, 204});
    EXPECT_THAT(nextTurn(), ElementsAre("A b", "stage b", "A e", "stage e", "mouse up"));

    native.press(1, {504, 204});
    EXPECT_THAT(nextTurn(), ElementsAre("A b", "stage b"));
    display->stop();
    // A lift during the pause must still end its touch afterwards, or A would hold it for good. A
    // press during the pause is dropped together with its lift.
    native.lift(1, {504, 204});
    native.press(2, {504, 204});
    native.lift(2, {504, 204});
    step();
    heard.clear();
    display->start();
    EXPECT_THAT(nextTurn(), ElementsAre("A e", "stage e"));

    bool isPrevented = false;
    stage().addEventListener(KeyboardEvent::KEY_DOWN, Callback([](Event& event) { event.preventDefault(); }));
    native.addEventListener(NativeStage::KEY_DOWN,
                            Callback([&](Event& event) { isPrevented = event.isDefaultPrevented(); }));
    native.pressKey(KeyCode::BACK);
    step();
    EXPECT_TRUE(isPrevented);
}

TEST_F(TouchTest, AListenerRemovedInItsOwnCallHearsNoMore)
{
    int swaps = 0;
    Listener onTouch = Callback([&] {
        ++swaps;
        stage().removeEventListener(TouchEvent::TOUCH, onTouch);
    });
    stage().addEventListener(TouchEvent::TOUCH, onTouch);
    // Began and ended are two events of one turn. The second would count again if the removal took
    // effect only after the turn.
    fingers.press({10, 10});
    fingers.release();
    step();
    EXPECT_EQ(swaps, 1);
}

}
