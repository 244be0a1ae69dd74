#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Item;

class Items : public Disposable {
public:
    Item* getMoney1Item() const;
    Item* getMoney2Item() const;
};

}
