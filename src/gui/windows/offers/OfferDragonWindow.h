#pragma once

#include "gui/windows/offers/OfferSaleWindow.h"

#include <string>
#include <vector>

namespace quenbrook {

class Item;

// Base of the discounts that a dragon holds a sign for.
class OfferDragonWindow : public OfferSaleWindow {
protected:
    using OfferSaleWindow::OfferSaleWindow;
    ~OfferDragonWindow() override;

    void onMade() override;
    void onShow() override;

    // What stands on the sign.
    virtual Ref<Clip> drawSign() const = 0;
    // How much of a currency the player has.
    void showBalance(const char* text, const Item& currency);
};

// One pack, with its former price on the sign.
class OfferOnePackWindow : public OfferDragonWindow {
protected:
    OfferOnePackWindow(const char* symbol, UserOffer& offer, UserBankItem& pack,
                       const UserBankItem* formerPack, double contentScale, OfferBuy buy);
    ~OfferOnePackWindow() override;

    Ref<Clip> drawSign() const override;
    void addBuyButton(double scale);

    Ref<UserBankItem> pack;

private:
    std::string formerPrice;
};

// Three packs, each with its own.
class OfferThreePacksWindow : public OfferDragonWindow {
protected:
    OfferThreePacksWindow(Ref<Clip> content, UserOffer& offer, std::vector<Ref<UserBankItem>> packs,
                          OfferBuy buy);
    ~OfferThreePacksWindow() override;

    Ref<Clip> drawSign() const override;
    // The buy button and the former price.
    void addPrice(Clip& panel, UserBankItem& pack);

    std::vector<Ref<UserBankItem>> packs;
};

}
