#pragma once

#include <map>
#include <string>

namespace quenbrook {

// The seasonal switch of art names. Only a hosting web page sets it.
struct Season {
    static constexpr int NORMAL = 0;
    static constexpr int NEW_YEAR = 1;

    // Launch parameters of the page.
    static void init(const std::map<std::string, std::string>& params);
    static void setSeason(int type);
    static int getCurrentSeason();
    static bool isNewYear();
    static std::string getSeasonString();
    static std::string getPostfix();

    static bool needReplaceObject(int type);
    static std::string getChipAnimName(int type);
    static std::string getTutorAnimName(int id);
    static std::string getChestAnim(int type);
};

}
