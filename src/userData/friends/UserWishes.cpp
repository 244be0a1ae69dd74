/*
 * Keeps the lists of wishes sent, received and answered, and those addressed to everybody, and
 * answers what may still be asked or shown. Server replies are merged into the first three lists,
 * where a wish is recognised by its type and friend, while the global list is replaced as a whole.
 * Reading received or answered wishes also drops those of people who are no longer friends, so
 * these getters change the object. Changes to the received and answered lists are mostly followed
 * by one event that tells the display to read them again.
 */
#include "userData/friends/UserWishes.h"

#include "core/Game.h"
#include "global/Settings.h"
#include "global/gameEvents/GameEventController.h"
#include "otherutils/Utils.h"
#include "platform/base/Text.h"
#include "userData/UserData.h"
#include "userData/friends/Friends.h"

namespace quenbrook {

namespace {

using Wishes = UserWishes::Wishes;

auto findEqual(Wishes& wishes, const UserWish& wish)
{
    return std::ranges::find_if(wishes, [&](const Ref<UserWish>& one) { return one->equal(wish); });
}

// The first one stays: a later wish of the same type and friend is dropped, even if its subject
// differs.
void addNew(Wishes& wishes, Ref<UserWish> wish)
{
    if (findEqual(wishes, *wish) == wishes.end())
        wishes.push_back(std::move(wish));
}

// Before the friends are there, nobody can tell who is one.
void forgetStrangers(Wishes& wishes)
{
    if (Game::getFriends())
        std::erase_if(wishes, [](const Ref<UserWish>& wish) { return !wish->getFriend(); });
}

void tellOthers()
{
    Game::getGameEventController()->updateRequests();
}

}

// Adds to what is known and doesn't clear it, so a wish missing from a later reply stays. The
// event goes out once, after every list is up to date.
void UserWishes::update(const Value& user)
{
    for (const auto& [key, data] : user["reqout"].entries())
        addNew(outRequests, UserWish::ofServerString(key, data, UserWishStatus::OUT));
    readReceived(user["reqin"]);
    for (const auto& [key, unused] : user["reqhlp"].entries()) {
        // The subject of an answered wish is the third part of its key, not the value: "77:3:45"
        // passes on 45. Shorter keys pass on an empty text.
        const std::vector<std::string> parts = split(key, ":");
        addNew(helped,
               UserWish::ofServerString(key, parts.size() > 2 ? parts[2] : "", UserWishStatus::HELPED));
    }
    for (const auto& [uid, unused] : user["wishbonus"].entries())
        Utils::addIfNotExists(wishBonus, uid);
    tellOthers();
}

// Nothing asked for means that the wish was withdrawn.
void UserWishes::readReceived(const Value& received)
{
    for (const auto& [key, data] : received.entries()) {
        const Ref<UserWish> wish = UserWish::ofServerString(key, data, UserWishStatus::IN);
        // Looked up anew for each entry, since erasing or adding below makes earlier iterators
        // invalid. A wish that is known and still wanted is left as it is, with its old subject.
        const auto known = findEqual(inRequests, *wish);
        const bool isWithdrawn = data.toReal() == 0;
        if (isWithdrawn && known != inRequests.end())
            inRequests.erase(known);
        else if (!isWithdrawn && known == inRequests.end())
            inRequests.push_back(wish);
    }
}

void UserWishes::updateGlobal(const Value& record)
{
    const Value text = record["globwish"];
    // A reply that doesn't mention global wishes says nothing about them, so the old ones stay. A
    // field that is there replaces them, even when it is empty.
    if (!text.isPresent())
        return;
    globalWishes.clear();
    const std::string uid = owner.alive() ? owner->getUid() : Game::getUser()->getUid();
    for (const std::string& one : split(text.toText(), ","))
        if (Ref<UserWish> wish = UserWish::ofServerGlobalString(one, uid, UserWishStatus::OUT))
            globalWishes.push_back(wish);
}

std::vector<std::string> UserWishes::getSentByType(int type) const
{
    // No friend appears twice, because addNew lets in one wish per type and friend.
    std::vector<std::string> uids;
    for (const Ref<UserWish>& wish : outRequests)
        if (wish->getType() == type)
            uids.push_back(wish->getFriendUid());
    return uids;
}

Wishes UserWishes::getInWishes()
{
    // A fresh list, so a caller may go through it while requests are deleted. Global wishes are
    // read from each friend's own UserWishes, and those that have run out are left out here but
    // not removed there.
    Wishes wishes;
    if (const Friends* friends = Game::getFriends())
        for (const Ref<Friend>& one : friends->getAll())
            if (one && !one->isMe())
                std::ranges::copy_if(one->getWishes()->getGlobalWishes(), std::back_inserter(wishes),
                                     [](const Ref<UserWish>& wish) { return wish->isActive(); });
    forgetStrangers(inRequests);
    wishes.insert(wishes.end(), inRequests.begin(), inRequests.end());
    return wishes;
}

const Wishes& UserWishes::getHelpedWishes()
{
    forgetStrangers(helped);
    return helped;
}

Ref<UserWish> UserWishes::getInviteInWish(std::string_view uid)
{
    // Takes the first wish of this friend, of whatever type. One he sent to everybody therefore
    // wins over one he sent to the player.
    for (const Ref<UserWish>& wish : getInWishes())
        if (wish->getFriendUid() == uid)
            return wish;
    return nullptr;
}

bool UserWishes::isNeedToShow()
{
    return !getInWishes().empty() || !getHelpedWishes().empty();
}

void UserWishes::deleteInRequest(const UserWish& wish)
{
    // Goes by the object itself, not by type and friend, so the caller must pass a wish that came
    // from getInWishes. A global one isn't in this list and stays where it is.
    std::erase_if(inRequests, [&](const Ref<UserWish>& one) { return one.get() == &wish; });
    tellOthers();
}

void UserWishes::deleteHelpedRequest(const UserWish& wish)
{
    const auto known = findEqual(helped, wish);
    // Nothing was removed, so nobody needs to hear of it.
    if (known == helped.end())
        return;
    helped.erase(known);
    tellOthers();
}

std::string UserWishes::getServerGlobalString() const
{
    std::vector<std::string> texts;
    for (const Ref<UserWish>& wish : globalWishes)
        if (std::string text = wish->getServerString(); !text.empty())
            texts.push_back(text);
    return join(texts, ",");
}

bool UserWishes::canSendMoneyToFriend(const std::string& uid) const
{
    return !Utils::contains(getSentByType(UserWishType::MONEY_TO_FRIEND), uid);
}

bool UserWishes::canGetMoneyForFriend(const std::string& uid) const
{
    // Each friend counts once: with a limit of 3, the third uid stored closes the bonus for all
    // others.
    return !Utils::contains(wishBonus, uid) && int(wishBonus.size()) < *Settings::MONEY_FROM_FRIENDS_COUNT;
}

void UserWishes::updateWakeupedFriends()
{
    if (!Game::getFriends())
        return;
    for (const std::string& uid : getSentByType(UserWishType::WAKEUP))
        if (Friend* one = Game::getFriends()->getById(uid))
            one->onWakeUp();
}

void UserWishes::generateWakeupWishes()
{
    // Leaving early without friends doesn't set the flag, so a later call can still do the work.
    if (generatedWakeupWishes || !Game::getFriends())
        return;
    // Comes before the sleepers are listed, so that friends who were already asked are updated
    // first.
    updateWakeupedFriends();
    const std::vector<std::string> asked = getSentByType(UserWishType::WAKEUP);
    std::vector<std::string> sleepers;
    for (const Ref<Friend>& one : Game::getFriends()->getAllSleeping())
        if (!Utils::contains(asked, one->getUid()))
            sleepers.push_back(one->getUid());
    Utils::shuffleArray(sleepers);
    // Those already asked count towards the number: with 5 requested and 2 asked, 3 are wanted.
    // The lower bound of 0 matters, as a negative number would turn into a huge size below.
    const int wanted = std::max(0, Settings::WAKEUP_FRIENDS_REQUEST - int(asked.size()));
    const bool areEnough = int(sleepers.size()) >= wanted;
    // The list was shuffled before, so the cut leaves a random choice. The smaller of both sizes
    // keeps it from being padded with empty uids.
    sleepers.resize(std::min(sleepers.size(), size_t(wanted)));
    for (const std::string& uid : sleepers)
        inRequests.push_back(
            make<UserWish>(UserWish::Content{.type = UserWishType::WAKEUP, .friendUid = uid}));
    generatedWakeupWishes = true;
    if (areEnough)
        tellOthers();
}

}
