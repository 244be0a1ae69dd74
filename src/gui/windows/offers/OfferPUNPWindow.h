/*
 * Declares a framed sale window for one pack, which it keeps from construction on.
 */
#pragma once

#include "gui/windows/offers/OfferSaleWindow.h"

namespace quenbrook {

class ClipAnim;
class UserOfferPUNP;

// A pack for less, behind a portal.
class OfferPUNPWindow : public OfferSaleWindow {
public:
    static void of(UserOfferPUNP& offer, OfferBuy buy);

    OfferPUNPWindow(UserOfferPUNP& offer, OfferBuy buy);
    ~OfferPUNPWindow() override;

protected:
    void onMade() override;
    void onShow() override;

private:
    void drawPrices();

    Ref<UserBankItem> pack;
    // Empty until `onMade` fills it; `onShow` then plays it.
    Ref<ClipAnim> top;
};

}
