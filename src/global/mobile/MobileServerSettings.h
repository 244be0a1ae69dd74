#pragma once

#include "platform/base/Value.h"

namespace quenbrook {

// What the server switches on phones.
class MobileServerSettings {
public:
    void update(const Value& data);
    bool getShowPlusNewGame() const { return !dataLoaded || showPlusNewGame; }

private:
    bool dataLoaded = false;
    bool showPlusNewGame = true;
};

}
