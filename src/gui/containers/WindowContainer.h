#pragma once

#include "platform/base/Promise.h"
#include "platform/display/Sprite.h"

namespace quenbrook {

class WindowContainer : public Sprite {
public:
    void closeAll();
    void close();
    bool isEmpty() const;
    Promise<> onPayWindowsClose();
};

}
