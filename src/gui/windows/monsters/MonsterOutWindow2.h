#pragma once

#include "gui/components/CommonWindow.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class Monster;

class MonsterOutWindow2 : public CommonWindow {
public:
    static void of(Monster& monster, const ItemCounts& foundItems, const Value& data);
};

}
