#include "gui/windows/inventory/InventoryItemClip.h"

#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/inventory/InventoryWindow.h"
#include "gui/windows/shop/ShopItemClip.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "staticData/items/Item.h"
#include "staticData/items/ItemType.h"

namespace quenbrook {

InventoryItemClip::InventoryItemClip(InventoryWindow& window) : SymbolRow("shop_item"), window(&window) {}

InventoryItemClip::~InventoryItemClip() = default;

void InventoryItemClip::onMade()
{
    SymbolRow::onMade();
    useButton =
        CommonButton::text($("use"), CommonButtonType::ORANGE_2, Callback(this, &InventoryItemClip::onUse));
    ShopItemClip::placeButton(getContent(), useButton);
}

void InventoryItemClip::fill(ItemCount& owned)
{
    const Item& item = *owned.getItem();
    SpriteUtils::removeAllChilds(icon.get());
    icon->addChild(item.getIcon(1.5));
    title->setShrinkingText(item.getName());
    description->setShrinkingText(item.getDescription());
    count->setShrinkingText("x" + std::to_string(owned.getCount()));
    useButton->setVisible(ItemType::canUse(item.getType()));
}

void InventoryItemClip::onUse()
{
    if (const ItemCount* owned = data<ItemCount>())
        window->onSelect(*owned->getItem());
}

}
