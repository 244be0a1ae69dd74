#include "server/rules/AccountLinks.h"

#include "platform/data/LoginToken.h"
#include "server/Settings.h"
#include "server/community/People.h"
#include "server/http/Request.h"
#include "server/player/Player.h"
#include "server/store/Store.h"

namespace quenbrook::server {

namespace {

// The "network" of codes that another device shows.
constexpr auto DEVICE_CODE = "okmm";
// It logs in by itself: on a new device that may happen before the one with the older game does.
constexpr auto GAMES_SERVICE = "gpg";
// Below it nobody has much to lose.
constexpr int LEVEL_OF_A_GAME = 5;

Value refusal()
{
    return Value::record({{"info", "nobody is known by this login"}});
}

Value describe(const LinkCall& call, int64_t id)
{
    const Value record = call.store.loadPlayer(id);
    const Value entered = record["notes"]["entered"];
    const Value card = cardOf(call.store, call.content, id);
    return Value::record({{"uid", std::to_string(id)},
                          {"un", card["fn"]},
                          {"level", card["level"]},
                          {"exp", record["user"]["items"][EXPERIENCE].toInt()},
                          {"avatar", card["ava"]},
                          {"rt", entered.isPresent() ? entered : Value(call.now)}});
}

bool hasHardlyBegun(const LinkCall& call, int64_t player)
{
    return call.store.loadPlayer(player)["user"]["level"].toInt() < LEVEL_OF_A_GAME;
}

// Whose game the login leads to. An account outside that has none gets the one played here.
std::optional<int64_t> findOwner(const LinkCall& call, int64_t present)
{
    const std::string network = call.request.variable("auth_sn");
    const std::string token = call.request.variable("auth_token");
    AccountTable& accounts = call.store.accounts();
    if (network == DEVICE_CODE)
        return accounts.playerOfCode(token, call.guest, call.now);
    const auto uid = LoginToken::uidIn(token, network, call.settings.networkKey);
    if (!uid)
        return std::nullopt;
    const auto owner = accounts.ownerOf(network, *uid);
    const bool givesWay = owner && network == GAMES_SERVICE && hasHardlyBegun(call, *owner) &&
                          !hasHardlyBegun(call, present);
    if (owner && !givesWay && call.request.variable("reverse").empty())
        return owner;
    accounts.link(network, *uid, present);
    return present;
}

}

Value openSession(Store& store, int64_t player)
{
    return Value::record({{"uid", std::to_string(player)}, {"auth_key", store.openSession(player)}});
}

Value linkAccount(const LinkCall& call)
{
    AccountTable& accounts = call.store.accounts();
    const int64_t present = accounts.playerOf(call.guest);
    const auto owner = findOwner(call, present);
    if (!owner)
        return refusal();
    if (!call.request.variable("info").empty())
        return Value::record({{"user", describe(call, *owner)}});
    accounts.moveGuest(call.guest, *owner);
    accounts.useCode(*owner, call.request.variable("auth_token"), call.guest);
    return openSession(call.store, *owner);
}

}
