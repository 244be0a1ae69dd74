#pragma once

#include "platform/base/Value.h"

namespace quenbrook::server {

// Lines of a community's chat. What happened names the players by their uids.
inline Value said(int64_t now, int64_t player, const std::string& text)
{
    return Value::record({{"tm", now}, {"src", std::to_string(player)}, {"txt", text}});
}

enum class Happened { CAME_IN = 1, WENT_OUT, ROLE_CHANGED, CAME_INVITED, WAS_ACCEPTED, PAID };

// `by` is whoever brought it about.
inline Value happened(int64_t now, Happened what, int64_t player, int64_t by = 0)
{
    Value line =
        Value::record({{"tm", now}, {"type", static_cast<int>(what)}, {"uid", std::to_string(player)}});
    if (by != 0)
        line.set("uid2", std::to_string(by));
    return line;
}

inline Value roleChanged(int64_t now, int64_t player, int from, int to, int64_t by)
{
    return happened(now, Happened::ROLE_CHANGED, player, by).set("role", from).set("role2", to);
}

}
