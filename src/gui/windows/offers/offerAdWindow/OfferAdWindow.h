#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class UserOfferAd;

class OfferAdWindow : public CommonWindow {
public:
    static void of(UserOfferAd& offer, bool inQueue = false);
};

}
