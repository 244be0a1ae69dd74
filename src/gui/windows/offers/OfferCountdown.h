#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class ClipText;
class CommonWindow;
class UserOffer;

// Counts an offer's time down in its window, which goes when the time is over or the offer was used up. One
// without end shows no time. The text may be none.
class OfferCountdown : public Disposable {
public:
    OfferCountdown(CommonWindow& window, UserOffer& offer, Ref<ClipText> time = {}, bool inWords = false);
    ~OfferCountdown() override;

    // While the window celebrates, the offer may be gone already.
    void stop();

protected:
    void onMade() override;

private:
    void onTick();

    CommonWindow& window;
    Ref<UserOffer> offer;
    Ref<ClipText> time;
    bool inWords;
};

}
