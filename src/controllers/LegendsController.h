#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class LegendsController : public Disposable {
public:
    void onStart();
    // The ratings of this week and of all time.
    void showWindow();
};

}
