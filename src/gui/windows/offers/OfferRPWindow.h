/*
 * Declares a framed sale window for one pack; unlike `of`, the constructor needs the content, from
 * which it can derive a scale.
 */
#pragma once

#include "gui/windows/offers/OfferSaleWindow.h"

namespace quenbrook {

class UserOfferRP;

// A pack with a gift on top.
class OfferRPWindow : public OfferSaleWindow {
public:
    static void of(UserOfferRP& offer, OfferBuy buy);

    OfferRPWindow(Ref<Clip> content, UserOfferRP& offer, OfferBuy buy);
    ~OfferRPWindow() override;

protected:
    void onMade() override;

private:
    void drawTag();

    Ref<UserBankItem> pack;
};

}
