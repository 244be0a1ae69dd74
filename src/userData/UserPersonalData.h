#pragma once

#include "social/Profile.h"
#include "userData/Player.h"

namespace quenbrook {

// Who the player is: as the server knows them, and as their network does.
class UserPersonalData : public Counted {
public:
    void update(const Value& user);

    const Profile* getSocialProfile() const { return profile.get(); }
    void setSocialProfile(Ref<Profile> value) { profile = std::move(value); }

    // The server's names go first on phones, the network's elsewhere.
    std::string getName() const;
    std::string getLastName() const;
    std::string getFullName() const { return fname + " " + lname; }
    const std::string& getFirstNameOnServer() const { return fname; }
    const std::string& getLastNameOnServer() const { return lname; }
    void setFirstNameOnServer(const std::string& name);

    // 1 male, 0 female, 2 unknown.
    int getSex() const;
    // -1 when it was never sent.
    int getSexOnServer() const { return sex; }
    const std::string& getBirthdayOnServer() const { return birthday; }

    const std::string& getAvatarUrl() const { return avatar; }
    void setAvatarUrl(std::string address) { avatar = std::move(address); }
    Ref<Clip> getAvatar(Player::AvatarOptions options = {}) const;

private:
    std::string fname;
    std::string lname;
    int sex = -1;
    std::string birthday;
    std::string avatar;
    Ref<Profile> profile;
};

}
