#include "server/rules/Diplings.h"

#include "platform/base/Text.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/LevelTurns.h"
#include "server/rules/Places.h"
#include "server/rules/Quests.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int FIRST_QUEST = 11;
constexpr int WINS_FOR_ONE = 4;
constexpr int CHIEF_ENERGY = 7;
constexpr int PORTAL_FOR_CHIEFS = 4;
// Comes with its own quest only.
constexpr int MOON_DIPLING = 18;

struct Visit {
    int land;
    int spot;
    int kind;
};

std::vector<Visit> visitsIn(const Call& call, int land)
{
    std::vector<Visit> visits;
    for (const std::string& key : call.player.get("monster").keys()) {
        const std::vector<std::string> ids = split(key, ":");
        if (Value(ids.at(0)).toInt() == land)
            visits.push_back({land, Value(ids.at(1)).toInt(), Value(ids.at(2)).toInt()});
    }
    return visits;
}

std::vector<int> kindsFor(const Call& call, int land)
{
    const int portal = call.player.get("area", "prtl:" + std::to_string(land)).toInt();
    std::vector<int> kinds;
    for (const Value& record : call.content.entries("mnstrs")) {
        const int kind = record["id"].toInt();
        const bool isAtHome =
            call.content.entry("mnstr_types", record["type"].toInt())["loc_grp"].toInt() == land;
        const bool mayCome = record["energy"].toInt() < CHIEF_ENERGY || portal >= PORTAL_FOR_CHIEFS;
        if (isAtHome && mayCome && kind != MOON_DIPLING && hasLevels(call, diplingLevels(kind)))
            kinds.push_back(kind);
    }
    return kinds;
}

void meetPack(Call& call, int pack)
{
    const std::string met = call.player.get("mnstr").text().value_or("");
    const std::string id = std::to_string(pack);
    if (met.empty())
        call.player.set("mnstr", id);
    else if (std::ranges::count(split(met, ","), id) == 0)
        call.player.set("mnstr", met + "," + id);
}

std::vector<int> freeSpots(const Call& call, int land)
{
    std::vector<int> spots;
    for (int spot = 1; spot <= call.content.entry("loc_grp", land)["mnstrpnt"].toInt(); ++spot)
        spots.push_back(spot);
    for (const Visit& visit : visitsIn(call, land))
        std::erase(spots, visit.spot);
    return spots;
}

std::string nameOf(const Visit& visit)
{
    return std::to_string(visit.land) + ":" + std::to_string(visit.spot) + ":" + std::to_string(visit.kind);
}

void settle(Call& call, const Visit& visit)
{
    const Value record = call.content.entry("mnstrs", visit.kind);
    call.player.set("monster", nameOf(visit), record["health"]);
    meetPack(call, record["type"].toInt());
}

}

bool areDiplingsAbout(const Call& call)
{
    return hasBegun(call, FIRST_QUEST);
}

bool isVisiting(const Call& call, const std::string& dipling)
{
    return call.player.get("monster", dipling).toInt() > 0;
}

void countWinForDiplings(Call& call, int land)
{
    if (!areDiplingsAbout(call))
        return;
    const int wins = call.player.note("wins").toInt() + 1;
    call.player.setNote("wins", wins);
    if (wins % WINS_FOR_ONE == 0)
        inviteDipling(call, land);
}

bool inviteDipling(Call& call, int land)
{
    std::vector<int> kinds = kindsFor(call, land);
    for (const Visit& visit : visitsIn(call, land))
        std::erase(kinds, visit.kind);
    const std::vector<int> spots = freeSpots(call, land);
    if (kinds.empty() || spots.empty())
        return false;
    settle(call, {land, call.random.pick(spots), call.random.pick(kinds)});
    return true;
}

void callDipling(Call& call, int kind, const std::set<int>& wanted, const std::string& beaten)
{
    const int pack = call.content.entry("mnstrs", kind)["type"].toInt();
    int land = call.content.entry("mnstr_types", pack)["loc_grp"].toInt();
    while (!isLandOpen(call, land))
        --land;
    const std::vector<Visit> visits = visitsIn(call, land);
    if (std::ranges::any_of(visits, [&](const Visit& visit) { return visit.kind == kind; }))
        return;
    std::vector<int> spots = freeSpots(call, land);
    std::erase_if(spots, [&](int spot) { return nameOf({land, spot, kind}) == beaten; });
    if (!spots.empty())
        return settle(call, {land, call.random.pick(spots), kind});
    for (const Visit& visit : visits) {
        if (wanted.contains(visit.kind))
            continue;
        sendDiplingHome(call, nameOf(visit));
        return settle(call, {land, visit.spot, kind});
    }
}

void sendDiplingHome(Call& call, const std::string& dipling)
{
    call.player.forget("monster", dipling);
}

Value coinsOf(const Call& call, int kind)
{
    return call.content.entry("flash_drops", call.content.entry("mnstrs", kind)["drops"][0]["id"].toInt());
}

Value lootOf(Call& call, int kind)
{
    std::vector<Value> bundles;
    for (const Value& entry : call.content.entry("mnstrs", kind)["drops"].values())
        bundles.push_back(call.content.entry("flash_drops", entry["id"].toInt()));
    auto isMissing = [&](const Value& bundle) {
        return std::ranges::any_of(bundle.keys(), [&](const std::string& item) {
            return call.player.count(Value(item).toInt()) == 0;
        });
    };
    std::vector<Value> choice(bundles.begin() + std::min<size_t>(bundles.size(), 2), bundles.end());
    bundles.resize(bundles.size() - choice.size());
    if (std::ranges::any_of(choice, isMissing))
        std::erase_if(choice, [&](const Value& bundle) { return !isMissing(bundle); });
    if (!choice.empty())
        bundles.push_back(call.random.pick(choice));

    Value loot = Value::record();
    for (const Value& bundle : bundles)
        for (const auto& [item, count] : bundle.entries())
            loot.set(item, loot[item].toInt() + count.toInt());
    return loot;
}

}
