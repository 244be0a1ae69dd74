#include "server/rules/Bank.h"

#include "platform/base/Numbers.h"
#include "server/actions/Call.h"
#include "server/community/Gifts.h"
#include "server/content/Content.h"
#include "server/rules/Adverts.h"
#include "server/rules/Buffs.h"
#include "server/rules/Items.h"
#include "server/rules/Offers.h"
#include "server/rules/QuestTasks.h"
#include "server/rules/Rewards.h"

namespace quenbrook::server {

namespace {

constexpr int DAY = 86400;

// {item: count} of a pack, with what the player's buffs add to it.
Value contentOf(Call& call, const Value& pack)
{
    if (pack.has("drop"))
        return call.content.entry("flash_drops", pack["drop"].toInt());
    const int count = pack["val"].toInt();
    int bonus = pack["bonus_val"].toInt() + bonusOfOffers(call, pack);
    if (bonus <= 0 && pack["use_buff"].isSet())
        bonus = ceilOf(gemBonus(call.player, call.now - TIME_TO_PAY) * count);
    return Value::record({{pack["item"].toText(), count + bonus}});
}

// Moves and time for the level that stands still. Boosts of this type are kept for other levels.
bool isUsedAtOnce(const Value& item)
{
    const std::string type = item["type"].toText();
    return (type == "addmoves" || type == "addtimes") && !item["bag"].isSet();
}

// How many payments of a daily pack are still to come.
int daysLeft(const Player& player)
{
    return player.note("daily")["left"].toInt();
}

// With the bonus that offers add, and how far a daily pack is. The bank lists those with a `show`.
Value shownPack(Call& call, const Value& pack)
{
    const Value shown = pack.deepCopy();
    if (const int bonus = bonusOfOffers(call, pack); bonus > 0)
        shown.set("bonus_val", bonus);
    if (const int left = daysLeft(call.player); pack["days"].isSet() && left > 0)
        shown.set("days_pass", pack["days"].toInt() - left);
    // Its present would reach nobody.
    if (pack.has("cmmnt_drop") && !call.player.get("cmmnt")["id"].isSet())
        shown.remove("show");
    return shown;
}

void setDaysLeft(Call& call, const Value& pack, int left)
{
    call.player.setNote("daily",
                        Value::record({{"pack", pack["id"]}, {"left", left}, {"day", call.now / DAY}}));
}

}

bool hasPaid(const Player& player)
{
    return player.get("tpay").isSet();
}

Value packsFor(Call& call)
{
    Value packs = Value::record();
    for (const auto& [id, pack] : call.content.table("bank").entries())
        packs.set(id, shownPack(call, pack));
    return packs;
}

void tellPacks(Call& call)
{
    call.player.tell("bank", packsFor(call));
}

void givePack(Call& call, int id)
{
    const Value pack = call.content.entry("bank", id);
    if (!pack.isPresent())
        throw Refused("there is no such pack");
    const Value bought = contentOf(call, pack).deepCopy();
    if (const Value treat = call.content.entry("flash_drops", pack["cmmnt_drop"].toInt()); treat.isPresent())
        treatCommunity(call, treat, bought);
    for (const auto& [id, count] : bought.entries()) {
        const Value item = call.content.entry("items", Value(id).toInt());
        // A VIP pack begins at once.
        if (pack["period"].isSet()) {
            startVip(call, item, count.toInt());
            continue;
        }
        call.player.give(Value(id).toInt(), count.toInt());
        if (isUsedAtOnce(item))
            usePieces(call, Value(id).toInt(), count.toInt());
    }
    countBought(call, bought);
    call.player.set("tpay", call.now);
    stopBreaks(call);
    if (pack["days"].isSet()) {
        setDaysLeft(call, pack, daysLeft(call.player) + pack["days"].toInt() - 1);
        tellPacks(call);
    }
    finishSales(call, id);
    call.reply.set("payment", bought.deepCopy());
}

void tellPaidPack(Call& call, int id)
{
    for (const std::string& key : contentOf(call, call.content.entry("bank", id)).keys())
        if (const int item = Value(key).toInt(); call.player.count(item) > 0)
            call.player.tell("items", item, call.player.count(item));
    if (const Value vip = call.player.get("buff", "vip"); vip.isPresent())
        call.player.tell("buff", "vip", vip);
}

void payDailyPack(Call& call)
{
    const Value daily = call.player.note("daily");
    if (daysLeft(call.player) <= 0 || daily["day"].toInt() == call.now / DAY)
        return;
    const Value pack = call.content.entry("bank", daily["pack"].toInt());
    setDaysLeft(call, pack, daysLeft(call.player) - 1);
    giveUnasked(call, Value::record({{pack["item"].toText(), pack["val"]}}));
}

}
