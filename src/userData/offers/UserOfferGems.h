#pragma once

#include "userData/offers/OfferProgress.h"
#include "userData/offers/UserOfferWindowAnim.h"

namespace quenbrook {

// The player collects chips of one colour, over any number of levels, for a chest.
class UserOfferGems : public UserOfferWindowAnim {
public:
    using UserOfferWindowAnim::UserOfferWindowAnim;

    void update(const Value& offers) override;

    int getGemsHave() const { return have.getCount(); }
    int getGemsNeed() const { return need; }
    // What the player hasn't seen yet.
    int getDelta() const { return have.getDelta(); }
    void resetDelta() { have.resetDelta(); }
    const ItemCounts& getReward() const { return reward; }
    // As pieces of the board have it, from 1.
    int getColor() const { return color; }
    Ref<Clip> getPiece() const;

    bool canGetReward() const override { return !reward.empty() && getGemsHave() >= need; }
    int getTimeLeft() const override { return endlessIf(canGetReward()); }
    std::string getDescription() const override;
    Ref<Clip> getIcon() const override;

    Ref<Clip> getPersIcon(Callback<> callBack = {}) const override;
    Ref<Clip> getClipForFailWindow(const LevelData& data) const override;
    Ref<Clip> getClipForEnterWindow(const LevelData& data) const override;
    std::string getLoseItemsDesc() const override { return getRollbackDescription(); }
    std::string getEnterItemsDesc() const override;

private:
    OfferProgress have;
    int need = 0;
    int color = -1;
    ItemCounts reward;
};

}
