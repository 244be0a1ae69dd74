#pragma once

#include "platform/base/Disposable.h"
#include "staticData/collections/Collection.h"

#include <vector>

namespace quenbrook {

class Event;

// The way to the book of collections.
class CollectionsController : public Disposable {
public:
    // At the given collection or at its beginning.
    void showWindow(Collection* collection = nullptr);
    // On the map: which ones the last level completed.
    void tellFilledInLevel();

protected:
    void onMade() override;

private:
    void onCollectionFull(Event& event);
    void forgetBaked();

    std::vector<Ref<Collection>> filledInLevel;
    // Who saves them up needn't hear it with each further part.
    std::vector<Ref<Collection>> told;
};

}
