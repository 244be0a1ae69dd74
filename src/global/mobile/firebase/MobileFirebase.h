#pragma once

#include "platform/base/Disposable.h"
#include <string>

namespace quenbrook {

class Value;

class MobileFirebase : public Disposable {
public:
    void sendCustomEvent(const std::string& name, const Value& data);
};

}
