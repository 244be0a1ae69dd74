#pragma once

#include "social/Profile.h"
#include "userData/Player.h"

namespace quenbrook {

class UserMapStats;
class UserWishes;

// Somebody whom the player knows from their network, with or without the game.
class Friend : public Counted {
public:
    // Sends what comes from nobody.
    static constexpr auto FAKE_UID = "fake";
    enum Gender { FEMALE, MALE };

    explicit Friend(Ref<Profile> profile, bool inApp = true);
    ~Friend() override;

    // A record of the server.
    void update(const Value& record);

    const std::string& getUid() const { return profile->uid; }
    Profile* getProfile() const { return profile.get(); }
    UserWishes* getWishes() const { return wishes.get(); }
    UserMapStats* getMapStats() const { return mapStats.get(); }
    std::string getFullName() const;
    std::string getName() const;
    std::string getLastName() const;
    Gender getGender() const;
    int getLevel() const { return level; }
    Ref<Player> getPlayer() const;
    Ref<Clip> getAvatar(Player::AvatarOptions options = {}, bool loadBig = false) const;

    bool isFake() const { return getUid() == FAKE_UID; }
    bool isMe() const;
    bool isInApp() const { return inApp; }
    bool isBonus() const { return bonus; }

    // Hasn't played for three days, and wasn't reminded.
    bool isSleep() const;
    bool isWakeuped() const { return woken; }
    void onWakeUp() { woken = true; }

    // Presents of money go once to each.
    bool canSendMoney() const;
    bool canGetMoney() const;
    bool isMoneySended() const { return moneySended; }
    void setMoneySended() { moneySended = true; }

protected:
    void onMade() override;

private:
    Ref<Profile> profile;
    Ref<UserWishes> wishes;
    Ref<UserMapStats> mapStats;
    bool inApp;
    uint32_t lastActive = 0;
    int level = 1;
    bool bonus = false;
    bool woken = false;
    bool moneySended = false;
};

}
