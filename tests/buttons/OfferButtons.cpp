/*
 * Opens the windows of timed offers, brings each offer to the point where its prize can be taken,
 * and returns what the press should give. Offers begin through startOffer, and progress is written
 * into the user's "action" record instead of being played for. Goods come from the offer's own
 * data where the window shows no counts, and otherwise from the window. Entries that differ by an
 * id, a field and a goal are made by claim and advert; the rest are written out. Chance is removed
 * where it would matter, as with the wheel, whose slots are filled alike.
 */
#include "controllers/FortuneWheelController.h"
#include "controllers/OffersController.h"
#include "customDisplayObjects/ClipText.h"
#include "game/area/AreaViewPort.h"
#include "game/area/Balloon.h"
#include "global/GameTimer.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/windows/offers/OfferChestPrizeWindow.h"
#include "gui/windows/offers/OfferChestsWindow.h"
#include "gui/windows/offers/OfferPrizeWindow.h"
#include "gui/windows/wheel/FortuneWheelWindow2.h"
#include "localization/Localization.h"
#include "social/Queries.h"
#include "staticData/items/Item.h"
#include "tests/buttons/Tables.h"
#include "userData/offers/UserOfferAd.h"
#include "userData/offers/UserOfferAlchemy.h"
#include "userData/offers/UserOfferChests.h"
#include "userData/offers/UserOfferDiamonds.h"
#include "userData/offers/UserOfferDigger.h"
#include "userData/offers/UserOfferGems.h"
#include "userData/offers/UserOfferStars.h"
#include "userData/offers/UserOfferWinLevels.h"
#include "userData/offers/UserOffers.h"

namespace quenbrook {

namespace {

// Spent by the brew: its price is the amount that the offer's window shows as gathered.
constexpr int DEW = 522;
constexpr int TICKET = 5368;
constexpr int KEY = 606;

// Sums by item id, so an item that is listed twice, or in two chests, ends as one entry: 2 and 3
// of the same item give 5.
void add(Bag& goods, const ItemCounts& items)
{
    for (const Ref<ItemCount>& entry : items)
        goods[entry->getItem()->getId()] += entry->getCount();
}

// These windows picture their prizes without counts, which fly out of them.
Bag prizesOf(const UserOffer& offer)
{
    // The casts pick the kind of offer, and a kind that isn't listed yields an empty Bag. A new
    // kind of offer with uncounted prizes needs a line here before claim can use it.
    Bag prizes;
    if (const auto* alchemy = dynamic_cast<const UserOfferAlchemy*>(&offer))
        add(prizes, alchemy->getReward());
    if (const auto* wins = dynamic_cast<const UserOfferWinLevels*>(&offer))
        add(prizes, wins->getReward());
    if (const auto* gems = dynamic_cast<const UserOfferGems*>(&offer))
        add(prizes, gems->getReward());
    // Three chests are summed because one press takes them together. Two kinds count their chests
    // from 0 and the third from 1, hence chest + 1, which runs from 1 to 3.
    for (int chest = 0; chest < 3; ++chest) {
        if (const auto* digger = dynamic_cast<const UserOfferDigger*>(&offer))
            add(prizes, digger->getReward(chest));
        if (const auto* stars = dynamic_cast<const UserOfferStars*>(&offer))
            add(prizes, stars->getReward(chest));
        if (const auto* diamonds = dynamic_cast<const UserOfferDiamonds*>(&offer))
            add(prizes, *diamonds->getReward(chest + 1));
    }
    return prizes;
}

// An offer whose goal is reached once its field has this value.
UserOffer& reached(Customer& at, int id, const std::string& field, int count)
{
    // The offer has to be started before its fields are set, and the reference is returned for
    // reading its prizes.
    UserOffer& offer = at.startOffer(id);
    const std::string number = ":" + std::to_string(id);
    // For id 1300, field "wh" and count 3 the record is id:1300 = 1 and wh:1300 = 3.
    at.become(Value::record({{"action", Value::record({{"id" + number, 1}, {field + number, count}})}}));
    return offer;
}

// Captures by copy, because the press runs long after this function has returned. The name and
// field are kept as pointers, so they must outlive the Button, as string literals do.
Button claim(const char* name, int id, const char* field, int count)
{
    return {name, "actionrwrs", {}, [=](Customer& at) {
                UserOffer& offer = reached(at, id, field, count);
                // The prizes are taken from the offer before it is claimed, while it still
                // describes them.
                const Bag goods = prizesOf(offer);
                Game::getOffersController()->onIconClick(offer);
                at.window<OfferPrizeWindow>();
                at.wait(3);
                at.tap($("receive"));
                return Deal{.goods = goods};
            }};
}

Button advert(const char* name, int id)
{
    return {name, "adfinished", {}, [id](Customer& at) {
                // The cast to a reference throws if the id belongs to another kind of offer, so a
                // wrong id fails at once.
                auto& offer = dynamic_cast<UserOfferAd&>(at.startOffer(id));
                Game::getOffersController()->onIconClick(offer);
                Clip& window = at.window<CommonWindow>();
                at.wait(2);
                // The current step is read before the advert, which may move the offer on to its
                // next present.
                const Bag goods =
                    Customer::promised(window, {Ref(offer.getItemByStep(offer.getCurrentStep()))});
                at.watchAdvert(Customer::buttonIn(window));
                at.wait(2);
                Queries::testOffer(id);
                return Deal{.goods = goods};
            }};
}

// The free turn is over, and coins lie in all its slots.
void setWheel(Customer& at)
{
    at.startOffer(700);
    // The free turn is set one hour ahead, 3600 seconds from now, so that a turn needs a ticket
    // during the test.
    const Value slots = Value::record({{"id:700", 1}, {"free_tm:700", int(GameTimer::get()) + 3600}});
    // The slots are counted from 1 to 12, with keys such as item:3:700. With the same content in
    // each of them, the outcome of a turn doesn't depend on where the wheel stops.
    for (int slot = 1; slot <= 12; ++slot)
        slots.set("item:" + std::to_string(slot) + ":700", "1:50");
    at.become(Value::record({{"action", slots}}));
    // Shown after the record is set, so that the window is built from the new slots.
    Game::getFortuneWheelController()->showWindow();
}

// Eight hours after it was opened it would open again, and an advert takes two of them.
bool isChestNearer()
{
    const auto* chests = Game::getUser()->getOffers()->get<UserOfferChests>(UserOfferType::CHESTS);
    const UserOfferOneChest* first = chests ? chests->getChestById(1) : nullptr;
    // Without the advert about 8 hours, 28800 seconds, would be left; with it about 6, or 21600.
    // The limit of 6.5 hours, 23400 seconds, lies between them and leaves half an hour for the
    // test itself. A missing offer or chest counts as failure.
    return first && first->isWaiting() && first->getTimeLeft() < 6.5 * 3600;
}

// The contents are unknown until the chest is open, so the goods are read after the tap, from
// whichever window is on top by then.
Deal openChest(Customer& at, const char* chest)
{
    at.tap(chest);
    at.wait(4);
    return {.goods = Customer::itemsIn(at.topWindow()->getContent())};
}

}

std::vector<Button> offerButtons()
{
    // Entries with an empty list need no items to start with; those for the dew, the key and the
    // turn of the wheel begin with what they spend.
    return {
        {"a brew of collected dew",
         "actionrwrs",
         {{DEW, 12}},
         [](Customer& at) {
             UserOffer& offer = at.startOffer(1200);
             const Bag goods = prizesOf(offer);
             Game::getOffersController()->onIconClick(offer);
             // Copied as text before the tap, because the window may be gone when the price is
             // built.
             const std::string gathered = Customer::textIn(at.window<OfferPrizeWindow>(), "count");
             at.wait(2);
             at.tap($("chargeCollection"));
             return Deal{.goods = goods, .price = {{DEW, Customer::numberIn(gathered)}}};
         }},
        claim("the chests of a dig", 1300, "wh", 3),
        claim("the steps of a hunt", 1500, "ith", 140),
        claim("the chests for stars", 1600, "sh", 24),
        claim("the chest for wins", 1700, "wh", 12),
        claim("the chest for pieces", 1800, "gmh", 360),
        {"the chest of a series of levels",
         "actionrwrs",
         {},
         [](Customer& at) {
             // The series is written as six levels long already, so the icon leads straight to the
             // chest.
             Game::getOffersController()->onIconClick(reached(at, 600, "cur_lid", 6));
             at.window<OfferChestPrizeWindow>();
             return openChest(at, "prize");
         }},
        {"one of three chests",
         "actionrwrs",
         {},
         [](Customer& at) {
             Game::getOffersController()->onIconClick(at.startOffer(1));
             at.window<OfferChestsWindow>();
             return openChest(at, "prize_2");
         }},
        {"a chest below the balloon",
         "actionrwrs",
         {},
         [](Customer& at) {
             at.startOffer(1);
             AreaContainer& land = *Game::getMainContainer()->getAreaContainer();
             // A tap needs the balloon on the screen, so the view is moved to its position first,
             // and the pause lets the land settle.
             land.getViewPort()->centerTo({land.getBalloon()->x(), land.getBalloon()->y()}, 0);
             at.wait(1.5);
             at.tap(*land.getBalloon());
             at.window<OfferChestsWindow>();
             return openChest(at, "prize_1");
         }},
        {"the chest of a far place",
         "actionrwrs",
         {{KEY, 1}},
         [](Customer& at) {
             Game::getOffersController()->onIconClick(at.startOffer(2800));
             at.window<OfferChestPrizeWindow>();
             return openChest(at, "prize");
         }},
        {"an advert for a chest that waits",
         "adfinished",
         {},
         [](Customer& at) {
             // The first tap opens the chest and starts its waiting time; the advert is then
             // watched from the same chest.
             Game::getOffersController()->onIconClick(at.startOffer(1));
             at.window<OfferChestsWindow>();
             at.tap("prize_0");
             at.wait(6);
             // These are the goods of the opening. The advert itself gives no items but shortens
             // the wait, which isChestNearer checks.
             const Bag goods = Customer::itemsIn(at.topWindow()->getContent());
             at.watchAdvert(at.topWindow()->getContent().need("prize_0"));
             at.wait(3);
             return Deal{.goods = goods};
         },
         [] { return isChestNearer(); }},
        // One of them runs at a time.
        advert("presents for adverts", 400),
        advert("more presents for adverts", 401),
        {"a ticket for an advert",
         "adfinished",
         {{TICKET, 0}},
         [](Customer& at) {
             setWheel(at);
             Clip& window = at.window<FortuneWheelWindow2>();
             at.wait(3);
             const auto& button = window.need<Clip>("counter.btn");
             // The button shows how many tickets the advert gives, and this is read before the
             // press.
             const int tickets = Customer::numberIn(Customer::textIn(button, "txt_count"));
             at.watchAdvert(button);
             return Deal{.goods = {{TICKET, tickets}}};
         }},
        {"a turn of the wheel for tickets",
         "actionrwrs",
         {{TICKET, 12}},
         [](Customer& at) {
             setWheel(at);
             at.window<FortuneWheelWindow2>();
             at.wait(2);
             at.tap("wheel.center.btn");
             at.wait(8);
             // One ticket of the twelve is spent, and 50 coins come from whichever slot is hit, as
             // setWheel filled them alike.
             return Deal{.goods = {{COINS, 50}}, .price = {{TICKET, 1}}};
         }},
    };
}

}
