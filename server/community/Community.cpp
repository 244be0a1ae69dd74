#include "server/community/Community.h"

#include "server/actions/Call.h"
#include "server/rules/Waits.h"
#include "server/store/Store.h"

#include <charconv>

namespace quenbrook::server {

namespace {

constexpr int64_t LOCK = 86400;

}

std::optional<Community> Community::find(Call& call, int64_t id)
{
    const Value record = call.store.communities().load(id);
    return record.isPresent() ? std::optional<Community>(std::in_place, id, record) : std::nullopt;
}

Value Community::newRecord(const Value& data)
{
    return Value::record({{"data", data}, {"chat", Value::list()}, {"notes", Value::record()}});
}

Value Community::madeUp(const Value& guild)
{
    const Value data = guild.deepCopy();
    data.remove("members");
    data.set("prt", 1);
    int count = 0;
    for (const Value& member : guild["members"].values())
        data.set("p:" + member.toText(), ++count <= SECOND ? count : MEMBER);
    data.set("cnt", count);
    return newRecord(data);
}

Community::Community(int64_t id, Value record) : id(id), record(std::move(record)) {}

void Community::save(Call& call) const
{
    data().set("cnt", members().size());
    call.store.communities().save(id, data()["nm"].toText(), record);
}

int64_t Community::leader() const
{
    for (const int64_t member : members())
        if (roleOf(member) == LEADER)
            return member;
    return 0;
}

void Community::setRole(int64_t player, int role) const
{
    if (role == NO_MEMBER)
        data().remove(key("p:", player));
    else
        data().set(key("p:", player), role);
}

int64_t Community::lockedUntil(int64_t player, int64_t now) const
{
    return broughtBack(data()[key("r_ttl:", player)].toUint(), now, LOCK);
}

void Community::lock(int64_t player, int64_t now) const
{
    for (const std::string& name : data().keys())
        if (name.starts_with("r_ttl:") && data()[name].toUint() <= now)
            data().remove(name);
    data().set(key("r_ttl:", player), now + LOCK);
}

std::vector<int64_t> Community::playersWith(std::string_view prefix) const
{
    std::vector<int64_t> players;
    for (const std::string& name : data().keys()) {
        int64_t player = 0;
        if (name.starts_with(prefix))
            std::from_chars(name.data() + prefix.size(), name.data() + name.size(), player);
        if (player != 0)
            players.push_back(player);
    }
    return players;
}

}
