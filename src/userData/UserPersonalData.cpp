/*
 * Merges the server's personal data with the social profile, which may be null. An update keeps
 * what the reply leaves out.
 */
#include "userData/UserPersonalData.h"

#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/Clip.h"
#include "platform/base/Take.h"

namespace quenbrook {

void UserPersonalData::update(const Value& user)
{
    fname = user["fn"].text().value_or(fname);
    lname = user["ln"].text().value_or(lname);
    birthday = user["birthday"].text().value_or(birthday);
    // "avatar" goes first, then "default_photo_50", then the address already known.
    avatar = user["avatar"].text().value_or(user["default_photo_50"].text().value_or(avatar));
    take(user, "sex", sex);
}

std::string UserPersonalData::getName() const
{
    // On phones an empty server name still gives way to the profile's.
    return (BUILD_MOBILE && !fname.empty()) || !profile ? fname : profile->fname;
}

std::string UserPersonalData::getLastName() const
{
    return (BUILD_MOBILE && !lname.empty()) || !profile ? lname : profile->sname;
}

void UserPersonalData::setFirstNameOnServer(const std::string& name)
{
    // Changes both copies, so `getName` gives the new name whichever it picks.
    fname = name;
    if (profile)
        profile->fname = name;
}

Ref<Clip> UserPersonalData::getAvatar(Player::AvatarOptions options) const
{
    return Player::avatarOf(avatar, std::move(options));
}

int UserPersonalData::getSex() const
{
    // Reads the profile alone; the server's `sex` has no part in it.
    if (profile && profile->gender == Profile::GENDER_MALE)
        return 1;
    return profile && profile->gender == Profile::GENDER_FEMALE ? 0 : 2;
}

}
