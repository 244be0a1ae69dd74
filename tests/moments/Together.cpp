#include "tests/moments/Together.h"

#include <algorithm>
#include <set>

namespace quenbrook {

namespace {

// Above which other one a window may open.
const std::set<std::pair<std::string, std::string>> PAIRS = {
    {"ChangeNameWindow", "ChooseAvatarWindow"},
    {"ChangeNameWindow", "MobileChooseSNWindow"},
    {"FortuneWheelWindow2", "JackpotWindow"},
    {"GameTargetsFailWindow2", "FortuneWheelWindow2"},
    {"GameWinWindow", "OfferNoAdWindow"},
    {"PVPFoeFindWindow", "BoostAddWindowOffer2"},
    {"PayInfoWindow", "InfoWindow"},
    {"QuestsWindow", "BuyItemsWindow"},
    {"QuestsWindow", "InfoWindow"},
    {"TournamentWindow", "AnimalBankWindow"},
};

// The thanks for a purchase, which may have been slow.
constexpr const char* ANYWHERE = "PayInfoWindow";

// They go with the level that they are about.
const std::set<std::string> OF_LEVELS = {"LevelExitWindow2", "GameTargetsFailWindow2", "BoostShopWindow"};

}

std::string Together::faultOf(bool isInLevel, const std::vector<std::string>& windows)
{
    for (size_t i = 0; i < windows.size(); ++i) {
        if (!isInLevel && OF_LEVELS.contains(windows[i]))
            return windows[i] + " outlives its level";
        if (i > 0 && windows[i] != ANYWHERE && !PAIRS.contains({windows[i - 1], windows[i]}))
            return windows[i] + " lies above " + windows[i - 1];
    }
    return "";
}

}
