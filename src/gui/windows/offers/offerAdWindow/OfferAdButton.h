#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class CommonButton;
class UserOfferAd;

// Plays an advert of the offer, and is grey while there is none. Its origin is its middle.
class OfferAdButton : public Clip {
public:
    // Hears whether the advert was rewarded.
    OfferAdButton(UserOfferAd& offer, Callback<bool> onWatched);
    ~OfferAdButton() override;

    void draw();
    // True when adverts have come or gone since it was drawn.
    bool isOutdated() const;

protected:
    void onMade() override;

private:
    bool isAvailable() const;

    Ref<UserOfferAd> offer;
    Callback<bool> onWatched;
    bool wasAvailable = false;
    Ref<CommonButton> button;
};

}
