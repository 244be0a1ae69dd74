#include "server/rules/Quests.h"

#include "server/actions/Call.h"
#include "server/content/Content.h"

namespace quenbrook::server {

bool hasBegun(const Call& call, int quest)
{
    const Value wanted = call.content.entry("quests", quest);
    // Below 0 while it is only offered.
    const int present = call.player.get("quests", "qst:" + wanted["grp"].toText()).toInt();
    const int order = call.content.entry("quests", std::abs(present))["order"].toInt();
    return order > wanted["order"].toInt() || (order == wanted["order"].toInt() && present > 0);
}

}
