#pragma once

#include "platform/base/Random.h"
#include "platform/base/Value.h"
#include "server/http/Request.h"
#include "server/player/Player.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace quenbrook::server {

class Content;
class Store;
class News;
struct Settings;

// One action that a player asks for, and what answers it.
struct Call {
    const Request& request;
    const Settings& settings;
    const Content& content;
    Store& store;
    Random& random;
    // Seconds since 1970.
    const int64_t now;
    // The login that the request belongs to.
    const int64_t session;
    // 0 without channels.
    const int channelPort;
    // Who asks.
    const int64_t id;
    Player& player;
    // For other players.
    News& news;
    Value reply;

    bool has(std::string_view name) const { return request.query.contains(std::string(name)); }
    std::string text(std::string_view name) const { return request.variable(name); }
    // 0 for what is missing or no number.
    int number(std::string_view name) const { return Value(text(name)).toInt(); }
    Value body() const;
};

}
