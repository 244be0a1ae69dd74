#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

#include <vector>

namespace quenbrook {

class Item;

// What the three chests at the end of a level can give.
class Chests : public Counted {
public:
    explicit Chests(const Value& records);
    ~Chests() override;

    const std::vector<Ref<Item>>& getCanFindItmes() const { return canFindItems; }

private:
    std::vector<Ref<Item>> canFindItems;
};

}
