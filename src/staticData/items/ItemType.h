#pragma once

#include <string_view>

namespace quenbrook {

// Codes of the item record's `type`. They are texts, also the two that look like numbers.
struct ItemType {
    static constexpr std::string_view EXP_PROBABILITY = "experience";
    static constexpr std::string_view BUFF_ITEM_START = "level_start_boost";
    static constexpr std::string_view BUFF_MOVES = "item_talisman_turns";
    static constexpr std::string_view MONEY2_BONUS = "money2_bonus";
    static constexpr std::string_view FIND_MONEY_PROBABILITY = "probability_game_money";
    static constexpr std::string_view ENERGY_REGENERATION_TIME = "energy_recovery_rate";
    static constexpr std::string_view FEED_MONSTER = "help_mill_creature";
    static constexpr std::string_view FEED_DRAGON = "resource_mill_creature";
    static constexpr std::string_view CAN_BE_USE = "10";
    static constexpr std::string_view ENERGY = "energy_recovery";
    static constexpr std::string_view COLLECTION = "21";
    static constexpr std::string_view ADD_MAX_ENERGY = "add_max_energy";
    static constexpr std::string_view REFRESH_MONSTERS = "update_monster";
    static constexpr std::string_view ADD_MOVES = "addmoves";
    static constexpr std::string_view ADD_TIMES = "addtimes";
    static constexpr std::string_view TROPHIES = "coll_album";
    static constexpr std::string_view VIP = "vip";
    static constexpr std::string_view BOOST = "boost";

    // Whether the player can use an item of this type from the inventory.
    static bool canUse(std::string_view type);
};

}
