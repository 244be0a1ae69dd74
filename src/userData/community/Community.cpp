/*
 * Holds one community as records describe it and works out what the player may do in it. The
 * constructor, the blank community and copies all go through update, which passes the record on to
 * the participants and its data to the trophies. Rights start from myRole, where a smaller number
 * above 0 is a higher rank, so they come down to comparing numbers.
 */
#include "userData/community/Community.h"

#include "core/Game.h"
#include "global/Settings.h"
#include "localization/Localization.h"
#include "platform/base/Take.h"
#include "staticData/StaticData.h"
#include "staticData/racing/RacingData.h"
#include "userData/UserData.h"

namespace quenbrook {

LeagueTrophies::LeagueTrophies(Ref<RacingLeague> league) : league(std::move(league)) {}
LeagueTrophies::~LeagueTrophies() = default;

void LeagueTrophies::update(const Value& data)
{
    const std::string key = "lsts:" + std::to_string(league->getId()) + ":";
    take(data, key + "1", places.gold);
    take(data, key + "2", places.silver);
    take(data, key + "3", places.bronze);
}

std::string Community::typeKey(int type)
{
    switch (type) {
    case TYPE_EVERYONE:
        return "community_type_everyone";
    case TYPE_REQUEST:
        return "community_type_request";
    case TYPE_INVITE:
        return "community_type_invite";
    default:
        return "";
    }
}

// The participants and one trophy entry per league must exist before update, which fills them.
Community::Community(const Value& record) : partisipants(make<CommunityParticipants>(record["users"]))
{
    for (const Ref<RacingLeague>& league : Game::getStaticData()->getRacingData()->getLeagues())
        trophies.push_back(make<LeagueTrophies>(league));
    update(record);
}

Community::~Community() = default;

Ref<Community> Community::getTempCommunity()
{
    return make<Community>(
        Value::record({{"id", "-1"},
                       {"data", Value::record({{"img", CommunitiesEmblem::getRandomEmblem().getString()},
                                               {"lng", *Settings::LOCALE},
                                               {"tp", static_cast<int>(TYPE_EVERYONE)},
                                               {"lvl", 10}})}}));
}

// Built as a record, so it is read back by update like any other. The current count and the races
// aren't carried over and start from their defaults.
Ref<Community> Community::copy() const
{
    return make<Community>(Value::record({{"id", id},
                                          {"data", Value::record({{"nm", name},
                                                                  {"dsc", description},
                                                                  {"img", emblem.getString()},
                                                                  {"lng", language},
                                                                  {"tp", type},
                                                                  {"lvl", minLevel},
                                                                  {"prt", protocol ? 1 : 0}})}}));
}

void Community::update(const Value& record)
{
    const Value data = record["data"];
    // A record without data changes nothing, not even the id.
    if (!data.isPresent())
        return;
    take(record, "id", id);
    take(data, "nm", name);
    take(data, "dsc", description);
    emblem.update(data["img"]);
    take(data, "lng", language);
    take(data, "tp", type);
    take(data, "lvl", minLevel);
    take(data, "cnt", currentCount);
    // Any number but 1 switches it off; if the key is missing, the former value stays. This is why
    // copy writes 1 or 0.
    if (data["prt"].isPresent())
        protocol = data["prt"].toInt() == 1;
    take(data, "lid", leagueId);
    take(data, "rid", racingId);
    partisipants->update(record);
    for (const Ref<LeagueTrophies>& trophy : trophies)
        trophy->update(data);
}

// The key holds the number itself, such as "order_enter_type_2", and is a different set of texts
// from typeKey.
std::string Community::getTypeString() const
{
    return $("order_enter_type_" + std::to_string(type));
}

Places Community::getGSBCount() const
{
    Places sum;
    for (const Ref<LeagueTrophies>& trophy : trophies) {
        sum.gold += trophy->getStatistic().gold;
        sum.silver += trophy->getStatistic().silver;
        sum.bronze += trophy->getStatistic().bronze;
    }
    return sum;
}

// Also finds those who are no longer members, unlike myRole, which looks among valid members
// alone.
CommunityParticipant* Community::getMe() const
{
    return partisipants->getPartyById(Game::getUser()->getUid());
}

// Rights

int Community::myRole() const
{
    const CommunityParticipant* me = partisipants->getPartyValidById(Game::getUser()->getUid());
    return me ? me->getRole() : CommunityParticipant::ROLE_NONE;
}

bool Community::canEdit() const
{
    // The test above 0 is needed because 0 means no role and would otherwise pass as the highest
    // rank.
    const int role = myRole();
    return role > 0 && role <= CommunityParticipant::ROLE_SOLEADER;
}

bool Community::canInvite() const
{
    const int role = myRole();
    return role > 0 && role <= CommunityParticipant::ROLE_MODERATOR;
}

bool Community::canChangeRole(const CommunityParticipant& member, int toRole) const
{
    const int role = myRole();
    // A leader may change anybody but themselves, whatever the roles.
    if (role == CommunityParticipant::ROLE_LEADER)
        return !member.getUser()->isMe();
    // Both comparisons are strict: a soleader can neither touch an equal nor raise somebody to
    // their own rank.
    return role == CommunityParticipant::ROLE_SOLEADER && !member.getUser()->isMe() &&
           role < member.getRole() && role < toRole;
}

bool Community::canKick(const CommunityParticipant& member) const
{
    const int role = myRole();
    // Strictly lower ranks only, so equals can't remove each other, and somebody whose role is 0
    // can't be kicked.
    return canEdit() && !member.getUser()->isMe() && role < member.getRole();
}

}
