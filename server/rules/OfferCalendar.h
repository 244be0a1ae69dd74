#pragma once

#include "platform/base/Value.h"

#include <cstdint>
#include <optional>

namespace quenbrook::server {

// When the offers of the calendar run: in some weeks of the quarter, around a day of the year, around the
// full moon, once at the player's own time, or always. Days begin at midnight, UTC.

constexpr int64_t NEVER = 0x7FFFFFFF;

struct OfferRun {
    // Whoever has seen the offer since then has had this run.
    int64_t begin;
    int64_t end;
};

// None while the rule doesn't apply.
std::optional<OfferRun> runAt(const Value& rule, int64_t now);
int64_t dayOf(int64_t now);

}
