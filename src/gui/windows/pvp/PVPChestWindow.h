#pragma once

#include "gui/components/CommonWindow.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class PVPChestWindow : public CommonWindow {
public:
    static Ref<PVPChestWindow> of(ItemCounts reward);
};

}
