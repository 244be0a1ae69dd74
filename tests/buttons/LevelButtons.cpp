/*
 * Plays through the windows around a level and returns, for each press, the Deal that the windows
 * announced. Entries mostly begin with enterWindow or meetDipling, go on with play, and then force
 * a win or a loss through the main controller rather than solving the board. Prices and prizes are
 * read off the windows, so order matters: what a press will change or close is read before it.
 * State that would make an outcome uncertain, such as a place's mode or a free boost, is first set
 * through become. The helpers outside the unnamed namespace also serve other tables of buttons.
 */
#include "customDisplayObjects/ClipText.h"
#include "game/GameStats.h"
#include "global/GameTimer.h"
#include "global/controllers/MainController.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/hud/boostsPanel/BoostsPanel.h"
#include "gui/windows/BoostAddWindowOffer2.h"
#include "gui/windows/BuyItemsWindow.h"
#include "gui/windows/changeMode/ChangeModeWindow2.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "gui/windows/gameWindows/GameWinWindow2.h"
#include "gui/windows/gameWindows/MapLockedWindow2.h"
#include "gui/windows/gameWindows/rescue/RescuePanel.h"
#include "gui/windows/monsters/MonsterOutWindow2.h"
#include "localization/Localization.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Item.h"
#include "tests/buttons/Parts.h"
#include "tests/buttons/Tables.h"
#include "userData/UserMapLooseData.h"
#include "userData/maps/UserMap.h"
#include "userData/maps/UserMaps.h"
#include "userData/monsters/UserMonster.h"
#include "userData/monsters/UserMonsters.h"

namespace quenbrook {

namespace {

// A place that starts locked for this table: its entry expects the locked window and, in the end,
// an enabled place.
constexpr int MILL = 4;
constexpr int MILL_KEY = 431;
constexpr int CARD = 421;
constexpr int GUEST_CARD = 422;
constexpr int FIRST_BOOST = 111;
constexpr int HAMMER = 101;
// What drives the first guest away
constexpr int TOOL = 441;
// Set on a place before a guest is sent away, so that there is a guest to send.
constexpr int GUEST_MODE = 11;
constexpr int COMMON_MODE = 1;

// Dereferences the lookup, so the id must belong to a place that the user's maps know.
UserMap& place(int id)
{
    return *Game::getUser()->getMaps()->getById(id);
}

// Enters the common level and returns the energy it cost. Callers add this to their own price,
// because the entry is paid within the same Deal.
Bag begin(Customer& at)
{
    enterWindow(at, BAKERY);
    return play(at);
}

// Coins and experience have text fields of their own beside the pictured items. They are added
// with +=, so coins that were also pictured as an item are kept: 10 pictured and 40 in the text
// give 50.
Bag prizeOn(Clip& window)
{
    Bag prize = Customer::itemsIn(window);
    prize[COINS] += Customer::numberIn(Customer::textIn(window, "title.money_prize"));
    prize[EXPERIENCE] += Customer::numberIn(Customer::textIn(window, "title.exp_prize"));
    return prize;
}

// Returns the win window still open, after a pause for its numbers to settle, so that a caller can
// read the prize or press a button in it.
Clip& win(Customer& at)
{
    begin(at);
    Game::getMainController()->testWin(false);
    Clip& window = at.window<GameWinWindow2>();
    at.wait(6);
    return window;
}

// The keys end in the place's number, so the record touches place 1 and leaves the other places as
// they are.
void setMode(Customer& at, int mode)
{
    at.become(Value::record({{"maps", Value::record({{"id:1", 1}, {"mode:1", mode}})}}));
}

// One kind of card changes a place's mode, the other one calls a guest.
void shuffle(Customer& at, int card)
{
    // Guests come as they like, and take other cards.
    setMode(at, COMMON_MODE);
    enterWindow(at, BAKERY);
    at.tap("center.btn_change");
    at.window<ChangeModeWindow2>();
    at.wait(3);
    // The window opens on the cards for modes; those for guests lie behind a bookmark that has to
    // be tapped first.
    if (card == GUEST_CARD)
        at.tap($("change_mode_bookmark_1"));
    at.wait(3);
    // The button is found by its localized text with the number 1 filled in, which is the one card
    // that changeMode names as its price.
    at.tap($("shuffle_for", 1));
}

Deal changeMode(Customer& at, int card)
{
    shuffle(at, card);
    at.wait(4);
    // The cards lie two levels deep: the first child of "cards" is a container, and its first
    // child is the card to tap. The cast to a reference throws if that first child is no
    // container.
    const auto& fan = at.topWindow()->getContent().need<Clip>("cards").getChildAt(0);
    at.tap(*dynamic_cast<DisplayObjectContainer&>(*fan).getChildAt(0));
    at.wait(6);
    return {.price = {{card, 1}}};
}

// Beside it there may be one for an advert.
const Clip& cardWithPrice(const Clip& window)
{
    // A button counts as priced when its text differs from that of the advert button.
    const auto hasPrice = [](const CommonButton& button) { return button.getText() != $("get_for_ad"); };
    // The "count" member narrows the match to a clip that shows an amount, as an outer clip may
    // also contain the priced button.
    const auto* card = findPart<Clip>(window, [&hasPrice](const Clip& clip) {
        return clip.hasMember("count") && findPart<CommonButton>(clip, hasPrice);
    });
    if (!card)
        throw std::runtime_error("nothing is sold");
    return *card;
}

// Serves an entry that holds none of the card, where shuffling leads to the shop window instead of
// the fan.
Deal buyCards(Customer& at, int card)
{
    shuffle(at, card);
    const auto& pack = cardWithPrice(at.window<BuyItemsWindow>());
    // Members of a braced list are evaluated in order, so the count is read before buyIn presses
    // the button.
    return {.goods = {{card, Customer::countOn(pack)}}, .price = at.buyIn(pack)};
}

Deal watchForCard(Customer& at, int card)
{
    shuffle(at, card);
    // Starts from the button and takes its parent as the pack, so the count is read from the same
    // card that the advert pays for.
    const auto& pack = dynamic_cast<const DisplayObjectContainer&>(
        *Customer::buttonIn(at.window<BuyItemsWindow>()).parent());
    // Read ahead of the advert, as the window may change or close once the card is given.
    const int count = Customer::countOn(pack);
    at.watchAdvert(Customer::buttonIn(pack));
    return {.goods = {{card, count}}};
}

Deal buyBoosts(Customer& at, int boost)
{
    // The reference to the card is taken before the pause, the count and the price after it, when
    // the window has come to rest.
    const auto& card = at.window<BoostAddWindowOffer2>().need<Clip>("items.item_0");
    at.wait(4);
    return {.goods = {{boost, Customer::countOn(card)}}, .price = at.buyIn(card)};
}

// Once the level's first ribbon is gone
const DisplayObject& hammer(Customer& at)
{
    // The panel's icon can be tapped once the window that covers the board is closed.
    at.closeWindow();
    at.wait(1);
    const GameContainer& screen = *Game::getMainContainer()->getGameContainer();
    return *screen.getBoostsPanel()->getBoostIcon(Customer::item(HAMMER));
}

// For gems, after the last move or after a bomb that wants more time
Deal goOn(Customer& at, bool isTime, bool withBoost)
{
    // An advert would take the place of the moves that are sold alone.
    at.become(Value::record({{"adverts", Value::record({{"2", 0}})}}));
    const Bag energy = begin(at);
    // Both branches lead to the same fail window. The bomb asks for time and the lost level for
    // moves, and isTime must match the branch, since buyMovesAndBoost looks up its goods by it.
    if (isTime)
        GameFieldController::getInstance()->onBombBoom();
    else
        Game::getMainController()->testLose();
    Deal deal;
    if (withBoost) {
        deal = buyMovesAndBoost(at, isTime);
    } else {
        Clip& window = at.window<GameTargetsFailWindow2>();
        at.wait(4);
        // The whole window is passed, so the purchase isn't tied to a particular panel.
        deal.price = at.buyIn(window);
    }
    // Puts the energy of the entry beside the price of the help. An id that is already in the
    // price would keep its own count.
    deal.price.insert(energy.begin(), energy.end());
    return deal;
}

// The fight is entered and won like a common level, but its prize appears in a window of another
// type than the one win waits for.
Clip& beatDipling(Customer& at)
{
    meetDipling(at);
    play(at);
    Game::getMainController()->testWin(false);
    Clip& window = at.window<MonsterOutWindow2>();
    at.wait(4);
    return window;
}

}

// Travels to the place as a tap on the map would and waits for its window. For a locked place
// another window comes, so MILL isn't opened through here.
Clip& enterWindow(Customer& at, int id)
{
    Game::getMainController()->toMap(place(id), nullptr, nullptr, {});
    Clip& window = at.window<GameEnterWindow2>();
    at.wait(3);
    return window;
}

// Needs an enter window on top, from enterWindow or meetDipling. It asks for the top window rather
// than a type, and so serves both.
Bag play(Customer& at)
{
    // The energy is read before the tap, as the window goes away when the level starts.
    const Bag price = {
        {ENERGY, Customer::numberIn(Customer::textIn(at.topWindow()->getContent(), "title.energy"))}};
    at.tap("btn_play");
    at.waitUntil([] { return Game::inGame(); }, 20);
    // Until moves are awaited
    at.wait(9);
    return price;
}

// Puts a dipling on the map first, so that the lookup on the next line finds one, and opens its
// window without a walk on the map.
Clip& meetDipling(Customer& at)
{
    at.become(Value::record({{"monster", Value::record({{"1:1:1", 1}})}}));
    Game::getMainController()->monsterInfo(*Game::getUser()->getMonsters()->getMonsterOnPlace(1, 1), nullptr,
                                           {});
    Clip& window = at.window<GameEnterWindow2>();
    at.wait(3);
    return window;
}

Deal buyMovesAndBoost(Customer& at, bool isTime)
{
    Clip& window = at.window<GameTargetsFailWindow2>();
    at.wait(4);
    // Panels that sell moves alone have no visible count, so a shown "count" picks the one with a
    // boost.
    const auto* panel = findPart<RescuePanel>(
        window, [](const RescuePanel& one) { return Customer::shownText(one, "count") != nullptr; });
    if (!panel)
        throw std::runtime_error("no boost is sold with the moves");
    // The same choice that the game makes for this loss: it depends on whether time or moves ran
    // out and on the number of failures. It has to be asked before the purchase. std::get throws
    // if the offer holds something other than an item.
    const auto sold = Game::getUser()->getLoseData()->getLooseItems(isTime, GameStats::getFailCount());
    const Drop& boost = *std::get<Item*>(sold.withBoost)->getDropWhenUse();
    // The drop says which items may be inside, the panel says what is promised of them; together
    // they give the goods.
    const Bag goods = Customer::promised(*panel, boost.getItems(true, true));
    return {.goods = goods, .price = at.buyIn(*panel)};
}

// An entry has a name, the name of a request, the items it starts with, and a press that returns
// the Deal. A fifth member, where present, checks state that goods and price can't show.
std::vector<Button> levelButtons()
{
    return {
        {"a level that is left",
         "mapstrt",
         {},
         [](Customer& at) {
             const Bag price = begin(at);
             return Deal{.price = price};
         }},
        // Which gives its energy back.
        {"a level that is won", "mapend", {}, [](Customer& at) { return Deal{.goods = prizeOn(win(at))}; }},
        {"the advert for twice the prize",
         "adfinished",
         {},
         [](Customer& at) {
             Clip& window = win(at);
             at.watchAdvert(Customer::buttonIn(window));
             at.wait(3);
             // Read again from the same window after the advert, so the Deal holds the prize as it
             // stands then and not the one first shown.
             return Deal{.goods = prizeOn(window)};
         }},
        {"a place and its key",
         "mapadd",
         {{MILL_KEY, 1}},
         [](Customer& at) {
             // Calls toMap itself, as enterWindow would wait for a window that a locked place
             // doesn't open.
             Game::getMainController()->toMap(place(MILL), nullptr, nullptr, {});
             at.window<MapLockedWindow2>();
             at.wait(2);
             at.tap("center.btn_ok");
             return Deal{.price = {{MILL_KEY, 1}}};
         },
         [] { return place(MILL).isEnabled(); }},
        {"another mode for a card",
         "mapmode",
         {{CARD, 3}},
         [](Customer& at) { return changeMode(at, CARD); }},
        {"cards for coins",
         "itembuy",
         {{COINS, 1000}, {CARD, 0}},
         [](Customer& at) { return buyCards(at, CARD); }},
        {"a guest who is sent away with a tool",
         "phenom",
         {{TOOL, 2}},
         [](Customer& at) {
             setMode(at, GUEST_MODE);
             enterWindow(at, BAKERY);
             at.tap("center.btn_kick");
             return Deal{.price = {{TOOL, 1}}};
         }},
        {"a guest who is sent away for gems",
         "phenom",
         {{GEMS, 50}, {TOOL, 0}},
         [](Customer& at) {
             // Without the tool the same guest can be sent away for gems, and the price is read
             // from the button in the middle part.
             setMode(at, GUEST_MODE);
             return Deal{.price = at.buyIn(enterWindow(at, BAKERY).need<Clip>("center"))};
         }},
        {"a card for an advert",
         "adfinished",
         {{CARD, 0}},
         [](Customer& at) { return watchForCard(at, CARD); }},
        {"a level with a boost",
         "mapstrt",
         {{FIRST_BOOST, 1}},
         [](Customer& at) {
             // The boost is chosen before play, since the slots belong to the enter window. The
             // price is then the energy and one boost.
             enterWindow(at, BAKERY);
             at.tap("boosts_container.item_0");
             Bag price = play(at);
             price[FIRST_BOOST] = 1;
             return Deal{.price = price};
         }},
        {"a boost before a level",
         "shopbuy",
         {{GEMS, 100}, {FIRST_BOOST, 0}},
         [](Customer& at) {
             enterWindow(at, BAKERY);
             // With none in stock, the tap on the slot opens the shop for the boost instead of
             // choosing it.
             at.tap("boosts_container.item_0");
             return buyBoosts(at, FIRST_BOOST);
         }},
        {"a boost on the board",
         "shopbuy",
         {{GEMS, 100}, {HAMMER, 0}},
         [](Customer& at) {
             // The free one of this day is used.
             const int tomorrow = int(GameTimer::get()) + 86400;
             // The key carries the id of HAMMER, and the time lies 86400 seconds, one day, ahead.
             // Were the free one left, the tap on the icon would not lead to the shop.
             at.become(Value::record({{"items", Value::record({{"p101", tomorrow}})}}));
             const Bag energy = begin(at);
             at.tap(hammer(at));
             // The level has begun by now, so its energy belongs in the price along with the gems.
             Deal deal = buyBoosts(at, HAMMER);
             deal.price.insert(energy.begin(), energy.end());
             return deal;
         }},
        {"a boost that is used",
         "itemuse",
         {{HAMMER, 2}},
         [](Customer& at) {
             Bag price = begin(at);
             at.tap(hammer(at));
             // The boost needs a target: a piece is touched, and "apply" confirms it. Of the two
             // hammers in stock one is then spent.
             at.touch(Fingers::middleOf(at.anyPiece()));
             at.wait(1);
             at.tap(Customer::named("apply"));
             price[HAMMER] = 1;
             return Deal{.price = price};
         }},
        {"more moves", "itembuyuse", {{GEMS, 50}}, [](Customer& at) { return goOn(at, false, false); }},
        {"more moves and a boost",
         "itembuyuse",
         {{GEMS, 50}},
         [](Customer& at) { return goOn(at, false, true); }},
        {"more time", "itembuyuse", {{GEMS, 50}}, [](Customer& at) { return goOn(at, true, false); }},
        {"more time and a boost",
         "itembuyuse",
         {{GEMS, 50}},
         [](Customer& at) { return goOn(at, true, true); }},
        {"a dipling that is beaten",
         "mapend",
         {},
         [](Customer& at) { return Deal{.goods = prizeOn(beatDipling(at))}; }},
        {"the advert for a dipling's prize",
         "adfinished",
         {},
         [](Customer& at) {
             Clip& window = beatDipling(at);
             at.watchAdvert(Customer::buttonIn(window));
             at.wait(3);
             // Read after the advert for the same reason as with a common win: the window shows
             // the raised prize by then.
             return Deal{.goods = prizeOn(window)};
         }},
    };
}

// Guests come once their quest has begun.
std::vector<Button> guestButtons()
{
    // The same three flows as for CARD, now with GUEST_CARD, which makes shuffle turn to the other
    // bookmark. The stock of none in the last two leads to the shop window.
    return {
        {"a guest for a card",
         "mapmode",
         {{GUEST_CARD, 3}},
         [](Customer& at) { return changeMode(at, GUEST_CARD); }},
        {"cards for guests, for coins",
         "itembuy",
         {{COINS, 1000}, {GUEST_CARD, 0}},
         [](Customer& at) { return buyCards(at, GUEST_CARD); }},
        {"a card for guests, for an advert",
         "adfinished",
         {{GUEST_CARD, 0}},
         [](Customer& at) { return watchForCard(at, GUEST_CARD); }},
    };
}

}
