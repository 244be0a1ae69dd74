#pragma once

#include "userData/offers/UserOffer.h"

#include <map>

namespace quenbrook {

class ADOffer;
class UserAdType;

// A prize for each advert that the player watches, step by step, and one at the end.
class UserOfferAd : public UserOffer {
public:
    explicit UserOfferAd(int id);
    ~UserOfferAd() override;
    static bool isKnown(int id);

    void update(const Value& offers) override;

    // The one with a carousel of cards.
    bool isNewOffer() const;
    const UserAdType& getAdType() const;

    // Steps count from 1.
    int getMax() const;
    // None for a step without a prize.
    ItemCount* getItemByStep(int step) const;
    // What waits behind the last step, or none.
    ItemCount* getLastPrize() const { return lastPrize.get(); }
    // Which the next advert pays; one more than there are in the end.
    int getCurrentStep() const { return curStep; }

    int getTimeLeft() const override;
    // Only while an advert is ready.
    bool needToShowInPanel() const override;
    Ref<Clip> getIcon() const override;
    // Looks for an advert again, and has the column drawn anew.
    void updateAd();

private:
    Ref<ADOffer> staticData;
    std::map<int, Ref<ItemCount>> prizes;
    Ref<ItemCount> lastPrize;
    int curStep = 0;
};

}
