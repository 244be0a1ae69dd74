#include "gui/components/findItemsContainer/FindItemsContainer.h"

#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/findItemsContainer/FindItemClip.h"
#include "otherutils/SpriteUtils.h"
#include "platform/controls/List.h"

namespace quenbrook {

namespace {

// Seconds
constexpr double SWAP_TIME = 0.5;
constexpr double ADDING_TIME = 0.3;

template <typename Cell>
Ref<FindItemsContainer> ofCells(Clip& content, ItemCounts items, double width, double iconScale)
{
    return make<FindItemsContainer>(content, std::move(items), width,
                                    [iconScale] { return make<Cell>(iconScale); });
}

}

Ref<FindItemsContainer> FindItemsContainer::of(Clip& content, ItemCounts items, double width,
                                               double iconScale)
{
    return ofCells<FindItemClip>(content, std::move(items), width, iconScale);
}

Ref<FindItemsContainer> FindItemsContainer::ofNew(Clip& content, ItemCounts items, double width,
                                                  double iconScale)
{
    return ofCells<FindItemClipNew>(content, std::move(items), width, iconScale);
}

Ref<FindItemsContainer> FindItemsContainer::ofPVP(Clip& content, ItemCounts items, double width,
                                                  double iconScale)
{
    return ofCells<FindItemClipPVP>(content, std::move(items), width, iconScale);
}

FindItemsContainer::FindItemsContainer(Clip& content, ItemCounts items, double width, CellFactory newCell)
    : content(&content), items(std::move(items)), contentWidth(width), newCell(std::move(newCell))
{
}

FindItemsContainer::~FindItemsContainer() = default;

void FindItemsContainer::onMade()
{
    Disposable::onMade();
    arrow("btn_left").setOnClickCallback(Callback(this, [this] { turn(-1); }));
    arrow("btn_right").setOnClickCallback(Callback(this, [this] { turn(1); }));
    setItems(std::move(items));
}

ButtonClipOver& FindItemsContainer::arrow(const char* name) const
{
    return content->need<ButtonClipOver>(name);
}

void FindItemsContainer::setItems(ItemCounts value)
{
    items = std::move(value);
    SpriteUtils::removeFromParent(list.get());
    list = make<List>(Layout::row(), newCell);
    list->setSnapToPixels(true);
    list->setSnapToPages(true);
    list->setVerticalScrolling(ScrollPolicy::Off);
    list->setHorizontalScrolling(ScrollPolicy::On);
    list->setWidth(contentWidth);
    list->setHeight(newCell()->height());
    list->setData(items);
    content->need<Clip>("list").addChildAt(list, 0);
    list->addEventListener(ScrollContainer::SCROLL, Callback(this, &FindItemsContainer::updateArrows));
    updateArrows();
}

void FindItemsContainer::addItem(Ref<ItemCount> itemCount)
{
    const int pages = list->horizontalPageCount();
    items.push_back(itemCount);
    list->data()->add(itemCount);
    list->scrollToPage(pages, 0, ADDING_TIME);
    updateArrows();
}

void FindItemsContainer::setListWidth(double value)
{
    contentWidth = value;
    list->setWidth(value);
    list->validate();
    updateArrows();
}

// Arrows

void FindItemsContainer::turn(int pages)
{
    list->scrollToPage(list->horizontalPageIndex() + pages, 0, SWAP_TIME);
}

void FindItemsContainer::scrollToStart()
{
    list->scrollToPage(0, 0, 0);
}

void FindItemsContainer::updateArrows()
{
    const bool areShown = arrow("btn_left").visible();
    const int page = list->horizontalPageIndex();
    arrow("btn_left").setEnabled(page > 0, Locked::GREY);
    arrow("btn_right").setEnabled(page + 1 < list->horizontalPageCount(), Locked::GREY);
    // A button that is unlocked shows itself. Whether there are arrows is the window's choice.
    showHideArrows(areShown);
}

void FindItemsContainer::updateArrowPosition(double cellWidth)
{
    arrow("btn_right").setX(contentWidth + cellWidth / 2);
}

void FindItemsContainer::showHideArrows(bool shown)
{
    arrow("btn_left").setVisible(shown);
    arrow("btn_right").setVisible(shown);
}

}
