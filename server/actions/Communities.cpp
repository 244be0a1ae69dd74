#include "platform/base/Text.h"
#include "server/actions/Actions.h"
#include "server/actions/Call.h"
#include "server/community/Lines.h"
#include "server/community/Membership.h"
#include "server/community/Search.h"
#include "server/content/Content.h"
#include "server/player/ShownTexts.h"
#include "server/rules/Items.h"
#include "server/rules/races/OwnRace.h"
#include "server/store/Store.h"

#include <algorithm>

// Communities of players: founding, finding and changing them.

namespace quenbrook::server {

namespace {

constexpr size_t LONGEST_NAME = 30;
constexpr size_t LONGEST_DESCRIPTION = 80;
constexpr int HIGHEST_LEVEL = 200;

// "2:0:7:1": a back, its colour, an icon, its colour. What there is no picture for becomes the nearest.
std::string emblemOf(const std::string& text)
{
    constexpr int last[] = {4, 6, 19, 6};
    std::vector<std::string> parts = split(text, ":");
    parts.resize(std::size(last));
    for (size_t i = 0; i < parts.size(); ++i)
        parts[i] = std::to_string(std::clamp(Value(parts[i]).toInt(), 0, last[i]));
    return join(parts, ":");
}

// What the page for a new or changed community sends.
void takeForm(const Call& call, const Value& data)
{
    const Variables form = readForm(textOf(call.request.body));
    auto written = [&form](const char* field) { return form.contains(field) ? form.at(field) : ""; };
    const std::string name = lineOf(written("name"), LONGEST_NAME);
    const Value limits = call.content.catalogue("cmmnt");
    const int type = call.number("type");
    if (name.empty() || type < 1 || type > 3 || !limits["langs"]["langs"].has(call.text("lang")))
        throw Refused("the community lacks a name, a language or a way in");
    data.set("nm", name);
    data.set("dsc", lineOf(written("desc"), LONGEST_DESCRIPTION));
    data.set("img", emblemOf(call.text("img")));
    data.set("lng", call.text("lang"));
    data.set("tp", type);
    data.set("lvl", std::clamp(call.number("level"), limits["min_level"]["val"].toInt(), HIGHEST_LEVEL));
    data.set("prt", call.number("prt") == 1 ? 1 : 0);
}

}

void foundCommunity(Call& call)
{
    const Value limits = call.content.catalogue("cmmnt");
    if (call.player.level() < limits["min_level"]["val"].toInt())
        throw Refused("the player's level is too low for communities");
    const Value data = Value::record({{"lid", 1}});
    takeForm(call, data);
    pay(call, limits["init_price"]["its"], 1);
    const Community made(call.store.communities().add(), Community::newRecord(data));
    takeIn(call, made, call.id, happened(call.now, Happened::CAME_IN, call.id));
    made.setRole(call.id, LEADER);
    tellChange(call, made, Value::record({{Community::key("p:", call.id), LEADER}}));
}

void changeCommunity(Call& call)
{
    const Community own = communityAs(call, SECOND);
    const Value changes = Value::record();
    takeForm(call, changes);
    for (const auto& [key, value] : changes.entries())
        own.data().set(key, value);
    tellChange(call, own, changes);
    renameInRace(call, own);
}

void showCommunity(Call& call)
{
    const std::optional<Community> community = Community::find(call, call.number("id"));
    if (!community)
        throw Refused("there is no such community");
    const Value whole = wholeRecord(call.store, call.content, *community, call.id);
    if (const std::string lock = Community::key("r_ttl:", call.id); whole["data"].has(lock))
        whole["data"].set(lock, community->lockedUntil(call.id, call.now));
    part(call.reply, "global").set("cmmnt", whole);
}

void searchCommunities(Call& call)
{
    const Variables form = readForm(textOf(call.request.body));
    const std::string text = form.contains("str") ? form.at("str") : "";
    part(call.reply, "global").set("cmmntlist", findCommunities(call, text, call.text("lang")));
}

void writeToCommunity(Call& call)
{
    constexpr size_t longest = 120;
    const Community own = communityAs(call, MEMBER);
    const Variables form = readForm(textOf(call.request.body));
    const std::string text = form.contains("text") ? lineOf(form.at("text"), longest) : "";
    if (!text.empty())
        tellChange(call, own, Value::record(), said(call.now, call.id, text));
}

}
