/*
 * Takes items from the player and applies their effects. Both boosts and used pieces go through
 * takePieces, where a due free piece stands in for an owned one, and are then counted for quests.
 * Prices bypass that step and take straight from the player's stock. The timers of free pieces lie
 * in the player's "items" group under "p" and the item's id, so takePieces and
 * bringFreePiecesToPresent must build the same key.
 */
#include "server/rules/Items.h"

#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Buffs.h"
#include "server/rules/Diplings.h"
#include "server/rules/Energy.h"
#include "server/rules/QuestTasks.h"
#include "server/rules/Rewards.h"
#include "server/rules/Waits.h"

#include <algorithm>
#include <cmath>

namespace quenbrook::server {

namespace {

constexpr int MOST_ENERGY = 60;

void raiseEnergyLimit(Call& call, int by)
{
    const int limit = call.player.get("maxenrg").toInt();
    if (limit + by > MOST_ENERGY)
        throw Refused("the energy limit is as high as it gets");
    // The energy has to be read while the old limit still holds. The difference to the reading
    // under the new limit is then handed back, so that the player keeps the amount he had.
    const int energy = energyOf(call.player, call.now);
    call.player.set("maxenrg", limit + by);
    // Time that passed while the energy was full does not count.
    returnEnergy(call.player, energy - energyOf(call.player, call.now), call.now);
}

// To the land that the client shows, where the player has met some.
void callDipling(Call& call)
{
    if (!call.has("area") || !inviteDipling(call, call.number("area")))
        throw Refused("no dipling can come");
}

void recoverEnergy(Call& call, const Value& item, int count)
{
    // A value in "prc" is a share of the player's limit. It is rounded up per piece, before the
    // count: 50 at a limit of 25 gives 13, so two pieces give 26 and not 25.
    double energy = item["val"].toReal();
    if (item["val_unit"].toText() == "prc")
        energy *= call.player.get("maxenrg").toReal() / 100;
    presentEnergy(call.player, static_cast<int>(std::ceil(energy)) * count);
}

}

void takePieces(Call& call, int item, int count)
{
    const int wait = call.content.entry("items", item)["restime"].toInt();
    const std::string timer = "p" + std::to_string(item);
    const bool hasFreePiece =
        wait > 0 && call.player.count(item) == 0 && call.player.get("items", timer).toUint() <= call.now;
    // A free piece covers a request for exactly one and starts the next wait; nothing leaves the
    // stock then.
    if (count == 1 && hasFreePiece)
        return call.player.set("items", timer, call.now + wait);
    call.player.take(item, count);
}

void bringFreePiecesToPresent(Call& call)
{
    for (const Value& item : call.content.entries("items"))
        if (const int wait = item["restime"].toInt(); wait > 0)
            bringBack(call.player, "items", "p" + item["id"].toText(), call.now, wait);
}

void useBoost(Call& call, int item)
{
    takePieces(call, item, 1);
    countTask(call, "item_use", item);
}

void usePieces(Call& call, int id, int count)
{
    const Value item = call.content.entry("items", id);
    const std::string type = item["type"].toText();
    takePieces(call, id, count);
    countTask(call, "item_use", id, count);
    if (type == "energy_recovery")
        recoverEnergy(call, item, count);
    else if (type == "add_max_energy")
        raiseEnergyLimit(call, item["val"].toInt() * count);
    else if (type == "update_monster")
        callDipling(call);
    else if (item["timeaction"].isSet())
        startBuff(call, item, count);

    const Value gift = item["usedrop"];
    // Each piece draws for itself, so three pieces can bring up to three bundles.
    for (int i = 0; i < count && gift.isPresent(); ++i)
        if (call.random.whole(1, 100) <= gift["prc"].toInt())
            giveBundle(call, gift["id"].toInt());
}

void pay(Call& call, const Value& price, int times)
{
    for (const Value& part : price.values())
        call.player.take(part["id"].toInt(), part["cnt"].toInt() * times);
}

Value priceForOne(const Call& call, int item)
{
    for (const Value& offer : call.content.entry("items", item)["in_it"].values())
        if (offer["rcnt"].toInt() == 1)
            return Value::list({offer});
    throw Refused("item " + std::to_string(item) + " is not sold");
}

}
