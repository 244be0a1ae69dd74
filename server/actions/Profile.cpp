#include "server/actions/Actions.h"
#include "server/actions/Call.h"
#include "server/player/ShownTexts.h"
#include "server/rules/Friends.h"
#include "server/rules/Notifications.h"
#include "server/rules/races/SeenScores.h"
#include "server/store/Store.h"

#include "platform/base/Text.h"

namespace quenbrook::server {

namespace {

// Seconds in which the other device is at hand.
constexpr int64_t CODE_LIFE = 15 * 60;

// A player's game names this server's own pictures by the address that it has today.
std::string lastingAddress(const std::string& picture)
{
    constexpr std::string_view art = "/art/";
    const size_t own = picture.find("/art/img/avatars/");
    return own == std::string::npos ? picture : picture.substr(own + art.size());
}

}

// Each start reports what the player's network knows, which for a guest is nothing. That must not wipe out
// what the player chose.
void saveProfile(Call& call)
{
    Variables given = readForm(textOf(call.request.body));
    given.insert(call.request.query.begin(), call.request.query.end());
    // A name brings the photo of the player's network along, which doesn't replace a picture of his choice.
    if (given.contains("fn") && !call.player.get("avatar").text().value_or("").empty())
        given.erase("avatar");
    const std::string picture = pictureOf(lastingAddress(given["avatar"]));
    if (!picture.empty())
        call.player.keep("avatar", picture);
    for (const char* name : {"fn", "ln", "sex", "birthday"})
        if (const std::string value = nameOf(given[name]); !value.empty())
            call.player.keep(name, value);
}

void saveSettings(Call& call)
{
    for (const auto& [name, value] : readForm(textOf(call.request.body)))
        if (name == "last_racing_positions")
            keepSeenScores(call, value);
        else
            call.player.keep("flash", name, value);
}

void saveNotifications(Call& call)
{
    chooseNotifications(call, call.text("notif"), call.text("notif_tm"));
}

void tellDeviceCode(Call& call)
{
    const int64_t end = call.now + CODE_LIFE;
    const std::string code = call.store.accounts().newCode(call.id, end);
    call.player.tell("pkey", Value::record({{"key", code}, {"ttl", end}}));
}

void findFriends(Call& call)
{
    const Value friends = Value::record();
    for (const std::string& uid : split(readForm(textOf(call.request.body))["fids"], ","))
        if (const Value record = friendRecord(call, uid); record.isPresent())
            friends.set(uid, record);
    call.reply.set("fids", friends);
}

}
