#include "platform/base/Text.h"
#include "platform/data/Digest.h"
#include "server/Settings.h"
#include "server/actions/Actions.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Buffs.h"
#include "server/rules/Energy.h"
#include "server/rules/Items.h"
#include "server/rules/Places.h"
#include "server/rules/Rewards.h"

#include <cmath>

namespace quenbrook::server {

namespace {

const std::string WIN_WINDOW = "GameWinWindow";

Value levelOn(const Call& call, int place)
{
    const int level = call.player.get("maps", "lid:" + std::to_string(place)).toInt();
    const auto found = call.content.levels().find(level);
    if (found == call.content.levels().end())
        throw Refused("there is no level " + std::to_string(level));
    return found->second;
}

// What the place pays, and more of it while a buff lasts.
Value prizeOf(const Call& call, int place)
{
    const int bundle = call.content.entry("locations", place)["rwrd"].toInt();
    Value prize = call.content.entry("flash_drops", bundle).deepCopy();
    auto raise = [&](int item, double bonus) {
        const int count = prize[item].toInt();
        prize.set(item, count + static_cast<int>(std::ceil(count * bonus)));
    };
    raise(COINS, moneyBonus(call.player, call.now));
    raise(EXPERIENCE, experienceBonus(call.player, call.now));
    return prize;
}

void payWin(Call& call, int place, const Value& level)
{
    const std::string wins = "w:" + std::to_string(place);
    call.player.set("stsmaps", wins, call.player.get("stsmaps", wins).toInt() + 1);

    const int chest = level["difficulty"].toInt();
    const Value found = openChest(call, chest);
    call.player.set("maprwrds", "chst", chest);
    call.reply.set("maprwrd", Value::record({{"item", found}}));
    call.player.giveInWindow(WIN_WINDOW, prizeOf(call, place));
    call.player.giveInWindow(WIN_WINDOW, found);
}

}

void startLevel(Call& call)
{
    if (!call.has("mapid"))
        return;
    const int place = call.number("mapid");
    if (!isOpen(call, place))
        throw Refused("this place is closed");
    if (call.has("info"))
        return void(call.reply.set("level_dif", levelOn(call, place)["difficulty"]));

    // A quest may ask for a mode of its own.
    if (const int mode = call.number("smode"); mode != modeOf(call, place) && isPlayable(call, place, mode))
        setMode(call, place, mode);
    const Value level = levelOn(call, place);
    const int energy = energyFor(call, place);
    takeEnergy(call.player, energy, call.now);
    if (call.has("boosts"))
        for (const std::string& boost : split(call.text("boosts"), ":"))
            takePieces(call, Value(boost).toInt(), 1);

    call.player.setNote("try", Value::record({{"place", place}, {"level", level["id"]}, {"energy", energy}}));
    call.reply.set("level_data", level);
}

void endLevel(Call& call)
{
    if (!call.has("mapid"))
        return;
    const int place = call.number("mapid");
    const Value attempt = call.player.note("try");
    if (!attempt.isPresent() || attempt["place"].toInt() != place)
        throw Refused("this level was not started");
    const std::string result = call.text("rs");
    const std::string check = Digest::md5(attempt["level"].toText() + result + call.settings.resultSalt);
    if (call.body()["s"].toText() != check)
        throw Refused("the result has a wrong check value");

    call.player.setNote("try", {});
    if (result != "1")
        return;
    returnEnergy(call.player, attempt["energy"].toInt(), call.now);
    payWin(call, place, call.content.levels().at(attempt["level"].toInt()));
    moveOn(call, place);
}

}
