#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class Collection;
class Item;

// The card of one collection. It slides out by itself some time after the last piece has come.
class CollectionItem : public Clip {
public:
    // The new item is on its way: it isn't counted yet.
    CollectionItem(Collection& collection, const Item& newItem);
    ~CollectionItem() override;

    Collection& getCollection() const { return *collection; }

    void addFlyingItem(Item& item);
    void show();
    // Where the item stands on the card once that is shown, on the stage.
    Point getTargetPoint(const Item& item);
    void onItemDown(const Item& item);
    void hide();

protected:
    void onMade() override;

private:
    // -1 when the collection doesn't need it.
    int slotOf(const Item& item) const;
    Clip& iconOf(int slot) const;
    void drawItem(int slot, bool hasArrived);

    Ref<Collection> collection;
    const Item& newItem;
    Ref<Clip> content;
    // Whose pieces are on their way.
    std::vector<const Item*> items;
    TweenHandle sliding;
    TweenHandle waiting;
    bool isHiding = false;
};

}
