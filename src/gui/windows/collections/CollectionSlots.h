#pragma once

#include "customDisplayObjects/Clip.h"
#include "platform/base/Promise.h"

#include <vector>

namespace quenbrook {

class Collection;

// The parts and charges of one collection, along the lower edge of the book.
class CollectionSlots : public Disposable {
public:
    explicit CollectionSlots(Clip& book);
    ~CollectionSlots() override;

    void draw(const Collection& collection);
    void hide();
    // Charges in the corners, parts on an arc between them.
    void place(Point area);
    // The upper edge of the part in the middle.
    double getTop() const;
    // Over the parts, one after the other, and then over the charges. Resolved when those begin.
    Promise<> spark(const Collection& collection);

private:
    Ref<Clip> book;
    Ref<Clip> items;
    std::vector<Ref<Clip>> parts;
    std::vector<Ref<Clip>> charges;
};

}
