#pragma once

#include "gui/windows/offers/OfferWindow.h"

namespace quenbrook {

class UserOfferXN;

// Tells that the bank gives more, and leads there.
class OfferXNWindow : public OfferWindow {
public:
    static void of(UserOfferXN& offer, Callback<> toBank, bool inQueue = false);

    OfferXNWindow(Ref<Clip> content, UserOfferXN& offer, Callback<> toBank);

protected:
    void onMade() override;

private:
    int mult;
    Callback<> toBank;
};

}
