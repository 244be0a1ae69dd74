/*
 * Keeps the `OfferBuy` at hand for the derived windows' buttons.
 */
#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/windows/offers/OfferBuy.h"
#include "gui/windows/offers/OfferWindow.h"

namespace quenbrook {

// Base of the framed windows that sell packs.
class OfferSaleWindow : public OfferWindow {
protected:
    // The base is initialised first, so `onClose` is read before `buy` is moved.
    OfferSaleWindow(Ref<Clip> content, UserOffer& offer, double contentScale, OfferBuy buy)
        : OfferWindow(std::move(content), offer, contentScale, buy.onClose), buy(std::move(buy))
    {
    }

    OfferBuy buy;
};

}
