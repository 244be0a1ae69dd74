#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class OffersController : public Disposable {
public:
    static void startTimer();
    void onStart();
    void checkOnStart();
};

}
