/*
 * The tests build small trees of sprites and quads and check what holds when these are moved,
 * restacked, measured, masked or disposed. What is added without a parent stands on the stage, and
 * bounds, hits and bubbling events run through the chain of parents. Comings and goings are noted
 * in a list that takeTold returns and empties. The last two tests turn to time: a clock whose
 * members change during a round, and a display that is stepped, stopped and started.
 */
#include "platform/base/Random.h"
#include "tests/kit/ScreenTest.h"

#include <gmock/gmock.h>

#include <limits>
#include <numbers>

using namespace quenbrook;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr double PI = std::numbers::pi;

void expectNear(const Rectangle& box, const Rectangle& expected)
{
    EXPECT_NEAR(box.x, expected.x, 1e-9);
    EXPECT_NEAR(box.y, expected.y, 1e-9);
    EXPECT_NEAR(box.width, expected.width, 1e-9);
    EXPECT_NEAR(box.height, expected.height, 1e-9);
}

class TreeTest : public ScreenTest {
protected:
    // Who was told to have come to the stage or left it, in order.
    void listen(DisplayObject& object)
    {
        object.addEventListener(DisplayObject::ADDED_TO_STAGE,
                                Callback([this, &object] { told.push_back("+" + object.name()); }));
        object.addEventListener(DisplayObject::REMOVED_FROM_STAGE,
                                Callback([this, &object] { told.push_back("-" + object.name()); }));
    }
    std::vector<std::string> takeTold() { return std::exchange(told, {}); }

    static std::vector<std::string> names(const DisplayObjectContainer& container)
    {
        std::vector<std::string> result;
        for (int i = 0; i < container.numChildren(); ++i)
            result.push_back(container.getChildAt(i)->name());
        return result;
    }

    std::vector<std::string> told;
};

TEST_F(TreeTest, TransformsLeadThereAndBack)
{
    // In the quarter turn, the quad reaches from -10 to 10 across and 0 to 10 down around its
    // pivot. Turned, that is -10 to 0 and -10 to 10, and with 130 and 140 added the box starts at
    // (120, 130).
    struct Case {
        const char* name;
        double outerScaleX, outerScaleY, outerRotation, scaleX, scaleY, rotation, skewX;
        Rectangle bounds;
    };
    // A quad of 20 × 10 at (30, 40) with its pivot at (10, 0), in a sprite at (100, 100).
    const Case cases[] = {
        {"plain", 1, 1, 0, 1, 1, 0, 0, {120, 140, 20, 10}},
        {"mirrored", 1, 1, 0, -1, 1, 0, 0, {120, 140, 20, 10}},
        {"upside-down parent", 1, -1, 0, 1, 2, 0, 0, {120, 40, 20, 20}},
        {"quarter turn", 1, 1, 0, 1, 1, PI / 2, 0, {120, 130, 10, 20}},
        {"turned in a turned parent", 2, 2, PI, 1, 1, PI / 2, 0, {40, 0, 20, 40}},
        {"skewed", 1, 1, 0, 1, 1, 0, -PI / 4, {120, 140, 20 + 10 * std::sqrt(0.5), 10 * std::sqrt(0.5)}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        auto outer = addSprite("outer", {100, 100});
        outer->setScaleX(c.outerScaleX);
        outer->setScaleY(c.outerScaleY);
        outer->setRotation(c.outerRotation);
        auto quad = addQuad("quad", {30, 40, 20, 10}, outer.get());
        quad->setPivotX(10);
        quad->setScaleX(c.scaleX);
        quad->setScaleY(c.scaleY);
        quad->setRotation(c.rotation);
        quad->setSkewX(c.skewX);

        expectNear(quad->getBounds(&stage()), c.bounds);
        expectNear(outer->getBounds(&stage()), c.bounds);
        // The point lies inside the quad, so the hit test must find it there. This has to come
        // before the twin, which will cover the same place.
        Point point{3, 4}, back = quad->globalToLocal(quad->localToGlobal(point));
        EXPECT_NEAR(distance(point, back), 0, 1e-9);
        EXPECT_EQ(stage().hitTest(quad->localToGlobal(point)), quad.get());

        // A written matrix gives the same picture, and the properties say so.
        auto twin = addQuad("twin", {0, 0, 20, 10}, outer.get());
        twin->setTransformationMatrix(quad->transformationMatrix());
        // Turning there and back makes the picture follow from the properties, so a matrix split
        // wrongly into them would show in the box.
        twin->setRotation(twin->rotation() + 1);
        twin->setRotation(twin->rotation() - 1);
        expectNear(twin->getBounds(&stage()), c.bounds);
        outer->dispose();
    }
}

TEST_F(TreeTest, PropertiesReadBackAsWritten)
{
    auto quad = addQuad("wheel", {0, 0, 100, 50});
    // The angle is above PI and must not come back as the negative one that looks the same.
    quad->setRotation(3.648);
    EXPECT_EQ(quad->rotation(), 3.648);
    // A half turn with a mirrored y would give the same matrix. The reading without a turn is the
    // one expected.
    quad->setTransformationMatrix({-1, 0, 0, 1, 7, 8});
    EXPECT_EQ(quad->scaleX(), -1);
    EXPECT_EQ(quad->scaleY(), 1);
    EXPECT_EQ(quad->rotation(), 0);
    EXPECT_EQ(quad->x(), 7);

    quad->setAlpha(1.5);
    EXPECT_EQ(quad->alpha(), 1);
    for (double bad : {std::numeric_limits<double>::quiet_NaN(), std::numeric_limits<double>::infinity()}) {
        quad->setX(bad);
        quad->setWidth(bad);
        quad->setAlpha(bad);
        quad->setTransformationMatrix({bad, 0, 0, 1, 0, 0});
        EXPECT_EQ(quad->x(), 7);
        EXPECT_EQ(quad->width(), 100);
        EXPECT_EQ(quad->alpha(), 1);
    }
}

TEST_F(TreeTest, WidthSurvivesZeroAndKeepsTheMirror)
{
    auto bar = addQuad("bar", {0, 0, 100, 10});
    // With no width the quad can't be hit and its transform has no inverse, so globalToLocal
    // answers with the zero point. The 50 set later is compared with the unscaled width of 100, as
    // the present width of 0 gives no ratio.
    bar->setWidth(0);
    EXPECT_EQ(bar->width(), 0);
    EXPECT_EQ(stage().hitTest({0, 5}), &stage());
    EXPECT_EQ(bar->globalToLocal({50, 5}), Point());
    bar->setWidth(50);
    EXPECT_EQ(bar->scaleX(), 0.5);

    // A new width changes the amount of the scale and keeps its sign: 200 / 100 becomes -2. The
    // sign even outlasts a width of 0.
    bar->setScaleX(-1);
    bar->setWidth(200);
    EXPECT_EQ(bar->scaleX(), -2);
    bar->setWidth(0);
    bar->setWidth(100);
    EXPECT_EQ(bar->scaleX(), -1);
}

TEST_F(TreeTest, BoundsCountTheInvisibleAndLeaveOutTheEmpty)
{
    auto panel = addSprite("panel", {10, 10});
    // If this counted as a point, the panel's box would stretch out to (-500, -500) as soon as the
    // quad is in.
    addSprite("empty", {-500, -500}, panel.get());
    EXPECT_EQ(panel->width(), 0);
    auto hidden = addQuad("hidden", {0, 0, 284, 190}, panel.get());
    hidden->setVisible(false);
    EXPECT_EQ(panel->getBounds(&stage()), (Rectangle{10, 10, 284, 190}));
    panel->alignPivot();
    EXPECT_EQ(panel->pivotX(), 142);
    EXPECT_EQ(panel->x(), 10);

    // Between siblings whose parent is squeezed to nothing.
    auto neighbour = addSprite("neighbour", {100, 0}, panel.get());
    // A scale of 0 has no inverse, so the way between the siblings must turn round at the panel
    // without passing through its matrix. Hidden then lies at 0 - 100 = -100.
    panel->setScale(0);
    EXPECT_EQ(hidden->getBounds(neighbour.get()), (Rectangle{-100, 0, 284, 190}));
}

// Containers keep their boxes: whatever changes anywhere must show in all of them.
TEST_F(TreeTest, BoundsFollowEveryChangeBelow)
{
    // Gathers the stage boxes of the quads below an object without measuring a container, which
    // gives the test a second way to the same result.
    std::function<void(const DisplayObject&, std::vector<Rectangle>&)> addLeaves =
        [&](const DisplayObject& object, std::vector<Rectangle>& leaves) {
            auto* container = dynamic_cast<const DisplayObjectContainer*>(&object);
            for (int i = 0; container && i < container->numChildren(); ++i)
                addLeaves(*container->getChildAt(i), leaves);
            if (!container && !object.getBounds(&stage()).isEmpty())
                leaves.push_back(object.getBounds(&stage()));
        };
    // The fixed seed makes a failing round come again, and the printed i tells which it was.
    Random random(7);
    std::vector<Ref<Sprite>> sprites{addSprite("root")};
    std::vector<Ref<DisplayObject>> objects;
    for (int i = 0; i < 40; ++i) {
        Sprite* parent = random.pick(sprites).get();
        if (i % 3 == 0)
            sprites.push_back(addSprite("sprite", {random.next() * 50, 0}, parent));
        else
            objects.push_back(addQuad("quad", {random.next() * 100, random.next() * 100, 10, 5}, parent));
    }
    for (const Ref<Sprite>& sprite : sprites)
        objects.push_back(sprite);

    for (int i = 0; i < 2000; ++i) {
        DisplayObject& object = *random.pick(objects);
        switch (random.whole(0, 4)) {
        case 0:
            object.setX(random.next() * 200);
            break;
        case 1:
            object.setRotation(random.whole(0, 2));
            break;
        case 2:
            object.setScaleY(random.whole(1, 3));
            break;
        case 3:
            // A sprite inside the object is passed over, since putting the object there would
            // close the tree into a ring.
            if (Sprite* parent = random.pick(sprites).get(); !parent->isIn(object))
                parent->addChild(object);
            break;
        default:
            // Measuring between the changes, in the space of some other object, gives containers
            // boxes to keep, which later changes must then make invalid.
            random.pick(sprites)->getBounds(random.pick(objects).get());
        }
        const Sprite& measured = *random.pick(sprites);
        std::vector<Rectangle> leaves;
        addLeaves(measured, leaves);
        if (leaves.empty())
            continue;
        // The sum starts from a real leaf, so that no box at the origin gets into it.
        Rectangle sum = leaves[0];
        for (const Rectangle& leaf : leaves)
            sum = sum.united(leaf);
        Rectangle bounds = measured.getBounds(&stage());
        ASSERT_NEAR(bounds.x, sum.x, 1e-6) << i;
        ASSERT_NEAR(bounds.right(), sum.right(), 1e-6) << i;
        ASSERT_NEAR(bounds.bottom(), sum.bottom(), 1e-6) << i;
    }
}

TEST_F(TreeTest, RestackingIsSilentAndMovingIsTold)
{
    auto holder = addSprite("holder");
    std::vector<Ref<Quad>> cards;
    for (const char* name : {"A", "B", "C"})
        cards.push_back(addQuad(name, {0, 0, 10, 10}, holder.get()));
    for (const Ref<Quad>& card : cards)
        listen(*card);

    // Adding a child again moves it to the end. Index 1 then puts A between B and C, the swap
    // gives C, A, B, and 99 is cut to the last place.
    holder->addChild(cards[0]);
    EXPECT_THAT(names(*holder), ElementsAre("B", "C", "A"));
    holder->addChildAt(cards[0], 1);
    EXPECT_THAT(names(*holder), ElementsAre("B", "A", "C"));
    holder->swapChildren(*cards[1], *cards[2]);
    holder->setChildIndex(*cards[0], 99);
    EXPECT_THAT(names(*holder), ElementsAre("C", "B", "A"));
    EXPECT_THAT(takeTold(), IsEmpty());

    // A change of parent is told as leaving and coming, though the card ends up on the same stage.
    stage().addChildAt(cards[0], 0);
    EXPECT_THAT(takeTold(), ElementsAre("-A", "+A"));
    EXPECT_EQ(stage().getChildIndex(cards[0].get()), 0);
    EXPECT_EQ(holder->getChildIndex(cards[0].get()), -1);

    auto disposed = make<Sprite>();
    disposed->dispose();
    disposed->addChild(cards[0]);
    EXPECT_EQ(cards[0]->parent(), &stage());
}

TEST_F(TreeTest, ComingAndGoingAreToldInTurnsWhateverListenersDo)
{
    auto window = make<Sprite>();
    window->setName("window");
    auto panel = addSprite("panel", {}, window.get());
    auto button = addQuad("button", {0, 0, 10, 10}, panel.get());
    auto icon = addQuad("icon", {0, 0, 10, 10}, window.get());
    for (DisplayObject* object : std::initializer_list<DisplayObject*>{window.get(), panel.get(), icon.get()})
        listen(*object);
    listen(*button);

    // Taken out by one above it, the button was never there; the icon is told once though it moved.
    auto other = addSprite("other");
    // The panel's note was added first, so "+panel" is written before these changes. The round
    // under way must then check who is still there and who has been told already.
    panel->once(DisplayObject::ADDED_TO_STAGE, Callback([&] {
                    button->removeFromParent();
                    other->addChild(icon);
                }));
    stage().addChild(window);
    EXPECT_THAT(takeTold(), ElementsAre("+window", "+panel", "+icon"));

    // A rumour changes nothing.
    window->broadcastEventWith(DisplayObject::REMOVED_FROM_STAGE);
    EXPECT_THAT(takeTold(), ElementsAre("-window", "-panel"));
    EXPECT_EQ(panel->stage(), &stage());

    // The news comes while the window is still on the stage. Disposing it here must neither keep
    // the panel from hearing that it leaves nor upset the removal under way.
    window->once(DisplayObject::REMOVED_FROM_STAGE, Callback([&] {
                     EXPECT_TRUE(window->stage());
                     window->dispose();
                 }));
    window->removeFromParent();
    EXPECT_THAT(takeTold(), ElementsAre("-window", "-panel"));
    EXPECT_TRUE(panel->isDisposed());
    EXPECT_FALSE(panel->parent());
    window->dispose();
    window->addChild(button);
    EXPECT_FALSE(button->parent());
}

TEST_F(TreeTest, BubblingEventsFollowTheChainOfTheirStart)
{
    std::vector<std::string> heard;
    auto outer = addSprite("outer"), inner = addSprite("inner", {}, outer.get());
    for (DisplayObject* object : std::initializer_list<DisplayObject*>{&stage(), outer.get(), inner.get()})
        object->addEventListener("ping", Callback([&heard, object] { heard.push_back(object->name()); }));
    // The inner sprite leaves in the middle of the dispatch. Outer and stage still hear the event,
    // because its chain is settled when it starts.
    inner->addEventListener("ping", Callback([&] { inner->removeFromParent(); }));
    stage().setName("stage");
    inner->dispatchEventWith("ping", {}, true);
    EXPECT_THAT(heard, ElementsAre("inner", "outer", "stage"));
    heard.clear();
    stage().addChild(inner);
    inner->dispatchEventWith("ping");
    EXPECT_THAT(heard, ElementsAre("inner"));
}

TEST_F(TreeTest, MasksCutHitsAndServeOneObject)
{
    auto picture = addQuad("picture", {100, 100, 200, 200});
    // Without a parent it lies in the picture's own space, in the tree where it stands.
    auto loose = make<Quad>(50, 50);
    // The mask covers 0 to 50 in the picture, which is 100 to 150 on the stage, so 120 is in and
    // 180 is out.
    picture->setMask(loose);
    EXPECT_EQ(stage().hitTest({120, 120}), picture.get());
    EXPECT_EQ(stage().hitTest({180, 180}), &stage());
    auto placed = addQuad("mask", {150, 150, 50, 50});
    // This mask covers 150 to 200 on the stage. At 180 the picture is hit although the mask lies
    // above it, and the picture's width stays that of the uncut quad.
    picture->setMask(placed);
    EXPECT_EQ(stage().hitTest({120, 120}), &stage());
    EXPECT_EQ(stage().hitTest({180, 180}), picture.get());
    EXPECT_EQ(picture->width(), 200);

    auto second = addQuad("second", {0, 0, 1000, 600});
    second->setMask(placed);
    EXPECT_FALSE(picture->mask());
    // The mask of an object that has gone must not show all of a sudden.
    second->dispose();
    EXPECT_TRUE(placed->isMasking());
    // Disposing a mask must also clear the link in the object that wears it.
    picture->setMask(placed);
    placed->dispose();
    EXPECT_FALSE(picture->mask());
}

TEST_F(TreeTest, ClocksStandChangesWhileTheyRun)
{
    struct Member : Disposable, Animatable {
        void advanceTime(double seconds) override
        {
            time += seconds;
            if (onTime)
                onTime();
        }
        double time = 0;
        std::function<void()> onTime;
    };
    std::vector<Ref<Member>> members;
    for (int i = 0; i < 5; ++i)
        members.push_back(make<Member>());
    FrameClock clock;
    for (int i = 0; i < 4; ++i)
        clock.add(*members[i], *members[i]);
    clock.add(*members[0], *members[0]);
    // Member 1 changes the list during the round that calls it. Member 2 is removed before its
    // turn and stays at 0, member 0 is put back but gets no second share, and member 4 waits for
    // round two. That leaves 0, 3 and 4.
    members[1]->onTime = [&] {
        members[1]->dispose();
        clock.remove(*members[2]);
        clock.remove(*members[0]);
        clock.add(*members[0], *members[0]);
        clock.add(*members[4], *members[4]);
    };
    clock.advanceTime(1);
    EXPECT_EQ(clock.size(), 3u);
    clock.advanceTime(1);
    std::vector<double> times;
    for (const Ref<Member>& member : members)
        times.push_back(member->time);
    EXPECT_THAT(times, ElementsAre(2, 1, 0, 2, 1));
}

TEST_F(TreeTest, TheRootComesWithTheFirstFrameAndAPauseIsNotMadeUp)
{
    std::vector<std::string> log;
    auto note = [&](std::string what) { return Callback([&log, what] { log.push_back(what); }); };
    display->setRootFactory([&] {
        log.push_back("made");
        return make<Sprite>();
    });
    display->addEventListener(Display::ROOT_CREATED, note("created"));
    stage().addEventListener(Stage::RESIZE, note("resize"));
    double passed = 0;
    stage().addEventListener(Stage::ENTER_FRAME,
                             Callback([&](Event& event) { passed += event.dataAs<double>(); }));
    // The size changes before there is a root. The news waits until the first step has made one,
    // so listeners to it find the root in place.
    display->resize(1200, 600);
    EXPECT_THAT(log, IsEmpty());
    step();
    EXPECT_THAT(log, ElementsAre("made", "created", "resize"));
    EXPECT_EQ(display->root(), stage().getChildAt(0));

    display->stop();
    step(600);
    display->start();
    passed = 0;
    // Neither the 600 spent stopped nor the length of this step is passed on; the listeners get
    // one turn.
    step(600);
    EXPECT_NEAR(passed, Loop::TURN, 1e-9);
}

}
