/*
 * Shows the way to a map: the items needed to open it, those needed afterwards, the progress by
 * quests, the prize and two buttons that lead on. onMade lets OfferWindow fill the common parts
 * and then calls one draw method for each area. Item slots, whichever list they come from, go
 * through drawItem, which picks the frame, the count and the click. The map button and the slots
 * share toCollectionOf, which opens the collection that yields an item.
 */
#include "gui/windows/offers/gameOffers/GameOfferWindow.h"

#include "controllers/CollectionsController.h"
#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/controllers/MainController.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/hint/Hint.h"
#include "gui/quests/QuestsController.h"
#include "localization/Localization.h"
#include "staticData/gameOffers/GameOffer.h"
#include "staticData/items/Item.h"
#include "staticData/maps/Map.h"
#include "staticData/quests/QuestGroup.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/maps/UserMap.h"
#include "userData/offers/UserGameOffer.h"
#include "userData/quests/UserQuests.h"

#include <algorithm>

namespace quenbrook {

namespace {

// In the content's units.
constexpr double ROW_STEP = 155;
constexpr double ROW_SCALE = 0.9;
constexpr double MAP_BUTTON_WIDTH = 260;
constexpr double MAP_BUTTON_SCALE = 1.25;

// Its frame tells what an item is for.
std::string frameOf(const GameOffer& offer, const Item& item)
{
    // The order of the tests matters, since an item may pass more than one: the key of the map is
    // pink even if it is also a needed item. Green is left for items that pass none of them.
    if (offer.isOpenMapItem(item))
        return "pink";
    if (offer.isAfterOpenItem(item))
        return "orange";
    return offer.isNeedItem(item) ? "blue" : "green";
}

}

void GameOfferWindow::of(UserGameOffer& offer, bool inQueue)
{
    make<GameOfferWindow>(offer)->show(inQueue, 0.7);
}

GameOfferWindow::GameOfferWindow(UserGameOffer& offer)
    : OfferWindow("game_offer_content", offer, 0.53), gameOffer(&offer)
{
}

GameOfferWindow::~GameOfferWindow() = default;

void GameOfferWindow::onMade()
{
    // Has to come first, because it writes "desc" and drawTexts then replaces that text.
    OfferWindow::onMade();
    // Keeps the frame from taking the touches meant for what it covers.
    part("frame")->setTouchable(false);
    drawTexts();
    drawNeedItems();
    drawAfterOpenItems();
    drawMapButton();
    part<Clip>("map_img")->addChild(gameOffer->getUserMap().getMap()->getMapMovie(0.82));
    part<Clip>("offer_img")->addChild(gameOffer->getImage());
    drawPercent(gameOffer->getProgressByQuests());
    drawPrize();
    drawQuestButton();
}

void GameOfferWindow::drawTexts()
{
    // Overrides the description that the base class put into the same field.
    setText("desc", gameOffer->getDescription3());
    setText("map_desc", gameOffer->getDescription());
    setText("desc1", gameOffer->getDescription2());
    setText("map_name", gameOffer->getUserMap().getName());
}

// Items

void GameOfferWindow::drawNeedItems()
{
    const GameOffer& offer = gameOffer->getGameOffer();
    // A local list, so that adding and reordering below leave the offer's own data alone.
    ItemCounts items = offer.getNeedItems();
    std::ranges::copy(offer.getOtherNeedItems(), std::back_inserter(items));
    // The key of the place comes last.
    std::ranges::stable_partition(
        items, [&](const auto& needed) { return !offer.isOpenMapItem(*needed->getItem()); });
    for (int i = 0; i < MAX_NEED_ITEMS; ++i) {
        Clip& slot = getContent().need<Clip>("item_" + std::to_string(i));
        // With four items, "item_4" and "item_5" are hidden. Items beyond MAX_NEED_ITEMS have no
        // slot and are not drawn.
        slot.setVisible(i < static_cast<int>(items.size()));
        // Guards the index as well: a visible slot is one that has an item.
        if (slot.visible())
            drawItem(slot, *items[i]);
    }
}

void GameOfferWindow::drawAfterOpenItems()
{
    Ref<Clip> row = part<Clip>("after_open");
    // Left edge of the next slot, counted from the row's origin.
    double x = 0;
    for (const Ref<ItemCount>& needed : gameOffer->getGameOffer().getAfterOpenItems()) {
        Ref<Clip> slot = row->addChild($clip("game_offer_item"));
        drawItem(*slot, *needed);
        slot->setScale(ROW_SCALE);
        // exchange gives back the old x and stores the next one, so the slots stand at 0, 155, 310
        // and so on.
        slot->setX(std::exchange(x, x + ROW_STEP));
    }
    // The row is as wide as its slots, so it can be centred around its first position just now,
    // after the loop. The shift adds to the current x, so a second run would move the row again.
    row->setX(row->x() - row->width() / 2);
}

void GameOfferWindow::drawItem(Clip& slot, const ItemCount& needed)
{
    // Refers to the Item itself and not to the caller's list of counts, which is gone by the time
    // of a click. The item has to outlive the slot.
    const Item& item = *needed.getItem();
    const std::string kept = frameOf(gameOffer->getGameOffer(), item);
    // kept is a std::string, so this compares the text and not the pointers. Exactly one of the
    // four frames stays visible.
    for (const char* frame : {"green", "blue", "orange", "pink"})
        slot.need(frame).setVisible(frame == kept);
    slot.need<Clip>("icon").addChild(item.getIcon());
    // What the player has against what is needed, such as "2/5"; the first number is not cut at
    // the second.
    slot.need<ClipText>("count").setShrinkingText(std::to_string(gameOffer->getCurrentItemCount(item)) + "/" +
                                                  std::to_string(needed.getCount()));
    // Items that no collection yields get a hint but no click.
    if (item.getResultOfCollection())
        slot.setOnClickCallback(Callback(this, [this, &item] {
            // This window closes before the collection's window is asked for.
            hide();
            toCollectionOf(item);
        }));
    Hint::headerTextHint(&slot, item.getName(), item.getDescription());
}

void GameOfferWindow::toCollectionOf(const Item& item)
{
    // Checked again here because the map button calls this for the key without looking whether a
    // collection yields it.
    if (Collection* collection = item.getResultOfCollection())
        Game::getCollectionsController()->showWindow(collection);
}

void GameOfferWindow::drawPrize()
{
    const Item* prize = gameOffer->getGameOffer().getPrizeItem();
    // An offer may have no prize, and then the holder stays as it is.
    if (!prize)
        return;
    Ref<Clip> icon = part<Clip>("prize_icon")->addChild(prize->getIcon(2));
    Hint::textHint(icon.get(), prize->getName());
}

// Ways on

void GameOfferWindow::drawMapButton()
{
    // Read once while drawing: it decides the lock, the label and the action together, and they do
    // not change while the window is open.
    const bool isOpen = gameOffer->canGoToMap();
    part("lock")->setVisible(!isOpen);
    auto play = [this] {
        // The window stays until the map begins to show, and is hidden by that callback, not by
        // the click itself.
        Game::getMainController()->toMap(gameOffer->getUserMap(), nullptr, nullptr,
                                         {.onStartShow = Callback(this, [this] { hide(); })});
    };
    auto assemble = [this] {
        // An offer without a key leaves the button without effect.
        if (const Item* key = gameOffer->getGameOffer().getOpenMapItem())
            toCollectionOf(*key);
    };
    Ref<CommonButton> button =
        isOpen ? CommonButton::text($("play"), "btn_green", Callback(this, play))
               : CommonButton::text($("chargeCollection"), "btn_green", Callback(this, assemble));
    // The width comes before alignContentByWidth, which lays the label out within it.
    button->setWidth(MAP_BUTTON_WIDTH);
    button->alignContentByWidth();
    button->setScale(MAP_BUTTON_SCALE);
    part<Clip>("btn_map")->addChild(button);
}

void GameOfferWindow::drawQuestButton()
{
    const QuestGroup* group = gameOffer->getGameOffer().getQuestGroup();
    std::vector<Ref<UserQuest>> quests;
    // Without a group the list stays empty, which hides the button below just like a group with no
    // quests.
    if (group)
        quests = Game::getUser()->getQuests()->getQuestsByGroup(group->getId());
    part("btn_bottom")->setVisible(!quests.empty());
    // front() below needs at least one quest.
    if (quests.empty())
        return;
    // The quest is captured by its own reference, since the list is local and ends with this
    // method.
    auto toQuest = [this, quest = quests.front()] {
        hide();
        Game::getQuestsController()->showQuestsWindow(*quest);
    };
    // Takes the place of the "btn_bottom" clip in the content, so the visibility of that clip has
    // to be settled before.
    CommonButton::text($("to_offer_tasks"), "btn_green", Callback(this, toQuest))
        ->replaceClip(getContent(), "btn_bottom");
}

}
