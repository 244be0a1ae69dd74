#pragma once

#include <string>

namespace quenbrook {

class MapMode;

// What the games service keeps for the player: an achievement for each of these events, and one for levels
// won in each of the map's modes.
struct MobileAchievement {
    static constexpr auto LEVEL_WIN = "level_win";
    static constexpr auto MONSTER_OUT = "monster_out";
    static constexpr auto CREATE_COLLECTION = "create_collection";
    static constexpr auto EXP = "exp earn";
    static constexpr auto LEGEND = "legend";

    // The service's id of it.
    static std::string idOf(const std::string& event);
    // "" for a mode that has none.
    static std::string idOf(const MapMode& mode);
};

}
