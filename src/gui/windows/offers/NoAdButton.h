#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class UserOffer;

// Leads out of a window to the offer without adverts. It shows nothing while the player has no such offer.
class NoAdButton : public Clip {
public:
    static bool hasOffer() { return getOffer() != nullptr; }
    static void openOffer();

protected:
    void onMade() override;

private:
    static UserOffer* getOffer();
};

}
