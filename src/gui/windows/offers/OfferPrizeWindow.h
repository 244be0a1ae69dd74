#pragma once

#include "gui/windows/offers/OfferWindow.h"
#include "platform/base/Promise.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class CommonButton;
class OfferChest;

// Base of the windows of offers that are won by playing: what it is about, how long it runs, and a button
// that takes the reward once it waits, and goes on until then.
class OfferPrizeWindow : public OfferWindow {
public:
    // Asks the server for the reward. If that agrees, the window celebrates it and closes.
    using OnGetReward = Callback<OfferPrizeWindow&>;

    void celebrate();
    // Nothing was won: the player may try again.
    void onRefused();

protected:
    OfferPrizeWindow(const std::string& symbol, UserOffer& offer, OnGetReward onGetReward);
    ~OfferPrizeWindow() override;

    void onMade() override;

    // Whether the button takes a reward.
    virtual bool canClaim() const;
    virtual std::string claimText() const;
    // Without a reward it closes the window, or is grey.
    virtual bool isLockedWithoutReward() const { return false; }

    // Resolved when the window may close. One after the other, the prizes fly to the player's bag.
    virtual Promise<> animatePrize();

    // Parts that several of them show
    // The character of this number, on the same ground at any scale.
    void drawCharacter(int number, double scale, double drawnScale);
    // An icon that tells its name and flies when the reward is taken.
    Ref<Clip> addPrize(const Ref<ItemCount>& prize, Ref<Clip> icon);
    // Chest 1, 2 or 3, with prizes inside.
    Ref<OfferChest> addChest(const std::string& holder, int number, double scale, const ItemCounts& prizes);
    void addChestShine(const std::string& holder);
    // What a win in such levels brings, out of sight until `slideIn`. Answers the card with their picture.
    Ref<Clip> drawModePanel(const std::string& name, const std::string& mode, int card);
    void slideIn(const std::string& panelName, double fromX);

    Ref<CommonButton> button;

private:
    struct Prize {
        Ref<Clip> icon;
        Ref<ItemCount> itemCount;
    };

    void drawBadges();
    void drawButton();
    void onClick();

    OnGetReward onGetReward;
    // What the button says, whatever replies bring meanwhile.
    bool isWon = false;
    std::vector<Prize> prizes;
};

}
