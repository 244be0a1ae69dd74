#pragma once

#include "platform/base/Disposable.h"
#include <string>

namespace quenbrook {

class Value;

class MobileAnalytics : public Disposable {
public:
    void onCustomAppsFlyerEvent(const std::string& name, const Value& data);
    void onCustomFacebookEvent(const std::string& name, const Value& data);
};

}
