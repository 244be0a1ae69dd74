#pragma once

#include "userData/offers/UserOfferWindowAnim.h"

namespace quenbrook {

// Items that a hard level gives only to who wins it at once. It shows when the moves run out.
class UserOfferOneTry : public UserOfferWindowAnim {
public:
    using UserOfferWindowAnim::UserOfferWindowAnim;

    void update(const Value& offers) override;
    const ItemCounts& getRewards() const { return reward; }
    bool needToShowInPanel() const override { return false; }

    Ref<Clip> getPersIcon(Callback<> callBack = {}) const override;
    Ref<Clip> getClipForFailWindow(const LevelData& data) const override;
    std::string getLoseItemsDesc() const override;

private:
    ItemCounts reward;
};

}
