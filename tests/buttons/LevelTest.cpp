#include "customDisplayObjects/ClipText.h"
#include "global/controllers/MainController.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/windows/changeMode/ChangeModeWindow2.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "gui/windows/gameWindows/GameWinWindow2.h"
#include "gui/windows/gameWindows/MapLockedWindow2.h"
#include "localization/Localization.h"
#include "tests/buttons/Tables.h"
#include "userData/maps/UserMap.h"
#include "userData/maps/UserMaps.h"

namespace quenbrook {

namespace {

constexpr int BAKERY = 1;

UserMap& place(int id)
{
    return *Game::getUser()->getMaps()->getById(id);
}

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
    const Bag price = {{ENERGY, Customer::numberIn(Customer::textIn(window, "title.energy"))}};
    at.tap("btn_play");
    at.waitUntil([] { return Game::inGame(); }, 20);
    at.wait(4);
    return price;
}

Bag prizeOn(Clip& window)
{
    Bag prize = Customer::itemsIn(window);
    prize[COINS] += Customer::numberIn(Customer::textIn(window, "title.money_prize"));
    prize[EXPERIENCE] += Customer::numberIn(Customer::textIn(window, "title.exp_prize"));
    return prize;
}

Clip& win(Customer& at)
{
    begin(at);
    Game::getMainController()->testWin(false);
    Clip& window = at.window<GameWinWindow2>();
    at.wait(6);
    at.picture("won");
    return window;
}

}

std::vector<Button> levelButtons()
{
    return {
        {"a level that is left", "mapstrt", {},
         [](Customer& at) {
             const Bag price = begin(at);
             return Deal{.price = price};
         }},
        // Which gives its energy back.
        {"a level that is won", "mapend", {}, [](Customer& at) { return Deal{.goods = prizeOn(win(at))}; }},
        {"the advert for twice the prize", "adfinished", {},
         [](Customer& at) {
             Clip& window = win(at);
             at.watchAdvert(Customer::buttonIn(window));
             at.wait(3);
             return Deal{.goods = prizeOn(window)};
         }},
    };
}

namespace {

using Levels = Customer;

TEST_F(Levels, TakeAndGiveWhatTheySay)
{
    pressAll(levelButtons());
}

}
}
