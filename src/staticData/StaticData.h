#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Value;
class Items;

// Root of the game's configuration.
class StaticData : public Disposable {
public:
    void parse(const Value& reply);
    Items* getItems() const;
};

}
