#pragma once

#include "userData/offers/OfferProgress.h"
#include "userData/offers/UserOfferWindowAnim.h"

#include <array>

namespace quenbrook {

// The stars of won levels lead past three chests, whose contents are paid at the end.
class UserOfferStars : public UserOfferWindowAnim {
public:
    static constexpr int CHEST_COUNT = 3;
    // Where the chests stand on the way.
    static constexpr std::array<double, CHEST_COUNT> STARS_PERCENTS{0.2, 0.5, 1};

    using UserOfferWindowAnim::UserOfferWindowAnim;

    void update(const Value& offers) override;

    int getStarsCount() const { return have.getCount(); }
    int getStarsNeed() const { return need; }
    // What the player hasn't seen yet.
    int getDelta() const { return have.getDelta(); }
    void resetDelta() { have.resetDelta(); }

    // Chests count from 0. Their places on the way stay where they were first asked for.
    const ItemCounts& getReward(int chestId) const { return reward.at(chestId); }
    int getChestStars(int chestId) const;
    // Towards which one so many stars lead: the last one in the end.
    int getChestByScore(int score) const;
    int getCurrentChest() const { return getChestByScore(getStarsCount()); }

    bool canGetReward() const override;
    int getTimeLeft() const override { return endlessIf(canGetReward()); }
    Ref<Clip> getIcon() const override;

    Ref<Clip> getPersIcon(Callback<> callBack = {}) const override;
    Ref<Clip> getClipForFailWindow(const LevelData& data) const override;
    Ref<Clip> getClipForEnterWindow(const LevelData& data) const override;
    std::string getLoseItemsDesc() const override { return getRollbackDescription(); }
    std::string getEnterItemsDesc() const override;

private:
    std::array<ItemCounts, CHEST_COUNT> reward;
    OfferProgress have;
    int need = 0;
    mutable std::array<int, CHEST_COUNT> chestStars{};
};

}
