/*
 * Joins what the network tells of a person with what the server's records add, and answers who
 * they are and what may be done for them now. Where the network gave a name, gender or small
 * photo, update leaves it alone and fills only the gaps. Some answers, such as those on money,
 * also ask the current user through Game, so they need that user to exist.
 */
#include "userData/friends/Friend.h"

#include "core/Game.h"
#include "customDisplayObjects/Clip.h"
#include "global/GameTimer.h"
#include "localization/Localization.h"
#include "platform/base/Take.h"
#include "userData/UserData.h"
#include "userData/UserPersonalData.h"
#include "userData/friends/UserWishes.h"
#include "userData/maps/UserMapStats.h"

namespace quenbrook {

namespace {

// Seconds
constexpr int SLEEP_TIME = 3 * 86400;

}

Friend::Friend(Ref<Profile> profile, bool inApp) : profile(std::move(profile)), inApp(inApp) {}
Friend::~Friend() = default;

void Friend::onMade()
{
    // Both get a plain pointer to this friend, and update uses them without a check, so they must
    // be made before the first record comes.
    wishes = make<UserWishes>(this);
    mapStats = make<UserMapStats>(this);
}

void Friend::update(const Value& record)
{
    take(record, "rt", lastActive);
    if (profile->fname.empty())
        profile->fname = record["un"].text().value_or("");
    take(record, "level", level);
    if (profile->gender.empty())
        profile->gender = record["sex"].text().value_or("");
    if (profile->getPhotoSmall().empty())
        profile->photoSmall = record["avatar"].text().value_or("");
    // The flag is the absence of the key: a record without "bonus" turns it on. Where "frdata" is
    // present, its word replaces this one below.
    bonus = !record["bonus"].isPresent();
    wishes->update(record);
    if (record["globwish"].isSet())
        wishes->updateGlobal(record);
    mapStats->update(record["stsmaps"]);
    if (Value shared = record["frdata"]; shared.isPresent())
        bonus = !shared["bonus"].isPresent();
}

std::string Friend::getFullName() const
{
    return isFake() ? $("fake_friend_name") : profile->fname + " " + profile->sname;
}

std::string Friend::getName() const
{
    return isFake() ? $("fake_name") : profile->fname;
}

std::string Friend::getLastName() const
{
    return isFake() ? $("fake_sname") : profile->sname;
}

Friend::Gender Friend::getGender() const
{
    // Whatever isn't the female mark, an empty gender too, counts as male.
    return profile->gender == Profile::GENDER_FEMALE ? FEMALE : MALE;
}

Ref<Player> Friend::getPlayer() const
{
    return make<Player>(
        Value::record({{"uid", getUid()}, {"fn", getFullName()}, {"ava", profile->photo}, {"level", level}}));
}

Ref<Clip> Friend::getAvatar(Player::AvatarOptions options, bool loadBig) const
{
    return Player::avatarOf(loadBig ? profile->getPhotoBig() : profile->photo, std::move(options));
}

bool Friend::isMe() const
{
    const Profile* own = Game::getUser()->getPersonalData()->getSocialProfile();
    return own && own->uid == getUid();
}

bool Friend::isSleep() const
{
    // Signed 64-bit arithmetic keeps a last visit ahead of the clock negative instead of wrapping.
    // Exactly 259200 seconds already count as asleep.
    return !woken && !isMe() && int64_t(GameTimer::get()) - lastActive >= SLEEP_TIME;
}

bool Friend::canSendMoney() const
{
    // One flag serves both directions: once setMoneySended is called, canGetMoney refuses as well.
    return !isFake() && !isMe() && !moneySended &&
           Game::getUser()->getWishes()->canSendMoneyToFriend(getUid());
}

bool Friend::canGetMoney() const
{
    return !isFake() && !isMe() && !moneySended &&
           Game::getUser()->getWishes()->canGetMoneyForFriend(getUid());
}

}
