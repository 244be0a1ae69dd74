#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Collection;
class Event;

// The way to the book of collections.
class CollectionsController : public Disposable {
public:
    // At the given collection or at its beginning.
    void showWindow(Collection* collection = nullptr);

protected:
    void onMade() override;

private:
    void onCollectionFull(Event& event);
};

}
