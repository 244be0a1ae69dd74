/*
 * Shows one kind of charm at a time: bookmarks choose the kind, a paged list offers its cards, and
 * a panel shows the charm at work with its remaining time. currentBookmark is the shared state;
 * selectBookmark sets it, then rebuilds the list and the panel from it. A card's tap comes back
 * through onPick, which leaves the buying to BuffsController. Events from Game refresh the panel
 * and the money, and the timer drives the countdown.
 */
#include "gui/windows/buffs/BuffsWindow.h"

#include "controllers/BuffsController.h"
#include "core/Game.h"
#include "global/GameTimer.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/buffs/BuffItemClip.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "otherutils/TextFormating.h"
#include "platform/controls/List.h"
#include "platform/display/Filter.h"
#include "platform/runtime/Timer.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"

#include <algorithm>

namespace quenbrook {

namespace {

// In the content's units.
constexpr double LIST_WIDTH = 3 * BuffItemClip::WIDTH;
// LIGHT goes with the INK outline for a charm at work, DARK with the PAPER outline for the default
// text.
constexpr int LIGHT = 0xAFEBFF;
constexpr int DARK = 0x3E5F76;
constexpr int PAPER = 0xFFF3DE;
constexpr int INK = 0x0A3A4E;

}

Ref<BuffsWindow> BuffsWindow::of(const std::string& type)
{
    auto window = make<BuffsWindow>(type);
    window->show();
    return window;
}

BuffsWindow::BuffsWindow(std::string type)
    : CommonWindow($clip("buffs_content_window"), {.params = {.contentScale = 0.57}}), type(std::move(type))
{
}

BuffsWindow::~BuffsWindow() = default;

void BuffsWindow::onMade()
{
    part<ClipText>("title")->setShrinkingText($("buffs_title"));
    money->need<ClipText>("you_have").setShrinkingText($("you_have"));
    leftArrow->setOnClickCallback(Callback(this, [this] { turnPage(-1); }));
    rightArrow->setOnClickCallback(Callback(this, [this] { turnPage(1); }));
    // The bookmarks must be drawn before one is selected, since selectBookmark runs through the
    // bookmarks vector.
    drawBookmarks();
    // type is a std::string, so this compares text, not pointers. An unknown type opens bookmark
    // 0.
    const auto found = std::ranges::find(BOOKMARKS, type);
    selectBookmark(found == BOOKMARKS.end() ? 0 : static_cast<int>(found - BOOKMARKS.begin()));
    updateMoney();
    CommonWindow::onMade();

    auto listen = [this](EventDispatcher* source, const char* event, void (BuffsWindow::*handler)()) {
        EventController::addEventListener(source, event, Callback(this, handler));
    };
    listen(Game::getInstance(), UserDataEvent::UPDATE_BUFFS, &BuffsWindow::updateCurrentBuff);
    listen(Game::getInstance(), UserDataEvent::UPDATED, &BuffsWindow::updateMoney);
    listen(GameTimer::getTimer(), Timer::TIMER, &BuffsWindow::onTick);
}

void BuffsWindow::updateMoney()
{
    money->need<ClipText>("count").setShrinkingText(std::to_string(Game::getUser()->getMoney1()));
}

// Bookmarks

void BuffsWindow::drawBookmarks()
{
    for (int index = 0; index < int(BOOKMARKS.size()); ++index) {
        Ref<Clip> bookmark = part<Clip>("bookmark_" + std::to_string(index));
        // Both looks get the text, because selectBookmark merely switches which of them is
        // visible.
        for (const char* look : {"over.text", "up.text"})
            bookmark->need<ClipText>(look).setShrinkingText($(BOOKMARKS[index]));
        bookmark->setOnClickCallback(Callback(this, [this, index] { selectBookmark(index); }));
        bookmarks.push_back(bookmark);
    }
}

void BuffsWindow::selectBookmark(int index)
{
    // Stores the new index and compares the old one in a single step. currentBookmark starts at
    // -1, so the first call gets through even for index 0; a repeated index changes nothing.
    if (std::exchange(currentBookmark, index) == index)
        return;
    for (int i = 0; i < int(bookmarks.size()); ++i) {
        bookmarks[i]->need("over").setVisible(i == index);
        bookmarks[i]->need("up").setVisible(i != index);
        bookmarks[i]->setTouchable(i != index);
    }
    // BOOKMARKS holds const char*, so a plain == would compare addresses; the string_view makes it
    // compare text.
    money->setVisible(BOOKMARKS[index] == std::string_view("money2_bonus"));
    part<ClipText>("desc2")->setShrinkingText($(BOOKMARKS[index] + std::string("_desc")));
    drawList();
    updateCurrentBuff();
}

void BuffsWindow::drawList()
{
    const std::vector<Ref<Item>> items =
        Game::getStaticData()->getItems()->getByType(BOOKMARKS[currentBookmark]);
    // Three cards fill LIST_WIDTH, 3 * 287 = 861. Two wide ones take 2 * 317 = 634 and are
    // centred.
    const double cardWidth = items.size() == 2 ? BuffItemClip::WIDE : BuffItemClip::WIDTH;
    if (list)
        list->removeFromParent(true);
    Layout layout = Layout::tiledColumns();
    layout.horizontalAlign = HorizontalAlign::Center;
    list = make<List>(
        layout, [this, cardWidth]() -> Ref<ItemRenderer> { return make<BuffItemClip>(*this, cardWidth); });
    list->setSize(LIST_WIDTH, BuffItemClip::HEIGHT);
    list->setSnapToPages(true);
    list->setSnapToPixels(true);
    list->setHorizontalScrolling(items.empty() ? ScrollPolicy::Off : ScrollPolicy::On);
    list->setVerticalScrolling(ScrollPolicy::Off);
    list->setData(items);
    EventController::addEventListener(list.get(), ScrollContainer::SCROLL,
                                      Callback(this, &BuffsWindow::updateArrows));
    part<Clip>("list")->addChild(list);
    // The listener answers scrolling alone, so the arrows of a fresh list are set by hand.
    updateArrows();
}

// Pages count from 0. With two pages, page 0 hides the left arrow and shows the right one (1 < 2);
// page 1 does the reverse, as 2 < 2 fails. A single page hides both.
void BuffsWindow::updateArrows()
{
    leftArrow->setVisible(list->horizontalPageIndex() > 0);
    rightArrow->setVisible(list->horizontalPageIndex() + 1 < list->horizontalPageCount());
}

void BuffsWindow::turnPage(int by)
{
    list->scrollToPage(list->horizontalPageIndex() + by, 0, 0.3);
}

void BuffsWindow::onPick(Item& item, Clip& card)
{
    // A tap during a swipe must not buy.
    if (list->isScrolling())
        return;
    // The Refs keep the charm and its card alive until the callback runs. animate gets the card
    // before hide closes the window.
    BuffsController::onBuffBuy(item, Callback(this, [this, item = Ref(&item), card = Ref(&card)] {
                                   BuffsController::animate(*item, card.get());
                                   hide();
                               }));
}

// The charm at work

void BuffsWindow::updateCurrentBuff()
{
    const std::string kind = BOOKMARKS[currentBookmark];
    currentBuff = Ref(Game::getUser()->getBuffs()->getBuffByType(kind));
    SpriteUtils::removeAllChilds(icon.get());
    if (currentBuff) {
        drawBuff(*currentBuff->getItem());
        // Writes the time at once instead of waiting for the next tick.
        return onTick();
    }
    buffName->setText("");
    time->setText("");
    describe($("buff_default_desc"), DARK, PAPER);
    const std::vector<Ref<Item>> items = Game::getStaticData()->getItems()->getByType(kind);
    if (items.empty())
        return;
    Ref<Clip> picture = icon->addChild(items.front()->getIcon(2));
    picture->setFilter(ButtonClipOver::LOCK_FILTER());
    picture->setAlpha(0.7);
}

void BuffsWindow::drawBuff(const Item& item)
{
    buffName->setShrinkingText(item.getName());
    describe(item.getDescription(), LIGHT, INK);
    icon->addChild(item.getIcon(2));
}

void BuffsWindow::describe(const std::string& text, int color, int outline)
{
    description->setColor(color);
    description->setStroke(outline);
    description->setShrinkingText(text);
}

void BuffsWindow::onTick()
{
    if (!currentBuff)
        return;
    if (const int left = currentBuff->getTimeLeft(); left > 0)
        time->setShrinkingText(TextFormating::getNumericTime(left));
    else
        updateCurrentBuff();
}

}
