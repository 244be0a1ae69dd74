#include "server/rules/Rewards.h"

#include "platform/base/Text.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Places.h"

#include <vector>

namespace quenbrook::server {

namespace {

// In a chest these stand for a tool against a guest now about, and for a curl that the player lacks.
constexpr int TOOL_FOR_GUEST = 12;
constexpr int MISSING_CURL = 13;
// As long as the player is too young for guests.
constexpr int HAMMER = 101;
const std::vector<int> CURLS = {531, 532, 533, 534, 535};

int toolForGuest(Call& call)
{
    std::vector<int> tools;
    std::vector<int> toolsNow;
    for (const Value& guest : call.content.entries("phenoms")) {
        if (call.content.entry("level_modes", guest["mode"].toInt())["level"].toInt() > call.player.level())
            continue;
        tools.push_back(guest["itfr"].toInt());
        for (const Value& place : call.content.entries("locations"))
            if (modeOf(call, place["id"].toInt()) == guest["mode"].toInt())
                toolsNow.push_back(tools.back());
    }
    if (tools.empty())
        return HAMMER;
    return call.random.pick(toolsNow.empty() ? tools : toolsNow);
}

int missingCurl(Call& call)
{
    std::vector<int> missing;
    for (int curl : CURLS)
        if (call.player.count(curl) == 0)
            missing.push_back(curl);
    return call.random.pick(missing.empty() ? CURLS : missing);
}

void giveAndList(Call& call, const Value& items, const Value& shown)
{
    for (const auto& [item, count] : items.entries()) {
        call.player.give(Value(item).toInt(), count.toInt());
        shown.set(item, shown[item].toInt() + count.toInt());
    }
}

}

void giveShown(Call& call, const Value& items)
{
    giveAndList(call, items, part(part(call.reply, "drop"), "item"));
}

void giveUnasked(Call& call, const Value& items)
{
    if (items.size() > 0)
        giveAndList(call, items, part(call.reply, "payment_drop"));
}

void giveBundle(Call& call, int bundle)
{
    giveShown(call, call.content.entry("flash_drops", bundle));
}

void giveWhereAsked(Call& call, const Value& items)
{
    if (!call.has("rwrd_win"))
        return giveShown(call, items);
    call.player.giveInWindow(call.text("rwrd_win"), items);
    // These the client only shows when the window closes, and never counts itself.
    for (const auto& [key, count] : items.entries())
        if (const int item = Value(key).toInt();
            call.content.entry("items", item)["type"].text() == "energy_recovery")
            call.player.tell("items", item, call.player.count(item));
}

Value itemsIn(const Value& text)
{
    const Value items = Value::record();
    for (const std::string& pair : split(text.text().value_or(""), "|"))
        if (const std::vector<std::string> parts = split(pair, ":"); parts.size() == 2)
            items.set(parts[0], items[parts[0]].toInt() + Value(parts[1]).toInt());
    return items;
}

Value openChest(Call& call, int chest)
{
    const Value entry = call.random.pick(call.content.entry("chests", chest)["rwrds"].values());
    Value found = Value::record();
    for (const auto& [key, count] : call.content.entry("flash_drops", entry["id"].toInt()).entries()) {
        int item = Value(key).toInt();
        if (item == TOOL_FOR_GUEST)
            item = toolForGuest(call);
        else if (item == MISSING_CURL)
            item = missingCurl(call);
        found.set(item, found[item].toInt() + count.toInt());
    }
    return found;
}

}
