#pragma once

#include "userData/offers/UserOffer.h"

#include <cstdint>

namespace quenbrook {

class Value;

// The bank's seven chests, one a day.
class UserOfferTreasury : public UserOffer {
public:
    static constexpr int MAX_CHESTS = 7;

    explicit UserOfferTreasury(int id) : id(id) {}

    void update(const Value& offers);

    int getId() const { return id; }
    // The chest that is next, from 1. Those before it were opened.
    int getCurrentDay() const { return day; }
    // Seconds until it can be opened.
    int getTimeLeftToOpen() const;
    bool canOpenChest() const { return getTimeLeftToOpen() == 0; }

private:
    int id;
    int day = 0;
    uint32_t openTime = 0;
};

}
