#pragma once

#include "platform/controls/ItemRenderer.h"
#include "platform/controls/ListCollection.h"
#include "platform/controls/ScrollContainer.h"

#include <functional>
#include <map>

namespace quenbrook {

// A scrolling view that makes its rows from data. With a virtual layout only those in view exist, and one
// more beyond each edge.
class List : public ScrollContainer {
public:
    using RendererFactory = std::function<Ref<ItemRenderer>()>;

    List(Layout layout, RendererFactory factory);

    ListCollection* data() const { return collection.get(); }
    // Begins at its first row. Changes inside the collection keep the position. Either way all rows are drawn
    // anew, since entries change in place.
    void setData(Ref<ListCollection> value);
    template <typename T>
    void setData(const std::vector<Ref<T>>& entries)
    {
        setData(make<ListCollection>(entries));
    }
    // The same list, as it is now: it keeps its place.
    template <typename T>
    void updateData(const std::vector<Ref<T>>& entries)
    {
        if (collection)
            collection->setAll(entries);
        else
            setData(entries);
    }

    // The rows in use, in the order of the data. Callers may restack them in the view port.
    std::vector<ItemRenderer*> getRenderers();
    // As far as it takes to see the whole row.
    void scrollToItem(int index, double seconds = THROW_TIME);

    void dispose() override;

protected:
    Point layOut() override;
    void onScrolled() override;
    std::vector<Rectangle> measureChildren() const override;

private:
    int length() const { return collection ? collection->length() : 0; }
    void onDataChange();
    void redrawRows();
    std::vector<Point> sizesOfRows();
    void showRows();
    bool isWanted(int index) const;
    ItemRenderer& rowFor(int index);
    void retire(int index);

    RendererFactory factory;
    Ref<ListCollection> collection;
    // By index.
    std::map<int, Ref<ItemRenderer>> rows;
    std::vector<Ref<ItemRenderer>> idle;
    Layout::Places places;
    // Of every row of a virtual layout.
    Point rowSize;
};

}
