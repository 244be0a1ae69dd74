#include "gui/windows/shop/ShopItemClip.h"

#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/shop/ShopWindow.h"
#include "otherutils/SpriteUtils.h"
#include "staticData/items/Item.h"

namespace quenbrook {

ShopItemClip::ShopItemClip(ShopWindow& window) : SymbolRow("shop_item"), window(&window) {}

ShopItemClip::~ShopItemClip() = default;

void ShopItemClip::placeButton(Clip& tile, const Ref<CommonButton>& button)
{
    button->setWidth(250);
    button->alignContentByWidth();
    button->setScale(1.5);
    button->moveTo({160, 290});
    tile.addChild(button);
}

void ShopItemClip::fill(ShopItem& offer)
{
    SpriteUtils::removeAllChilds(icon.get());
    icon->addChild(offer.getIcon(1.5));
    title->setShrinkingText(offer.getName());
    description->setShrinkingText(offer.getItem()->getDescription());
    count->setShrinkingText("x" + std::to_string(offer.getBuyCount()));

    SpriteUtils::removeFromParent(button.get());
    const ItemCount* price = offer.getPrice();
    button = price ? CommonButton::ofItemCount(std::to_string(price->getCount()), price->getItem(),
                                               CommonButtonType::GREEN_2)
                   : nullptr;
    if (!button)
        return;
    placeButton(getContent(), button);
    button->setOnClickCallback(Callback(this, [this, &offer] { window->onSelect(offer, *icon); }));
}

}
