#include "platform/data/Digest.h"
#include "server/Settings.h"
#include "server/actions/Actions.h"
#include "server/actions/Call.h"
#include "server/community/Hearing.h"
#include "server/community/Invitations.h"
#include "server/community/Membership.h"
#include "server/content/Content.h"
#include "server/rules/Adventures.h"
#include "server/rules/Adverts.h"
#include "server/rules/Bank.h"
#include "server/rules/Duels.h"
#include "server/rules/FortuneWheel.h"
#include "server/rules/Items.h"
#include "server/rules/Notifications.h"
#include "server/rules/OfferCalendar.h"
#include "server/rules/OfferClaims.h"
#include "server/rules/Offers.h"
#include "server/rules/Pets.h"
#include "server/rules/Places.h"
#include "server/rules/WeekBoards.h"
#include "server/rules/races/OwnRace.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int ENERGY_LIMIT = 30;
constexpr int ENERGY_PERIOD = 180;
constexpr int WELCOME_GIFT = 100;
// From this one on the game shows news.
constexpr int NEWS_LEVEL = 5;

void welcome(Call& call)
{
    Player& player = call.player;
    player.set("level", 1);
    player.set("regtm", call.now);
    player.set("energy", call.now - ENERGY_LIMIT * ENERGY_PERIOD);
    player.set("tmenrg", ENERGY_PERIOD);
    player.set("maxenrg", ENERGY_LIMIT);
    player.set("addenrg", 0);
    player.set("area", "prtl:1", 1);
    player.set("flash", Value::record());
    player.set("quests", Value::record());
    for (const auto& [item, count] : call.content.entry("flash_drops", WELCOME_GIFT).entries())
        player.give(Value(item).toInt(), count.toInt());
}

// The policy is asked for on the same port.
Value channelServers(const Call& call)
{
    const std::string host = call.request.host.substr(0, call.request.host.rfind(':'));
    const Value server =
        Value::record({{"host", host}, {"port", call.channelPort}, {"policy_port", call.channelPort}});
    return Value::record(
        {{"cmd", Value::record({{"subscribe", "subscribe"}, {"unsubscribe", "unsubscribe"}})},
         {"servers", Value::record({{CHANNEL_SERVER, server}})}});
}

// They open a window of their own at the start, so they are told only while something in them is new.
void tellNews(Call& call)
{
    const Value news = call.content.table("news");
    uint32_t newest = 0;
    for (const Value& one : news.values())
        newest = std::max(newest, one["date"].toUint());
    if (newest <= call.player.note("news").toUint())
        return;
    call.reply.set("news", news);
    if (call.player.level() >= NEWS_LEVEL)
        call.player.setNote("news", newest);
}

// Its key proves there who is asking.
Value helpDesk(const Call& call)
{
    const Value desk = call.content.table("support").deepCopy();
    desk.set("skey", Digest::seal("help desk " + std::to_string(call.id), call.settings.storeKey));
    return desk;
}

}

void findServer(Call& call)
{
    const std::string address = "http://" + call.request.host + "/";
    call.reply.set("server", address);
    call.reply.set("partsurl", address + "art/");
    if (call.channelPort > 0)
        call.reply.set("msrv", channelServers(call));
    // The application stays this long in the background.
    call.reply.set("idle_tm", 180);
    // Texts come with the static data, and all of it compressed.
    call.reply.set("data_type", 1);
    call.reply.set("data_gz", 1);
    call.reply.set("crashlog_gz", 1);
    call.reply.set("crashlog_send", 1);
}

void enterGame(Call& call)
{
    if (!call.player.get("regtm").isPresent()) {
        call.reply.set("action", "register");
        welcome(call);
    }
    bringDuelsToPresent(call);
    bringChestsToPresent(call);
    bringTrainingToPresent(call);
    bringFreePiecesToPresent(call);
    bringOffersToPresent(call);
    openPlaces(call);
    followMoon(call);
    renewAdverts(call);
    payDailyPack(call);
    followCalendar(call);
    prepareWheel(call);
    dropOldInvitations(call);
    tellOwnCommunity(call);
    call.player.setNote("session", call.session);
    call.player.setNote("entered", call.now);
    call.reply.set("fstssk", std::to_string(call.session));
    const Value user = call.player.record()["user"].deepCopy();
    // What helps on with a level that is nearly won.
    user.set("map_lose", call.content.table("map_lose"));
    user.set("bank_prefix", call.content.table("store")["bank_prefix"]);
    user.set("bank_pos", call.content.table("bank_pos"));
    user.set("bank", packsFor(call));
    // Days since the first one.
    user.set("curday", static_cast<int>(dayOf(call.now) - dayOf(call.player.get("regtm").toUint())));
    // The phone's games service may lead to the player's account.
    user.set("gpg", 1);
    holdOpeners(call, user);
    tellNotifications(call, user);
    call.reply.set("user", user);
    tellNews(call);
    call.reply.set("support", helpDesk(call));
    tellBoards(call);
    tellOwnRace(call);
    tellOwnChannel(call);
    if (call.settings.isForTesters)
        call.reply.set("tester", 1);
}

}
