#pragma once

#include "platform/display/DisplayObjectContainer.h"
#include "tests/kit/Sight.h"

#include <functional>

namespace quenbrook {

// The first part of this kind on the screen for which the test holds, or none.
template <typename Part>
Part* findPart(
    const DisplayObjectContainer& container,
    const std::function<bool(const Part&)>& isWanted = [](const Part&) { return true; })
{
    for (int i = 0; i < container.numChildren(); ++i) {
        DisplayObject* child = container.getChildAt(i);
        if (auto* part = dynamic_cast<Part*>(child); part && isShown(*part) && isWanted(*part))
            return part;
        if (const auto* inner = dynamic_cast<const DisplayObjectContainer*>(child))
            if (Part* found = findPart<Part>(*inner, isWanted))
                return found;
    }
    return nullptr;
}

}
