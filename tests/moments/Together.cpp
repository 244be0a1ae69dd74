#include "tests/moments/Together.h"

#include <algorithm>
#include <set>

namespace quenbrook {

namespace {

// Above which other one a window may open.
const std::set<std::pair<std::string, std::string>> PAIRS = {
    {"BankWindow", "VipWindow"},
    {"ChangeNameWindow", "ChooseAvatarWindow"},
    {"ChangeNameWindow", "MobileChooseSNWindow"},
    {"EnergyAddWindow", "EnergyTutorWindow"},
    {"FortuneWheelWindow2", "JackpotWindow"},
    {"GameEnterWindow", "BoostAddWindowOffer2"},
    {"GameLoseWindow2", "OfferNoAdWindow"},
    {"GameTargetsFailWindow2", "BankWindow"},
    {"GameTargetsFailWindow2", "FortuneWheelWindow2"},
    {"GameWinWindow", "OfferNoAdWindow"},
    {"MobileChooseSNWindow", "MobileCodeDeviceWindow"},
    {"PVPFoeFindWindow", "BoostAddWindowOffer2"},
    // The thanks came while it was on its way.
    {"PayInfoWindow", "GameEnterWindow"},
    {"QuestsWindow", "BuyItemsWindow"},
    {"TournamentWindow", "AnimalBankWindow"},
};

// The thanks for a purchase, which may have been slow, questions, and what was refused.
const std::set<std::string> ANYWHERE = {"PayInfoWindow", "InfoWindow"};

// They go with the level that they are about.
const std::set<std::string> OF_LEVELS = {"LevelExitWindow2", "GameTargetsFailWindow2"};
// So does this one, but it also opens above the window before a level.
constexpr const char* BOOST_SHOP = "BoostAddWindowOffer2";

}

std::string Together::faultOf(bool isInLevel, const std::vector<std::string>& windows)
{
    for (size_t i = 0; i < windows.size(); ++i) {
        const bool isOfLevel = OF_LEVELS.contains(windows[i]) || (i == 0 && windows[i] == BOOST_SHOP);
        if (!isInLevel && isOfLevel)
            return windows[i] + " outlives its level";
        if (i > 0 && !ANYWHERE.contains(windows[i]) && !PAIRS.contains({windows[i - 1], windows[i]}))
            return windows[i] + " lies above " + windows[i - 1];
    }
    return "";
}

}
