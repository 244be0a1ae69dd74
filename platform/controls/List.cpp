/*
 * Turns a collection into rows and keeps the map of rows in step with the data and the scroll
 * position. Layout comes first: sizesOfRows() measures, the layout answers the places, and
 * showRows() retires rows out of reach and fills those within it. Scrolling runs only showRows()
 * again, on the places of the last layout. Retired rows wait in `idle`, from which rowFor() takes
 * before it asks the factory.
 */
#include "platform/controls/List.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Callers scale and move the rows that they see.
Point ownSize(const ItemRenderer& row)
{
    Rectangle own = row.getBounds(&row);
    return {own.width, own.height};
}

}

List::List(Layout layout, RendererFactory factory)
    : ScrollContainer(std::move(layout)), factory(std::move(factory))
{
}

void List::setData(Ref<ListCollection> value)
{
    // The same collection again counts as a change of its entries, so the position stays.
    if (value == collection)
        return onDataChange();
    if (collection)
        collection->removeEventListener(ListCollection::CHANGE, Callback(this, &List::onDataChange));
    collection = std::move(value);
    if (collection)
        collection->addEventListener(ListCollection::CHANGE, Callback(this, &List::onDataChange));
    // Without corners onScrolled() shows nothing, so the jump to the start can't bring up rows by
    // the old places.
    places = {};
    redrawRows();
    // Before anybody hears of the new position and asks for measures.
    invalidate(DATA);
    stopScrolling();
    goTo({});
}

void List::onDataChange()
{
    redrawRows();
    invalidate(DATA);
}

void List::redrawRows()
{
    for (const auto& [index, row] : rows)
        row->invalidate(DATA);
}

Point List::layOut()
{
    places = layout->place(sizesOfRows(), size());
    showRows();
    return places.content;
}

std::vector<Point> List::sizesOfRows()
{
    // The map is ordered by index, so rows beyond the end of shrunken data are found at its back.
    while (!rows.empty() && rows.rbegin()->first >= length())
        retire(rows.rbegin()->first);
    if (length() == 0)
        return {};
    if (layout->isVirtual) {
        // The lowest row in use serves as the sample, so that measuring makes a new row only when
        // there is none.
        ItemRenderer& sample = rowFor(rows.empty() ? 0 : rows.begin()->first);
        sample.validate();
        rowSize = ownSize(sample);
        return std::vector<Point>(size_t(length()), rowSize);
    }
    std::vector<Point> sizes;
    for (int index = 0; index < length(); ++index) {
        ItemRenderer& row = rowFor(index);
        row.validate();
        sizes.push_back(ownSize(row));
    }
    return sizes;
}

ItemRenderer& List::rowFor(int index)
{
    // For a new index this puts an empty reference into the map, which is filled below.
    Ref<ItemRenderer>& row = rows[index];
    if (!row) {
        if (idle.empty()) {
            row = factory();
        } else {
            row = std::move(idle.back());
            idle.pop_back();
        }
        viewPort().addChild(row);
    }
    // Done for rows in use too: after a change in the collection another entry may stand at the
    // same index.
    row->setOwner(this);
    row->setIndex(index);
    row->setData(Ref(collection ? collection->at(index) : nullptr));
    return *row;
}

void List::retire(int index)
{
    // Out of the map before anything is set, so that calls coming back here no longer find the
    // row. An index that is already gone is passed over.
    auto found = rows.extract(index);
    if (found.empty())
        return;
    Ref<ItemRenderer> row = std::move(found.mapped());
    row->removeFromParent();
    row->setData(nullptr);
    row->setIndex(-1);
    row->setSelected(false);
    // Once more, so that it lets go of what it showed.
    row->validate();
    idle.push_back(std::move(row));
}

void List::showRows()
{
    // Rows that let go of what they showed may change the data, and with them the places.
    auto isPlaced = [this](int index) { return index < int(places.corners.size()); };
    // Collected first, because retire() takes entries out of the map that the loop walks.
    std::vector<int> hidden;
    for (const auto& [index, row] : rows)
        if (!isPlaced(index) || !isWanted(index))
            hidden.push_back(index);
    for (int index : hidden)
        retire(index);
    for (int index = 0; isPlaced(index) && !isDisposed(); ++index) {
        Point corner = places.corners[size_t(index)];
        if (isWanted(index))
            rowFor(index).moveTo(corner);
    }
}

// In view or next to it.
bool List::isWanted(int index) const
{
    if (!layout->isVirtual)
        return true;
    // With rows 50 high in a view of 200, corners between -100 and 250 count, both excluded: at
    // rest on a row's edge these are -50 to 200, one row more on each side.
    Point corner = places.corners[size_t(index)] - position();
    return corner.x > -2 * rowSize.x && corner.x < size().x + rowSize.x && corner.y > -2 * rowSize.y &&
           corner.y < size().y + rowSize.y;
}

void List::onScrolled()
{
    if (layout->isVirtual && !places.corners.empty())
        showRows();
}

std::vector<Rectangle> List::measureChildren() const
{
    // Measured in the row's own coordinates, so that moving a row is no change. One row speaks for
    // all in a virtual layout.
    std::vector<Rectangle> found;
    for (const auto& [index, row] : rows) {
        found.push_back(row->getBounds(row.get()));
        if (layout->isVirtual)
            break;
    }
    return found;
}

std::vector<ItemRenderer*> List::getRenderers()
{
    validate();
    std::vector<ItemRenderer*> found;
    for (const auto& [index, row] : rows)
        found.push_back(row.get());
    return found;
}

void List::scrollToItem(int index, double seconds)
{
    validate();
    if (index < 0 || index >= int(places.corners.size()))
        return;
    Point own = layout->isVirtual ? rowSize : ownSize(*rows[index]);
    Point corner = places.corners[size_t(index)];
    // In a view of 100, a row from 120 to 150 moves position 0 to 50 and position 200 to 120. Of a
    // row larger than the view the beginning wins.
    auto reach = [](double from, double view, double begin, double end) {
        return std::min(std::max(from, end - view), begin);
    };
    scrollToPosition(reach(position().x, size().x, corner.x, corner.x + own.x),
                     reach(position().y, size().y, corner.y, corner.y + own.y), seconds);
}

void List::dispose()
{
    Ref<List> keep(this);
    ScrollContainer::dispose();
    // Idle rows have no parent through which they could be reached, so they are disposed here.
    for (const Ref<ItemRenderer>& row : std::exchange(idle, {}))
        row->dispose();
    rows.clear();
}

}
