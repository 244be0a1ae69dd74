#include "server/community/Gifts.h"

#include "server/actions/Call.h"
#include "server/community/Lines.h"
#include "server/community/Membership.h"
#include "server/community/People.h"
#include "server/rules/OfferCalendar.h"

namespace quenbrook::server {

void treatCommunity(Call& call, const Value& items, const Value& bought)
{
    const std::optional<Community> community = communityOf(call);
    if (!community)
        return;
    for (const auto& [item, count] : items.entries())
        bought.set(item, bought[item].toInt() + count.toInt());
    const Value gift = Value::record({{"items", items}, {"info", cardOf(call, call.id)}});
    const int64_t today = dayOf(call.now);
    for (const int64_t member : community->members())
        if (member != call.id)
            changePlayer(call, member, [&gift, today](Player& player, const Value&) {
                // One a day, however many pay.
                if (player.note("treated").toInt() == today)
                    return;
                player.setNote("treated", today);
                const Value waiting = player.note("gifts");
                player.setNote("gifts", (waiting.isPresent() ? waiting : Value::list()).add(gift));
            });
    tellChange(call, *community, Value::record(), happened(call.now, Happened::PAID, call.id));
}

void takeGifts(Call& call)
{
    const Value gifts = call.player.note("gifts");
    // Clients show a purchase or these, not both.
    if (!gifts.isPresent() || call.reply.has("payment") || call.reply.has("payment_drop"))
        return;
    for (const Value& gift : gifts.values())
        for (const auto& [item, count] : gift["items"].entries())
            call.player.give(Value(item).toInt(), count.toInt());
    call.reply.set("cmmnt_drop", gifts);
    call.player.setNote("gifts", {});
}

}
