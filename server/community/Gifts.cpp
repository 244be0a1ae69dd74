#include "server/community/Gifts.h"

#include "server/actions/Call.h"
#include "server/community/Lines.h"
#include "server/community/Membership.h"
#include "server/community/People.h"
#include "server/rules/OfferCalendar.h"

namespace quenbrook::server {

namespace {

Value waitingFor(const Player& player)
{
    const Value gifts = player.note("gifts");
    return gifts.isPresent() ? gifts : Value::list();
}

// Nobody waits for more days than there are gifts: the server's clock may have been ahead.
bool isToCome(int64_t day, int64_t today, size_t gifts)
{
    return day > today && day <= today + static_cast<int64_t>(gifts);
}

// The first day that brings the player no gift yet.
int64_t freeDay(const Player& player, int64_t today)
{
    const int64_t last = player.note("treated").toInt();
    return last == today || isToCome(last, today, waitingFor(player).size()) ? last + 1 : today;
}

}

void treatCommunity(Call& call, const Value& items, const Value& bought)
{
    for (const auto& [item, count] : items.entries())
        bought.set(item, bought[item].toInt() + count.toInt());
    // A purchase may take its time, and he has left.
    const std::optional<Community> community = communityOf(call);
    if (!community)
        return;
    const Value gift = Value::record({{"items", items}, {"info", cardOf(call, call.id)}});
    const int64_t today = dayOf(call.now);
    for (const int64_t member : community->members())
        if (member != call.id)
            changePlayer(call, member, [&gift, today](Player& player, const Value&) {
                const int64_t day = freeDay(player, today);
                player.setNote("treated", day);
                player.setNote("gifts", waitingFor(player).add(gift.deepCopy().set("day", day)));
            });
    tellChange(call, *community, Value::record(), happened(call.now, Happened::PAID, call.id));
}

void takeGifts(Call& call)
{
    const Value gifts = waitingFor(call.player);
    // Clients show a purchase or these, not both.
    if (gifts.size() == 0 || call.reply.has("payment") || call.reply.has("payment_drop"))
        return;
    const Value due = Value::list(), later = Value::list();
    for (const Value& gift : gifts.values())
        (isToCome(gift["day"].toInt(), dayOf(call.now), gifts.size()) ? later : due).add(gift);
    if (due.size() == 0)
        return;
    for (const Value& gift : due.values())
        for (const auto& [item, count] : gift["items"].entries())
            call.player.give(Value(item).toInt(), count.toInt());
    call.reply.set("cmmnt_drop", due);
    call.player.setNote("gifts", later.size() > 0 ? later : Value());
}

}
