#pragma once

#include "userData/offers/OfferProgress.h"
#include "userData/offers/UserOfferWindowAnim.h"

namespace quenbrook {

// A chest for a number of wins.
class UserOfferWinLevels : public UserOfferWindowAnim {
public:
    using UserOfferWindowAnim::UserOfferWindowAnim;

    void update(const Value& offers) override;

    int getLevelsWin() const { return have.getCount(); }
    int getLevelsNeed() const { return need; }
    // What the player hasn't seen yet.
    int getDelta() const { return have.getDelta(); }
    void resetDelta() { have.resetDelta(); }
    const ItemCounts& getReward() const { return reward; }

    bool canGetReward() const override { return !reward.empty() && getLevelsWin() >= need; }
    int getTimeLeft() const override { return endlessIf(canGetReward()); }
    Ref<Clip> getIcon() const override;

    Ref<Clip> getPersIcon(Callback<> callBack = {}) const override;
    Ref<Clip> getClipForEnterWindow(const LevelData& data) const override;
    std::string getEnterItemsDesc() const override;

private:
    ItemCounts reward;
    OfferProgress have;
    int need = 0;
};

}
