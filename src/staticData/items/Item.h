#pragma once

#include "platform/base/Disposable.h"
#include "platform/display/DisplayObject.h"

namespace quenbrook {

class Item : public Disposable {
public:
    Ref<DisplayObject> getIcon() const;
};

}
