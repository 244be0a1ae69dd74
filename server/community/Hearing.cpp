#include "server/community/Hearing.h"

#include "server/actions/Call.h"
#include "server/community/Membership.h"
#include "server/rules/races/RaceReport.h"
#include "server/store/Secrets.h"
#include "server/store/Store.h"

#include <charconv>

namespace quenbrook::server {

namespace {

constexpr std::string_view OWN = "player_";
constexpr std::string_view OF_COMMUNITY = "cmmnt_";
constexpr std::string_view OF_RACE = "race_";

// "cmmnt_12" is 12; 0 for another kind.
int64_t idIn(const std::string& channel, std::string_view kind)
{
    int64_t id = 0;
    if (channel.starts_with(kind))
        std::from_chars(channel.data() + kind.size(), channel.data() + channel.size(), id);
    return id;
}

// Where he belongs, and his letters: others may have changed that while he didn't hear of it.
Value welcomeToOwn(Store& store, const Content& content, int64_t player)
{
    const Value user = store.loadPlayer(player)["user"];
    const Value belongs = user["cmmnt"].isPresent() ? user["cmmnt"].deepCopy() : Value::record();
    const int64_t id = belongs["id"].toInt();
    const Value record = id == 0 ? Value() : store.communities().load(id);
    Value community = Value::record({{"id", "-1"}, {"data", Value::record()}});
    if (record.isPresent() && Community(id, record).roleOf(player) != NO_MEMBER)
        community = memberRecord(store, content, Community(id, record), player);
    belongs.set("id", community["id"]);
    return Value::record({{"user", Value::record({{"cmmnt", belongs}, {"cntc", user["cntc"]}})},
                          {"global", Value::record({{"cmmnt", community}})}});
}

// For those whose community runs in it.
Value welcomeToRace(Store& store, const Content& content, int64_t player, int64_t id, int64_t now)
{
    const std::optional<Race> race = Race::find(store, id);
    const int64_t community = store.loadPlayer(player)["user"]["cmmnt"]["id"].toInt();
    if (!race || !race->community(community).isPresent())
        return {};
    RaceReport report(*race, community, content, now);
    return Value::record({{"global", report.addAll(store, player).global()}});
}

}

void tellOwnChannel(Call& call)
{
    const std::string name = std::string(OWN) + std::to_string(call.id) + "_" + newSecret();
    call.player.setNote("channel", hashOfSecret(name));
    const Value channel = Value::record({{"db", CHANNEL_SERVER}, {"name", name}});
    call.player.tell("channels", Value::record({{"1", channel}}));
}

int64_t ownerOfChannel(Store& store, const std::string& channel)
{
    const int64_t player = idIn(channel, OWN);
    if (player == 0)
        return 0;
    return store.loadPlayer(player)["notes"]["channel"].toText() == hashOfSecret(channel) ? player : 0;
}

Value welcomeTo(Store& store, const Content& content, int64_t player, const std::string& channel, int64_t now)
{
    if (idIn(channel, OWN) == player)
        return welcomeToOwn(store, content, player);
    if (const int64_t race = idIn(channel, OF_RACE))
        return welcomeToRace(store, content, player, race, now);
    const int64_t id = idIn(channel, OF_COMMUNITY);
    const Value record = id == 0 ? Value() : store.communities().load(id);
    if (!record.isPresent() || Community(id, record).roleOf(player) == NO_MEMBER)
        return {};
    const Value whole = memberRecord(store, content, Community(id, record), player);
    return Value::record({{"global", Value::record({{"cmmnt", whole}})}});
}

}
