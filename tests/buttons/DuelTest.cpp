/*
 * Presses three duel buttons in one test: two that bring coins for duels, and one that spends
 * them. Each starts by entering the duel area anew, and answers what the screen promised, for
 * pressAll to work with. The third stops once a foe is found, without playing.
 */
#include "customDisplayObjects/ClipText.h"
#include "global/GameTimer.h"
#include "global/controllers/MainController.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/windows/bank/PayInfoWindow.h"
#include "gui/windows/community/CommunityModeChooseWindow.h"
#include "gui/windows/pvp/PVPBankWindow.h"
#include "gui/windows/pvp/PVPFoeFindWindow.h"
#include "localization/Localization.h"
#include "gui/hud/pvp/PVPBottomButtons.h"
#include "tests/buttons/Parts.h"
#include "tests/buttons/Tables.h"
#include "userData/pvp/UserPVPData.h"

namespace quenbrook {

namespace {

constexpr int SWORDS = 6;
// Among the buttons below
constexpr int ADVERT = 2;

void toDuels(Customer& at)
{
    // The free one of these hours is over.
    const int64_t next = int64_t{GameTimer::get()} + 3600;
    // An hour ahead of the clock, so 1000 becomes 4600 and the duel has to be paid for.
    at.rewrite([next](const Value& record) { record["notes"].set("duelfree", next); });
    Game::getMainController()->showCommunityModeChooseWindow();
    at.window<CommunityModeChooseWindow>();
    at.tap($("adventure"));
    at.waitUntil([] { return Game::inPVPArea(); }, 40);
    at.wait(4);
}

}

std::vector<Button> duelButtons()
{
    return {
        {"coins of duels for gems", "shopbuy", {{GEMS, 50}, {SWORDS, 0}},
         [](Customer& at) {
             toDuels(at);
             at.tap(Customer::named("btn_plus"));
             const auto& card = at.window<PVPBankWindow>().need<Clip>("item_0");
             // The count is read first, as a braced list runs from left to right and buyIn presses
             // the button.
             return Deal{.goods = {{SWORDS, Customer::countOn(card)}}, .price = at.buyIn(card)};
         }},
        {"coins of duels for an advert", "adfinished", {{SWORDS, 0}},
         [](Customer& at) {
             toDuels(at);
             at.watchAdvert(*findPart<PVPBottomButtons>(*Game::getStage())->getChildAt(ADVERT));
             // The window comes after the advert, so the count can't be read earlier.
             return Deal{.goods = {{SWORDS, Customer::countOn(at.window<PayInfoWindow>())}}};
         }},
        {"a duel", "pvpstart", {{SWORDS, 50}},
         [](Customer& at) {
             toDuels(at);
             // Taken before the tap, because the search opens a window of its own.
             const int price = Customer::numberIn(Customer::textIn(*Game::getStage(), "text_play_for"));
             at.tap(Customer::named("text_play_for"));
             const auto& next = at.window<PVPFoeFindWindow>().need<ButtonClipOver>("btn");
             // The button is locked during the search, so its release tells that the search is
             // over.
             at.waitUntil([&next] { return !next.isLocked(); }, 40);
             return Deal{.price = {{SWORDS, price}}};
         }},
    };
}

namespace {

using Duels = Customer;

// The test's class derives from Customer, which puts the protected pressAll within reach.
TEST_F(Duels, TakeAndGiveWhatTheySay)
{
    pressAll(duelButtons());
}

}
}
