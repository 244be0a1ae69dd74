#pragma once

#include "gui/components/DropMovie.h"
#include "gui/components/DropText.h"

#include <map>
#include <optional>

namespace quenbrook {

class Drop;

// The topmost layer: rewards fall out of a point in pieces, which fly to the counters that they feed. A
// counter rises when its piece arrives, so what is on its way is held back from the counts shown.
class DropContainer : public Clip {
public:
    // Sent on `Game`, the first two with the piece, a Ref<DropMovie>.
    static constexpr auto DROP_NEW = "new drop";
    static constexpr auto DROP_COLLECTED = "drop collected";
    static constexpr auto NO_DROP = "all drop got";

    // Rewards. They come out of the middle of the stage unless told otherwise.
    // One piece for the whole count, or none without an item. With `autoCollect` it flies at once.
    DropMovie* dropItem(const ItemCount& itemCount, std::optional<Point> from = {}, bool autoCollect = false);
    void dropItems(const ItemCounts& items, std::optional<Point> from = {});
    // In up to five pieces each, once no window is open.
    void drop(const Drop& drop, std::optional<Point> from = {});
    // What a reply drops, in the same way. Without `checkWindows` it waits for none.
    void dropFromServer(const Value& reply, bool checkWindows = true);

    // Sends a piece to its counter. A piece that flies already goes on.
    void onCollect(DropMovie& piece);
    // The counter of an item on the stage.
    static Point getTargetPointToDropOut(Item& item);

    // Counts, as others show them
    int getDroppedItemsCount(const Item& item) const { return countOf(droppedItems, item); }
    // Shown ahead of the server, until it tells the true count.
    void saveInFake(const ItemCount& itemCount);
    void removeFakeItems(const Item& item);
    int getFakeItemsCount(const Item& item) const { return countOf(fakeItems, item); }

    // Other effects
    // Without a parent in the middle of the stage.
    void dropText(DisplayObjectContainer* parent, const std::string& text, DropTextOptions options = {});
    // From where the icon is to the top left corner. Gives nothing to the player.
    void drawPrize(const DisplayObject& icon, const ItemCount& prize);

private:
    // By item id.
    using Counts = std::map<int, int>;

    static int countOf(const Counts& counts, const Item& item);
    void dropInPieces(const ItemCounts& items, std::optional<Point> from);
    void animateDrop(DropMovie& piece);
    void onLanded(DropMovie& piece);

    Counts droppedItems;
    Counts fakeItems;
    // Created and not yet arrived.
    std::vector<Ref<DropMovie>> allDrops;
};

}
