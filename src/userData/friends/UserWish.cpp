/*
 * Builds requests between friends out of the server's texts, writes them back as keys, and picks
 * the texts and icon that show them. The two factory methods parse a text into a Content, and the
 * other methods read from that. A table indexed by type supplies the parts of text keys, and a
 * type without a name there counts as unknown, which makes most of the texts and keys come out
 * empty. Friends, items and sent wishes are looked up through Game at each call, so an answer can
 * change while the wish stays the same.
 */
#include "userData/friends/UserWish.h"

#include "core/Game.h"
#include "customDisplayObjects/Clip.h"
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "localization/Localization.h"
#include "platform/base/Text.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/friends/Friends.h"
#include "userData/friends/UserWishes.h"

#include <algorithm>

namespace quenbrook {

namespace {

using Type = UserWishType;

// Parts of keys of texts, and whole keys.
struct Kind {
    // Goes into the middle of keys such as "request_life_in". An empty name marks the row of
    // unknown types, so a real type must have one.
    const char* name;
    const char* description = "";
    const char* message = "";
};
// By type.
constexpr Kind KINDS[] = {{""},
                          {"life", "request_life_wish", "life_request_message"},
                          {"episode", "request_episode_wish", "episode_request_message"},
                          {"item", "item_wish_desc", "gift_request_message"},
                          {"wakeup", "", "friend_request_wakeup_msg"},
                          {"fair", "request_fair_wish", "fair_request_message"},
                          {"invite"},
                          {"moneytofriend"}};

// Types outside the table share the nameless first row: 0, 8 and -1 land there, while 7 is the
// last real one. The rows must therefore stay in the order of the UserWishType numbers.
const Kind& kindOf(int type)
{
    return KINDS[type > 0 && type < int(std::size(KINDS)) ? type : 0];
}

// For these types the number sent along means something. For the others the factories store 0, and
// the server gets "1" in its place.
bool hasSubject(int type)
{
    return type == Type::ITEM || type == Type::FRIEND_FOR_EPISODE || type == Type::FAIR;
}

std::string textOf(const std::string& key)
{
    return key.empty() ? "" : $(key);
}

// Appends to the list, so that several groups of friends can be gathered one after another. Empty
// references are passed over.
void addThose(std::vector<Ref<Friend>>& list, const std::vector<Ref<Friend>>& friends, const UserWish& wish)
{
    std::ranges::copy_if(friends, std::back_inserter(list),
                         [&](const Ref<Friend>& one) { return one && wish.canSendToFriend(*one); });
}

}

Ref<UserWish> UserWish::ofServerString(std::string_view key, const Value& data, int status)
{
    std::vector<std::string> parts = split(key, ":");
    // A key without a colon still gets a second part to read. Longer keys keep their further
    // parts, which are ignored here: "77:3:45" gives friend 77 and type 3, and the subject has to
    // come in `data`.
    parts.resize(std::max<size_t>(parts.size(), 2));
    const int type = Value(parts[1]).toInt();
    return make<UserWish>(Content{.type = type,
                                  .friendUid = parts[0],
                                  .status = status,
                                  .subject = hasSubject(type) ? data.toInt() : 0});
}

Ref<UserWish> UserWish::ofServerGlobalString(std::string_view text, const std::string& friendUid, int status)
{
    std::vector<std::string> parts = split(text, ":");
    parts.resize(std::max<size_t>(parts.size(), 3));
    const int type = Value(parts[0]).toInt();
    const uint32_t time = Value(parts[2]).toUint();
    // A wish that ends exactly now is still accepted. The type is tested by its name in the table,
    // so a number outside it is dropped here, whereas ofServerString lets it through as an unknown
    // wish.
    if (!*kindOf(type).name || type == Type::WAKEUP || time < GameTimer::get())
        return nullptr;
    return make<UserWish>(Content{.type = type,
                                  .friendUid = friendUid,
                                  .status = status,
                                  .subject = hasSubject(type) ? Value(parts[1]).toInt() : 0,
                                  .isGlobal = true,
                                  .time = time});
}

Friend* UserWish::getFriend() const
{
    return Game::getFriends() ? Game::getFriends()->getById(content.friendUid) : nullptr;
}

Item* UserWish::getItem() const
{
    return content.type == Type::ITEM ? Game::getStaticData()->getItems()->getById(content.subject) : nullptr;
}

bool UserWish::isActive() const
{
    // Both sides are widened to 64 bits, so that the sum can't wrap around as an unsigned 32-bit
    // time would.
    return int64_t(content.time) + Settings::WALL_POST_ACTIVE_TIME >= int64_t(GameTimer::get());
}

bool UserWish::equal(const UserWish& other) const
{
    return content.type == other.content.type && content.friendUid == other.content.friendUid;
}

bool UserWish::isKnown() const
{
    return *kindOf(content.type).name;
}

std::string UserWish::getServerString() const
{
    if (!isKnown())
        return {};
    return hasSubject(content.type) ? std::to_string(content.subject) : "1";
}

std::string UserWish::getFKey(bool needFriendUid) const
{
    // For friend 77 and item 45 this gives "77:3:45", or "3:45" without the friend. A life wish
    // ends in "1:1", as it has no subject.
    if (!isKnown())
        return {};
    return (needFriendUid ? content.friendUid + ":" : "") + std::to_string(content.type) + ":" +
           getServerString();
}

std::string UserWish::getInviteFKey(int wishStatus) const
{
    // Only OUT gives "1:", any other status gives "2:". A sent wish for item 45 becomes
    // "invite_request:1:3:45".
    return std::string("invite_request:") + (wishStatus == UserWishStatus::OUT ? "1:" : "2:") +
           getFKey(false);
}

// Whom the player may still ask

bool UserWish::canSendToFriend(const Friend& other) const
{
    // One open wish of a type per friend: whoever was asked for item 45 can't be asked for item 46
    // until that wish has left the sent ones.
    const auto& sent = Game::getUser()->getWishes()->getSentWishes();
    return !other.isMe() && std::ranges::none_of(sent, [&](const Ref<UserWish>& wish) {
        return wish->getType() == content.type && wish->getFriendUid() == other.getUid();
    });
}

std::vector<Ref<Friend>> UserWish::getAvailableInAppFriendsToSend() const
{
    std::vector<Ref<Friend>> available;
    // The friends must be loaded by now, for unlike getFriend this doesn't check for them.
    addThose(available, Game::getFriends()->getAll(), *this);
    return available;
}

std::vector<Ref<Friend>> UserWish::getAvailableFriendsToSend() const
{
    std::vector<Ref<Friend>> available = getAvailableInAppFriendsToSend();
    // Those outside the game come after those who play, and the same rule about sent wishes holds
    // for them.
    addThose(available, Game::getFriends()->getNotInApp(), *this);
    return available;
}

// What it shows

std::string UserWish::getItemName() const
{
    const Item* item = getItem();
    return item ? item->getName() : "";
}

std::string UserWish::getDesc() const
{
    return textOf(kindOf(content.type).description);
}

std::string UserWish::getRequestMessage() const
{
    // Comes before the table, because this text takes the name of the item as an argument.
    if (content.type == Type::ITEM)
        return $("gift_request_message", getItemName());
    if (content.type == Type::WAKEUP && content.status == UserWishStatus::IN_FAKE)
        return $("request_wakeap_help_window");
    return textOf(kindOf(content.type).message);
}

std::string UserWish::getNotification() const
{
    if (!isKnown() || content.type == Type::INVITE)
        return {};
    // An item gives "friend_request_item_msg". Invitations have no such notice and were turned
    // away above.
    return $(std::string("friend_request_") + kindOf(content.type).name + "_msg");
}

std::string UserWish::getRequestDesc() const
{
    // The sentence names the friend, so without a loaded friend there is nothing to say.
    const Friend* other = getFriend();
    if (!other || !isKnown())
        return {};
    const int type = content.type;
    const std::string name = other->getFullName();
    const std::string key = std::string("request_") + kindOf(type).name;
    switch (content.status) {
    case UserWishStatus::IN:
        if (type == Type::MONEY_TO_FRIEND)
            return {};
        // Being woken up is told with the player's own level where other wishes name an item. For
        // a wish without an item that name is simply "".
        if (type == Type::WAKEUP)
            return $(key + "_in", name, Game::getUser()->getLevel());
        return $(key + "_in", name, getItemName());
    case UserWishStatus::HELPED:
        // Only this text depends on the gender of the friend, as in "request_wakeup_helped_f".
        if (type == Type::WAKEUP)
            return $(key + (other->getGender() == Friend::FEMALE ? "_helped_f" : "_helped_m"), name);
        return $(key + "_helped", name, getItemName());
    case UserWishStatus::IN_FAKE:
        return type == Type::WAKEUP ? $("request_wakeup_ask", name) : "";
    default:
        return {};
    }
}

Ref<Clip> UserWish::getIcon() const
{
    const Items& items = *Game::getStaticData()->getItems();
    switch (content.type) {
    case Type::LIFE:
        return $clip("Energy");
    case Type::FRIEND_FOR_EPISODE:
        return $clip("episode_wish");
    case Type::WAKEUP:
        return $clip("wakeup_request_icon");
    case Type::FAIR:
        return $clip("fair_wish_" + std::to_string(content.subject));
    case Type::ITEM:
    case Type::MONEY_TO_FRIEND: {
        // Money has no subject to look up, so its item comes straight from the catalogue. An item
        // that isn't found there is drawn as the unknown one instead of failing.
        const Item* item = content.type == Type::ITEM ? getItem() : items.getMoney2Item();
        return (item ? item : items.getUnknownItem())->getIcon(1);
    }
    default:
        // An empty clip, not null, so that a caller can place it without a check.
        return make<Clip>();
    }
}

}
