#include "server/community/Membership.h"

#include "server/actions/Call.h"
#include "server/channels/News.h"
#include "server/community/Invitations.h"
#include "server/community/People.h"
#include "server/content/Content.h"
#include "server/rules/races/OwnRace.h"
#include "server/store/Store.h"

#include <algorithm>
#include <set>

namespace quenbrook::server {

namespace {

constexpr size_t KEPT_LINES = 50;

Value messageOf(const Community& community, const Value& data, const Value& users)
{
    return Value::record({{"id", std::to_string(community.id)}, {"data", data}, {"users", users}});
}

// What the caller gets of a community, when an action tells several things of it.
void addToReply(Call& call, const Value& message)
{
    const Value global = part(call.reply, "global");
    const Value told = global["cmmnt"];
    if (!told.isPresent() || !told["id"].equalsLoosely(message["id"])) {
        global.set("cmmnt", message.deepCopy());
        return;
    }
    for (const char* group : {"data", "users"})
        for (const auto& [key, value] : message[group].entries())
            part(told, group).set(key, value);
}

// Whoever ranks highest, and of those the first to have come. Made-up players only lead where nobody else is.
int64_t successorIn(const Call& call, const Community& community)
{
    const std::vector<int64_t> members = community.members();
    auto rank = [&](int64_t member) { return std::pair(isMadeUp(call, member), community.roleOf(member)); };
    auto best = std::ranges::min_element(members, {}, rank);
    return best == members.end() ? 0 : *best;
}

// Who is named with a role or a time.
std::vector<int64_t> playersIn(const Value& changes)
{
    std::vector<int64_t> players;
    for (const auto& [key, value] : changes.entries())
        if (const size_t colon = key.find(':'); colon != std::string::npos && value.toInt() > 0)
            players.push_back(Value(key.substr(colon + 1)).toInt());
    return players;
}

// Those of whom the chat still tells.
std::set<int64_t> formerMembers(const Community& community)
{
    std::set<int64_t> players;
    for (const Value& line : community.chat().values())
        for (const char* who : {"src", "uid", "uid2"})
            if (const int64_t player = line[who].toInt();
                player != 0 && community.roleOf(player) == NO_MEMBER)
                players.insert(player);
    return players;
}

void keepLine(const Community& community, const Value& line)
{
    const std::vector<Value> lines = community.chat().values();
    const size_t surplus = lines.size() >= KEPT_LINES ? lines.size() - KEPT_LINES + 1 : 0;
    Value kept = Value::list();
    for (size_t i = surplus; i < lines.size(); ++i)
        kept.add(lines[i]);
    kept.add(line);
    community.setChat(kept);
}

void settleIn(Call& call, const Community& community, int64_t id, Player& player, const Value& reply,
              const Value& line)
{
    player.set("cmmnt", "id", std::to_string(community.id));
    player.set("cmmnt", "tm", call.now);
    player.set("cmmnt", "channels",
               Value::record({{"db", CHANNEL_SERVER}, {"name", News::communityChannel(community.id)}}));
    forgetInvitation(player, community.id);
    const Value whole = wholeRecord(call.store, call.content, community, id);
    whole.set("chat", Value::list({line}));
    part(reply, "global").set("cmmnt", whole);
    showRaceTo(call, community, id, player, reply);
}

void moveOut(const Community& community, int64_t id, Player& player, const Value& reply)
{
    for (const char* key : {"id", "tm", "channels", "rid"})
        player.forget("cmmnt", key);
    player.tell("cmmnt", "id", "-1");
    const Value gone = Value::record({{Community::key("p:", id), 0}});
    part(reply, "global").set("cmmnt", messageOf(community, gone, Value::record()));
}

}

std::optional<Community> communityOf(Call& call)
{
    const int64_t id = call.player.get("cmmnt")["id"].toInt();
    return id == 0 ? std::nullopt : Community::find(call, id);
}

Community communityAs(Call& call, int lowestRole)
{
    std::optional<Community> own = communityOf(call);
    const int role = own ? own->roleOf(call.id) : NO_MEMBER;
    if (role == NO_MEMBER || role > lowestRole)
        throw Refused("the player's role doesn't allow it");
    return *own;
}

Value wholeRecord(Store& store, const Content& content, const Community& community, int64_t reader)
{
    const bool isMember = community.roleOf(reader) != NO_MEMBER;
    const Value data = community.data().deepCopy();
    for (const std::string& key : data.keys())
        if ((key.starts_with("r:") && !isMember) ||
            (key.starts_with("r_ttl:") && key != Community::key("r_ttl:", reader)))
            data.remove(key);
    std::vector<int64_t> known = community.members();
    if (isMember) {
        const std::vector<int64_t> requesters = community.requesters();
        known.insert(known.end(), requesters.begin(), requesters.end());
        // Who reads this may have missed that somebody left, and still finds the name in the chat.
        for (const int64_t gone : formerMembers(community)) {
            data.set(Community::key("p:", gone), 0);
            known.push_back(gone);
        }
    }
    return messageOf(community, data, cardsOf(store, content, known));
}

void tellChange(Call& call, const Community& community, const Value& changes, const Value& line)
{
    if (line.isPresent())
        keepLine(community, line);
    community.save(call);

    Value message = Value::record({{"id", std::to_string(community.id)}});
    if (changes.size() > 0) {
        const Value data = changes.deepCopy().set("cnt", community.data()["cnt"]);
        message = messageOf(community, data, cardsOf(call.store, call.content, playersIn(changes)));
        addToReply(call, message);
    }
    if (line.isPresent())
        message.set("newmsg", line);
    call.news.tellCommunity(community.id, Value::record({{"global", Value::record({{"cmmnt", message}})}}));
}

void takeIn(Call& call, const Community& community, int64_t id, const Value& line)
{
    if (community.members().size() >= static_cast<size_t>(mostMembers(call)))
        throw Refused("the community is full");
    community.setRole(id, MEMBER);
    community.data().remove(Community::key("r:", id));
    community.data().remove(Community::key("r_ttl:", id));
    const Value changes = Value::record({{Community::key("r:", id), 0}, {Community::key("p:", id), MEMBER}});
    tellChange(call, community, changes, line);
    changePlayer(call, id, [&](Player& player, const Value& reply) {
        if (player.get("cmmnt")["id"].isSet())
            throw Refused("the player has a community already");
        settleIn(call, community, id, player, reply, line);
    });
}

void letGo(Call& call, const Community& community, int64_t id, const Value& line)
{
    const bool isLeader = community.roleOf(id) == LEADER;
    community.setRole(id, NO_MEMBER);
    const Value changes = Value::record({{Community::key("p:", id), 0}});
    if (const int64_t next = isLeader ? successorIn(call, community) : 0) {
        community.setRole(next, LEADER);
        changes.set(Community::key("p:", next), LEADER);
    }
    call.news.dismiss(id, News::communityChannel(community.id));
    if (community.members().empty())
        call.store.communities().remove(community.id);
    else
        tellChange(call, community, changes, line);
    changePlayer(call, id,
                 [&](Player& player, const Value& reply) { moveOut(community, id, player, reply); });
}

Value memberRecord(Store& store, const Content& content, const Community& community, int64_t member)
{
    return wholeRecord(store, content, community, member).set("chat", community.chat());
}

void tellOwnCommunity(Call& call)
{
    const std::optional<Community> own = communityOf(call);
    if (own && own->roleOf(call.id) != NO_MEMBER) {
        // He came while the clock was ahead. Nobody knows when, so he has always been there.
        if (call.player.get("cmmnt", "tm").toUint() > call.now)
            call.player.keep("cmmnt", "tm", call.player.get("regtm"));
        part(call.reply, "global").set("cmmnt", memberRecord(call.store, call.content, *own, call.id));
        return;
    }
    // It was lost with a damaged file.
    for (const char* key : {"id", "tm", "channels", "rid"})
        call.player.forget("cmmnt", key);
}

int mostMembers(const Call& call)
{
    return call.content.catalogue("cmmnt")["max_users"]["val"].toInt();
}

}
