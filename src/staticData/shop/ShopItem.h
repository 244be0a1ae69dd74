#pragma once

#include "staticData/items/ItemCount.h"

#include <string>

namespace quenbrook {

class Clip;
class UserBankItem;

// A price point: one way to buy a number of pieces of an item.
class ShopItem : public Counted {
public:
    ShopItem(Ref<Item> item, int id, std::string bank, ItemCounts price, int buyCount, bool show,
             int discount = 0);
    ~ShopItem() override;

    int getId() const { return id; }
    Item* getItem() const { return item.get(); }
    int getBuyCount() const { return buyCount; }
    const ItemCounts& getPrices() const { return price; }
    // The price proper, the first of the list; none when it is paid by an advert.
    ItemCount* getPrice(bool isSale = true) const;
    bool isShowInShop() const { return show; }
    int getDiscount() const { return discount; }

    std::string getName() const;
    Ref<Clip> getIcon(double scale = 1) const;
    int getNeedLevel() const;
    // One piece of the premium currency weighs as much as 1000 of the soft one.
    int64_t getMoneySort() const;

    // Paid by watching an advert.
    bool isAd() const { return ad; }
    void setAd(bool value) { ad = value; }
    // The pack of the player's bank that stands for this offer, if there is one.
    UserBankItem* getBankItem() const;

private:
    int id;
    std::string bank;
    Ref<Item> item;
    int buyCount;
    bool show;
    ItemCounts price;
    int discount;
    bool ad = false;
};

// A price point with a number of purchases.
class ShopItemCount {
public:
    ShopItemCount(Ref<ShopItem> shopItem, int count) : shopItem(std::move(shopItem)), count(count) {}

    ShopItem* getShopItem() const { return shopItem.get(); }
    int getCount() const { return count; }
    void setCount(int value) { count = value; }

private:
    Ref<ShopItem> shopItem;
    int count;
};

}
