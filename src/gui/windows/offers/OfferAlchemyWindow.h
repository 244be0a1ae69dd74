/*
 * Declares a prize window for an alchemy offer: on top of the base window's flow it draws a pot,
 * modes and rewards, and keeps the offer it was opened with.
 */
#pragma once

#include "gui/windows/offers/OfferPrizeWindow.h"

namespace quenbrook {

class ClipAnim;
class UserOfferAlchemy;

// What won levels bring fills a pot, which gives three rewards for it.
class OfferAlchemyWindow : public OfferPrizeWindow {
public:
    static void of(UserOfferAlchemy& offer, OnGetReward onGetReward, bool inQueue = false);

    OfferAlchemyWindow(UserOfferAlchemy& offer, OnGetReward onGetReward);
    ~OfferAlchemyWindow() override;

protected:
    void onMade() override;
    void onShow() override;
    std::string claimText() const override;
    // A constant answer, whatever state the offer is in.
    bool isLockedWithoutReward() const override { return true; }
    Promise<> animatePrize() override;

private:
    void drawPot();
    void drawModes();
    void drawRewards();
    void updateProgress();

    Ref<UserOfferAlchemy> alchemy;
    Ref<ClipAnim> pot;
    Ref<ClipAnim> level;
};

}
