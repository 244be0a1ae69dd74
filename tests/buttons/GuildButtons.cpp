/*
 * Presses the buttons of the guild, of a bank pack that also brings a present for it, and of the
 * pets. Helpers open the guild's window or the pets' page, and the entries read a price or promise
 * there before they press. The order of the entries matters, because later ones build on what
 * earlier ones leave: the guild comes before its players, the first pet before its training, and a
 * running training before the one that hurries it. Where the result isn't an item, a check of the
 * game's own data stands in for the count.
 */
#include "controllers/BankController.h"
#include "customDisplayObjects/ClipText.h"
#include "global/controllers/MainController.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/windows/bank/BankOrderItemInfoWindow.h"
#include "gui/windows/bank/BankWindow.h"
#include "gui/windows/community/CommunityModeChooseWindow.h"
#include "gui/windows/community/OrderWindow.h"
#include "gui/windows/tournament/AnimalBankWindow.h"
#include "gui/windows/tournament/TournamentWindow.h"
#include "localization/Localization.h"
#include "staticData/drops/Drops.h"
#include "tests/buttons/Parts.h"
#include "tests/buttons/Tables.h"
#include "userData/bank/UserBank.h"
#include "userData/bank/UserBankItem.h"
#include "userData/community/UserCommunity.h"
#include "userData/racing/GlobalRacing.h"
#include "userData/racing/RacingAnimals.h"

namespace quenbrook {

namespace {

constexpr int CRYSTALS = 10;
// The id of a pet, not of an item; as a key in a bag this number would mean COINS.
constexpr int PUDDING = 1;

// Page 0 holds the form for a new guild and page 1 the search for players. The whole window is
// answered, so callers look up the part they need after the bookmark is tapped.
Clip& openGuild(Customer& at, int page)
{
    Game::getMainController()->showCommunityModeChooseWindow();
    at.window<CommunityModeChooseWindow>();
    at.tap($("order"));
    Clip& window = at.window<OrderWindow>();
    at.tap("btn_bookmark_" + std::to_string(page));
    return window;
}

// Given to findPart, to pick out of a card the clip that holds the info button.
bool hasInfo(const Clip& card)
{
    return card.hasMember("btn_info");
}

// Looked up anew at each call, so a wait sees the latest state. The pet must exist, as the pointer
// isn't checked.
RacingAnimal& pet(int id)
{
    return *Game::getUser()->getAnimals()->getById(id);
}

// With so many others before it in the row
Clip& openPet(Customer& at, int others)
{
    GlobalRacing::showRacingWindow();
    Clip& window = at.window<TournamentWindow>();
    at.tap("btn_bookmark_4");
    // Past the lesson
    while (DisplayObject* next = at.shown($("next")))
        at.tap(*next);
    // One tap moves on by one pet: 0 stays at the first, 1 shows the second.
    for (; others > 0; --others)
        at.tap("pets_view.scroller.btn_right");
    return window.need<Clip>("pets_view");
}

// Trains the pet that the page opens with, which is why the wait below asks about PUDDING. The
// plus of a discipline leads to a second part, where the price stands.
Bag train(Customer& at, int discipline)
{
    const Clip& page = openPet(at, 0);
    at.tap("pets_view.select.progress_" + std::to_string(discipline) + ".btn_plus");
    const Bag price = at.buyIn(page.need<Clip>("pre_upgrade.btn_upgrade"));
    // The next entry may hurry or cancel this training, so it has to be running by the time this
    // returns.
    at.waitUntil([] { return pet(PUDDING).underUpgrade(); }, 20);
    at.wait(1);
    return price;
}

}

std::vector<Button> guildButtons()
{
    return {
        {"a guild",
         "cmmntinit",
         {{COINS, 5000}},
         [](Customer& at) {
             const Clip& page = openGuild(at, 0).need<Clip>("create_order");
             // Both fields are filled before the button is pressed, since the guild is made from
             // them.
             at.write(page.need("txt_name_input"), "The Early Buns");
             at.write(page.need("txt_desc_input"), "Up before the sun");
             return Deal{.price = at.buyIn(page.need<Clip>("main_button"))};
         },
         [] { return Game::getUser()->getUserCommunity()->getCommunity() != nullptr; }},
        {"other players for the guild",
         "cmmntfindrnd",
         {{GEMS, 10}},
         [](Customer& at) {
             const Clip& page = openGuild(at, 1).need<Clip>("find_participants.byMoney");
             const auto& button = page.need<CommonButton>("btn_refresh_for_money");
             // Priced before the tap, while the button still shows what this search costs.
             const Bag price = Customer::priceOn(button);
             at.tap(button);
             return Deal{.price = price};
         }},
        {"gems and a present for the guild",
         "payment",
         {},
         [](Customer& at) {
             Game::getBankController()->showBank();
             at.window<BankWindow>();
             const UserBankItem& pack = *Game::getUser()->getBank()->getById("9");
             at.tap(dynamic_cast<const Clip&>(*findPart<Clip>(at.cardOf(pack), &hasInfo)).need("btn_info"));
             Clip& window = at.window<BankOrderItemInfoWindow>();
             Bag goods = Customer::promised(window, pack.getCommunityDrop()->getItems(true, true));
             // Added, not set, because the present may hold gems too: 5 there and 100 in the text
             // make 105.
             goods[GEMS] += Customer::numberIn(Customer::textIn(window, "txt_money_count"));
             at.tap(Customer::buttonIn(window));
             return Deal{.goods = goods};
         }},
        {"the first pet",
         "raceaniminit",
         {},
         [](Customer& at) {
             openPet(at, 0);
             at.tap($("get_for_free"));
             // An empty deal, as nothing counted changes hands; the check below tells whether the
             // pet came.
             return Deal{};
         },
         [] { return pet(PUDDING).isBought(); }},
        {"a pet for coins",
         "raceaniminit",
         {{COINS, 5000}},
         [](Customer& at) { return Deal{.price = at.buyIn(openPet(at, 1).need<Clip>("select"))}; },
         [] { return pet(2).isBought(); }},
        {"crystals for gems",
         "shopbuy",
         {{GEMS, 50}, {CRYSTALS, 0}},
         [](Customer& at) {
             openPet(at, 0);
             at.tap("pets_view.btn_plus");
             const auto& card = at.window<AnimalBankWindow>().need<Clip>("item_0");
             // Count first, then the purchase: the list is worked out in the order it is written.
             return Deal{.goods = {{CRYSTALS, Customer::countOn(card)}}, .price = at.buyIn(card)};
         }},
        {"training for crystals",
         "raceanimupgr",
         {{CRYSTALS, 20}},
         [](Customer& at) { return Deal{.price = train(at, 1)}; }},
        {"training that is hurried",
         "raceanimforce",
         {{GEMS, 50}},
         [](Customer& at) { return Deal{.price = at.buyIn(openPet(at, 0).need<Clip>("upgrade.btn_force"))}; },
         [] { return !pet(PUDDING).underUpgrade() && pet(PUDDING).getPropertyById(1)->getLevelId() == 2; }},
        // Its crystals come back.
        {"training that is broken off",
         "raceanimupgrcalcel",
         {{CRYSTALS, 20}},
         [](Customer& at) {
             // Another discipline than the training before, which must be over by now, since the
             // pet has to be free to start.
             const Bag price = train(at, 2);
             at.tap("pets_view.upgrade.btn_cancel");
             at.tap($("yes"));
             // The same bag stands on both sides: 12 paid and 12 returned leave the purse at its
             // 20.
             return Deal{.goods = price, .price = price};
         }},
    };
}

}
