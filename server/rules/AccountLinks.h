#pragma once

#include "platform/base/Value.h"

#include <cstdint>

namespace quenbrook::server {

class Content;
class Store;
struct Request;
struct Settings;

// An installation that wants to link its game to an account outside, or to go over to the game that is.
struct LinkCall {
    const Request& request;
    const Settings& settings;
    const Content& content;
    Store& store;
    const int64_t now;
    const int64_t guest;
};

// With `info` it only asks: an account that leads to no game yet leads to this one from then on; otherwise
// the game is described, for the player to choose. Without `info` he has chosen the account's game.
Value linkAccount(const LinkCall& call);

// A login's pair, for all further requests.
Value openSession(Store& store, int64_t player);

}
