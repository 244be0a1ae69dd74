#pragma once

#include "gui/windows/offers/OfferScreen.h"
#include "userData/offers/onStart/OfferPack.h"

#include <limits>

namespace quenbrook {

// A pack that gives more than usual, beside what it would have cost before.
class OfferBonusScreen : public OfferPackScreen {
protected:
    struct Look {
        const char* symbol;
        Ribbon ribbon = {};
        Character character;
        double tagScale;
        // The character stands a quarter of the screen from its edge, moved by so much, between these.
        double persShift = 0;
        double persLeast;
        double persMost = std::numeric_limits<double>::infinity();
        // From the middle of the screen, and the rest from there.
        Point centre = {300, 100};
        Point amount = {0, 100};
        Point button = {0, 400};
        Point tag;
    };

    OfferBonusScreen(UserOffer& offer, const DiscountedPack& sold, const Look& look, OfferBuy buy);
    ~OfferBonusScreen() override;

    void onMade() override;
    void onStageResize() override;
    void showParts() override;

    // What stands in the middle comes, and then the rest.
    virtual void showCentre() = 0;
    void showPrice();
    // How far the character reaches below the screen.
    virtual double persLowered() const { return 0; }

    Ref<Clip> centre;

private:
    void drawTag();
    void drawAmount();

    Look look;
    DiscountedPack sold;
    Ref<Clip> amount;
    Ref<Clip> tag = part<Clip>("offer_tag");
    Ref<Clip> oldPrice = part<Clip>("old_price");
};

// With a heap of gems in the middle.
class OfferGemsScreen : public OfferBonusScreen {
protected:
    OfferGemsScreen(UserOffer& offer, const DiscountedPack& sold, const Look& look, double heapScale,
                    OfferBuy buy);
    ~OfferGemsScreen() override;

    void onMade() override;
    void showCentre() override;

private:
    double heapScale;
    Ref<ClipAnim> heap;
};

}
