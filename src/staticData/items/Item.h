#pragma once

#include "platform/base/Disposable.h"
#include "platform/display/DisplayObject.h"
#include <string>

namespace quenbrook {

// A thing of the catalogue.
class Item : public Disposable {
public:
    Ref<DisplayObject> getIcon() const;
    static Ref<DisplayObject> loadIcon(const std::string& path, double size);
};

}
