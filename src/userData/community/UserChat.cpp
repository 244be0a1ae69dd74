/*
 * Keeps chat lines, join requests, invitations and notices without duplicates, and counts those
 * newer than the player's stored view times. Bulk records go through `update`, which first empties
 * lines and requests if the community has changed and then merges; single entries go through the
 * `addNew` and `setNew` methods, which dispatch an event when something was really added. `update`
 * takes the enter time from `UserCommunity`, so that must be current before it runs.
 */
#include "userData/community/UserChat.h"

#include "core/Game.h"
#include "global/Settings.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "localization/Localization.h"
#include "social/Queries.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/community/CommunitiesBySearch.h"
#include "userData/community/UserCommunity.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr size_t SHOWN_MESSAGES = 20;
// More than the server ever tells again.
constexpr size_t KEPT_MESSAGES = 1000;

void tell(const char* event)
{
    Game::getInstance()->dispatchEvent(UserDataEvent(event));
}

// The comparison is strict: with a view time of 100, entries at 99, 100 and 101 give 1, so an
// entry from the very second of the last look counts as seen.
template <typename Message>
int countSince(const std::vector<Ref<Message>>& list, uint32_t time)
{
    return static_cast<int>(
        std::ranges::count_if(list, [time](const Ref<Message>& entry) { return entry->getTime() > time; }));
}

// `isSame` finds just time and type in a notice, so two communities that send the same type in the
// same second would pass for one. The community id tells them apart; a notice without a community
// counts as "".
bool isSameNotice(const CommunityNotice& one, const CommunityNotice& other)
{
    auto idOf = [](const CommunityNotice& notice) {
        return notice.getCommunity() ? notice.getCommunity()->getId() : "";
    };
    return one.isSame(other) && idOf(one) == idOf(other);
}

// One stored time serves invitations, requests and notices, so moving it changes three counters at
// once.
uint32_t invitesViewTime()
{
    return Game::getUser()->getSettings()->getLastInvitesViewTime();
}

}

// From the server

void UserChat::update(const Value& global)
{
    const Value community = global["cmmnt"];
    if (!Settings::COMMUNITY_IS_AVAILABLE || !community.isRecord())
        return;
    const std::string mine = Game::getUser()->getCommunityId();
    // Lines and requests belong to one community and must not survive a change of it. Invitations
    // and notices come from other communities and stay.
    if (communityId.empty() || communityId != mine) {
        reset();
        requests.clear();
        communityId = mine;
    }
    const Value lines = community["chat"];
    if (!lines.isPresent())
        return;
    const uint32_t enterTime = Game::getUser()->getUserCommunity()->getEnterTime();
    // Lines from before the player came in are dropped: with an enter time of 500, a line at 499
    // is left out and one at 500 is kept. While the enter time is 0, none is taken.
    for (const Value& entry : lines.values()) {
        Ref<UserMessage> message = make<UserMessage>(UserMessage::unpack(entry));
        if (enterTime != 0 && message->getTime() >= enterTime && !isHeld(*message))
            messages.push_back(message);
    }
    // Lines pushed live may already stand in the list when older ones arrive here, so the merged
    // list is sorted. A stable sort leaves lines of the same second in their order.
    std::ranges::stable_sort(messages, {}, &UserMessage::getTime);
}

void UserChat::addNewMessageInAll(const Value& entry)
{
    const Value record = UserMessage::unpack(entry);
    if (!record.isPresent())
        return;
    const Ref<UserMessage> message = make<UserMessage>(record);
    if (isHeld(*message))
        return;
    // The list is full, so the line at the front makes room. The check for duplicates comes first,
    // or a repeated line would push out an old one for nothing.
    if (messages.size() >= KEPT_MESSAGES)
        messages.erase(messages.begin());
    messages.push_back(message);
    tell(UserDataEvent::NEW_MESSAGE);
    log("new message");
}

// Whoever connects anew is told again what may have been missed.
bool UserChat::isHeld(const UserMessage& line) const
{
    return std::ranges::any_of(messages,
                               [&line](const Ref<UserMessage>& held) { return held->isSame(line); });
}

void UserChat::updateNotices(const Value& entries)
{
    const size_t before = notices.size();
    for (const Value& entry : entries.values()) {
        const Value record = UserMessage::unpack(entry);
        if (!record.isPresent())
            continue;
        const Ref<CommunityNotice> notice = make<CommunityNotice>(record);
        if (std::ranges::none_of(notices, [&](const auto& held) { return isSameNotice(*held, *notice); }))
            notices.push_back(notice);
    }
    // However many notices were added, one event goes out, and none when all were known or broken.
    if (notices.size() == before)
        return;
    tell(UserDataEvent::NEW_COMMUNITY_NOTICE);
    log("new notice");
}

void UserChat::addNewNoticeInAll(const Value& entry)
{
    // Wrapped as a list of one, a single notice passes the same unpacking and duplicate check as a
    // batch.
    updateNotices(Value::list({entry}));
}

void UserChat::setNewRequest(const std::string& uid, uint32_t time)
{
    auto known = std::ranges::find(requests, uid, &CommunityRequest::getUid);
    // Asking again moves the time, which can make the request count as new, but dispatches no
    // event.
    if (known != requests.end())
        return (*known)->setTime(time);
    requests.push_back(make<CommunityRequest>(uid, time));
    tell(UserDataEvent::NEW_COMMUNITY_REQUEST);
}

void UserChat::removeRequest(const std::string& uid)
{
    std::erase_if(requests,
                  [&uid](const Ref<CommunityRequest>& request) { return request->getUid() == uid; });
}

void UserChat::setNewInvite(const std::string& id, uint32_t time, uint32_t lockUntil)
{
    if (id == Game::getUser()->getCommunityId())
        return;
    // A known invitation keeps its object, and with it the community that was set on it. Just its
    // time moves.
    if (CommunityInvite* known = getInviteByCid(id))
        return known->setTime(time);
    invites.push_back(make<CommunityInvite>(id, time, lockUntil));
    tell(UserDataEvent::NEW_COMMUNITY_INVITE);
}

void UserChat::removeInvite(const std::string& id)
{
    std::erase_if(invites,
                  [&id](const Ref<CommunityInvite>& invite) { return invite->getCommunityId() == id; });
}

void UserChat::sendMessage(const std::string& text) const
{
    // Tabs become spaces one for one in a copy. Nothing is added to `messages` here: the line
    // comes back through `addNewMessageInAll`.
    std::string plain = text;
    std::ranges::replace(plain, '\t', ' ');
    Queries::communityMessage(plain);
}

// What is held

std::vector<Ref<UserMessage>> UserChat::getAllMessages() const
{
    // Without the minimum, a short list would put the start before its beginning. Of 25 lines,
    // those from index 5 on are returned; of 3, all.
    const size_t shown = std::min(messages.size(), SHOWN_MESSAGES);
    return {messages.end() - static_cast<ptrdiff_t>(shown), messages.end()};
}

CommunityInvite* UserChat::getInviteByCid(const std::string& id) const
{
    auto found = std::ranges::find(invites, id, &CommunityInvite::getCommunityId);
    return found == invites.end() ? nullptr : found->get();
}

CommunityNotice* UserChat::getNoticeByCid(const std::string& id) const
{
    // Notices without a community can't match. Of several from one community, the first in the
    // list is found.
    auto isOfIt = [&id](const Ref<CommunityNotice>& notice) {
        return notice->getCommunity() && notice->getCommunity()->getId() == id;
    };
    auto found = std::ranges::find_if(notices, isOfIt);
    return found == notices.end() ? nullptr : found->get();
}

int UserChat::getNewMessgesCount() const
{
    return countSince(messages, Game::getUser()->getSettings()->getLastChatViewTime());
}

int UserChat::getNewInvitesCount() const
{
    return countSince(invites, invitesViewTime());
}

int UserChat::getNewRequestsCount() const
{
    return countSince(requests, invitesViewTime());
}

int UserChat::getNewNoticeCount() const
{
    return countSince(notices, invitesViewTime());
}

bool UserChat::haveNewInvitesRequests() const
{
    return getNewInvitesCount() + getNewRequestsCount() + getNewNoticeCount() > 0;
}

UserMessage* UserChat::getFakeMessage(int number)
{
    // `operator[]` makes an empty slot on the first call for a number, which is then filled, so
    // later calls return the same object. Number 2 reads the keys "fake_name_2" and
    // "fake_message_2".
    Ref<UserMessage>& message = fakeMessages[number];
    if (!message)
        message = make<UserMessage>(Value::record({{"src", $("fake_name_" + std::to_string(number))},
                                                   {"txt", $("fake_message_" + std::to_string(number))}}));
    return message.get();
}

}
