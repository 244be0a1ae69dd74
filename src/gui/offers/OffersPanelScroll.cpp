#include "gui/offers/OffersPanelScroll.h"

#include "core/Game.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/offers/OfferIconScroll.h"
#include "platform/controls/List.h"
#include "platform/display/Stage.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/offers/UserOffers.h"

#include <cmath>
#include <numbers>

namespace quenbrook {

namespace {

constexpr double CELL = OfferIconScroll::HEIGHT;
constexpr double WIDTH = 180;
constexpr double RIGHT = 90;
constexpr double TOP = 70;
constexpr double ARROW_X = 40;
// What the screen keeps for others below the column, and for the arrows, too.
constexpr double BELOW = 295;
constexpr double BELOW_WITH_ARROWS = 445;
constexpr double LOWER_WITH_ARROWS = 20;
constexpr double ARROW_ROOM = 30;
constexpr double PAGE_TIME = 0.3;

double wholeCells(double height)
{
    return std::max(1.0, std::ceil(height / CELL)) * CELL;
}

}

OffersPanelScroll::OffersPanelScroll() = default;
OffersPanelScroll::~OffersPanelScroll() = default;

void OffersPanelScroll::onMade()
{
    Clip::onMade();
    btnNaviUp = addArrow(-90, -1);
    btnNaviDown = addArrow(90, 1);
    list = addChild(make<List>(Layout::column(), [] { return make<OfferIconScroll>(); }));
    list->setWidth(OfferIconScroll::WIDTH);
    list->setPageHeight(CELL);
    list->setSnapToPages(true);
    list->setHorizontalScrolling(ScrollPolicy::Off);
    list->addEventListener(ScrollContainer::SCROLL, Callback(this, &OffersPanelScroll::updateArrows));
    redrawList();
}

Ref<ButtonClipOver> OffersPanelScroll::addArrow(double degrees, int pages)
{
    Ref<ButtonClipOver> arrow = addChild($button("btn_navi"));
    arrow->setRotation(degrees * std::numbers::pi / 180);
    arrow->setScale(0.75);
    arrow->setX(ARROW_X);
    arrow->setOnClickCallback(Callback(this, [this, pages] {
        list->scrollToPage(0, list->verticalPageIndex() + pages, PAGE_TIME);
    }));
    return arrow;
}

void OffersPanelScroll::redrawList()
{
    const UserOffers::List active = Game::getUser()->getOffers()->getAllActive();
    const double height = Game::getStage()->stageHeight();
    const double needed = active.size() * CELL;
    const bool needArrows = wholeCells(height - BELOW) < needed;
    list->setHeight(needArrows ? wholeCells(height - BELOW_WITH_ARROWS) : needed);
    list->setVerticalScrolling(needArrows ? ScrollPolicy::On : ScrollPolicy::Off);
    list->updateData(active);
    list->setY(needArrows ? ARROW_ROOM : 0);
    btnNaviDown->setY(height - BELOW);
    setY(TOP + (needArrows ? LOWER_WITH_ARROWS : 0));
    place();
    updateArrows();
    btnNaviUp->setVisible(needArrows);
    btnNaviDown->setVisible(needArrows);
}

void OffersPanelScroll::updateArrows()
{
    const int page = list->verticalPageIndex();
    const bool areShown = btnNaviUp->visible();
    btnNaviUp->setEnabled(page > 0, Locked::GREY);
    btnNaviDown->setEnabled(page + 1 < list->verticalPageCount(), Locked::GREY);
    // An unlocked button shows itself.
    btnNaviUp->setVisible(areShown);
    btnNaviDown->setVisible(areShown);
}

void OffersPanelScroll::onStageResize()
{
    if (isShown)
        redrawList();
}

bool OffersPanelScroll::isVisible(const UserOffer& offer) const
{
    const double top = list->verticalScrollPosition();
    for (const ItemRenderer* cell : list->getRenderers())
        if (cell->data<UserOffer>() == &offer)
            return top <= cell->y() && cell->y() + CELL <= top + list->height();
    return false;
}

// In and out

void OffersPanelScroll::show()
{
    setVisible(true);
    isShown = true;
    slide(1);
}

void OffersPanelScroll::hide()
{
    isShown = false;
    slide(0);
}

void OffersPanelScroll::slide(double to)
{
    setTouchable(false);
    const auto end = [this] {
        setTouchable(true);
        setVisible(isShown);
    };
    startIn(sliding, tween(1).field(shown, to).onUpdate(Callback(this, &OffersPanelScroll::place)).onComplete(Callback(this, end)));
}

void OffersPanelScroll::place()
{
    setX(Game::getStage()->stageWidth() - WIDTH * (1 - shown) - RIGHT);
}

}
