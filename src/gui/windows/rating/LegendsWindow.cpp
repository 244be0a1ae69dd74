/*
 * Puts two lists in one window: a paged row of past legends, latest first, and a scrolling column
 * with a row for each weekly board. onMade draws both, then listens to the game timer to keep the
 * time left up to date. Arrow taps turn the pages, and the scroll events that follow refresh the
 * arrows. A board's info button comes back through onInfo, which hands over to the legends
 * controller.
 */
#include "gui/windows/rating/LegendsWindow.h"

#include "controllers/LegendsController.h"
#include "core/Game.h"
#include "global/GameTimer.h"
#include "gui/components/ScrollView.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/rating/LegendsItemClip.h"
#include "gui/windows/rating/WeekItemClip.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "otherutils/TextFormating.h"
#include "platform/controls/List.h"
#include "platform/runtime/Timer.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"

#include <algorithm>

namespace quenbrook {

namespace {

// In the content's units.
constexpr int CARDS = 4;
constexpr double ROW_HEIGHT = 140;
constexpr Point BOARDS_SIZE = {730, 560};
constexpr Point BAR_MARGINS = {10, 3};

}

Ref<LegendsWindow> LegendsWindow::of()
{
    auto window = make<LegendsWindow>();
    window->show();
    return window;
}

LegendsWindow::LegendsWindow()
    : CommonWindow($clip("legends_content"), {.params = {.contentScale = 0.57}})
{
}

LegendsWindow::~LegendsWindow() = default;

void LegendsWindow::onMade()
{
    part<ClipText>("title")->setShrinkingText($("rating"));
    part<ClipText>("desc")->setShrinkingText($("ratingDesc"));
    part<ClipText>("no_legends")->setShrinkingText($("no_legends"));
    drawLegends();
    drawBoards();
    part<Clip>("btn_info")->setOnClickCallback(Callback(this, [] { showHelp(); }));
    // Called once directly, so the time is there before the first timer event.
    updateTime();
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                      Callback(this, &LegendsWindow::updateTime));
    CommonWindow::onMade();
}

void LegendsWindow::drawLegends()
{
    RatingUsers all = Game::getUser()->getLegends()->getLegends();
    // Latest first; being stable, the sort leaves legends of equal time in the order they came.
    std::ranges::stable_sort(all, std::greater(), &RatingUser::getTime);
    part("no_legends")->setVisible(all.empty());

    legends = make<List>(Layout::row(), [] { return make<LegendsItemClip>(); });
    legends->setSize(CARDS * LegendsItemClip::WIDTH, LegendsItemClip::HEIGHT);
    legends->setVerticalScrolling(ScrollPolicy::Off);
    legends->setSnapToPages(true);
    legends->setSnapToPixels(true);
    legends->setData(all);
    part<Clip>("list_top")->addChild(legends);

    leftArrow->setOnClickCallback(Callback(this, [this] { turnPage(-1); }));
    rightArrow->setOnClickCallback(Callback(this, [this] { turnPage(1); }));
    EventController::addEventListener(legends.get(), ScrollContainer::SCROLL,
                                      Callback(this, &LegendsWindow::updateArrows));
    // No scroll event has come yet, so the arrows are set by hand for the first page.
    updateArrows();
}

void LegendsWindow::updateArrows()
{
    // Page indexes start at 0: of 3 pages, index 0 hides the left arrow and index 2 the right one.
    // With a single page both are hidden.
    leftArrow->setVisible(legends->horizontalPageIndex() > 0);
    rightArrow->setVisible(legends->horizontalPageIndex() + 1 < legends->horizontalPageCount());
}

void LegendsWindow::turnPage(int by)
{
    // The page stays in range because an arrow is hidden when there is no page on its side.
    legends->scrollToPage(legends->horizontalPageIndex() + by, 0, 0.3);
}

void LegendsWindow::drawBoards()
{
    Ref<Clip> rows = make<Clip>();
    for (const Ref<UserRatingAchivement>& board : Game::getUser()->getLegends()->getAll()) {
        // Read before the new row is added, so the rows start at 0, 140, 280 and so on.
        const double y = rows->numChildren() * ROW_HEIGHT;
        rows->addChild(make<WeekItemClip>(*board, Callback(this, &LegendsWindow::onInfo)))->setY(y);
    }
    boards = part<Clip>("week")->addChild(
        make<ScrollView>(rows, $clip("legends_scroll"), BOARDS_SIZE, BAR_MARGINS));
}

void LegendsWindow::onInfo(UserRatingAchivement& board)
{
    // A drag over the boards can end on an info button, so a tap counts only while the view is at
    // rest.
    if (!boards->isScrolling())
        Game::getLegendsController()->showInfoWindow(board);
}

void LegendsWindow::updateTime()
{
    time->setShrinkingText(TextFormating::getNumericTime(Game::getUser()->getLegends()->getTimeLeft()));
}

void LegendsWindow::showHelp()
{
    InfoWindow::ofOk($("rating"), $("rating_legend_howto"));
}

}
