/*
 * Lists the buttons of the bank and of the offer windows that sell or give something, as a table
 * for a Customer to press in order. Each entry names the server action that must follow and the
 * purse it needs, and has a function that opens the window, reads what is promised there and taps.
 * The function returns the promise as a Deal, which the Customer compares with what the player has
 * afterwards. What is paid for with real money has no price in the Deal, and what can't be counted
 * as items has a check of its own at the end of the entry.
 */
#include "controllers/BankController.h"
#include "controllers/OffersController.h"
#include "core/buildSettings/BuildType.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/windows/VipWindow.h"
#include "gui/windows/bank/BankWindow.h"
#include "gui/windows/bank/PayInfoWindow.h"
#include "gui/windows/offers/OfferNoAdWindow.h"
#include "localization/Localization.h"
#include "social/Queries.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Item.h"
#include "tests/buttons/Tables.h"
#include "tests/kit/Sight.h"
#include "userData/bank/UserBank.h"
#include "userData/bank/UserBankItem.h"
#include "userData/buffs/UserBuffs.h"
#include "userData/offers/UserOfferSales.h"
#include "userData/offers/onStart/UserOfferBF.h"
#include "userData/offers/onStart/UserOfferGA.h"
#include "userData/offers/onStart/UserOfferHW.h"
#include "userData/offers/onStart/UserOfferOff.h"

namespace quenbrook {

namespace {

constexpr int PIGGY = 161;

void openBank(Customer& at, int tab = BankWindow::TAB_BANK)
{
    Game::getBankController()->showBank(tab);
    at.window<BankWindow>();
}

// "540+54" gems
int moneyOn(const DisplayObjectContainer& card)
{
    // The looks are tried in this order and the first one shown counts. Both parts are added, so
    // "540+54" gives 594.
    for (const char* look : {"money_normal", "money_blue", "money_red", "offer.money"})
        if (const ClipText* text = Customer::shownText(card, look))
            return Customer::sumIn(text->text());
    throw std::runtime_error("the card tells no money");
}

// For packs of gems only. The number is read from the card before the tap, so the deal holds what
// the player was told and not what the pack's data says.
Deal buyPack(Customer& at, const char* id)
{
    openBank(at);
    const auto& card = at.cardOf(*Game::getUser()->getBank()->getById(id));
    const Bag goods = {{GEMS, moneyOn(card)}};
    at.tap(Customer::buttonIn(card));
    return {.goods = goods};
}

// Finds the pack that the first button in the offer's window sells. An offer of a kind not listed
// here ends in an exception, which press reports as a failure.
UserBankItem& packOf(UserOffer& offer)
{
    if (auto* sale = dynamic_cast<UserOfferMoneySale*>(&offer))
        return *sale->getBankItem();
    // Of several packs the first is taken, to go with the first button that sale finds in the
    // window.
    if (auto* three = dynamic_cast<UserOfferSaleNP*>(&offer))
        return *three->getBankItems().front();
    if (auto* holiday = dynamic_cast<UserOfferOff*>(&offer))
        return *holiday->getPack().get();
    if (auto* friday = dynamic_cast<UserOfferBF*>(&offer))
        return *friday->getPack().get();
    if (auto* bundle = dynamic_cast<UserOfferGA*>(&offer))
        return *bundle->getBankItem();
    if (auto* bundle = dynamic_cast<UserOfferHW*>(&offer))
        return *bundle->getBankItem();
    throw std::runtime_error("this offer sells nothing");
}

ItemCounts contentOf(const UserBankItem& pack)
{
    // A pack holds either one item with a count or a drop of several. Without an item it must have
    // a drop, as the pointer is followed unchecked.
    if (Item* item = pack.getBuyItem())
        return {make<ItemCount>(Ref(item), pack.getFullMoney())};
    return pack.getBuyDrop()->getItems(true, true);
}

// The first pack in the offer's window.
Button sale(int id, const char* name)
{
    // The id is captured by value, because the function runs long after sale has returned.
    return {name, "payment", {}, [id](Customer& at) {
                UserOffer& offer = at.startOffer(id);
                Game::getOffersController()->onIconClick(offer);
                Clip& window = at.window<CommonWindow>();
                at.wait(2);
                // Throws if the window doesn't say one of the counts, so a wrong number on the
                // screen fails before anything is bought.
                const Bag goods = Customer::promised(window, contentOf(packOf(offer)));
                at.tap(Customer::buttonIn(window));
                return Deal{.goods = goods};
            }};
}

}

std::vector<Button> bankButtons()
{
    return {
        // Before he has paid for anything
        {"gems and no more adverts",
         "payment",
         {},
         [](Customer& at) {
             // If the offer is of another kind, the cast to a reference throws, and press turns
             // that into a failure.
             auto& offer = dynamic_cast<UserOfferNA&>(at.startOffer(1080));
             OfferNoAdWindow::of(offer);
             const Clip& panel = at.window<OfferNoAdWindow>().need<Clip>("cont.bank_0");
             at.wait(2);
             const Bag goods = Customer::promised(panel, contentOf(*offer.getBankItems().front()));
             // Here the panel itself is tapped, not a button inside it.
             at.tap(panel);
             return Deal{.goods = goods};
         }},
        {"gems for an advert",
         "adfinished",
         {},
         [](Customer& at) {
             openBank(at);
             at.watchAdvert(Customer::buttonIn(at.cardThat(&UserBankItem::isAdTile)));
             // The count is read only after the advert, from the window that tells what came of
             // it.
             return Deal{.goods = {{GEMS, Customer::countOn(at.window<PayInfoWindow>())}}};
         }},
        {"a charm for gems, filled with coins",
         "itembuyuse",
         {{COINS, 1500}},
         [](Customer& at) {
             openBank(at, BankWindow::TAB_BOOSTERS);
             const auto& card = at.cardOf(Customer::item(PIGGY));
             // Read before the tap. The text has the form of "750/1500", and the part from the
             // slash on gives 1500 as the price. Without a slash substr throws, and the press
             // fails. The purse above has to cover that price.
             const std::string filled = Customer::textIn(card, "piggy_desc.txt");
             at.tap(Customer::buttonIn(card));
             return Deal{.price = {{COINS, Customer::numberIn(filled.substr(filled.find('/')))}}};
         },
         [] { return Game::getUser()->getBuffs()->getBankBonus(true) > 0; }},
        {"a pack of gems", "payment", {}, [](Customer& at) { return buyPack(at, "4"); }},
        {"gems for each day", "payment", {}, [](Customer& at) { return buyPack(at, "8"); }},
        {"a VIP status",
         "payment",
         {},
         [](Customer& at) {
             openBank(at);
             at.tap(Customer::buttonIn(at.cardThat(&UserBankItem::isVipTile)));
             at.window<VipWindow>();
             // The deal stays empty, which press allows only because this entry has a check of its
             // own.
             at.tap("bottom.btn");
             return Deal{};
         },
         [] { return Game::getUser()->getBuffs()->isVip(); }},
        {"the treasury's chest of the day",
         "actionrwrs",
         {},
         [](Customer& at) {
             openBank(at, BankWindow::TAB_TREASURY);
             // Nothing is read beforehand: flyingAfter presses the button itself and counts the
             // pieces that fly out.
             return Deal{.goods = at.flyingAfter($("open"))};
         }},
        sale(1000, "a sale of gems"),
        sale(1002, "a sale of coins"),
        sale(1010, "three packs of gems"),
        sale(1011, "three bundles"),
        sale(1020, "an offer after a loss"),
        sale(1030, "a bundle after a loss"),
        sale(1040, "a special bundle"),
        sale(1050, "a pack for three losses"),
        sale(1060, "an offer for newcomers"),
        sale(1070, "an offer for those who return"),
        sale(2100, "a bundle for a week of sweets"),
        sale(2200, "a pack on a black Friday"),
        sale(2300, "a bundle at a game's birthday"),
        sale(2400, "a pack on a day in February"),
        sale(2500, "a pack on a day in March"),
        sale(2700, "a pack at new year"),
        {"a pack of gems on a day of more",
         "payment",
         {},
         [](Customer& at) {
             at.startOffer(2000);
             // The packs are asked for again once the offer runs, and the wait gives the answer
             // time to arrive. buyPack then takes whatever number the card shows by now.
             Queries::infoBank();
             at.wait(2);
             return buyPack(at, "4");
         }},
    };
}

// Where receipts look different.
std::vector<Button> iosButtons()
{
    // Sells the same pack as above but expects another action, so it has to be pressed in a game
    // that acts as iOS.
    return {
        {"a pack of gems on iOS", "payment_ios", {}, [](Customer& at) { return buyPack(at, "4"); }},
    };
}

}
