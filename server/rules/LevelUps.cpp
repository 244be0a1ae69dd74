/*
 * Turns experience into levels, one per pass, until the experience falls short or the content has
 * no record or prize for the next level. Each pass spends what its level costs.
 */
#include "server/rules/LevelUps.h"

#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Energy.h"
#include "server/rules/Places.h"
#include "server/rules/Quests.h"

namespace quenbrook::server {

namespace {

constexpr int FIRST_PRIZE = 10000;

}

void applyLevelUps(Call& call)
{
    Player& player = call.player;
    for (;;) {
        const int level = player.level() + 1;
        const Value record = call.content.entry("ulevels", level);
        const Value prize = call.content.entry("flash_drops", FIRST_PRIZE + level);
        const int needed = record["exp"].toInt();
        if (!record.isPresent() || !prize.isPresent() || player.count(EXPERIENCE) < needed)
            return;

        // The level is stored first because the next pass reads it again. With 250 experience and
        // costs of 100 and 120, two passes leave 30.
        player.set("level", level);
        player.tell("levelup", level, prize);
        // The client takes this experience off when it closes the window.
        player.keep("items", EXPERIENCE, player.count(EXPERIENCE) - needed);
        player.giveInWindow("LevelUpWindow_" + std::to_string(level), prize);
        presentEnergy(player, record["energy"].toInt());
        openPlaces(call);
        offerNextQuests(call);
    }
}

}
