/*
 * Runs a window with a strip of bookmarks and a grid of tiles, both paged lists with their own
 * arrows. The index in current says whose tiles are shown; it changes on a bookmark tap, or when
 * the strip comes to rest on a page without it, and the grid is then built anew. The strip has to
 * be drawn before the slider is placed, because the slider's position is counted from the first
 * bookmark in view.
 */
#include "gui/windows/shop/BookmarksWindow.h"

#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/ListPages.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr int BOOKMARKS_ON_PAGE = 7;
constexpr double PAGE_TIME = 0.3;
// In the content's units.
constexpr double BOOKMARK_WIDTH = 185;
constexpr double BOOKMARK_HEIGHT = 130;
constexpr double SLIDER_LEFT = 274;
constexpr double GRID_WIDTH = 1470;
// Two tiles, and what the lower buttons need.
constexpr double GRID_HEIGHT = 885;

}

BookmarksWindow::BookmarksWindow(const std::string& symbol, std::string title, int index)
    : CommonWindow($clip(symbol), {.params = {.contentScale = 0.45}}), title(std::move(title)), current(index)
{
}

BookmarksWindow::~BookmarksWindow() = default;

void BookmarksWindow::onMade()
{
    part<ClipText>("title")->setShrinkingText(title);
    if (BUILD_PHONE)
        for (const char* door : {"left_door", "right_door"})
            part(door)->removeFromParent(true);
    slider->setTouchable(false);
    drawStrip();
    drawGrid();
    bindArrows("btn_bm_left", "btn_bm_right", &BookmarksWindow::strip);
    bindArrows("navi_left", "navi_right", &BookmarksWindow::grid);
    // No time for the move, so the slider starts out in its place and does not glide there.
    moveSlider(0);
    CommonWindow::onMade();
}

void BookmarksWindow::onShow()
{
    // Brings the current bookmark, the slider and both pairs of arrows in line with where the
    // lists stand now.
    onStripRest();
    onGridScroll();
}

// Arrows

void BookmarksWindow::bindArrows(const char* left, const char* right, Ref<List>(BookmarksWindow::*list))
{
    // Keeps a pointer to the member and not to the list, because drawGrid puts a new list into
    // grid; a tap thus turns the pages of the one in use.
    auto turn = [this, list](int by) {
        List& pages = *(this->*list);
        pages.scrollToPage(pages.horizontalPageIndex() + by, 0, PAGE_TIME);
    };
    part<Clip>(left)->setOnClickCallback(Callback(this, [turn] { turn(-1); }));
    part<Clip>(right)->setOnClickCallback(Callback(this, [turn] { turn(1); }));
    updateArrows(left, right, *(this->*list));
}

void BookmarksWindow::updateArrows(const char* left, const char* right, List& list)
{
    // An arrow shows when there is a page on its side, so a single page hides both.
    part(left)->setVisible(list.horizontalPageIndex() > 0);
    part(right)->setVisible(list.horizontalPageIndex() + 1 < list.horizontalPageCount());
}

// Bookmarks

void BookmarksWindow::drawStrip()
{
    strip = make<List>(Layout::row(), [this] { return makeBookmark(); });
    strip->setSize(BOOKMARKS_ON_PAGE * BOOKMARK_WIDTH, BOOKMARK_HEIGHT);
    strip->setSnapToPages(true);
    strip->setSnapToPixels(true);
    strip->setVerticalScrolling(ScrollPolicy::Off);
    strip->setData(getBookmarks());
    // Waits for the end of the scroll, so that pages merely passed on the way do not change the
    // current bookmark.
    EventController::addEventListener(strip.get(), ScrollContainer::SCROLL_COMPLETE,
                                      Callback(this, &BookmarksWindow::onStripRest));
    part<Clip>("bookmarks_list")->addChild(strip);
}

void BookmarksWindow::onBookmarkClick(int index)
{
    // The exchange stores the new index and returns the old one, so a tap on the current bookmark
    // ends here. The scroll test comes first, which leaves current untouched by a tap during a
    // scroll.
    if (strip->isScrolling() || std::exchange(current, index) == index)
        return;
    moveSlider();
    drawGrid();
}

// One that is in view has to be current.
void BookmarksWindow::onStripRest()
{
    updateArrows("btn_bm_left", "btn_bm_right", *strip);
    const int first = getFirstIndexOnList(*strip, BOOKMARKS_ON_PAGE);
    // With first at 7 the page holds 7 to 13, so a current of 3 becomes 7 and its tiles are drawn.
    if (current < first || current >= first + BOOKMARKS_ON_PAGE) {
        current = first;
        drawGrid();
    }
    moveSlider();
}

void BookmarksWindow::moveSlider(double seconds)
{
    // With current at 9 and first at 7 the place is 2, and the slider goes to 274 + 185 * 2 = 644.
    const int place = (current - getFirstIndexOnList(*strip, BOOKMARKS_ON_PAGE)) % BOOKMARKS_ON_PAGE;
    startIn(sliding, tween(slider, seconds).x(SLIDER_LEFT + BOOKMARK_WIDTH * place).ease(strongOut));
}

// Tiles

void BookmarksWindow::drawGrid()
{
    // A new list starts at its first page, which suits a change of bookmark; updateTiles keeps the
    // list and changes its data.
    SpriteUtils::removeFromParent(grid.get());
    grid = make<List>(Layout::tiledColumns(), [this] { return makeTile(); });
    grid->setSize(GRID_WIDTH, GRID_HEIGHT);
    grid->setVerticalScrolling(ScrollPolicy::Off);
    // Mobile builds drag the grid without snapping, while the others cannot drag it and rest on
    // whole pages.
    grid->setDragEnabled(BUILD_MOBILE);
    grid->setSnapToPages(!BUILD_MOBILE);
    grid->setData(getTiles(current));
    EventController::addEventListener(grid.get(), ScrollContainer::SCROLL,
                                      Callback(this, &BookmarksWindow::onGridScroll));
    part<Clip>("items_list")->addChild(grid);
    onGridScroll();
}

void BookmarksWindow::updateTiles()
{
    grid->updateData(getTiles(current));
    // New data can change the number of pages without any scroll, so the arrows are refreshed
    // here.
    onGridScroll();
}

void BookmarksWindow::onGridScroll()
{
    updateArrows("navi_left", "navi_right", *grid);
}

bool BookmarksWindow::isScrolling() const
{
    return grid->isScrolling();
}

}
