/*
 * Answers for one price point: name, icon and level come from its item, or are empty, null and 0
 * without one, and the weight for sorting comes from its first price.
 */
#include "staticData/shop/ShopItem.h"

#include "core/Game.h"
#include "customDisplayObjects/Clip.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "userData/UserData.h"
#include "userData/bank/UserBank.h"

namespace quenbrook {

ShopItem::ShopItem(Ref<Item> item, int id, std::string bank, ItemCounts price, int buyCount, bool show,
                   int discount)
    : id(id),
      bank(std::move(bank)),
      item(std::move(item)),
      buyCount(buyCount),
      show(show),
      price(std::move(price)),
      discount(discount)
{
}

ShopItem::~ShopItem() = default;

// The argument is ignored: both values give the first price.
ItemCount* ShopItem::getPrice(bool) const
{
    return price.empty() ? nullptr : price.front().get();
}

std::string ShopItem::getName() const
{
    return item ? item->getName() : "";
}

Ref<Clip> ShopItem::getIcon(double scale) const
{
    return item ? item->getIcon(scale) : nullptr;
}

int ShopItem::getNeedLevel() const
{
    return item ? item->getNeedLevel() : 0;
}

int64_t ShopItem::getMoneySort() const
{
    const ItemCount* first = getPrice();
    if (!first)
        return 0;
    const bool isSoft =
        first->getItem() && first->getItem() == Game::getStaticData()->getItems()->getMoney1Item();
    // The int64_t branch makes the product 64 bits wide: 3000000 premium pieces give 3000000000,
    // too much for a 32-bit int. A price without an item is also multiplied by 1000.
    return first->getCount() * (isSoft ? int64_t{1} : 1000);
}

UserBankItem* ShopItem::getBankItem() const
{
    return Value(bank).toInt() > 0 ? Game::getUser()->getBank()->getById(bank) : nullptr;
}

}
