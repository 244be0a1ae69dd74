/*
 * Builds the table of buttons that pay out or take something around quests, a collection and an
 * adventure. Apart from the collection, each row first writes the user's record through become(),
 * so that the quest or chest it needs is there. It then brings up the window, reads the goods and
 * prices shown there and hands them back as a Deal. Two rows add a closing function that looks at
 * the user's state, for an effect that the Deal does not list.
 */
#include "controllers/CollectionsController.h"
#include "customDisplayObjects/ClipText.h"
#include "global/controllers/MainController.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/quests/QuestsController.h"
#include "gui/quests/QuestsWindow2.h"
#include "gui/windows/BuyItemsWindow.h"
#include "gui/windows/adventure/AdventuresWindow.h"
#include "gui/windows/collections/ChargeCollectionWindow2.h"
#include "gui/windows/collections/CollectionsWindow2.h"
#include "gui/windows/offers/OfferChestPrizeWindow.h"
#include "localization/Localization.h"
#include "staticData/collections/Collections.h"
#include "staticData/items/Item.h"
#include "tests/buttons/Tables.h"
#include "tests/kit/Sight.h"
#include "userData/areas/UserArea.h"
#include "userData/areas/UserAreas.h"
#include "userData/quests/UserAdventure.h"
#include "userData/quests/UserAdventures.h"
#include "userData/quests/UserQuest.h"
#include "userData/quests/UserQuestTask.h"
#include "userData/quests/UserQuests.h"

namespace quenbrook {

namespace {

constexpr int BASKET = 3;
constexpr int CARD = 421;
constexpr int SYRUP = 451;
// Counts from zero, so this is the third task of quest 12.
constexpr size_t SYRUP_TASK = 2;

// The main line is at this quest, with so much left to do.
void setQuest(Customer& at, int quest, const char* left)
{
    // The quest and what is left of its tasks are written together, so the string has to fit the
    // quest: the callers give three numbers for quest 12, two for quest 2 and one for quest 13.
    at.become(Value::record({{"quests", Value::record({{"qst:1", quest}, {"tsk:1", left}, {"tm:1", 0}})}}));
}

// What kind of money it is comes from the picture beside the number, so a prize in another
// currency is read the same way. Experience has a fixed id and gives just its number.
Bag prizeOn(Clip& window)
{
    const auto& prize = window.need<Clip>("finish_container");
    const int money = Customer::sumIn(Customer::textIn(prize.need<Clip>("money_item"), "count"));
    const int experience = Customer::sumIn(Customer::textIn(prize.need<Clip>("exp_item"), "count"));
    return {{Customer::picturedOn(prize.need<Clip>("money_item")), money}, {EXPERIENCE, experience}};
}

// Brings the user to the window of a finished quest; left must therefore be zeros, as in "0:0:0".
// The reference leads to the window on the screen, so it serves as long as that stays open.
Clip& finish(Customer& at, int quest, const char* left)
{
    setQuest(at, quest, left);
    // The finished quest turns up some time after the record is written, and autoCompleteQuests()
    // needs it in the list.
    at.waitUntil([] { return !Game::getUser()->getQuests()->getFinishedQuests().empty(); }, 60);
    Game::getQuestsController()->autoCompleteQuests();
    Clip& window = at.window<QuestsWindow2>();
    // The window is there before its button is, and the prize is read only after both.
    at.waitUntil([&window] { return isShown(window.need("btn_ok")); }, 20);
    at.wait(1);
    return window;
}

}

// The functions capture nothing: what they work with comes from the Customer they are given or
// from Game, so a row keeps no state between calls.
std::vector<Button> questButtons()
{
    return {
        {"a quest's prize",
         "questpay",
         {},
         [](Customer& at) { return Deal{.goods = prizeOn(finish(at, 12, "0:0:0"))}; }},
        {"the advert for a quest's prize",
         "adfinished",
         {},
         [](Customer& at) {
             Clip& window = finish(at, 2, "0:0");
             at.watchAdvert(Customer::buttonIn(window.need<Clip>("finish_container")));
             at.wait(3);
             // Read after the advert from the window that was open before it, so the deal holds
             // the figures shown by then.
             return Deal{.goods = prizeOn(window)};
         }},
        {"a collection",
         "colluse",
         {{1031, 1}, {1032, 1}, {1033, 1}, {1034, 1}, {1035, 1}},
         [](Customer& at) {
             Collection& basket = *Game::getStaticData()->getCollections()->getById(BASKET);
             Game::getCollectionsController()->showWindow(&basket);
             at.window<CollectionsWindow2>();
             const auto& card = at.cardOf(basket);
             // A card for another mode comes on top of what is announced.
             Deal deal = {
                 .goods = {{basket.getResultItem()->getId(), 1},
                           {COINS, Customer::numberIn(Customer::textIn(card, "collect_info.money_prize"))},
                           {EXPERIENCE, Customer::numberIn(Customer::textIn(card, "collect_info.exp_prize"))},
                           {CARD, 1}}};
             // The price is one of each part, whatever count the part itself carries; a part
             // listed twice would still cost 1.
             for (const Ref<ItemCount>& part : basket.getItems())
                 deal.price[part->getItem()->getId()] = 1;
             // The tap comes last, because the figures above are read from a card in the window
             // that it acts on.
             at.tap($("chargeCollection"));
             return deal;
         }},
        {"a portal that is fed",
         "questend",
         {{SYRUP, 4}},
         [](Customer& at) {
             setQuest(at, 13, "4");
             // The Ref holds on to the quest through the waits below, where the game goes on
             // running.
             const Ref<UserQuest> quest(Game::getUser()->getQuests()->getActiveQuestById(13));
             Game::getQuestsController()->showQuestsWindow(*quest);
             Clip& window = at.window<QuestsWindow2>();
             at.wait(3);
             // Goods and price come from the quest window, though it is the portal that takes the
             // syrup. The quest is set to 4 left and the bag holds 4, just enough to feed it.
             const Deal deal = {
                 .goods = {{COINS, Customer::numberIn(Customer::textIn(window, "title.money_prize"))},
                           {EXPERIENCE, Customer::numberIn(Customer::textIn(window, "title.exp_prize"))}},
                 .price = {{SYRUP, Customer::numberIn(
                                       Customer::textIn(Customer::rowOf(*quest->getTasks()[0]), "text"))}}};
             // The portal is clicked with the window out of the way, and nothing may be read from
             // the window after this.
             at.closeWindow();
             at.wait(2);
             Game::getMainController()->onPortalClick();
             return deal;
         },
         [] { return Game::getUser()->getAreas()->getById(1)->getPortalLevel() == 2; }},
        {"an adventure's chest",
         "boxrwrd",
         {},
         [](Customer& at) {
             at.become(Value::record({{"quests", Value::record({{"rwrd_box_1", 1}})}}));
             AdventuresWindow::of(Game::getUser()->getAdventures()->getById(1));
             at.window<OfferChestPrizeWindow>();
             at.tap("prize");
             at.wait(3);
             // Asks for the top window anew, so the goods come from whatever the tap has brought
             // up.
             return Deal{.goods = Customer::itemsIn(at.topWindow()->getContent())};
         }},
        // The last one, since others change the quest.
        {"what a quest looks for",
         "itembuy",
         {{GEMS, 50}, {SYRUP, 0}},
         [](Customer& at) {
             setQuest(at, 12, "3:1:4");
             const Ref<UserQuest> quest(Game::getUser()->getQuests()->getActiveQuestById(12));
             Game::getQuestsController()->showQuestsWindow(*quest);
             at.window<QuestsWindow2>();
             at.wait(3);
             const auto& row = Customer::rowOf(*quest->getTasks()[SYRUP_TASK]);
             // The row's first child must be a Clip; the cast to a reference throws std::bad_cast
             // otherwise.
             at.tap(dynamic_cast<const Clip&>(*row.getChildAt(0)).need("ellipse.btn_plus"));
             Clip& window = at.window<BuyItemsWindow>();
             // Members are initialized in their order, so the count is read before buyIn() presses
             // anything.
             return Deal{.goods = {{SYRUP, Customer::countOn(window)}}, .price = at.buyIn(window)};
         },
         [] {
             // The quest is looked up again, and if it is no longer active the answer is false
             // instead of a null access.
             const UserQuest* quest = Game::getUser()->getQuests()->getActiveQuestById(12);
             return quest && quest->getTasks()[SYRUP_TASK]->isFinished();
         }},
    };
}

}
