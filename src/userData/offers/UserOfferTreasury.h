#pragma once

#include "userData/offers/UserOffer.h"

namespace quenbrook {

// The bank's seven chests, one a day.
class UserOfferTreasury : public UserOffer {
public:
    static constexpr int MAX_CHESTS = 7;

    using UserOffer::UserOffer;

    void update(const Value& offers) override;
    bool needToShowInPanel() const override { return false; }

    // The chest that is next, from 1. Those before it were opened.
    int getCurrentDay() const { return day; }
    // Seconds until it can be opened.
    int getTimeLeftToOpen() const;
    bool canOpenChest() const { return getTimeLeftToOpen() == 0; }

private:
    int day = 0;
    uint32_t openTime = 0;
};

}
