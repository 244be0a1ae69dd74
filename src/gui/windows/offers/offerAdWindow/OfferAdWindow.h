#pragma once

#include "gui/windows/offers/OfferWindow.h"

namespace quenbrook {

class OfferAdButton;
class UserOfferAd;

// A prize for each advert, all of them in one row.
class OfferAdWindow : public OfferWindow {
public:
    static void of(UserOfferAd& offer, bool inQueue = false);

    explicit OfferAdWindow(UserOfferAd& offer);
    ~OfferAdWindow() override;

protected:
    void onMade() override;

private:
    void drawItems();
    void onWatched();

    Ref<UserOfferAd> adverts;
    Ref<Clip> row = part<Clip>("cur");
    Ref<OfferAdButton> button;
};

}
