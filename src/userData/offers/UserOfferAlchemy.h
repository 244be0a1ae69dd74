/*
 * Declares an offer that is driven by one needed item. Replies fill the fields through update(),
 * and the rest is derived from them and from the user's items on demand.
 */
#pragma once

#include "userData/offers/UserOfferWindowAnim.h"

namespace quenbrook {

class MapMode;

// The player gathers an item that won levels bring, and changes it for three rewards.
class UserOfferAlchemy : public UserOfferWindowAnim {
public:
    using UserOfferWindowAnim::UserOfferWindowAnim;

    void update(const Value& offers) override;

    const ItemCounts& getReward() const { return reward; }
    // None before the server told it.
    ItemCount* getNeedItem() const { return needItem.get(); }
    // Needs isComplete(), as the item is read without a check.
    int getHaveCount() const;
    int getItemsOnNormalLevel() const { return itemsOnNormalLevel; }
    int getItemsOnLevelPhenom() const { return itemsOnLevelPhenom; }
    int getItemsOnLevel(const MapMode* mode) const;

    // Looks only at the item; the rewards may still be empty, in which case canGetReward() says
    // no.
    bool isComplete() const override { return needItem != nullptr; }
    bool canGetReward() const override;
    // The clock counts again if the player's items fall below the needed amount.
    int getTimeLeft() const override { return endlessIf(canGetReward()); }
    Ref<Clip> getIcon() const override;

    Ref<Clip> getClipForFailWindow(const LevelData& data) const override;
    Ref<Clip> getClipForEnterWindow(const LevelData& data) const override;
    std::string getLoseItemsDesc() const override;
    std::string getEnterItemsDesc() const override;

private:
    Ref<ItemCount> needItem;
    int itemsOnNormalLevel = 0;
    int itemsOnLevelPhenom = 0;
    ItemCounts reward;
};

}
