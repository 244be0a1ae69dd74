#include "gui/components/GiftRow.h"

#include "customDisplayObjects/ClipText.h"
#include "gui/components/hint/Hint.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double WIDTH = 660;
constexpr double GAP = 10;

}

void drawGiftRow(Clip& holder, const ItemCounts& items)
{
    double x = 0;
    for (const Ref<ItemCount>& entry : items) {
        const Item& item = *entry->getItem();
        Ref<Clip> card = holder.addChild($clip("bank_order_info_item"));
        card->need<Clip>("icon").addChild(item.getIcon());
        card->need<ClipText>("txt_count").setShrinkingText("+" + std::to_string(entry->getCount()));
        Hint::headerTextHint(card.get(), item.getName(), item.getDescription(), {.maxTextHintWidth = 300});
        const Rectangle bounds = card->getBounds(card.get());
        card->moveTo({x - bounds.x, -bounds.y});
        x += bounds.width + GAP;
    }
    for (int i = 0; i < holder.numChildren(); ++i) {
        DisplayObject& card = *holder.getChildAt(i);
        card.setX(card.x() + (WIDTH - x + GAP) / 2);
    }
}

}
