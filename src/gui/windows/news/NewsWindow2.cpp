/*
 * Shows the news list at the left and the picked item's entries and text at the right. onMade
 * picks the first item and builds the left list, onStageResize sets the sizes and builds the right
 * list anew, and onShow brings the parts in by timed steps. A click changes currentNews, which the
 * rows, the right list and the description read, so it is set before they are refreshed. isHiding
 * keeps a second fade-out of the right list from starting during the first.
 */
#include "gui/windows/news/NewsWindow2.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/system/MobileUtils.h"
#include "gui/windows/news/NewsClips.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "platform/base/Numbers.h"
#include "platform/controls/List.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Play.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"

#include <algorithm>

namespace quenbrook {

namespace {

// In the content's units.
constexpr double CONTENT_SCALE = 0.5;
constexpr double PADDING_TOP = 30;
constexpr double SUB_PADDING_BOTTOM = 120;
constexpr double PANEL_X = -40;
constexpr double PANEL_WIDTH = 200;
constexpr double WIDEST_SUB_ITEM = 1600;
// Wider screens than this enlarge the lists.
constexpr double DESIGN_ASPECT = 900.0 / 650;
constexpr double LARGEST_SCALE = 1.35;

// Gives an empty list when the user has no news object, so callers need no null check.
std::vector<Ref<NewsItem>> allNews()
{
    const News* news = Game::getUser()->getNews();
    return news ? news->getAll() : std::vector<Ref<NewsItem>>();
}

Ref<List> makeColumn(double paddingTop, List::RendererFactory factory)
{
    Layout layout = Layout::column();
    layout.paddingTop = paddingTop;
    layout.paddingBottom = SUB_PADDING_BOTTOM;
    auto list = make<List>(layout, std::move(factory));
    list->setHorizontalScrolling(ScrollPolicy::Off);
    list->setVerticalScrolling(ScrollPolicy::On);
    list->setSnapToPixels(true);
    return list;
}

}

Ref<NewsWindow2> NewsWindow2::of()
{
    auto window = make<NewsWindow2>();
    window->show(false, 0);
    return window;
}

NewsWindow2::NewsWindow2() : ShadeWindow($clip("news_content_new"), {.params = {.contentScale = CONTENT_SCALE}})
{
}

NewsWindow2::~NewsWindow2() = default;

void NewsWindow2::onMade()
{
    part<ClipText>("title.title")->setShrinkingText($("news"));
    for (const char* later : {"title", "btn_close", "txt_desc", "left_panel", "news_list"})
        part(later)->setAlpha(0);
    // The lists have a scale of their own, which goes with the screen.
    newsHolder->setScale(1);
    subHolder->setScale(1);
    newsX = newsHolder->x();
    const std::vector<Ref<NewsItem>> all = allNews();
    // Picked before the list is made, because the rows ask for the current item when they are
    // filled.
    if (!all.empty())
        currentNews = all.front();
    makeNewsList();
    // Touches stay off until the left list starts to slide in; onShow turns them on again.
    setTouchable(false);
    ShadeWindow::onMade();
}

void NewsWindow2::makeNewsList()
{
    newsList = makeColumn(PADDING_TOP, [this] { return make<NewsLeftItemClip>(*this); });
    // The picked one reaches out of it.
    newsList->setClipContent(false);
    newsList->setData(allNews());
    newsHolder->addChild(newsList);
}

void NewsWindow2::onStageResize()
{
    ShadeWindow::onStageResize();
    const Point area = contentArea();
    const MobileUtils& device = *Mobile::getUtils();
    // Turns screen pixels into the content's units, and gives 0 on other devices. With a container
    // scale of 1.5, 60 pixels become 60 / 1.5 / 0.5 = 80 units.
    auto inset = [&](double pixels) {
        return device.isIPhoneXVariant() ? pixels / device.getContainerScale() / CONTENT_SCALE : 0;
    };
    const double leftInset = inset(device.getIphoneSafeAreaLeft());
    const double right = area.x - inset(device.getIphoneSafeAreaRight());
    // An area of 1800 by 900 has the aspect 2, which is 1.44 times the design's and is held at
    // 1.35. Narrower screens than the design's keep 1.
    listScale = std::clamp(area.x / area.y / DESIGN_ASPECT, 1.0, LARGEST_SCALE);

    newsList->setScale(listScale);
    // The size is set in the list's own units, so the height is divided by the scale for the
    // enlarged list to end at the bottom of the area.
    newsList->setSize(NewsLeftItemClip::WIDTH, (area.y - newsHolder->y()) / listScale);
    leftPanel->setX(PANEL_X);
    // The panel begins 40 units left of the edge, so its width adds them back and its right end
    // lies at 200 * listScale + leftInset.
    leftPanel->setWidth(-PANEL_X + PANEL_WIDTH * listScale + leftInset);
    leftPanel->setHeight(area.y);
    newsHolder->setX(newsX + leftInset);

    const double start = cut(leftPanel->x() + leftPanel->width() + 100);
    // This is also in the list's units, with 40 units kept free. From start 400 to right 1800 at
    // scale 1 it is 1360, and the list is then centred at 400 + 40 / 2 = 420.
    const double width = cut(std::min(WIDEST_SUB_ITEM, (right - start - 40) / listScale));
    subHolder->setX(start + (right - start - width * listScale) / 2);
    makeSubList(width, listScale);
}

// A row takes its width when it is constructed, so a new width needs a new list and not just a new
// size.
void NewsWindow2::makeSubList(double width, double scale)
{
    if (subList)
        subList->removeFromParent(true);
    subList = subHolder->addChild(makeColumn(0, [width] { return make<NewsSubItemClip2>(width); }));
    subList->setScale(scale);
    subList->setSize(width, (contentArea().y - subHolder->y()) / scale);
    // Before the entrance, they come one by one.
    if (isShown())
        fillSubList();
}

void NewsWindow2::fillSubList()
{
    if (!currentNews)
        return;
    const auto& items = currentNews->getSubitems();
    subList->setData(items);
    // Three entries need 3 * 320 + 120 = 1080 units; the list scrolls only if it is lower than
    // that.
    const double needed = items.size() * NewsSubItemClip2::HEIGHT + SUB_PADDING_BOTTOM;
    subList->setVerticalScrolling(needed > subList->height() ? ScrollPolicy::On : ScrollPolicy::Off);
    // showSubItems walks the rows right after this, so the list is brought up to date now.
    subList->validate();
}

void NewsWindow2::onShow()
{
    showShades();
    for (const char* name : {"title", "btn_close"}) {
        part(name)->setAlpha(1);
        AnimHelper::showTop({part(name)}, -part("title")->height());
    }
    after(0.2, Callback(this, [this] {
              setTouchable(true);
              // The way is the panel's right end, so the panel starts wholly beyond the left edge
              // and the list moves by the same distance.
              const double way = leftPanel->x() + leftPanel->width();
              for (const Ref<DisplayObject>& moved : {leftPanel, Ref<DisplayObject>(newsHolder)})
                  play(this, tween(moved, 0.5).x(moved->x() - way, moved->x()).alpha(0, 1).ease(backOut()));
          }));
    after(0.4, Callback(this, [this] {
              if (!currentNews)
                  return;
              fillSubList();
              showSubItems();
              changeDescription();
          }));
}

void NewsWindow2::onNewsClick(NewsItem& item)
{
    // A touch that scrolls the list must not pick a row, and picking the current item again would
    // replay the change for nothing.
    if (newsList->isScrolling() || &item == currentNews.get())
        return;
    Game::getSoundController()->openCommonWindow();
    currentNews = Ref(&item);
    // The cast holds because this list's factory makes no other kind of row. Rows whose state
    // stays the same return at once.
    for (ItemRenderer* row : newsList->getRenderers())
        static_cast<NewsLeftItemClip*>(row)->onUpdate(true);
    changeDescription();
    // What is picked while they go shows once they are gone.
    if (std::exchange(isHiding, true))
        return;
    hideSubItems().then(Callback(this, [this] {
        isHiding = false;
        fillSubList();
        showSubItems();
    }));
}

void NewsWindow2::showSubItems()
{
    double delay = 0;
    for (ItemRenderer* row : subList->getRenderers()) {
        row->setAlpha(0);
        play(subList.get(), tween(row, 0.5).x(300, 0).alpha(1).delay(delay));
        delay += 0.2;
    }
}

// Each row takes 0.3 seconds and starts 0.1 after the one before, so the last to start is the last
// to end and its promise stands for all. Three rows take 0.5 seconds; without rows the promise is
// already resolved.
Promise<> NewsWindow2::hideSubItems()
{
    double delay = 0;
    Promise<> last = Promise<>::resolved();
    for (ItemRenderer* row : subList->getRenderers()) {
        last = play(this, tween(row, 0.3).alpha(0).delay(delay));
        delay += 0.1;
    }
    return last;
}

// Needs a current item. The text is swapped while it is invisible, and is read only when the fade
// ends, so a later pick wins. A description that is still hidden skips the fade-out.
void NewsWindow2::changeDescription()
{
    play(this, tween(description, description->alpha() > 0 ? 0.3 : 0).alpha(0))
        .then(Callback(this, [this] {
            description->setShrinkingText(currentNews->getText());
            showAlpha(description.get(), 0.3);
        }));
}

}
