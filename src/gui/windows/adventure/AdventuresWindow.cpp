/*
 * Builds the window that shows one of the player's adventures at a time. The static entry either
 * passes a waiting prize on or makes the window. Once made, the window fills a paged strip of
 * adventures and a paged strip of needed items, then selects one. Selection is the hub: arrows,
 * cell taps and the end of a swipe lead to select, which stores the current adventure and its
 * index together, turns the strip, moves the selector and redraws the details. The buttons go on
 * to the prize, the quest's tasks or the place of play.
 */
#include "gui/windows/adventure/AdventuresWindow.h"

#include "controllers/CollectionsController.h"
#include "core/Game.h"
#include "global/logs/Log.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/ListPages.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/hint/Hint.h"
#include "gui/quests/QuestsController.h"
#include "gui/windows/adventure/AdventureClips.h"
#include "gui/windows/adventure/AdventurePlay.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "otherutils/Utils.h"
#include "platform/controls/TextureCache.h"
#include "platform/display/Filter.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Tween.h"
#include "staticData/items/Item.h"
#include "staticData/maps/Map.h"
#include "staticData/monsters/Monster.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/offers/UserOfferAdventure.h"
#include "userData/offers/UserOffers.h"
#include "userData/quests/UserAdventures.h"
#include "userData/quests/UserQuest.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Each strip is sized to exactly this many cells, so that one page holds whole cells, and select
// can divide an index by it to get a page.
constexpr int ADVENTURES_ON_PAGE = 5;
constexpr int ITEMS_ON_PAGE = 4;
constexpr double FADE_TIME = 0.3;

// Kept at file level rather than in the window, so that one cache serves each opening within a
// run.
const PerRun<Ref<TextureCache>> backCache([] { return make<TextureCache>(1); });

// By pages, and not beyond its ends.
Ref<List> makeStrip(double width, double height, List::RendererFactory factory)
{
    auto strip = make<List>(Layout::row(), std::move(factory));
    strip->setSize(width, height);
    strip->setVerticalScrolling(ScrollPolicy::Off);
    strip->setHorizontalScrolling(ScrollPolicy::On);
    strip->setSnapToPages(true);
    strip->setElasticEdges(false);
    return strip;
}

}

// The checks run in order: nothing to show ends it, then an adventure with a prize to take goes
// first, even if the caller asked for another by `toSelect`. The window is made only after both.
void AdventuresWindow::of(UserAdventure* toSelect)
{
    const UserAdventures& adventures = *Game::getUser()->getAdventures();
    const UserAdventures::List shown = adventures.getAllToShow();
    log("adventures.length = " + std::to_string(shown.size()));
    if (shown.empty())
        return;
    if (UserAdventure* finished = adventures.takePrizeAdventure())
        return finished->getReward();
    make<AdventuresWindow>(shown, toSelect)->show(true, 0.7);
}

// `toSelect` may be null; curAdventure then stays empty until onMade chooses. The list must hold
// at least one adventure, because onMade selects index 0 when it finds nothing better.
AdventuresWindow::AdventuresWindow(std::vector<Ref<UserAdventure>> adventures, UserAdventure* toSelect)
    : CommonWindow($clip("adventures_content"),
                   {.params = {.marginLeft = -50, .marginTop = -20, .contentScale = 0.5}}),
      adventures(std::move(adventures)),
      curAdventure(toSelect)
{
}

AdventuresWindow::~AdventuresWindow() = default;

// Both strips must be added before the select at the end, which scrolls the first and fills the
// second.
void AdventuresWindow::onMade()
{
    CommonWindow::onMade();
    part<Clip>("back")->addChild(ClipLoader::of("img/adventure_wndX2.png", 2, {.textureCache = *backCache}));
    TextFormat format = description->format();
    format.verticalAlign = VerticalAlign::Top;
    description->setFormat(format);
    part<ClipText>("ribbon.txt_completed")->setShrinkingText($("completed"));
    // This part stays hidden for good, but it must not be removed: setButton takes its position,
    // width and depth for the real button.
    part("btn_start")->setVisible(false);
    tasksButton =
        CommonButton::text($("to_offer_tasks"), "btn_green", Callback(this, &AdventuresWindow::toTasks));
    tasksButton->replaceClip(getContent(), "btn_to_tasks");
    addTopStrip();
    addItemStrip();

    // The caller's wish comes first, then firstChoice. If that gives null, or an adventure that is
    // not in the list, the first cell is taken; indexOf runs only after the check, so its result
    // is a valid index.
    const Ref<UserAdventure> chosen = curAdventure ? curAdventure : Ref(firstChoice());
    select(Utils::contains(adventures, chosen) ? indexOf(*chosen) : 0);
}

void AdventuresWindow::addTopStrip()
{
    topStrip = makeStrip(ADVENTURES_ON_PAGE * AdventureItemClip::WIDTH, AdventureItemClip::HEIGHT,
                         [this] { return make<AdventureItemClip>(*this); });
    topStrip->setData(adventures);
    // A swipe moves the strip without changing the selection, so the two are brought together
    // again once the strip rests.
    topStrip->addEventListener(ScrollContainer::SCROLL_COMPLETE,
                               Callback(this, &AdventuresWindow::onTopStripRest));
    part<Clip>("top.scroll")->addChild(topStrip);
    // Both arrows clamp the index as well as being greyed at the ends: with 7 adventures, a step
    // right from index 6 gives min(6, 7) = 6.
    leftButton->setOnClickCallback(Callback(this, [this] { select(std::max(0, currentIndex - 1)); }));
    rightButton->setOnClickCallback(
        Callback(this, [this] { select(std::min<int>(adventures.size() - 1, currentIndex + 1)); }));
}

void AdventuresWindow::addItemStrip()
{
    itemStrip = makeStrip(ITEMS_ON_PAGE * AdventureNeedItemClip::SIZE, AdventureNeedItemClip::SIZE,
                          [this] { return make<AdventureNeedItemClip>(*this); });
    // Listens to the scrolling itself, not only to its end, so the arrows follow the page while
    // the strip moves.
    itemStrip->addEventListener(ScrollContainer::SCROLL, Callback(this, &AdventuresWindow::updateItemArrows));
    part<Clip>("bottom.scroll")->addChild(itemStrip);
    itemsLeft->setOnClickCallback(Callback(this, [this] { turnItems(-1); }));
    itemsRight->setOnClickCallback(Callback(this, [this] { turnItems(1); }));
}

// An adventure on offer goes before the active ones. Null when there is neither, which onMade
// turns into index 0.
UserAdventure* AdventuresWindow::firstChoice() const
{
    const UserData& user = *Game::getUser();
    if (auto* offer = dynamic_cast<UserOfferAdventure*>(
            user.getOffers()->getByType(UserOfferType::USER_OFFER_ADVENTURE)))
        return &offer->getUserAdventure();
    const UserAdventures::List active = user.getAdventures()->getActiveAdventures();
    return active.empty() ? nullptr : active.front().get();
}

// Choosing one

void AdventuresWindow::onAdventureClick(UserAdventure& adventure)
{
    // A tap during a swipe is dropped, since selecting could turn the page under the player's
    // finger.
    if (!topStrip->isScrolling())
        select(indexOf(adventure));
}

int AdventuresWindow::indexOf(const UserAdventure& adventure) const
{
    // For an adventure that is not in the list this gives the list's size, which is no valid
    // index, so callers must pass only adventures from it.
    return static_cast<int>(std::ranges::find(adventures, Ref(&adventure)) - adventures.begin());
}

// The one place that changes the selection. curAdventure and currentIndex must change together and
// first, because the methods called below read them.
void AdventuresWindow::select(int index)
{
    curAdventure = adventures[index];
    currentIndex = index;
    // Index 7 lies on page 7 / 5 = 1. The page turns before placeSelector, which counts cells from
    // the first one in view. When onTopStripRest selects that first cell, the indexes match and no
    // new scroll begins.
    if (index != getFirstIndexOnList(*topStrip, ADVENTURES_ON_PAGE))
        topStrip->scrollToPage(index / ADVENTURES_ON_PAGE, 0, 0);
    placeSelector();
    updateByOffer();
    leftButton->setEnabled(index > 0, Locked::GREY);
    rightButton->setEnabled(index + 1 < int(adventures.size()), Locked::GREY);
}

// Keeps the selection if it is still in view, else takes the first cell of the new page. With
// first = 5, a selection of 7 stays, while 3 is replaced by 5.
void AdventuresWindow::onTopStripRest()
{
    const int first = getFirstIndexOnList(*topStrip, ADVENTURES_ON_PAGE);
    if (currentIndex < first || currentIndex >= first + ADVENTURES_ON_PAGE)
        select(first);
    else
        placeSelector();
}

void AdventuresWindow::placeSelector()
{
    // The cell is counted from the left edge of the view: index 7 with first 5 gives cell 2, so
    // the selector goes to two cell widths plus the margin that centres it.
    const int cell = currentIndex - getFirstIndexOnList(*topStrip, ADVENTURES_ON_PAGE);
    const double margin = (AdventureItemClip::WIDTH - selector->width()) / 2;
    // Ends an earlier slide, so that two tweens don't pull at the same x.
    slide.stop();
    slide = tween(selector, 0.3).x(cell * AdventureItemClip::WIDTH + margin).ease(strongOut).start();
}

// What the chosen one shows

void AdventuresWindow::updateByOffer()
{
    const bool isDone = curAdventure->isDone();
    part<ClipText>("title")->setShrinkingText(curAdventure->getName());
    description->setShrinkingText(curAdventure->getDescription());
    // The description and the ribbon exclude each other: a finished adventure shows the ribbon
    // alone.
    description->setVisible(!isDone);
    part("ribbon")->setVisible(isDone);
    showMap();
    showItems();
    Ref<Clip> monster = part<Clip>("monster_anim");
    SpriteUtils::removeAllChilds(monster.get());
    monster->addChild(curAdventure->getMonster()->getIcon(2));
    showPrize();
    showButtons();
}

// Crossfades: the old picture stays in the holder until it has faded, while the new one appears
// over it.
void AdventuresWindow::showMap()
{
    // The fade-in may still be running on the picture that is about to fade out; left alone, it
    // would work against the new tween.
    mapFade.stop();
    // The exchange empties mapPicture at once, so an adventure without a map leaves no pointer to
    // the picture on its way out.
    if (Ref<Clip> old = std::exchange(mapPicture, nullptr))
        tween(old, FADE_TIME)
            .alpha(0)
            .onComplete(Callback(old.get(), [old = old.get()] { old->removeFromParent(true); }))
            .start();
    const Map* map = curAdventure->getMap();
    if (!map)
        return;
    mapPicture = mapHolder->addChild(map->getMapMovie(1.5));
    mapPicture->setFilter(curAdventure->canGoToMap() ? nullptr : ButtonClipOver::LOCK_FILTER());
    mapFade = tween(mapPicture, FADE_TIME).alpha(0, 1).start();
}

// While the map is closed, the strip lists what opens it; afterwards, what the reward needs.
void AdventuresWindow::showItems()
{
    const bool isOpen = curAdventure->canGoToMap();
    ItemCounts items = isOpen ? curAdventure->getNeedItemsForReward() : curAdventure->getNeedItemsForOpen();
    // The item that opens the map has its own slot below, so it is taken out of the strip.
    std::erase_if(items,
                  [this](const auto& entry) { return curAdventure->isOpenMapItem(*entry->getItem()); });
    // Items that no monster gives come first, and each group keeps its order: A (monster), B, C
    // (monster), D becomes B, D, A, C.
    std::ranges::stable_partition(
        items, [](const auto& entry) { return !entry->getItem()->getMonsterWhereCanGet(); });
    itemStrip->setData(items);
    updateItemArrows();

    Ref<Clip> keySlot = part<Clip>("bottom.key");
    Item* key = curAdventure->getOpenMapItem();
    keySlot->setVisible(key != nullptr);
    // Here the filter flag is isOpen: once the map is open the key has done its work, so its slot
    // is dimmed and takes no touches.
    if (key)
        drawNeedItem(*keySlot, *make<ItemCount>(Ref(key), 1), isOpen);
}

// Fills any slot with the expected parts: the key's slot here, and the strip's cells. Slots are
// reused, so each property is set in both directions, such as clearing the filter when none is
// needed.
void AdventuresWindow::drawNeedItem(Clip& slot, const ItemCount& itemCount, bool needFilter)
{
    const Item& item = *itemCount.getItem();
    const char* plate = "blue";
    if (curAdventure->isOpenMapItem(item))
        plate = "pink";
    else if (item.getMonsterWhereCanGet())
        plate = "green";
    // One plate stays visible. Pink wins over green, so a key that a monster gives is still pink;
    // orange is hidden in all cases.
    for (const char* name : {"pink", "orange", "green", "blue"})
        slot.need(name).setVisible(std::string_view(name) == plate);

    auto& icon = slot.need<Clip>("icon");
    SpriteUtils::removeAllChilds(&icon);
    icon.addChild(item.getIcon(0.9));
    auto& count = slot.need<ClipText>("count");
    // What the player has against what is needed, such as "2/5"; for the key it is hidden below.
    count.setShrinkingText(std::to_string(curAdventure->getCurrentItemCount(itemCount)) + "/" +
                           std::to_string(itemCount.getCount()));
    count.setVisible(!curAdventure->isOpenMapItem(item));
    slot.setOnClickCallback(Callback(this, [this, item = Ref(&item)] { onNeedItemClick(*item); }));
    Hint::headerTextHint(&slot, item.getName(), item.getDescription());
    slot.setFilter(needFilter ? ButtonClipOver::LOCK_FILTER() : nullptr);
    slot.setTouchable(!needFilter);
}

void AdventuresWindow::onNeedItemClick(const Item& item)
{
    // Only an item that a collection yields leads anywhere; a tap on another, or during a scroll,
    // does nothing.
    Collection* collection = item.getResultOfCollection();
    if (itemStrip->isScrolling() || !collection)
        return;
    hide();
    Game::getCollectionsController()->showWindow(collection);
}

void AdventuresWindow::showPrize()
{
    SpriteUtils::removeAllChilds(prizeHolder.get());
    // Removed before the early return, or an adventure without a prize would keep the hint of the
    // one shown before.
    Hint::remove(*prizeHolder);
    const Item* prize = curAdventure->getPrizeItem();
    if (!prize)
        return;
    prizeHolder->addChild(prize->getIcon(2));
    Hint::textHint(prizeHolder.get(), prize->getName());
}

// Its items by pages

void AdventuresWindow::turnItems(int pages)
{
    // The target page is not clamped here; updateItemArrows greys the arrow at either end to keep
    // it in range.
    if (!topStrip->isScrolling() && !itemStrip->isScrolling())
        itemStrip->scrollToPage(itemStrip->horizontalPageIndex() + pages, 0, 0.2);
}

void AdventuresWindow::updateItemArrows()
{
    const int page = itemStrip->horizontalPageIndex();
    itemsLeft->setEnabled(page > 0, Locked::GREY);
    // With 3 pages, the right arrow works on pages 0 and 1, and on page 2 the test 3 < 3 greys it.
    itemsRight->setEnabled(page + 1 < itemStrip->horizontalPageCount(), Locked::GREY);
}

// The ways on

void AdventuresWindow::showButtons()
{
    const bool isDone = curAdventure->isDone();
    const bool isPrizeWaiting = curAdventure->isPrizeWaiting();
    const bool isRunning = curAdventure->isRunning();
    tasksButton->setVisible(isRunning && !isPrizeWaiting && !isDone);
    // The order of the cases matters: done goes before a waiting prize, and that before not
    // running, so a prize can be taken even when the adventure no longer runs.
    if (isDone)
        setButton("completed");
    else if (isPrizeWaiting)
        setButton("quest_finish", Callback(this, [this] {
                      hide();
                      curAdventure->getReward();
                  }));
    else if (!isRunning)
        setButton("not_available");
    else
        setButton(AdventurePlay(*curAdventure).getReadyCollection() ? "chargeCollection" : "play",
                  Callback(this, &AdventuresWindow::play));
}

// Replaces the main button. Without an action it is locked and serves as a mere label, as for
// "completed".
void AdventuresWindow::setButton(const std::string& text, Callback<> onClick)
{
    constexpr double scale = 1.2;
    const Ref<DisplayObject> place = part("btn_start");
    SpriteUtils::removeFromParent(button.get());
    button = CommonButton::text($(text), "btn_green", Callback([onClick] { onClick(); }));
    getContent().addChildAt(button, getContent().getChildIndex(place.get()));
    // The width is divided by the scale applied below: a place 240 wide gives 200, which scaled by
    // 1.2 fills 240 again.
    button->setWidth(place->width() / scale);
    button->alignContentByWidth();
    button->setScale(scale);
    button->moveTo({place->x(), place->y()});
    if (!onClick)
        button->lock(Locked::GREY);
}

void AdventuresWindow::toTasks()
{
    Ref<UserQuest> userQuest(curAdventure->getUserQuest());
    if (!userQuest)
        return;
    QuestsController& quests = *Game::getQuestsController();
    // The tasks open only after the activation has finished. The callback holds its own Ref to the
    // quest, so it shows this one whatever is selected by then.
    quests.activateQuest(*userQuest).then(Callback(this, [this, &quests, userQuest] {
        hide();
        quests.showQuestsWindow(*userQuest);
    }));
}

void AdventuresWindow::play()
{
    UserQuest* userQuest = curAdventure->getUserQuest();
    if (!userQuest)
        return hide();
    // AdventurePlay starts after the activation and receives the closing of this window as a
    // callback, so it decides when to close it. curAdventure is read at that time, not at the tap.
    Game::getQuestsController()->activateQuest(*userQuest).then(Callback(this, [this] {
        AdventurePlay(*curAdventure, Callback(this, [this] { hide(); })).start();
    }));
}

}
