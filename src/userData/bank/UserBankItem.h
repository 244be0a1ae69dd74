#pragma once

#include "platform/base/Callback.h"

#include <string>

namespace quenbrook {

class Clip;
class CommonButton;
class Drop;
class Item;
class MobileInAppProduct;
class Value;

// A pack that is sold for real money: an item with a count, or a bundle.
class UserBankItem : public Counted {
public:
    // Tiles among the packs of the bank: its VIP status, and an advert to watch. Nobody can buy them.
    static Ref<UserBankItem> VIP_USERBANK_ITEM();
    static Ref<UserBankItem> AD_USERBANK_ITEM();

    // Without an id the pack is empty.
    explicit UserBankItem(const Value& record);
    ~UserBankItem() override;

    const std::string& getId() const { return id; }
    bool isEmpty() const { return id.empty(); }
    bool isVipTile() const;
    bool isAdTile() const;

    // What it gives: the item or the bundle, never both
    Item* getBuyItem() const { return buyItem.get(); }
    Drop* getBuyDrop() const { return buyDrop.get(); }
    // Other items than coins show as gems.
    bool isCoins() const;
    int getCount() const { return count; }
    // On top of the count.
    int getBonus() const;
    // What the player's buffs add to so many pieces.
    int getItemBonus(int count) const;
    int getFullMoney() const { return getCount() + getBonus(); }
    // An offer adds this in place of the buffs.
    void setBonusCount(int value) { bonusCount = value; }
    // Also switches adverts off.
    bool isNoAd() const { return noAd; }
    // For the buyer's community, or none.
    Drop* getCommunityDrop() const { return communityDrop.get(); }

    // Seconds for which it lasts, 0 for ever.
    int getPeriod() const { return period; }
    bool isSubscription() const;
    // It pays out on so many days, and how many are left once it was bought.
    int getDays() const { return days; }
    int getDaysLeft() const { return daysPass == 0 ? 0 : days - daysPass; }

    // Its place in the bank
    bool showInBank() const { return show > 0; }
    int getSort() const { return show; }
    bool isHit() const { return best == 1; }
    bool isBest() const { return best == 2; }

    // In the money of the network
    double getSnMoney() const { return snMoney; }
    double getWasCount() const { return wasCount; }
    int getSalePrc() const { return salePrc; }

    // As the player sees it. A price that nobody told is "".
    std::string getName() const;
    std::string getDescription() const;
    // "gems", as it is said of so many.
    std::string getMoneyName() const;
    std::string getLabel() const;
    // The price without the sale.
    std::string getWasLabel() const;
    // What it cost before so many percent were taken off, in whole units.
    std::string getLabelBeforeSale(int percent) const;
    Ref<CommonButton> getButton(const Callback<>& onBuy, const std::string& type = "btn_green") const;
    Ref<Clip> getIcon(double scale = 1) const;
    // Some networks have a picture of their money, beside which prices are bare numbers.
    static bool needIcon();
    static Ref<Clip> getMoneyIcon();

private:
    // None where the phone's store doesn't sell it.
    const MobileInAppProduct* storeProduct() const;

    std::string id;
    int count = 0;
    int bonusCount = 0;
    double wasCount = 0;
    double snMoney = 0;
    int salePrc = 0;
    bool useBuff = false;
    int period = 0;
    int show = 0;
    Ref<Drop> buyDrop;
    Ref<Item> buyItem;
    int days = 0;
    int daysPass = 0;
    bool noAd = false;
    std::string icon;
    int best = 0;
    Ref<Drop> communityDrop;
};

}
