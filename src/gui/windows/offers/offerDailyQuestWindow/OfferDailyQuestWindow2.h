#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class UserOfferDailyQuest;

class OfferDailyQuestWindow2 : public CommonWindow {
public:
    static void of(UserOfferDailyQuest& offer, bool inQueue = false);
};

}
