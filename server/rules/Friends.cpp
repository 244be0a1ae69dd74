/*
 * Builds what a player sees of a friend from the players table, with a last visit derived from the
 * pace instead of stored.
 */
#include "server/rules/Friends.h"

#include "server/actions/Call.h"
#include "server/content/Content.h"

namespace quenbrook::server {

namespace {

// Who does least was away for as many days.
constexpr double LONGEST_ABSENCE = 5 * 86400;

}

Value friendRecord(const Call& call, const std::string& uid)
{
    const Value person = call.content.table("players")[uid];
    if (!person.isPresent())
        return {};
    // Pace 1 or more means no absence, 0.5 means two and a half days.
    const double absence = LONGEST_ABSENCE * std::max(0.0, 1 - person["pace"].toReal());
    return Value::record({{"un", person["fn"]},
                          {"level", person["level"]},
                          {"avatar", "img/avatars/" + person["ava"].toText() + ".png"},
                          {"rt", call.now - int64_t(absence)}});
}

}
