#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Value;

class GlobalRacing : public Disposable {
public:
    static void checkOnStart();
    static void showRacingWindow();
    void update(const Value& global);
    // The player has left the community that runs.
    void resetMyRacing();
};

}
