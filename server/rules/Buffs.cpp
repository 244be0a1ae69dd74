#include "server/rules/Buffs.h"

#include "server/actions/Call.h"
#include "server/rules/Energy.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int ENERGY_PERIOD = 180;

double active(const Player& player, std::string_view kind, std::string_view value, int64_t now)
{
    const Value buff = player.get("buff", kind);
    return buff["tm"].toUint() > now ? buff[value].toReal() : 0;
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
    const Player& player = call.player;
    const double faster =
        active(player, "vip", "val3", call.now) + active(player, "energy_recovery_rate", "val", call.now);
    const int period = static_cast<int>(ENERGY_PERIOD / (1 + faster));
    if (period != player.get("tmenrg").toInt())
        setEnergyPeriod(call.player, period, call.now);
}

}
