#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Collection;

class CollectionsController : public Disposable {
public:
    void showWindow(Collection* collection = nullptr);

protected:
    void onMade() override;
};

}
