#pragma once

#include "platform/display/Sprite.h"
#include <string>

namespace quenbrook {

// Base of every window.
class CommonWindow : public Sprite {
public:
    void show(bool inQueue = false, double tweenTime = 0.6, bool sound = true);
    void hide();
    void setId(const std::string& id);
    void setBackBtnAvailable(bool value);
    // Whether the shades around it fade in.
    void setNeedShadeAnim(bool value);
    static void checkQueue();
    static int queueLength();
};

}
