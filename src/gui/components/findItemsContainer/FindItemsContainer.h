#pragma once

#include "platform/base/Disposable.h"
#include "staticData/items/ItemCount.h"

#include <functional>

namespace quenbrook {

class ButtonClipOver;
class Clip;
class FindItemClip;
class List;

// Fills a window's layout with a row of items: what can be found, or was. It turns by pages.
class FindItemsContainer : public Disposable {
public:
    // The layout has a `list` and the arrows `btn_left` and `btn_right`. Items with the count 0 show none.
    // For chests of offers, for the windows around a level, and for chests of duels:
    static Ref<FindItemsContainer> of(Clip& content, ItemCounts items, double width, double iconScale = 1);
    static Ref<FindItemsContainer> ofNew(Clip& content, ItemCounts items, double width, double iconScale = 1);
    static Ref<FindItemsContainer> ofPVP(Clip& content, ItemCounts items, double width, double iconScale = 1);

    using CellFactory = std::function<Ref<FindItemClip>()>;
    FindItemsContainer(Clip& content, ItemCounts items, double width, CellFactory newCell);
    ~FindItemsContainer() override;

    void setItems(ItemCounts value);
    // At the end, and turns there.
    void addItem(Ref<ItemCount> itemCount);
    const ItemCounts& getItems() const { return items; }

    void setListWidth(double value);
    double getContentWidth() const { return contentWidth; }
    void updateArrowPosition(double cellWidth);
    void showHideArrows(bool shown);
    void scrollToStart();

    Clip& getContent() const { return *content; }
    List& getList() const { return *list; }

protected:
    void onMade() override;

private:
    ButtonClipOver& arrow(const char* name) const;
    void turn(int pages);
    void updateArrows();

    Ref<Clip> content;
    ItemCounts items;
    double contentWidth;
    CellFactory newCell;
    Ref<List> list;
};

}
