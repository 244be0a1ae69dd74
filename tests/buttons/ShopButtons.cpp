/*
 * Builds the table of buttons for the shop, the energy window, the charms, an offer of boosts and
 * the bag. Small helpers open a window through its controller and return the card of one item,
 * from which a row reads what is promised and then buys, taps or watches an advert. The cards are
 * references into the open window, so a row has to finish with one before it opens another. Where
 * the effect is no item, such as a charm at work, a closing function looks at the user's state.
 */
#include "controllers/AddEnergyController.h"
#include "controllers/BuffsController.h"
#include "controllers/InventoryController.h"
#include "controllers/ShopController.h"
#include "global/controllers/MainController.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/windows/BoostAddWindowOffer2.h"
#include "gui/windows/buffs/BuffsWindow.h"
#include "gui/windows/energy/EnergyAddWindow.h"
#include "gui/windows/inventory/InventoryItemClip.h"
#include "gui/windows/inventory/InventoryWindow.h"
#include "gui/windows/shop/ShopWindow.h"
#include "localization/Localization.h"
#include "staticData/items/Item.h"
#include "staticData/shop/InventoryBookmarks.h"
#include "staticData/shop/ShopItem.h"
#include "tests/buttons/Parts.h"
#include "tests/buttons/Tables.h"
#include "userData/buffs/UserBuffs.h"
#include "userData/monsters/UserMonster.h"
#include "userData/monsters/UserMonsters.h"

namespace quenbrook {

namespace {

// Ids of items: Customer::item() turns them into the item, and Bags use them as keys.
constexpr int ROW = 102;
constexpr int SWAPPER = 105;
constexpr int CRUMB = 141;
constexpr int MUG = 142;
constexpr int LARGER_MUG = 146;
constexpr int TREE = 151;
constexpr int BOMB_CHARM = 153;
constexpr int MOVES_CHARM = 156;
constexpr int PRESENT_BOX = 182;
constexpr int SCROLL = 191;

// Buffs are found by type, so the id is compared as well: another charm of the same type at work
// does not count, nor does none at all.
bool isAtWork(int charm)
{
    const UserBuff* buff = Game::getUser()->getBuffs()->getBuffByType(Customer::item(charm).getType());
    return buff && buff->getItem()->getId() == charm;
}

// The card is found by the item's price for one, so the item must have such a price and be sold
// under this bookmark. The count is kept before buying, since a card may give several pieces for
// its price.
Deal buyInShop(Customer& at, int bookmark, int item)
{
    Game::getShopController()->showWindow(bookmark);
    at.window<ShopWindow>();
    const auto& card = at.rowOf(*Customer::item(item).getPriceForOne());
    const int count = Customer::countOn(card);
    return {.goods = {{item, count}}, .price = at.buyIn(card)};
}

const DisplayObjectContainer& energyCard(Customer& at, int item)
{
    Game::getAddEnergyController()->showWindow();
    at.window<EnergyAddWindow>();
    return at.cardOf(Customer::item(item));
}

// The amount stands in the card's description, so it is what the player is told, not what the
// static data hold.
Bag energyOn(const DisplayObjectContainer& card)
{
    return {{ENERGY, Customer::numberIn(Customer::textIn(card, "desc"))}};
}

// The window is opened for the type of the charm, and the charm is then one row among those it
// shows.
const DisplayObjectContainer& charmCard(Customer& at, int charm)
{
    Game::getBuffsController()->showWindow(Customer::item(charm).getType());
    at.window<BuffsWindow>();
    return at.rowOf(Customer::item(charm));
}

size_t visitors()
{
    return Game::getUser()->getMonsters()->getAllByAreaId(1).size();
}

// Leaves the bag open at the bookmark where the item was found, as the card returned is a part of
// it. An item under none of the bookmarks ends in an exception.
const DisplayObjectContainer& bagCard(Customer& at, int item)
{
    Game::getInventoryController()->showWindow();
    Clip& window = at.window<InventoryWindow>();
    for (const Ref<InventoryBookmark>& bookmark :
         Game::getStaticData()->getInventoryBookmarks()->getAllToShow()) {
        // Only shown clips can be found, so each bookmark is opened and given time before the
        // search.
        at.touch(Fingers::middleOf(Customer::rowOf(*bookmark)));
        at.wait(1);
        // A clip may have no data; it is passed over before its item is asked for.
        const auto* card = findPart<InventoryItemClip>(window, [item](const InventoryItemClip& clip) {
            return clip.data<ItemCount>() && clip.data<ItemCount>()->getItem()->getId() == item;
        });
        if (card)
            return *card;
    }
    throw std::runtime_error("the bag lacks it");
}

}

std::vector<Button> shopButtons()
{
    return {
        {"a boost in the shop", "itembuy", {{GEMS, 50}}, [](Customer& at) { return buyInShop(at, 1, ROW); }},
        {"energy for gems",
         "itembuyuse",
         {{GEMS, 50}, {MUG, 0}},
         [](Customer& at) {
             const auto& card = energyCard(at, MUG);
             // The goods are read first, as members are initialized in their order, and the
             // purchase follows.
             return Deal{.goods = energyOn(card), .price = at.buyIn(card)};
         }},
        {"energy from the bag",
         "itemuse",
         {{MUG, 2}},
         [](Customer& at) {
             const auto& card = energyCard(at, MUG);
             at.tap(Customer::buttonIn(card));
             // With mugs in the bag the button uses one instead of selling it, so the price is 1
             // of the 2 held. The card is read after the tap and must still be there.
             return Deal{.goods = energyOn(card), .price = {{MUG, 1}}};
         }},
        {"energy for an advert",
         "adfinished",
         {{CRUMB, 0}},
         [](Customer& at) {
             const auto& card = energyCard(at, CRUMB);
             // A copy taken before the advert, so nothing depends on the card once it has run.
             const Bag goods = energyOn(card);
             at.watchAdvert(Customer::pictureButtonIn(card));
             return Deal{.goods = goods};
         }},
        {"more room for energy",
         "itembuyuse",
         {{GEMS, 50}, {LARGER_MUG, 0}},
         [](Customer& at) { return Deal{.price = at.buyIn(energyCard(at, LARGER_MUG))}; },
         [] { return Game::getUser()->getEnergyMax() == 35; }},
        {"a charm for coins, beside the energy",
         "itembuyuse",
         {{COINS, 5000}},
         [](Customer& at) {
             Game::getAddEnergyController()->showWindow();
             Clip& window = at.window<EnergyAddWindow>();
             at.tap($("tab_talismans"));
             // The whole window is searched for the price here, and no card names the charm. That
             // it was the right one shows in the check for TREE.
             return Deal{.price = at.buyIn(window)};
         },
         [] { return isAtWork(TREE); }},
        {"a charm for gems",
         "itembuyuse",
         {{GEMS, 50}},
         [](Customer& at) { return Deal{.price = at.buyIn(charmCard(at, BOMB_CHARM))}; },
         [] { return isAtWork(BOMB_CHARM); }},
        {"a charm from the bag",
         "itemuse",
         {{MOVES_CHARM, 1}},
         [](Customer& at) {
             at.tap(Customer::buttonIn(charmCard(at, MOVES_CHARM)));
             // The charm itself is the price: the one in the bag is used up and goes to work.
             return Deal{.price = {{MOVES_CHARM, 1}}};
         },
         [] { return isAtWork(MOVES_CHARM); }},
        {"several boosts at once",
         "shopbuy",
         {{GEMS, 100}, {SWAPPER, 0}},
         [](Customer& at) {
             Game::getMainController()->showBoostAddWindowOffer(Customer::item(SWAPPER), {});
             // The first of the offers; its count says how many boosts the price buys.
             const auto& card = at.window<BoostAddWindowOffer2>().need<Clip>("items.item_0");
             at.wait(4);
             return Deal{.goods = {{SWAPPER, Customer::countOn(card)}}, .price = at.buyIn(card)};
         }},
        {"a box of presents in the bag",
         "itemuse",
         {{PRESENT_BOX, 1}},
         [](Customer& at) {
             at.tap(Customer::buttonIn(bagCard(at, PRESENT_BOX)));
             // They come out once nothing covers the map.
             at.waitUntil([&at] { return at.closeWindow(), !at.topWindow(); }, 10);
             // The card does not tell what is in the box, so the goods are taken from what flies
             // over the map.
             return Deal{.goods = at.flying(), .price = {{PRESENT_BOX, 1}}};
         }},
        {"a scroll that calls a dipling",
         "itemuse",
         {{SCROLL, 1}},
         [](Customer& at) {
             // He has met the first pack, and others may be there.
             at.become(Value::record({{"mnstr", "1"}}));
             // Taken after the record is changed and before the tap, so only newcomers count: with
             // 1 there already, 2 are needed.
             const size_t before = visitors();
             at.tap(Customer::buttonIn(bagCard(at, SCROLL)));
             // Checked here and not in a closing function, because that captures nothing and could
             // not know the number from before.
             if (!at.waitUntil([before] { return visitors() > before; }, 10))
                 throw std::runtime_error("nobody comes");
             return Deal{.price = {{SCROLL, 1}}};
         }},
    };
}

}
