/*
 * Turns server records into chat lines, invitations, requests and notices, and a line's type into
 * the key of the text to show. The three derived classes hand the base a reduced record and keep
 * their own facts beside it. This matters for `isSame`, which compares the fields of the base
 * alone.
 */
#include "userData/community/UserMessage.h"

#include "platform/base/Take.h"
#include "platform/data/Amf3.h"
#include "userData/community/CommunitiesBySearch.h"
#include "userData/community/CommunityParticipants.h"

#include <tuple>

namespace quenbrook {

UserMessage::UserMessage(const Value& record, std::string inviteId) : inviteId(std::move(inviteId))
{
    take(record, "tm", time);
    take(record, "src", senderId);
    take(record, "txt", text);
    take(record, "type", type);
    take(record, "uid", uid);
    take(record, "uid2", uid2);
    take(record, "role", role);
    take(record, "role2", role2);
}

Value UserMessage::unpack(const Value& entry)
{
    // An entry that is not bytes is taken as the record itself. Broken bytes give an empty
    // `Value`, which callers can tell by `isPresent`.
    if (entry.kind() != Value::Kind::Bytes)
        return entry;
    return Amf3::decode(entry.bytes()).value_or(Value());
}

std::string UserMessage::getText() const
{
    // Written text wins over the type.
    if (!text.empty())
        return text;
    switch (type) {
    case CAME_IN:
        return "chat_system_messages_comein";
    case WENT_OUT:
        return "chat_system_messages_comeout";
    case ROLE_CHANGED:
        // Tested first, because -1 is below every other role and would read as a promotion.
        if (role2 == CommunityParticipant::ROLE_KICK)
            return "chat_system_messages_excluded";
        // Smaller numbers rank higher: from moderator, 3, to soleader, 2, is a rise.
        return role2 < role ? "chat_system_messages_rang_up" : "chat_system_messages_rang_down";
    case CAME_INVITED:
        return "chat_system_messages_invited_by";
    case WAS_ACCEPTED:
        return "chat_system_messages_adopted_by";
    case PAID:
        return "chat_notifi_desc_pay";
    default:
        return "";
    }
}

std::vector<std::string> UserMessage::getParams() const
{
    std::vector<std::string> uids;
    // Empty ids are skipped, so when just `uid2` is set it stands at index 0.
    for (const std::string& named : {uid, uid2})
        if (!named.empty())
            uids.push_back(named);
    return uids;
}

bool UserMessage::isSame(const UserMessage& other) const
{
    auto facts = [](const UserMessage& line) {
        // `tie` compares references without copying. `inviteId` is left out.
        return std::tie(line.time, line.senderId, line.text, line.type, line.uid, line.uid2, line.role,
                        line.role2);
    };
    return facts(*this) == facts(other);
}

CommunityInvite::CommunityInvite(std::string communityId, uint32_t time, uint32_t lockUntil)
    : UserMessage(Value::record({{"tm", time}})), communityId(std::move(communityId)), lockUntil(lockUntil)
{
}

// Defined here, where `CommunityBySearch` is a complete type, as the header merely declares it.
CommunityInvite::~CommunityInvite() = default;

void CommunityInvite::setCommunity(Ref<CommunityBySearch> value)
{
    community = std::move(value);
}

CommunityRequest::CommunityRequest(std::string uid, uint32_t time)
    : UserMessage(Value::record({{"tm", time}})), uid(std::move(uid))
{
}

// Just time and type reach the base; the sender is kept in this class's own `senderId`, which
// `getSenderId` returns.
CommunityNotice::CommunityNotice(const Value& record)
    : UserMessage(Value::record({{"tm", record["tm"]}, {"type", record["type"]}}))
{
    if (const Value known = record["cmmnt"]; known.isPresent())
        community = make<CommunityBySearch>("", known);
    take(record["user"], "un", senderName);
    take(record["user"], "uid", senderId);
}

CommunityNotice::~CommunityNotice() = default;

}
