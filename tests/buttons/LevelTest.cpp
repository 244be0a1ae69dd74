/*
 * Presses the buttons around a level and has one test compare what they announce with what is
 * taken and given. The helpers open the enter window, read its energy price, start the level and
 * force a win, and the table combines them into entries that return a Deal. Modes are written into
 * the user's data beforehand, so that an entry meets a guest or none as it needs. Texts and counts
 * are read before the press that changes them, except for prizes raised by an advert, which are
 * read afterwards. The test at the end hands the whole table to pressAll.
 */
#include "customDisplayObjects/ClipText.h"
#include "global/controllers/MainController.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/windows/BuyItemsWindow.h"
#include "gui/windows/changeMode/ChangeModeWindow2.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "gui/windows/gameWindows/GameWinWindow2.h"
#include "gui/windows/gameWindows/MapLockedWindow2.h"
#include "localization/Localization.h"
#include "tests/buttons/Parts.h"
#include "tests/buttons/Tables.h"
#include "userData/maps/UserMap.h"
#include "userData/maps/UserMaps.h"

namespace quenbrook {

namespace {

// The place where levels are played here. setMode writes the same number into its keys, so the two
// have to change together.
constexpr int BAKERY = 1;
constexpr int MILL = 4;
constexpr int MILL_KEY = 431;
constexpr int CARD = 421;
// What drives the first guest away
constexpr int TOOL = 441;
constexpr int GUEST_MODE = 11;
constexpr int COMMON_MODE = 1;

// The id must be known to the user's maps, as the result is dereferenced unchecked.
UserMap& place(int id)
{
    return *Game::getUser()->getMaps()->getById(id);
}

// Suits an open place; a locked one brings up another window, and the wait for this type would not
// be met.
Clip& enterWindow(Customer& at, int id)
{
    Game::getMainController()->toMap(place(id), nullptr, nullptr, {});
    Clip& window = at.window<GameEnterWindow2>();
    at.wait(3);
    return window;
}

Bag begin(Customer& at)
{
    Clip& window = enterWindow(at, BAKERY);
    // Taken from the window while it is still open; the tap on the next line leaves it.
    const Bag price = {{ENERGY, Customer::numberIn(Customer::textIn(window, "title.energy"))}};
    at.tap("btn_play");
    at.waitUntil([] { return Game::inGame(); }, 20);
    // Being in the game comes before the board is ready, hence a further pause.
    at.wait(4);
    return price;
}

Bag prizeOn(Clip& window)
{
    Bag prize = Customer::itemsIn(window);
    // Added to what itemsIn found, so coins pictured as an item aren't lost: 10 pictured and 40 in
    // the text make 50.
    prize[COINS] += Customer::numberIn(Customer::textIn(window, "title.money_prize"));
    prize[EXPERIENCE] += Customer::numberIn(Customer::textIn(window, "title.exp_prize"));
    return prize;
}

// Leaves the window open for the caller, which reads the prize or goes on to the advert. The pause
// comes before the picture, so that the window is caught at rest.
Clip& win(Customer& at)
{
    begin(at);
    Game::getMainController()->testWin(false);
    Clip& window = at.window<GameWinWindow2>();
    at.wait(6);
    at.picture("won");
    return window;
}

// Changes place 1 alone, through the number at the end of both keys.
void setMode(Customer& at, int mode)
{
    at.become(Value::record({{"maps", Value::record({{"id:1", 1}, {"mode:1", mode}})}}));
}

// Stops short of the shuffle, because what follows differs: with a card in stock a fan appears,
// without one the shop does.
void openCards(Customer& at)
{
    // Guests come as they like, and take other cards.
    setMode(at, COMMON_MODE);
    enterWindow(at, BAKERY);
    at.tap("center.btn_change");
    at.window<ChangeModeWindow2>();
    at.wait(3);
}

// Beside it there may be one for an advert.
const Clip& cardWithPrice(const Clip& window)
{
    const auto hasPrice = [](const CommonButton& button) { return button.getText() != $("get_for_ad"); };
    // Asks for a "count" member as well as a priced button, so that a clip around several cards
    // isn't taken for a card.
    const auto* card = findPart<Clip>(window, [&hasPrice](const Clip& clip) {
        return clip.hasMember("count") && findPart<CommonButton>(clip, hasPrice);
    });
    if (!card)
        throw std::runtime_error("nothing is sold");
    return *card;
}

}

std::vector<Button> levelButtons()
{
    // An entry names the press and its request, lists the items to start with, and returns the
    // Deal. The place with a key adds a check, since an opened place is neither goods nor price.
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
             // The advert raises the prize in the open window, so it is read a second time here.
             return Deal{.goods = prizeOn(window)};
         }},
        {"a place and its key",
         "mapadd",
         {{MILL_KEY, 1}},
         [](Customer& at) {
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
         [](Customer& at) {
             openCards(at);
             at.tap($("shuffle_for", 1));
             at.wait(4);
             const auto& fan = at.topWindow()->getContent().need<Clip>("cards").getChildAt(0);
             // The card is the first child of the fan's first child. One card is spent whichever
             // mode comes out, so the price is fixed at 1.
             at.tap(*dynamic_cast<DisplayObjectContainer&>(*fan).getChildAt(0));
             at.wait(6);
             return Deal{.price = {{CARD, 1}}};
         }},
        {"cards for coins",
         "itembuy",
         {{COINS, 1000}, {CARD, 0}},
         [](Customer& at) {
             openCards(at);
             at.tap($("shuffle_for", 1));
             Clip& window = at.window<BuyItemsWindow>();
             const auto& card = cardWithPrice(window);
             // The goods are evaluated before the price, so the count is read before buyIn
             // presses.
             return Deal{.goods = {{CARD, Customer::countOn(card)}}, .price = at.buyIn(card)};
         }},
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
             setMode(at, GUEST_MODE);
             // Having none of the tool leaves the purchase for gems, whose price stands in the
             // middle part.
             return Deal{.price = at.buyIn(enterWindow(at, BAKERY).need<Clip>("center"))};
         }},
    };
}

namespace {

using Levels = Customer;

// Levels is an alias of Customer, so the test runs on that fixture but is listed under the name
// Levels.
TEST_F(Levels, TakeAndGiveWhatTheySay)
{
    pressAll(levelButtons());
}

}
}
