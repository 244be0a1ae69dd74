#include "server/rules/Waits.h"

#include "server/player/Player.h"

namespace quenbrook::server {

void bringBack(Player& player, std::string_view group, const ValueKey& key, int64_t now, int64_t longestWait)
{
    const int64_t kept = player.get(group, key).toUint();
    if (const int64_t moment = broughtBack(kept, now, longestWait); moment != kept)
        player.keep(group, key, moment);
}

void bringNoteBack(Player& player, const ValueKey& key, int64_t now, int64_t longestWait)
{
    const int64_t kept = player.note(key).toUint();
    if (const int64_t moment = broughtBack(kept, now, longestWait); moment != kept)
        player.setNote(key, moment);
}

}
