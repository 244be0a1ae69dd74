#pragma once

#include "userData/offers/UserOffer.h"
#include "userData/offers/onStart/OfferPack.h"

namespace quenbrook {

// A pack that gives more on Black Friday. The start of the game doesn't open it.
class UserOfferBF : public UserOffer {
public:
    using UserOffer::UserOffer;

    void update(const Value& offers) override;
    bool isComplete() const override { return pack.get() != nullptr; }
    const DiscountedPack& getPack() const { return pack; }
    std::string getPersAnim() const { return "black_friday_offer"; }
    Ref<Clip> getIcon() const override;

private:
    DiscountedPack pack;
};

}
