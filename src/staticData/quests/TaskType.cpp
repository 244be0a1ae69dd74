/*
 * Translates the type names of the configuration into the numbers of TaskType through a fixed
 * table. A name must match exactly, case included.
 */
#include "staticData/quests/TaskType.h"

#include <algorithm>
#include <utility>

namespace quenbrook {

int TaskType::byName(std::string_view name)
{
    // A type without a row here can't come from a record, since its name would give UNKNOWN.
    static constexpr std::pair<std::string_view, int> names[] = {
        {"item_use", USE_ITEM},
        {"location", FINISH_MAP},
        {"accumulate_item_bag", COLLECT_ITEMS},
        {"find_item_location", FIND_ITEM_ON_MAP},
        {"upgrade_portal", PORTAL},
        {"invite_friend", INVITE_FRIEND},
        {"expel_phenom", PHENOMEN},
        {"go_loc_grp", GO_TO_AREA},
        {"help_monster", MONSTER},
        {"join_group", GROUP_VISIT},
        {"accumulate_item_mnstr_drop", MONSTER_ITEMS},
        {"open_chest", OPEN_DAILY_CHEST},
        {"play_lottery", PLAY_LOTTERY},
        {"change_location_mode", CHANGE_MAP_MODE},
        {"tell_about_game", SHARE},
        {"collect_pvp_score", COLLECT_PVP_SCORE},
        {"complete_cmmnt_task", COMPLETE_COMMUNITY_TASK},
        {"use_gobject", USE_GAME_OBJECT},
        {"collect_stars", COLLECT_STARS},
    };
    // The projection compares only the name in each pair: "location" stops at the second row and
    // gives FINISH_MAP, which is 4.
    auto found = std::ranges::find(names, name, &std::pair<std::string_view, int>::first);
    return found == std::end(names) ? UNKNOWN : found->second;
}

}
