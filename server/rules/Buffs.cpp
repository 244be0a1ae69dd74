#include "server/rules/Buffs.h"

#include "platform/base/Text.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Energy.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int ENERGY_PERIOD = 180;

const std::string EXTRA_MOVE = "AddMovesBuff";

// None once it is over.
Value running(const Player& player, std::string_view kind, int64_t now)
{
    const Value buff = player.get("buff", kind);
    return buff["tm"].toUint() > now ? buff : Value();
}

double active(const Player& player, std::string_view kind, std::string_view value, int64_t now)
{
    const Value buff = running(player, kind, now);
    return buff.isPresent() ? buff[value].toReal() : 0;
}

int itemNamed(const Call& call, const std::string& name)
{
    for (const Value& item : call.content.entries("items"))
        if (item["#id"].text() == name)
            return item["id"].toInt();
    throw Refused("there is no item " + name);
}

void changeEnergyPeriod(Call& call, int64_t since)
{
    const double faster = active(call.player, "vip", "val3", call.now) +
                          active(call.player, "energy_recovery_rate", "val", call.now);
    const int period = static_cast<int>(ENERGY_PERIOD / (1 + faster));
    if (period != call.player.get("tmenrg").toInt())
        setEnergyPeriod(call.player, period, since);
}

}

void startBuff(Call& call, const Value& item, int count)
{
    const Value running = call.player.get("buff", item["type"].toText());
    int64_t start = call.now;
    if (running["it"].toInt() == item["id"].toInt())
        start = std::max(start, int64_t{running["tm"].toUint()});

    Value buff =
        Value::record({{"it", item["id"]}, {"tm", start + int64_t(count) * item["timeaction"].toInt()}});
    for (const char* value : {"val", "val2", "val3", "val4", "val5"})
        if (item.has(value))
            buff.set(value, item[value]);
    call.player.set("buff", item["type"].toText(), buff);
    updateEnergyPeriod(call);
}

void startVip(Call& call, const Value& item, int count)
{
    const std::string type = item["type"].toText();
    const Value before = running(call.player, type, call.now);
    startBuff(call, item, count);
    if (!before.isPresent() || before["it"].toInt() == item["id"].toInt())
        return;
    const Value added = call.player.get("buff", type);
    const Value better = (before["val"].toReal() > added["val"].toReal() ? before : added).deepCopy();
    better.set("tm", int64_t{before["tm"].toUint()} + added["tm"].toUint() - call.now);
    call.player.set("buff", type, better);
    updateEnergyPeriod(call);
}

double gemBonus(const Player& player, int64_t now)
{
    return active(player, "vip", "val2", now) + active(player, "money2_bonus", "val", now);
}

double moneyBonus(const Player& player, int64_t now)
{
    return active(player, "vip", "val", now) + active(player, "probability_game_money", "val", now);
}

double experienceBonus(const Player& player, int64_t now)
{
    return active(player, "vip", "val4", now) + active(player, "experience", "val", now);
}

void updateEnergyPeriod(Call& call)
{
    changeEnergyPeriod(call, call.now);
}

void endEnergyBuffs(Call& call)
{
    int64_t end = 0;
    for (const char* kind : {"vip", "energy_recovery_rate"})
        if (const int64_t moment = call.player.get("buff", kind)["tm"].toUint(); moment <= call.now)
            end = std::max(end, moment);
    changeEnergyPeriod(call, end > 0 ? end : call.now);
}

Value boostsOfBuffs(const Call& call)
{
    // "n:2"
    const Value talisman = running(call.player, "item_talisman_turns", call.now);
    const int moves = talisman.isPresent() ? Value(split(talisman["val"].toText(), ":").back()).toInt() : 0;
    const int vipMoves = running(call.player, "vip", call.now)["val5"].toInt();
    const Value boosts = Value::record();
    boosts.set(itemNamed(call, EXTRA_MOVE), moves + vipMoves);
    if (const Value start = running(call.player, "level_start_boost", call.now); start.isPresent())
        boosts.set(itemNamed(call, start["val"].toText()), 1);
    return boosts;
}

}
