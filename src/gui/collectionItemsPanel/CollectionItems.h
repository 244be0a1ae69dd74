#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class Collection;
class CollectionItem;
class Item;

// Cards of collections whose parts fly in, above each other in the lower left corner.
class CollectionItems : public Clip {
public:
    // Shows the card that a flying piece belongs to. Answers the place of the item on it, on the stage.
    Point expect(Item& item);
    // The oldest card goes.
    void hideFirstItem();

protected:
    void onMade() override;

private:
    // Makes one when there is none.
    CollectionItem& getItemByCollection(Collection& collection, const Item& item);
    // The lowest one; the highest when all are taken.
    int freePlace() const;
    void onDropCollected(Item& item);
    void onStageResize();

    double screenHeight = 0;
};

}
