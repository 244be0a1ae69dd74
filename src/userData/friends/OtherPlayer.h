/*
 * Holds a person's profile, which may be missing at first and is put in later by setProfile; the
 * text getters give empty strings until then.
 */
#pragma once

#include "social/Profile.h"

namespace quenbrook {

class Clip;

// Somebody of whom first only the uid is known.
class OtherPlayer : public Counted {
public:
    explicit OtherPlayer(Ref<Profile> profile = {}) : profile(std::move(profile)) {}

    Profile* getProfile() const { return profile.get(); }
    void setProfile(Ref<Profile> value) { profile = std::move(value); }

    bool isMe() const;
    std::string getPhotoUrl() const { return profile ? profile->photo : ""; }
    std::string getFirstName() const { return profile ? profile->fname : ""; }
    std::string getLastName() const { return profile ? profile->sname : ""; }
    // Without a profile this is a single space, so it can't be tested for emptiness.
    std::string getFullName() const { return getFirstName() + " " + getLastName(); }
    // A square, empty without a photo.
    Ref<Clip> getUserPhoto(double width = 50) const;

private:
    Ref<Profile> profile;
};

}
