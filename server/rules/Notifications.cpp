/*
 * Merges the player's choice of reminders with the defaults in the content. The player's notes
 * hold just what he changed, so kinds that he never touched follow the content.
 */
#include "server/rules/Notifications.h"

#include "platform/base/Text.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"

namespace quenbrook::server {

namespace {

constexpr int HOURS = 24;

Value pairOf(std::string_view text)
{
    const std::vector<std::string> parts = split(text, ":");
    // Anything but two parts becomes an empty value, which the callers' checks then turn down.
    return parts.size() == 2 ? Value::list({parts[0], parts[1]}) : Value();
}

}

void tellNotifications(Call& call, const Value& user)
{
    // The switches are set on a copy, so that one player's choice stays out of the content table.
    // A chosen kind that the content no longer has is passed over.
    const Value kinds = call.content.table("notif").deepCopy();
    for (const auto& [id, isOn] : call.player.note("notif").entries())
        if (kinds[id].isPresent())
            kinds[id].set("en", isOn);
    const Value hours = call.player.note("notif_tm");
    user.set("notif_grp", call.content.table("notif_grp"));
    user.set("notif", kinds);
    user.set("notif_tm", hours.isPresent() ? hours : call.content.table("notif_tm"));
}

void chooseNotifications(Call& call, std::string_view kinds, std::string_view hours)
{
    const Value known = call.content.table("notif");
    const Value chosen = call.player.note("notif");
    const Value changed = chosen.isPresent() ? chosen.deepCopy() : Value::record();
    // Earlier choices for kinds that aren't named stay as they were.
    for (const std::string& kind : split(kinds, "|"))
        if (const Value choice = pairOf(kind); known[choice[0].toText()].isPresent())
            changed.set(choice[0].toText(), choice[1].toInt() > 0 ? 1 : 0);
    call.player.setNote("notif", changed);

    const Value times = pairOf(hours);
    const int begin = times[0].toInt(), end = times[1].toInt();
    // "10:21" is kept as 10 and 21. Equal hours and 24 pass, but a begin after the end leaves the
    // old hours.
    if (times.isPresent() && begin >= 0 && begin <= end && end <= HOURS)
        call.player.setNote("notif_tm", Value::record({{"sh", begin}, {"eh", end}}));
}

}
