/*
 * Keeps two lists of people around a community: validAll has its members, and all has also those
 * who left or asked to come in. The update method reads keys such as "p:42" for a role and "r:42"
 * for a request, and sends each to updateRole or updateRequest. One person may be a different
 * object in each list, so they are matched by uid. Changes that concern the player also reach the
 * user's community and chat.
 */
#include "userData/community/CommunityParticipants.h"

#include "core/Game.h"
#include "localization/Localization.h"
#include "platform/base/Text.h"
#include "userData/UserData.h"
#include "userData/community/Community.h"
#include "userData/community/UserChat.h"
#include "userData/community/UserCommunity.h"

#include <algorithm>

namespace quenbrook {

namespace {

CommunityParticipant* findIn(const CommunityParticipants::List& list, const std::string& uid)
{
    auto found = std::ranges::find(list, uid, &CommunityParticipant::getUid);
    return found == list.end() ? nullptr : found->get();
}

// Whether they were there.
bool setRoleIn(const CommunityParticipants::List& list, const CommunityParticipant& member)
{
    CommunityParticipant* known = findIn(list, member.getUid());
    if (known)
        known->setRole(member.getRole());
    return known != nullptr;
}

}

CommunityParticipant::CommunityParticipant(Ref<Player> user, int role) : user(std::move(user)), role(role) {}

Ref<CommunityParticipant> CommunityParticipant::ofMe(int role)
{
    return make<CommunityParticipant>(Game::getUser()->toPlayer(), role);
}

// A role without a text of its own gives "".
std::string CommunityParticipant::getRoleString() const
{
    const std::string key = "community_roles_" + std::to_string(role);
    return Localization::exists(key) ? $(key) : "";
}

// False when the player has no community.
bool CommunityParticipant::inMyOrder() const
{
    const Community* mine = Game::getUser()->getUserCommunity()->getCommunity();
    return mine && mine->getPartisipants()->getPartyById(getUid());
}

// Fills just the wider list. Who is a member follows from the roles that update reads.
CommunityParticipants::CommunityParticipants(const Value& users)
{
    for (const Value& user : users.values())
        setPartyInAll(make<CommunityParticipant>(make<Player>(user)));
}

void CommunityParticipants::update(const Value& record)
{
    const bool isMyCommunity = record["id"].toText() == Game::getUser()->getCommunityId();
    for (const auto& [key, value] : record["data"].entries()) {
        const std::vector<std::string> parts = split(key, ":");
        // The same data holds plain keys such as "nm", which have no second part. Keys such as
        // "lsts:3:1" get past this but match no branch.
        if (parts.size() < 2)
            continue;
        const std::string& uid = parts[1];
        const Value player = record["users"][uid];
        if (parts[0] == "p")
            updateRole(uid, value.toInt(), player);
        else if (parts[0] == "r")
            updateRequest(uid, value.toUint(), player, isMyCommunity);
        else if (parts[0] == "r_ttl")
            allTtl[uid] = value.toUint();
    }
}

void CommunityParticipants::updateRole(const std::string& uid, int role, const Value& player)
{
    const bool isMe = uid == Game::getUser()->getUid();
    if (role == CommunityParticipant::ROLE_NONE) {
        // Done first, so that somebody already known stays in all and isn't added a second time
        // below.
        removeById(uid);
        // The chat may still tell of them.
        if (player.isPresent() && !findIn(all, uid))
            all.push_back(make<CommunityParticipant>(make<Player>(player)));
        if (isMe)
            Game::getUser()->getUserCommunity()->setCommunity(nullptr);
    } else if (isMe)
        setPartyInValidAll(CommunityParticipant::ofMe(role));
    else if (player.isPresent())
        setPartyInValidAll(make<CommunityParticipant>(make<Player>(player), role));
    else if (CommunityParticipant* known = getPartyById(uid))
        known->setRole(role);
}

void CommunityParticipants::updateRequest(const std::string& uid, uint32_t time, const Value& player,
                                          bool isMyCommunity)
{
    UserChat& chat = *Game::getUser()->getChat();
    // A time above 0 is an open request and 0 a closed one. An open one without player data is
    // ignored. The chat hears of requests to the player's own community alone.
    if (time > 0 && player.isPresent()) {
        if (!findIn(all, uid))
            all.push_back(make<CommunityParticipant>(make<Player>(player)));
        if (isMyCommunity)
            chat.setNewRequest(uid, time);
    } else if (time == 0 && isMyCommunity)
        chat.removeRequest(uid);
}

CommunityParticipant* CommunityParticipants::getPartyValidById(const std::string& uid) const
{
    return findIn(validAll, uid);
}

CommunityParticipant* CommunityParticipants::getPartyById(const std::string& uid) const
{
    // Members come first, because an older entry for the same uid may be in the other list.
    CommunityParticipant* member = findIn(validAll, uid);
    return member ? member : findIn(all, uid);
}

uint32_t CommunityParticipants::getTtlForUid(const std::string& uid) const
{
    auto found = allTtl.find(uid);
    return found == allTtl.end() ? 0 : found->second;
}

void CommunityParticipants::setPartyInValidAll(const Ref<CommunityParticipant>& member)
{
    // A known member keeps their object and takes over the role alone, so pointers to it stay
    // good.
    if (setRoleIn(validAll, *member))
        return;
    validAll.push_back(member);
    setPartyInAll(member);
}

void CommunityParticipants::setPartyInAll(const Ref<CommunityParticipant>& member)
{
    if (!setRoleIn(all, *member))
        all.push_back(member);
}

void CommunityParticipants::removeById(const std::string& uid)
{
    // The role is cleared in both lists before the erasure, since the entry in all remains and
    // others may still hold the erased one.
    for (const List* list : {&validAll, &all})
        if (CommunityParticipant* known = findIn(*list, uid))
            known->setRole(CommunityParticipant::ROLE_NONE);
    std::erase_if(validAll,
                  [&uid](const Ref<CommunityParticipant>& member) { return member->getUid() == uid; });
}

}
