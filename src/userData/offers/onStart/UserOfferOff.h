/*
 * Shares one discounted pack among the holiday offers. The base class updates the pack, judges
 * completeness by whether it holds anything and hands it out, while a subclass adds only its
 * character animation and its icon.
 */
#pragma once

#include "userData/offers/onStart/OfferPack.h"
#include "userData/offers/onStart/UserOfferOnStart.h"

namespace quenbrook {

// A pack that gives more on some holiday.
class UserOfferOff : public UserOfferOnStart {
public:
    using UserOfferOnStart::UserOfferOnStart;

    void update(const Value& offers) override;
    bool isComplete() const override { return pack.get() != nullptr; }
    // Refers to the offer's own pack, so it shows later updates and must not outlive the offer.
    const DiscountedPack& getPack() const { return pack; }
    // The character's animation.
    virtual std::string getPersAnim() const = 0;

private:
    DiscountedPack pack;
};

class UserOfferNY : public UserOfferOff {
public:
    using UserOfferOff::UserOfferOff;
    std::string getPersAnim() const override { return "offer_santa"; }
    Ref<Clip> getIcon() const override;
};

class UserOfferVD : public UserOfferOff {
public:
    using UserOfferOff::UserOfferOff;
    std::string getPersAnim() const override { return "offer_cupid"; }
    Ref<Clip> getIcon() const override;
};

class UserOfferMD : public UserOfferOff {
public:
    using UserOfferOff::UserOfferOff;
    std::string getPersAnim() const override { return "mart_man"; }
    Ref<Clip> getIcon() const override;
};

}
