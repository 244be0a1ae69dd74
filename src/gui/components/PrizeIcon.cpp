#include "gui/components/PrizeIcon.h"

#include "customDisplayObjects/ClipText.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"

namespace quenbrook {

Ref<Clip> prizeIcon(const ItemCount& prize)
{
    Ref<Clip> icon = $clip("item_count_3");
    icon->need<Clip>("icon").addChild(prize.getItem()->getIcon());
    icon->need<ClipText>("count").setShrinkingText("x" + std::to_string(prize.getCount()));
    return icon;
}

}
