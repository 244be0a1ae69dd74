#pragma once

#include "userData/offers/UserOfferWindowAnim.h"

#include <array>

namespace quenbrook {

// Each of the first wins opens a chest more, and what they hold is paid at the end.
class UserOfferDigger : public UserOfferWindowAnim {
public:
    static constexpr int BASE_ID = 1300;
    static constexpr int CHESTS = 3;

    using UserOfferWindowAnim::UserOfferWindowAnim;

    void update(const Value& offers) override;

    int getWinCount() const { return winCount; }
    int getWinNeed() const { return winNeed; }
    // From 0.
    const ItemCounts& getReward(int chestId) const { return reward.at(chestId); }
    // Three characters take turns.
    int getPersId() const { return (getId() - BASE_ID) % 3; }

    bool canGetReward() const override;
    int getTimeLeft() const override { return endlessIf(canGetReward()); }
    Ref<Clip> getIcon() const override;

    Ref<Clip> getPersIcon(Callback<> callBack = {}) const override;
    Ref<Clip> getClipForFailWindow(const LevelData& data) const override;
    Ref<Clip> getClipForEnterWindow(const LevelData& data) const override;
    std::string getLoseItemsDesc() const override;
    std::string getEnterItemsDesc() const override;

private:
    std::array<ItemCounts, CHESTS> reward;
    int winCount = 0;
    int winNeed = 0;
};

}
