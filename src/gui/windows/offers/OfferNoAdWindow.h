#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class UserOffer;

class OfferNoAdWindow : public CommonWindow {
public:
    static void of(UserOffer& offer, Callback<> onClose = {});
};

}
