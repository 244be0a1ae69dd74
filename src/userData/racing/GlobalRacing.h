#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Value;

class GlobalRacing : public Disposable {
public:
    static void checkOnStart();
    void update(const Value& global);
};

}
