#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class GlobalRacing : public Disposable {
public:
    static void checkOnStart();
};

}
