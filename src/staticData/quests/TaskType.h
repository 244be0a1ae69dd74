#pragma once

#include <string_view>

namespace quenbrook {

// What a task asks for. The configuration has names for those marked with one; of the others no task comes.
struct TaskType {
    static constexpr int UNKNOWN = 0;
    static constexpr int FIND_ITEM = 1;
    static constexpr int COLLECTION = 2;
    static constexpr int USE_ITEM = 3;         // "item_use"
    static constexpr int FINISH_MAP = 4;       // "location"
    static constexpr int COLLECT_ITEMS = 5;    // "accumulate_item_bag"
    static constexpr int FIND_ITEM_ON_MAP = 6; // "find_item_location"
    static constexpr int PORTAL = 7;           // "upgrade_portal"
    static constexpr int WAKEUP_FRIEND = 8;
    static constexpr int INVITE_FRIEND = 9; // "invite_friend"
    static constexpr int VISIT_FRIEND = 10;
    static constexpr int PHENOMEN = 11; // "expel_phenom"
    static constexpr int COLLECT_ITEMS_ON_MAP = 12;
    static constexpr int GO_TO_AREA = 13; // "go_loc_grp"
    static constexpr int MONSTER = 14;    // "help_monster"
    static constexpr int PHENOMENON_FRIEND = 15;
    static constexpr int GROUP_VISIT = 16; // "join_group"
    static constexpr int RUNES = 17;
    static constexpr int RUNE_MONSTER_FEED = 18;
    static constexpr int PVP_FIGHT = 19;
    static constexpr int PVP_WIN = 20;
    static constexpr int PVP_FIND_ITEM = 21;
    static constexpr int PVP_USE_ITEM = 22;
    static constexpr int PVP_GET_RANG = 23;
    static constexpr int PVP_FIND_PVE_ITEM = 24;
    static constexpr int PVP_BOSS_WIN = 25;
    static constexpr int MONSTER_ITEMS = 26; // "accumulate_item_mnstr_drop"
    static constexpr int PHENOMEN_ITEMS = 27;
    static constexpr int RUNE_MONSTER_ITEMS = 28;
    static constexpr int OPEN_DAILY_CHEST = 29;        // "open_chest"
    static constexpr int PLAY_LOTTERY = 30;            // "play_lottery"
    static constexpr int CHANGE_MAP_MODE = 31;         // "change_location_mode"
    static constexpr int SHARE = 32;                   // "tell_about_game"
    static constexpr int COLLECT_PVP_SCORE = 33;       // "collect_pvp_score"
    static constexpr int COMPLETE_COMMUNITY_TASK = 34; // "complete_cmmnt_task"
    static constexpr int USE_GAME_OBJECT = 35;         // "use_gobject"
    static constexpr int COLLECT_STARS = 36;           // "collect_stars"

    // `UNKNOWN` for any other name.
    static int byName(std::string_view name);
};

}
