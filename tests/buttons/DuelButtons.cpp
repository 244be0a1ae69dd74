/*
 * Plays duels through the screen for a table of buttons, from buying their coins to the prizes at
 * the end. The entries share a path: enter the duel area, pay for a foe, pass the boosts and reach
 * the board, and each leaves it where its own button is. What the search for a foe costs is handed
 * back as a bag, and the entries that go further add it to their own price. Prices and counts are
 * read before the press that takes them off the screen.
 */
#include "customDisplayObjects/ClipText.h"
#include "game/GameStats.h"
#include "global/GameTimer.h"
#include "global/controllers/MainController.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/hud/pvp/PVPBottomButtons.h"
#include "gui/windows/BoostAddWindowOffer2.h"
#include "gui/windows/bank/PayInfoWindow.h"
#include "gui/windows/community/CommunityModeChooseWindow.h"
#include "gui/windows/pvp/PVPBankWindow.h"
#include "gui/windows/pvp/PVPBoostTile.h"
#include "gui/windows/pvp/PVPChestWindow.h"
#include "gui/windows/pvp/PVPFoeFindWindow.h"
#include "gui/windows/pvp/PVPLeagueRewardWindow.h"
#include "gui/windows/pvp/PVPWinWindow.h"
#include "localization/Localization.h"
#include "staticData/items/Item.h"
#include "tests/buttons/Parts.h"
#include "tests/buttons/Tables.h"
#include "userData/pvp/UserPVPData.h"

namespace quenbrook {

namespace {

// These three are item ids, used as keys in purses, goods and prices, next to GEMS and COINS.
constexpr int SWORDS = 6;
constexpr int GOLD_MEDAL = 9;
constexpr int MOVES = 111;
// Among the buttons below
constexpr int ADVERT = 2;

void toDuels(Customer& at)
{
    // The free one of these hours is over, and none waits to be repeated.
    const int64_t next = int64_t{GameTimer::get()} + 3600;
    // With the clock at 1000, "duelfree" becomes 4600. Without this a duel could cost nothing, and
    // the entries that expect a price would fail. It is written before the window opens, so that
    // the duel area starts from it.
    at.rewrite([next](const Value& record) {
        record["notes"].set("duelfree", next);
        record["notes"].remove("duel");
    });
    Game::getMainController()->showCommunityModeChooseWindow();
    at.window<CommunityModeChooseWindow>();
    at.tap($("adventure"));
    at.waitUntil([] { return Game::inPVPArea(); }, 40);
    at.wait(4);
}

// Answers the price with the foe's window still open and its button unlocked, so the caller can
// tap "btn" next.
Bag findFoe(Customer& at)
{
    toDuels(at);
    // Read before the tap, which leads away from this text.
    const int price = Customer::numberIn(Customer::textIn(*Game::getStage(), "text_play_for"));
    at.tap(Customer::named("text_play_for"));
    const auto& next = at.window<PVPFoeFindWindow>().need<ButtonClipOver>("btn");
    at.waitUntil([&next] { return !next.isLocked(); }, 40);
    at.wait(2);
    return {{SWORDS, price}};
}

// Needs the boosts window on top, and answers a tile inside it, so the tile is of use while that
// window stays open.
const PVPBoostTile& startBoost(Customer& at, PVPBoostTile::Kind kind = PVPBoostTile::START_BOOST)
{
    const auto isWanted = [kind](const PVPBoostTile& tile) {
        // An advert's tile may carry any boost, so its item isn't asked for; the other kind must
        // offer MOVES. A tile without a callback wouldn't answer a tap, so it is passed over.
        return tile.getKind() == kind && (kind == PVPBoostTile::ADVERT || tile.getItem().getId() == MOVES) &&
               tile.getOnClickCallback();
    };
    if (const auto* tile = findPart<PVPBoostTile>(at.topWindow()->getContent(), isWanted))
        return *tile;
    throw std::runtime_error("no boost is offered");
}

void toBoard(Customer& at)
{
    // The first tap leaves the foe's window for the boosts, the second leaves the boosts for the
    // board. Both buttons have the same name, so the pause keeps the second tap from hitting the
    // first window again.
    for (int next = 0; next < 2; ++next) {
        at.tap("btn");
        at.wait(4);
    }
    at.waitUntil([] { return Game::inGame(); }, 40);
    at.wait(4);
}

// Points count by the move that brought them.
void winDuel()
{
    GameFieldController& level = *GameFieldController::getInstance();
    // Ends the move that may be open, so the points below fall into a new one of their own.
    level.getStats()->onMoveFinish();
    level.getStats()->onMoveStart();
    level.addScore(1'000'000);
    level.getStats()->onMoveFinish();
    // This ends the play; the points have to be counted by then.
    level.testLose();
}

}

// The purse sets the start for the count: 0 of an item shows a purchase plainly, and 50 SWORDS pay
// for entering a duel. Entries whose prize isn't an item, such as moves or a boost for an advert,
// name just the price.
std::vector<Button> duelButtons()
{
    return {
        {"coins of duels for gems",
         "shopbuy",
         {{GEMS, 50}, {SWORDS, 0}},
         [](Customer& at) {
             toDuels(at);
             at.tap(Customer::named("btn_plus"));
             const auto& card = at.window<PVPBankWindow>().need<Clip>("item_0");
             // The parts of a braced list are worked out from left to right, so the count is read
             // while the card is still there, before buyIn presses its button.
             return Deal{.goods = {{SWORDS, Customer::countOn(card)}}, .price = at.buyIn(card)};
         }},
        {"coins of duels for an advert",
         "adfinished",
         {{SWORDS, 0}},
         [](Customer& at) {
             toDuels(at);
             at.watchAdvert(*findPart<PVPBottomButtons>(*Game::getStage())->getChildAt(ADVERT));
             return Deal{.goods = {{SWORDS, Customer::countOn(at.window<PayInfoWindow>())}}};
         }},
        {"a duel", "pvpstart", {{SWORDS, 50}}, [](Customer& at) { return Deal{.price = findFoe(at)}; }},
        {"a boost in a duel",
         "itemuse",
         {{SWORDS, 50}, {MOVES, 1}},
         [](Customer& at) {
             Bag price = findFoe(at);
             at.tap("btn");
             at.wait(4);
             at.tap(startBoost(at));
             at.tap("btn");
             // The boost is taken from the purse, which holds one, and no price is read for it, so
             // the 1 is set by hand.
             price[MOVES] = 1;
             return Deal{.price = price};
         }},
        {"boosts for a duel",
         "shopbuy",
         {{SWORDS, 50}, {GEMS, 100}, {MOVES, 0}},
         [](Customer& at) {
             Bag price = findFoe(at);
             at.tap("btn");
             at.wait(4);
             // He has no MOVES here, so the tap opens the window that sells them instead of using
             // one.
             at.tap(startBoost(at));
             const auto& card = at.window<BoostAddWindowOffer2>().need<Clip>("items.item_0");
             at.wait(4);
             const int count = Customer::countOn(card);
             // merge adds just the keys that are missing: 10 SWORDS and 30 GEMS become both, but a
             // second price in SWORDS would be left out.
             price.merge(at.buyIn(card));
             return Deal{.goods = {{MOVES, count}}, .price = price};
         }},
        {"more moves in a duel",
         "itembuyuse",
         {{SWORDS, 50}, {GEMS, 50}},
         [](Customer& at) {
             const Bag price = findFoe(at);
             toBoard(at);
             Game::getMainController()->testLose();
             Deal deal = buyMovesAndBoost(at);
             // insert, like merge, keeps an entry that is already there, so the two prices must be
             // in different items.
             deal.price.insert(price.begin(), price.end());
             return deal;
         }},
        {"moves for an advert in a duel",
         "adfinished",
         {{SWORDS, 50}},
         [](Customer& at) {
             const Bag price = findFoe(at);
             toBoard(at);
             watchForMoves(at);
             return Deal{.price = price};
         }},
        {"a boost for an advert in a duel",
         "adfinished",
         {{SWORDS, 50}},
         [](Customer& at) {
             const Bag price = findFoe(at);
             // toBoard isn't used here, because the advert has to be watched between its two taps.
             at.tap("btn");
             at.wait(4);
             const PVPBoostTile& tile = startBoost(at, PVPBoostTile::ADVERT);
             at.watchAdvert(tile);
             at.wait(2);
             // Asked after the advert and before the tap that leaves the window, since the tile
             // goes with it. The item is kept to compare with the board.
             const Item& boost = boostOn(tile);
             at.tap("btn");
             at.waitUntil([] { return Game::inGame(); }, 40);
             at.wait(8);
             expectBoost(at, boost);
             return Deal{.price = price};
         }},
        {"the chest on the fourth step",
         "pvpend",
         {{SWORDS, 50}},
         [](Customer& at) {
             // Set before the duel starts, so that the win is counted from this step.
             at.become(Value::record({{"league", Value::record({{"st", 4}})}}));
             const Bag price = findFoe(at);
             toBoard(at);
             winDuel();
             at.window<PVPWinWindow>();
             at.wait(4);
             // The chest comes after the win window is closed, so the two are waited for in this
             // order.
             at.closeWindow();
             Clip& window = at.window<PVPChestWindow>();
             at.wait(6);
             return Deal{.goods = Customer::itemsIn(window), .price = price};
         }},
        {"the prize of a room of duels",
         "pvprwrd",
         {},
         [](Customer& at) {
             // At a clock of 1000 "tm" becomes 940, a minute in the past. The change is made while
             // he is away, so the game loads it on his return.
             at.comeBack([](const Value& record) {
                 const Value room = record["user"]["league"]["room_data"];
                 room.set("tm", int64_t{GameTimer::get()} - 60);
                 room.set("sc:" + Game::getUser()->getUid(), 100'000);
             });
             // Windows that greet him on his return would cover the way to the duels.
             at.settle();
             toDuels(at);
             at.tap($("pvp_results"));
             Clip& window = at.window<PVPLeagueRewardWindow>();
             at.wait(2);
             // Coins and gems are read from the window, but the medal is a fixed 1 that isn't
             // checked against it.
             return Deal{.goods = {{COINS, Customer::numberIn(Customer::textIn(window, "txt_money_count"))},
                                   {GEMS, Customer::numberIn(Customer::textIn(window, "txt_diamonds_count"))},
                                   {GOLD_MEDAL, 1}}};
         }},
    };
}

}
