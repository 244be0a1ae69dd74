#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"
#include "gui/windows/offers/OfferCountdown.h"
#include "platform/base/Promise.h"

namespace quenbrook {

class CommonButton;
class ItemCount;
class UserOffer;

// Base of the windows of offers that are won by playing: what it is about, how long it runs, and a button that
// takes the reward once it waits, and goes on until then.
class OfferPrizeWindow : public CommonWindow {
public:
    // Asks the server for the reward. If that agrees, the window celebrates it and closes.
    using OnGetReward = Callback<OfferPrizeWindow&>;

    // Resolved when the window may close.
    virtual Promise<> animatePrize() = 0;
    void celebrate();
    // Nothing was won: the player may try again.
    void onRefused();

    Ref<ServerLogsParams> getLogParams() const override;

protected:
    OfferPrizeWindow(const std::string& symbol, UserOffer& offer, OnGetReward onGetReward);
    ~OfferPrizeWindow() override;

    void onMade() override;

    // Whether the button takes a reward.
    virtual bool canClaim() const;
    virtual std::string claimText() const;
    // Without a reward it closes the window, or is grey.
    virtual bool isLockedWithoutReward() const { return false; }

    // An icon that flies to the player's bag as this prize, so many seconds after the others.
    void flyPrize(DisplayObject& icon, const ItemCount& prize, double delay);

    Ref<UserOffer> offer;
    Ref<CommonButton> button;
    Ref<OfferCountdown> countdown;

private:
    void drawBadges();
    void drawButton();
    void onClick();

    OnGetReward onGetReward;
};

}
