#pragma once

#include "platform/base/Ref.h"

namespace quenbrook {

class DisplayObject;

// A picture that follows the pointer or the finger, one at a time.
class Cursor {
public:
    // It belongs to the cursor until that is hidden or another one is shown, which disposes it.
    static void show(Ref<DisplayObject> cursor, bool hideCommonCursor = true);
    static void hide();
};

}
