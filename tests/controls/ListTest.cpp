/*
 * Checks a scrolling List and the containers and layouts around it: how far it scrolls, which rows
 * it makes, how it follows a finger and what it bears from its listeners. The data are Numbers,
 * and each Row remembers the number it shows, so a test can compare the rows with plain integers.
 * addList() puts a list on the stage and notes its scroll events; rows appear once step() or
 * play() lets frames pass. The expected positions follow from the sizes of view, rows and gaps.
 */
#include "platform/controls/List.h"
#include "platform/display/Touch.h"
#include "tests/kit/ScreenTest.h"

#include <gmock/gmock.h>

using namespace quenbrook;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Number : Counted {
    explicit Number(int value, double size = 0) : value(value), size(size) {}
    int value;
    // 0 for the list's own.
    double size;
};

class Row : public ItemRenderer {
public:
    explicit Row(Point usual) : usual(usual) {}

    // -1 while the row has no data.
    int shown = -1;
    // Called from within draw() when the row has lost its data, which lets a test change the list
    // while it is busy with its rows.
    Callback<> onLetGo;

protected:
    void initialize() override { addChild(make<Quad>(usual.x, usual.y)); }
    void draw() override
    {
        const auto* number = data<Number>();
        shown = number ? number->value : -1;
        // The size in the data replaces the usual height only if it is above 0; the width stays
        // the usual one.
        setSize(usual.x, number && number->size > 0 ? number->size : usual.y);
        if (!number)
            fireOnce(onLetGo);
    }

private:
    Point usual;
};

class ListTest : public ScreenTest {
protected:
    Ref<List> addList(Layout layout, Point view, Point row, int count)
    {
        auto list = make<List>(layout, [row] { return make<Row>(row); });
        list->setSize(view.x, view.y);
        list->setData(numbers(count));
        for (const char* type : {List::SCROLL_START, List::SCROLL, List::SCROLL_COMPLETE})
            list->addEventListener(type, Callback([this](Event& event) {
                                       // Repeats of the same event in a row are noted once, so a
                                       // scroll of many steps still reads start, scroll, complete.
                                       if (told.empty() || told.back() != event.type)
                                           told.push_back(event.type);
                                   }));
        return stage().addChild(list);
    }
    static std::vector<Ref<Number>> numbers(int count)
    {
        std::vector<Ref<Number>> all;
        for (int i = 0; i < count; ++i)
            all.push_back(make<Number>(i));
        return all;
    }
    // In the order that getRenderers() gives, which need not be the order of the children.
    static std::vector<int> shownIn(List& list)
    {
        std::vector<int> shown;
        for (ItemRenderer* row : list.getRenderers())
            shown.push_back(dynamic_cast<Row&>(*row).shown);
        return shown;
    }
    // Moves the finger in five equal steps with a frame after each: a way of -60 goes by -12 at a
    // time. The finger stays down, so the caller decides when to release it.
    void drag(Point from, Point way)
    {
        fingers.press(from);
        step();
        for (int i = 0; i < 5; ++i) {
            fingers.moveBy(way * 0.2);
            step();
        }
    }
    std::vector<std::string> heard() { return std::exchange(told, {}); }

    std::vector<std::string> told;
};

TEST_F(ListTest, PagesFollowEachOtherUpToTheEnd)
{
    struct Case {
        const char* name;
        Layout layout;
        double view, row;
        int rows;
        double page, maximum;
        int pages;
    };
    // Negative padding shortens the content: 10 * 390 - 100 - 490 = 3310, less the view of 1360
    // leaves 1950. Pages of 390 then make 5 steps and 6 pages.
    Layout bank = Layout::row();
    bank.paddingLeft = -100;
    bank.paddingRight = -490;
    for (const Case& test : {Case{"cells", Layout::row(), 600, 200, 7, 0, 800, 3},
                             Case{"bookmarks", Layout::row(), 1295, 185, 10, 0, 555, 2},
                             Case{"bank", bank, 1360, 390, 10, 390, 1950, 6},
                             Case{"all fit", Layout::row(), 600, 200, 3, 0, 0, 1},
                             Case{"empty", Layout::row(), 600, 200, 0, 0, 0, 1}}) {
        Ref<List> list = addList(test.layout, {test.view, 100}, {test.row, 100}, test.rows);
        // A page width of 0 means the view's own. For "cells" 1400 - 600 = 800 is left to scroll,
        // which takes two steps of up to 600, so there are 3 pages.
        list->setPageWidth(test.page);
        EXPECT_EQ(list->maxHorizontalScrollPosition(), test.maximum) << test.name;
        EXPECT_EQ(list->horizontalPageCount(), test.pages) << test.name;
        EXPECT_EQ(list->verticalPageCount(), 1) << test.name;
        // Too high a page means the last one, and that ends at the maximum: 800 for "cells", not 2
        // * 600.
        list->scrollToPage(99, 0, 0);
        EXPECT_EQ(list->horizontalPageIndex(), test.pages - 1) << test.name;
        EXPECT_EQ(list->horizontalScrollPosition(), test.maximum) << test.name;
    }
}

TEST_F(ListTest, MakesTheRowsInViewAndOneBeyondEachEdge)
{
    Ref<List> list = addList(Layout::row(), {300, 50}, {100, 50}, 200);
    step();
    // Three rows fill the view of 300 and one waits beyond the right edge; there is none before
    // row 0.
    EXPECT_THAT(shownIn(*list), ElementsAre(0, 1, 2, 3));
    list->setHorizontalScrollPosition(550);
    step();
    // At 550 the view reaches to 850 and touches rows 5 to 8, with 4 and 9 as the neighbours.
    EXPECT_THAT(shownIn(*list), ElementsAre(4, 5, 6, 7, 8, 9));
    // The second renderer is row 5. It stands at 500 in the content, and 550 of scrolling puts it
    // at -50 on the stage.
    EXPECT_EQ(list->getRenderers()[1]->x(), 500);
    EXPECT_EQ(list->getRenderers()[1]->getBounds(&stage()).x, -50);

    // Whoever restacks and scales the rows disturbs nothing.
    for (ItemRenderer* row : list->getRenderers()) {
        row->setScale(1.5);
        list->viewPort().setChildIndex(*row, 0);
    }
    list->scrollToItem(199, 0);
    step();
    // The end lies at 200 * 100 - 300 = 19700, so rows 197 to 199 are in view and 196 is the one
    // beyond the edge.
    EXPECT_THAT(shownIn(*list), ElementsAre(196, 197, 198, 199));
    list->scrollToPosition(0, 0, 0);
    step();
    EXPECT_THAT(shownIn(*list), ElementsAre(0, 1, 2, 3));
}

TEST_F(ListTest, AChatJumpsToItsLastLineBeforeItIsShown)
{
    Layout column = Layout::column(20);
    // The rows differ in height, and their true sizes are needed to find the end.
    column.isVirtual = false;
    Ref<List> list = addList(column, {100, 100}, {100, 40}, 0);
    // Off the stage no frame draws the list, so the getters below must bring its measures up to
    // date themselves.
    list->removeFromParent();
    std::vector<Ref<Number>> lines = {make<Number>(0), make<Number>(1, 80), make<Number>(2)};
    list->setData(lines);
    // Heights 40 + 80 + 40 and two gaps of 20 make 200, less the view of 100. The line added later
    // brings 40 and a gap, hence 160.
    EXPECT_EQ(list->maxVerticalScrollPosition(), 100);
    list->scrollToItem(2, 0);
    EXPECT_EQ(list->verticalScrollPosition(), 100);

    // A line more keeps the place, other data begin anew.
    list->data()->add(make<Number>(3));
    EXPECT_EQ(list->verticalScrollPosition(), 100);
    EXPECT_EQ(list->maxVerticalScrollPosition(), 160);
    list->setData(lines);
    EXPECT_EQ(list->verticalScrollPosition(), 0);
}

TEST_F(ListTest, AFingerTurnsPages)
{
    Ref<List> list = addList(Layout::row(), {300, 50}, {100, 50}, 9);
    list->setSnapToPages(true);
    int taps = 0;
    step();
    list->getRenderers()[1]->addEventListener(TouchEvent::TOUCH, Callback([&](TouchEvent& event) {
                                                  // A row counts a tap only if the list is not
                                                  // scrolling when the finger leaves.
                                                  if (event.getTouch(*list, TouchPhase::Ended))
                                                      taps += !list->isScrolling();
                                              }));
    drag({150, 25}, {-5, 0});
    fingers.release();
    step();
    // 5 is too short a way to start a scroll, so the row gets its tap and no scroll event is
    // heard.
    EXPECT_EQ(taps, 1);
    EXPECT_THAT(heard(), IsEmpty());

    drag({150, 25}, {-60, 0});
    EXPECT_EQ(list->horizontalScrollPosition(), 60);
    fingers.release();
    step();
    EXPECT_EQ(taps, 1) << "it was no tap";
    play(1);
    EXPECT_EQ(list->horizontalPageIndex(), 1) << "a quick finger needs no half page";
    // Page 1 begins at 300. The 60 dragged are far less than half of that, so it is the speed that
    // turns the page.
    EXPECT_EQ(list->horizontalScrollPosition(), 300);
    EXPECT_FALSE(list->isScrolling());
    EXPECT_THAT(heard(), ElementsAre(List::SCROLL_START, List::SCROLL, List::SCROLL_COMPLETE));

    // Beyond the end it follows half as far and comes back.
    list->scrollToPage(2, 0, 0);
    drag({250, 25}, {-100, 0});
    // The last page stands at 600, and half of the 100 dragged is added while the finger is down.
    EXPECT_EQ(list->horizontalScrollPosition(), 650);
    fingers.release();
    play(1);
    EXPECT_EQ(list->horizontalScrollPosition(), 600);
}

TEST_F(ListTest, GoingWhereItStandsEndsTheRound)
{
    Ref<List> list = addList(Layout::row(), {100, 50}, {100, 50}, 5);
    int ends = 0;
    list->addEventListener(List::SCROLL_COMPLETE, Callback([&] {
                               ++ends;
                               // Asks for the page where the list already stands, from within the
                               // event that ends the scroll. If that told of another end, the two
                               // would call each other without stopping.
                               list->scrollToPage(list->horizontalPageIndex(), 0);
                           }));
    list->scrollToPage(3, 0, 0.2);
    play(1);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(list->horizontalPageIndex(), 3);
}

TEST_F(ListTest, TheInnerViewTakesTheFingerIfItCanFollow)
{
    auto page = stage().addChild(make<ScrollContainer>());
    page->setSize(200, 200);
    auto strip = page->addChild(addList(Layout::row(), {200, 50}, {100, 50}, 5));
    page->addChild(make<Quad>(200, 600));
    // Brings the strip above the tall quad, which covers the same place and would otherwise take
    // the finger.
    page->viewPort().setChildIndex(*strip, 1);
    step();
    // Mostly sideways, which the strip can follow, so the page stays put although the finger also
    // goes down by 10.
    drag({100, 25}, {-50, 10});
    EXPECT_EQ(strip->horizontalScrollPosition(), 50);
    EXPECT_EQ(page->verticalScrollPosition(), 0);
    fingers.release();
    play(1);
    // The strip may have run on after the release, so its place is noted and not assumed to be 50.
    double place = strip->horizontalScrollPosition();
    drag({100, 25}, {10, -50});
    // Now the way is mostly upwards, where the strip has nowhere to go, and the page takes it.
    EXPECT_EQ(strip->horizontalScrollPosition(), place);
    EXPECT_EQ(page->verticalScrollPosition(), 50);
}

TEST_F(ListTest, AViewShowsItsChildrenInTheirOrder)
{
    auto page = stage().addChild(make<ScrollContainer>(Layout::column()));
    page->setSize(200, 100);
    std::vector<Ref<Quad>> children;
    for (int i = 0; i < 4; ++i)
        children.push_back(page->addChild(make<Quad>(200, 50)));
    step();
    // Four children of 50 go beyond the view of 100; those out of sight have their places too.
    for (int i = 0; i < 4; ++i)
        EXPECT_EQ(children[size_t(i)]->y(), 50 * i);
}

TEST_F(ListTest, SurvivesWhatItsListenersDo)
{
    Ref<List> list = addList(Layout::row(), {100, 50}, {100, 50}, 5);
    step();
    list->getRenderers()[0]->addEventListener(TouchEvent::TOUCH, Callback([&](TouchEvent& event) {
                                                  // Replaces the data in the middle of a touch on one
                                                  // of the rows that show them.
                                                  if (event.getTouch(*list, TouchPhase::Ended))
                                                      list->data()->setAll(numbers(2));
                                              }));
    fingers.press(Point{50, 25});
    fingers.release();
    step();
    step();
    EXPECT_THAT(shownIn(*list), ElementsAre(0, 1));
    // A row that goes idle changes the data in its turn.
    list->setData(numbers(100));
    // The jump to page 50 leaves row 0 without data, and in that moment the list gets three other
    // numbers. It begins anew with them, so 0 and 1 are shown.
    dynamic_cast<Row&>(*list->getRenderers()[0]).onLetGo = Callback([&] { list->setData(numbers(3)); });
    list->scrollToPage(50, 0, 0);
    step();
    EXPECT_THAT(shownIn(*list), ElementsAre(0, 1));

    // A row takes its list away before that hears of the same finger; then a rumour says that it is back.
    list->getRenderers()[0]->addEventListener(TouchEvent::TOUCH, Callback([&] { list->removeFromParent(); }));
    fingers.press(Point{50, 25});
    fingers.release();
    step();
    list->broadcastEventWith(List::ADDED_TO_STAGE);
    // The event alone must not revive the touch, since the list is off the stage.
    EXPECT_FALSE(list->isScrolling());
    stage().addChild(list);

    // The list is disposed of from its own event in the middle of a moving scroll. The test's Ref
    // keeps the object, so it can still be asked afterwards.
    list->addEventListener(List::SCROLL, Callback([&] { list->removeFromParent(true); }));
    list->scrollToPage(1, 0);
    play(1);
    EXPECT_TRUE(list->isDisposed());
}

TEST_F(ListTest, WhoHearsOfNewDataReadsTheirMeasures)
{
    Ref<List> list = addList(Layout::row(), {100, 50}, {100, 50}, 9);
    list->scrollToPage(5, 0, 0);
    int pages = 0;
    // New data take the list from 500 back to 0, which is told as a scroll. The listener must then
    // find the 3 new pages, not the 9 old ones.
    list->addEventListener(List::SCROLL, Callback([&] { pages = list->horizontalPageCount(); }));
    list->setData(numbers(3));
    EXPECT_EQ(pages, 3);
}

TEST_F(ListTest, FollowsFingersWhateverOthersMakeOfThem)
{
    auto screen = addSprite("screen");
    Ref<List> list = screen->addChild(addList(Layout::row(), {300, 50}, {100, 50}, 9));
    step();
    // Several steps at one moment have no speed.
    fingers.press(Point{150, 25});
    play(0.5);
    fingers.moveBy({-10, 0});
    // A second finger, outside the list, comes and goes while the first is down. It must neither
    // end the drag nor take it over.
    fingers.press({900, 500}, 2);
    fingers.release(2);
    fingers.moveBy({-10, 0});
    fingers.release();
    play(1);
    EXPECT_EQ(list->verticalScrollPosition(), 0);
    list->scrollToPosition(0, 0, 0);

    // Nobody above the screen hears the first end.
    Callback<Event&> keeping = Callback([](Event& event) { event.stopPropagation(); });
    drag({150, 25}, {-60, 0});
    // Added after the drag, so that only the end of the touch is held back.
    screen->addEventListener(TouchEvent::TOUCH, keeping);
    fingers.release();
    step();
    screen->removeEventListener(TouchEvent::TOUCH, keeping);
    drag({50, 25}, {-10, 0});
    // The list never heard that the first finger left, yet it has to accept the new one: from 60
    // it follows by 10 more.
    EXPECT_EQ(list->horizontalScrollPosition(), 70);
    fingers.release();
    play(1);
    EXPECT_FALSE(list->isScrolling());
}

TEST_F(ListTest, TilesFillRowsOrColumns)
{
    Layout rows = Layout::tiledRows(3);
    rows.horizontalGap = rows.verticalGap = 10;
    Layout::Places places = rows.place(std::vector<Point>(5, {50, 20}), {400, 100});
    // The fifth tile is the second in the second row: 50 + 10 across and 20 + 10 down. The content
    // has three columns, 3 * 50 + 2 * 10 = 170, and two rows, 2 * 20 + 10 = 50.
    EXPECT_EQ(places.corners[4], (Point{60, 30}));
    EXPECT_EQ(places.content, (Point{170, 50}));

    places = Layout::tiledColumns().place(std::vector<Point>(5, {50, 20}), {60, 45});
    // A height of 45 holds two tiles of 20, so the fifth one starts the third column at 2 * 50.
    EXPECT_EQ(places.corners[4], (Point{100, 0}));
    EXPECT_EQ(places.content, (Point{150, 40}));

    Layout centred = Layout::row(10);
    centred.horizontalAlign = HorizontalAlign::Center;
    // The row takes 50 + 10 + 50 = 110, and half of the remaining 100 goes before it. In a view of
    // 80 that would be -15, and the row starts at 0 instead, so its beginning can be reached.
    EXPECT_EQ(centred.place({{50, 20}, {50, 20}}, {210, 20}).corners[0].x, 50);
    EXPECT_EQ(centred.place({{50, 20}, {50, 20}}, {80, 20}).corners[0].x, 0);
}

}
