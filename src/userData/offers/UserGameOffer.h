#pragma once

#include "userData/offers/UserOffer.h"

namespace quenbrook {

class GameOffer;
class UserMap;

// Leads the player to a special place, which opens with what a collection gives. All that he gathers on the way
// counts towards the prize.
class UserGameOffer : public UserOffer {
public:
    explicit UserGameOffer(int id);
    ~UserGameOffer() override;
    // Also the place must be there.
    static bool isKnown(int id);

    const GameOffer& getGameOffer() const { return *gameOffer; }
    UserMap& getUserMap() const { return *userMap; }
    // The place is open, or the player has its key.
    bool canGoToMap() const;
    bool isRelicGot() const;

    // How much of what is needed the player has, and what counts as if he had it.
    int getCurrentItemCount(const Item& item) const;
    // In percent.
    int getProgress() const;
    int getProgressByQuests() const;

    bool canGetReward() const override { return getProgress() == 100; }
    int getTimeLeft() const override { return endlessIf(canGetReward()); }
    // Texts of the window, beside name and description.
    std::string getDescription2() const;
    std::string getDescription3() const;
    Ref<Clip> getImage() const;
    Ref<Clip> getIcon() const override;

private:
    Ref<GameOffer> gameOffer;
    Ref<UserMap> userMap;
};

}
