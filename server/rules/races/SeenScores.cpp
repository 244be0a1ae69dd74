#include "server/rules/races/SeenScores.h"
#include "platform/base/Text.h"
#include "server/actions/Call.h"
#include "server/rules/races/OwnRace.h"

#include <map>

namespace quenbrook::server {

namespace {

constexpr auto KEY = "last_racing_positions";

}

void keepSeenScores(Call& call, const std::string& changed)
{
    const std::optional<OwnRace> own = ownRace(call);
    if (!own)
        return;
    std::map<std::string, std::string> scores;
    for (const std::string& text : {call.player.get("flash", KEY).toText(), changed})
        for (const std::string& pair : split(text, "|"))
            if (const std::vector<std::string> parts = split(pair, ":"); parts.size() == 2)
                scores[parts[0]] = std::to_string(Value(parts[1]).toInt());
    // Those of former races are forgotten.
    std::vector<std::string> pairs;
    for (const int64_t community : own->race.communities())
        if (const auto seen = scores.find(std::to_string(community)); seen != scores.end())
            pairs.push_back(seen->first + ":" + seen->second);
    call.player.set("flash", KEY, join(pairs, "|"));
}

void forgetSeenScores(Call& call)
{
    if (call.player.get("flash", KEY).isSet())
        call.player.set("flash", KEY, "");
}

}
