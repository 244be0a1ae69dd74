/*
 * Declares a shade window around one UserOfferAd, with a vector of steps, a carousel, a progress
 * bar and a countdown, plus overrides for making, resizing and left or right navigation.
 */
#pragma once

#include "gui/components/ShadeWindow.h"
#include "gui/windows/offers/offerAdWindow/OfferAdItem.h"

namespace quenbrook {

class OfferAdButton;
class OfferCountdown;
class UserOfferAd;

// A prize for each advert, on cards that one swipes through, and a large one at the end.
class OfferAdWindow2 : public ShadeWindow {
public:
    static void of(UserOfferAd& offer, bool inQueue = false);

    explicit OfferAdWindow2(UserOfferAd& offer);
    ~OfferAdWindow2() override;

    Ref<ServerLogsParams> getLogParams() const override;
    // As the player has seen it.
    int getCurrentStep() const { return currentStep; }

protected:
    void onMade() override;
    void onStageResize() override;
    void onNaviLeft() override;
    void onNaviRight() override;

private:
    void drawLastPrize();
    void drawProgress(double taken);
    void drawCount();
    void fitCards();
    void updateArrows();
    void onTick();

    void onWatched(bool isRewarded);
    void showStep();
    OfferAdItem* cardOf(int step);

    Ref<UserOfferAd> offer;
    int currentStep;
    std::vector<Ref<OfferAdStep>> steps;
    Ref<Carousel> carousel;
    Ref<Clip> progressBar = part<Clip>("progress_bar");
    Ref<DisplayObject> bar = part("progress_bar.bar");
    // Taken once, when the window is constructed, so later changes to the bar do not alter it.
    // Members are initialised in the order of their declaration, so this one must stay below
    // `bar`, or it would read a null reference.
    const double leastWidth = bar->width();
    Ref<OfferAdButton> button;
    Ref<OfferCountdown> countdown;
};

}
