#pragma once

#include "userData/friends/UserWish.h"

namespace quenbrook {

// What the player or a friend asks others for, and is asked for, as the server tells it. Whoever shows it
// hears of changes by `GameEventTypes::UPDATE_REQUESTS`.
class UserWishes : public Disposable {
public:
    using Wishes = std::vector<Ref<UserWish>>;

    // The player's own without a friend.
    explicit UserWishes(Friend* owner = nullptr) : owner(owner) {}

    void update(const Value& user);
    // What a friend asks everybody for.
    void updateGlobal(const Value& record);

    const Wishes& getSentWishes() const { return outRequests; }
    std::vector<std::string> getSentByType(int type) const;
    // Those that friends ask everybody for come first. Wishes of people who are no friends any more are
    // forgotten.
    Wishes getInWishes();
    const Wishes& getHelpedWishes();
    Ref<UserWish> getInviteInWish(std::string_view uid);
    bool isNeedToShow();
    void deleteInRequest(const UserWish& wish);
    void deleteHelpedRequest(const UserWish& wish);

    const Wishes& getGlobalWishes() const { return globalWishes; }
    void addGlobalWish(Ref<UserWish> wish) { globalWishes.push_back(std::move(wish)); }
    std::string getServerGlobalString() const;

    bool canSendMoneyToFriend(const std::string& uid) const;
    bool canGetMoneyForFriend(const std::string& uid) const;

    // Once: proposes to wake up some of those who haven't played for long.
    void generateWakeupWishes();
    void updateWakeupedFriends();

    Friend* getFriend() const { return owner.get(); }

private:
    void readReceived(const Value& received);

    Weak<Friend> owner;
    bool generatedWakeupWishes = false;
    Wishes outRequests;
    Wishes inRequests;
    Wishes helped;
    Wishes globalWishes;
    // From whom a bonus was taken.
    std::vector<std::string> wishBonus;
};

}
