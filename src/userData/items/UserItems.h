#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Item;

class UserItems : public Disposable {
public:
    int getCount(const Item* item, bool real = false) const;
};

}
