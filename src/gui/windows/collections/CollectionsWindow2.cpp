/*
 * Runs the book of collections: its bookmarks, the carousel of cards, the slots for parts and
 * charges, and the baking of the collection in the middle. selectBookmark() rebuilds the carousel,
 * and drawCollection() then keeps currentCollection, the slots, the button and the beginners'
 * arrow in step with the centred card. charge() asks for the baking; onCharged() either redraws
 * after a refusal or plays the animation under a touch lock and goes on to the next window.
 * onStageResize() lays everything out and needs a carousel to exist.
 */
#include "gui/windows/collections/CollectionsWindow2.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/hud/Upright.h"
#include "gui/quests/QuestsController.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/collections/ChargeCollectionWindow2.h"
#include "gui/windows/collections/CollectionCardItem2.h"
#include "gui/windows/collections/CollectionSlots.h"
#include "gui/windows/collections/TrophyItemClip2.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "platform/base/Numbers.h"
#include "platform/display/Stage.h"
#include "platform/tween/Play.h"
#include "staticData/StaticData.h"
#include "staticData/collections/Collections.h"
#include "staticData/items/Items.h"
#include "staticData/maps/Maps.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/collections/UserCollections.h"
#include "userData/items/UserItems.h"

#include <algorithm>
#include <numbers>

namespace quenbrook {

namespace {

constexpr int BOOKMARKS_COUNT = 4;
// The values serve as indexes into bookmarks and as the numbers in the "tab_" clips and
// "coll_bookmark_" texts, so their order must match both.
enum Bookmark { ARTIFACTS, RELICS, COLLECTED, TROPHIES };

constexpr double WIDE_SCREEN = 2.17;
// In the content's units.
constexpr double TAB_WIDTH = 690;
constexpr double TAB_OVERLAP = 65;
constexpr double TABS_MARGIN = 100;
constexpr double PROGRESS_WIDTH = 397;
// Its round ends.
constexpr double PROGRESS_LEAST = 64;
constexpr double PROGRESS_TO_BOTTOM = 130;

// The collection with which beginners learn to bake.
constexpr int FIRST_COLLECTION = 3;

UserCollections& gathered()
{
    return *Game::getUser()->getCollections();
}

// No collection gives ARTIFACTS, which is where the window opens when none was asked for.
int bookmarkOf(const Collection* collection)
{
    return !collection || collection->getType() == CollectionType::ARTIFACT ? ARTIFACTS : RELICS;
}

// Those that lack least come first.
std::vector<Ref<Collection>> collectionsOn(int bookmark)
{
    std::vector<Ref<Collection>> found;
    for (const auto& [id, collection] : Game::getStaticData()->getCollections()->getAll())
        if (bookmark == COLLECTED || bookmark == bookmarkOf(collection.get()))
            found.push_back(collection);
    // Sorted by the number of parts found, highest first; the stable sort keeps equal ones in the
    // order of getAll(). This happens when a bookmark is opened, and redraw() leaves the order of
    // collections as it is.
    if (bookmark != COLLECTED)
        std::ranges::stable_sort(found, std::greater(), &Collection::getFoundItemsCount);
    return found;
}

std::vector<Ref<Map>> mapsWithTrophies()
{
    // A copy, so sorting it leaves the static data in its own order.
    std::vector<Ref<Map>> maps = Game::getStaticData()->getMaps()->getAllWithTrophies();
    std::ranges::stable_sort(maps, {}, [](const Ref<Map>& map) { return map->getTrophyItem()->getIconId(); });
    return maps;
}

// How the cards of a bookmark lie in the book.
struct CardRow {
    Carousel::Shape shape;
    double largestScale;
    // From the upper edge to what the eye takes for the middle.
    double halfHeight;
};

// Depends on the screen as well as the bookmark, which is why placeCarousel() asks again at every
// resize instead of keeping the first answer.
CardRow rowOf(int bookmark)
{
    const Stage& stage = *Game::getStage();
    // The cast keeps the fraction: 2400 by 1080 gives about 2.22 and is wide, 1920 by 1080 gives
    // about 1.78 and is not.
    const bool isWide = double(stage.stageWidth()) / stage.stageHeight() > WIDE_SCREEN;
    Carousel::Shape shape{.cardWidth = CollectionCardItem2::WIDTH, .height = 700};
    shape.scaleStep = 0.25;
    shape.shift = {90, 50};
    shape.isShiftScaled = true;
    if (bookmark == TROPHIES) {
        shape.cardWidth = TrophyItemClip2::WIDTH;
        shape.height = 800;
        shape.paddingX = isWide ? 120 : -10;
        shape.paddingBottom = 200;
        return {.shape = shape, .largestScale = 1.25, .halfHeight = 400};
    }
    shape.neighbours = 3;
    shape.paddingX = isWide && bookmark == COLLECTED ? 0 : -200;
    shape.paddingTop = 277;
    return {.shape = shape, .largestScale = bookmark == COLLECTED ? 1.5 : 1.8, .halfHeight = 249};
}

double bottomOf(const DisplayObject& object)
{
    return object.y() + object.height();
}

}

Ref<CollectionsWindow2> CollectionsWindow2::of(Collection* collection)
{
    auto window = make<CollectionsWindow2>(collection);
    window->show();
    return window;
}

CollectionsWindow2::CollectionsWindow2(Collection* collection)
    : ShadeWindow($clip("collections_content_new"), {.needButtons = !BUILD_MOBILE, .needShowAnim = true}),
      needCollection(collection)
{
}

CollectionsWindow2::~CollectionsWindow2() = default;

void CollectionsWindow2::onMade()
{
    ShadeWindow::onMade();
    // The light behind the middle one ends below the bookmarks.
    getContent().setChildIndex(*list, getContent().getChildIndex(topLine.get()));
    putSideShadesBelow(*list);
    slots = make<CollectionSlots>(getContent());
    drawBookmarks();
    for (const char* part : {"overlay_up", "overlay_down", "sign"})
        this->part(part)->setAlpha(0.5);
    title->setShrinkingText($("collection_title"));
    description->setShrinkingText($("collection_desc"));
    albumText->setShrinkingText($("collection_album_desc"));

    btnCreate = CommonButton::text($("chargeCollection"), CommonButtonType::GREEN_SMALL,
                                   Callback(this, &CollectionsWindow2::charge));
    btnCreate->setWidth(200);
    btnCreate->alignContentByWidth();
    btnCreate->setScale(2);
    // Centred on the holder's origin, so placeCarousel() can place the button by moving the holder
    // to the wanted middle.
    btnCreate->moveTo({-btnCreate->width() / 2, -btnCreate->height() / 2});
    buttonHolder->addChild(btnCreate);
    // Has to come last: it hides the slots, switches the bookmarks and draws the button, which are
    // made above.
    selectBookmark(bookmarkOf(needCollection.get()));
}

void CollectionsWindow2::onShow()
{
    showShades();
}

// The bookmarks

void CollectionsWindow2::drawBookmarks()
{
    for (int index = 0; index < BOOKMARKS_COUNT; ++index) {
        const std::string number = std::to_string(index);
        Ref<Clip> bookmark = part<Clip>("tab_" + number);
        for (const char* look : {"en.title", "dis.title"})
            bookmark->need<ClipText>(look).setShrinkingText($("coll_bookmark_" + number));
        // The click belongs to the look of a bookmark that is not chosen; selectBookmark() hides
        // that look on the chosen one.
        auto& button = bookmark->need<Clip>("dis");
        button.setHitRect(10, 10, 10, 50);
        button.setOnClickCallback(Callback(this, [this, index] { selectBookmark(index); }));
        bookmarks.push_back(bookmark);
    }
}

void CollectionsWindow2::selectBookmark(int index)
{
    // Stored before anything is drawn, because isForBaking(), drawCollections() and rowOf() below
    // work from curTab. Choosing the present bookmark again changes nothing.
    const int before = std::exchange(curTab, index);
    if (before == index)
        return;
    // The first choice is made by onMade(), where curTab is still -1, and stays silent.
    if (before != -1)
        Game::getSoundController()->openCommonWindow();
    for (int i = 0; i < BOOKMARKS_COUNT; ++i) {
        bookmarks[i]->need("en").setVisible(i == index);
        bookmarks[i]->need("dis").setVisible(i != index);
    }
    title->setVisible(index == COLLECTED);
    description->setVisible(index == COLLECTED);
    albumText->setVisible(index == TROPHIES);
    progress->setVisible(!isForBaking());
    buttonHolder->setVisible(isForBaking());
    // Hidden for every bookmark; drawCollection() brings the slots back where something can be
    // baked.
    slots->hide();
    if (index == TROPHIES)
        drawTrophies();
    else
        drawCollections();
    updateNavigation();
    // The carousel is new and has no place yet, and its scale and position differ from bookmark to
    // bookmark.
    onStageResize();
}

bool CollectionsWindow2::isForBaking() const
{
    return curTab == ARTIFACTS || curTab == RELICS;
}

void CollectionsWindow2::drawCollections()
{
    const bool isCollected = curTab == COLLECTED;
    drawCarousel([isCollected]() -> Ref<ItemRenderer> { return make<CollectionCardItem2>(isCollected); });
    collections = collectionsOn(curTab);
    carousel->setCards(collections);
    // When the row comes to rest, the slots and the button take over the collection that is now
    // centred.
    carousel->addEventListener(List::SCROLL_COMPLETE, Callback(this, [this] {
                                   drawCollection(carousel->getCentred<Collection>());
                               }));
    // Cleared first, since drawCollection() returns at once for an empty bookmark. The button is
    // then locked and nothing of the previous bookmark can be baked.
    currentCollection = nullptr;
    drawCreateButton();
    // Taken out once, so the wish counts for the opening alone and later bookmarks start at their
    // first card.
    const Ref<Collection> needed = std::exchange(needCollection, nullptr);
    drawCollection(needed || collections.empty() ? needed.get() : collections.front().get());
    if (isCollected)
        drawProgress(gathered().getCollectedCount(), int(collections.size()));
}

void CollectionsWindow2::drawTrophies()
{
    drawCarousel([]() -> Ref<ItemRenderer> { return make<TrophyItemClip2>(); });
    carousel->setCards(mapsWithTrophies());
    drawProgress(Game::getUser()->getItems()->getTrophiesCount(),
                 int(Game::getStaticData()->getItems()->getByType("coll_album").size()));
}

void CollectionsWindow2::drawCarousel(Carousel::RendererFactory factory)
{
    if (carousel)
        carousel->removeFromParent(true);
    // The factory decides the kind of card. The shape given here is set anew by placeCarousel().
    carousel = list->addChild(make<Carousel>(rowOf(curTab).shape, std::move(factory)));
    carousel->addEventListener(List::SCROLL, Callback(this, &CollectionsWindow2::updateNavigation));
}

void CollectionsWindow2::drawProgress(int count, int total)
{
    DisplayObject& bar = progress->need("bar");
    // With a count of 0 the least width would still show some progress, and a total of 0 must not
    // reach the division.
    bar.setVisible(count > 0 && total > 0);
    // 10 of 20 gives 198.5 units; 1 of 20 would give 19.85 and is raised to 64.
    if (bar.visible())
        bar.setWidth(std::max(PROGRESS_LEAST, PROGRESS_WIDTH * count / total));
    progress->need<ClipText>("text").setShrinkingText(std::to_string(count) + "/" + std::to_string(total));
}

void CollectionsWindow2::updateNavigation()
{
    // The side buttons are missing where the window was made without them, as on mobile.
    if (!buttonLeft)
        return;
    const int page = carousel->horizontalPageIndex();
    buttonLeft->setEnabled(page > 0, Locked::GREY);
    buttonRight->setEnabled(page < carousel->horizontalPageCount() - 1, Locked::GREY);
}

// The collection in the middle

void CollectionsWindow2::drawCollection(Collection* collection)
{
    if (!collection)
        return;
    // Cards were set in the order of collections, so the index found is also the page to scroll
    // to.
    const Ref<Collection> shown(collection);
    // Where it still moves, it first stops and draws what it stops at.
    carousel->scrollToPage(int(std::ranges::find(collections, shown) - collections.begin()), 0, 0);
    // Set after the scrolling, because stopping can run this method for another collection through
    // SCROLL_COMPLETE. The one asked for must have the last word.
    currentCollection = shown;
    if (!isForBaking())
        return;
    slots->draw(*shown);
    drawCreateButton();
    drawTargetArrow();
}

void CollectionsWindow2::drawCreateButton()
{
    const bool isComplete = currentCollection && gathered().isComplete(*currentCollection);
    if (isComplete)
        btnCreate->unlock();
    else
        btnCreate->lock(Locked::GREY);
    // Made when a complete collection is first shown; from then on it is just shown or hidden.
    if (isComplete && !btnCreateAnim) {
        btnCreateAnim = buttonHolder->addChild($anim("anim_button"));
        btnCreateAnim->setScale(2.1);
        btnCreateAnim->setTouchable(false);
        btnCreateAnim->setY(5);
    }
    if (btnCreateAnim)
        btnCreateAnim->setVisible(isComplete);
}

// Baking it

void CollectionsWindow2::charge()
{
    if (!currentCollection)
        return;
    // A reference of its own, as drawCollection() below may replace currentCollection on the way,
    // and the answer to the request needs the same collection.
    const Ref<Collection> collection = currentCollection;
    if (!gathered().isEnableCollectionByPortalLevel(*collection)) {
        InfoWindow::ofOk($("attention"), $("collectionLockPortal"));
        return;
    }
    // The carousel may still be on its way to another one.
    drawCollection(collection.get());
    gathered().createCollection(
        *collection, Callback(this, [this, collection](bool isDone) { onCharged(*collection, isDone); }));
}

void CollectionsWindow2::onCharged(Collection& collection, bool isDone)
{
    if (!isDone) {
        // Set before redraw(), which ends in drawTargetArrow(): the flag keeps the arrow from
        // coming back.
        wasRefused = true;
        return redraw(collection);
    }
    // Held through the animation until onHide() releases it. It also stops the redraw in between
    // from showing the arrow again.
    creating = Game::touchLock();
    animateCreation(collection).then(Callback(this, [this, collection = Ref(&collection)] {
        hide();
        ChargeCollectionWindow2::of(*collection,
                                    Callback([] { Game::getQuestsController()->autoCompleteQuests(); }));
    }));
}

// Slots first, then the card, and half a second into that effect the new amounts are drawn. Two
// more seconds leave them in view before the returned promise lets onCharged() hide the window.
Promise<> CollectionsWindow2::animateCreation(Collection& collection)
{
    removeTargetArrow();
    return slots->spark(collection)
        .then(Callback(this,
                       [this, collection = Ref(&collection)] {
                           sparkOnCard(*collection);
                           return play(this, tween(0.5));
                       }))
        .then(Callback(this, [this, collection = Ref(&collection)] {
            redraw(*collection);
            return play(this, tween(2));
        }));
}

// What the player has is new.
void CollectionsWindow2::redraw(Collection& collection)
{
    // Cards and slots both show amounts owned, so the cards are refreshed along with the slots and
    // the button.
    carousel->data()->refresh();
    drawCollection(&collection);
}

void CollectionsWindow2::sparkOnCard(const Collection& collection)
{
    Game::getSoundController()->playCollectionMain();
    Ref<ClipAnim> spark = $anim("collection_center", {}, "idle");
    // The spark is added to the content, not to the scaled list, so it takes on the list's scale
    // by itself.
    spark->setScale(2 * list->scale());
    spark->setTouchable(false);
    const ItemRenderer* card = carousel->getCardOf(collection);
    const Point area = contentArea();
    // Without a card for the collection the spark goes to the middle of the width, 300 units above
    // the lower edge: in an area of 2000 by 1200 that is 1000, 900.
    SpriteUtils::playAndRemove(spark.get(), &getContent(),
                               card ? SpriteUtils::translateCoords(*card, getContent(), {})
                                    : Point{area.x / 2, area.y - 300});
}

void CollectionsWindow2::onHide()
{
    // A window closed without a successful baking holds no lock and stops here.
    if (!creating.isHeld())
        return;
    creating.release();
    UserData::LEVELUP_POPUP_ENABLE();
}

// Beginners

void CollectionsWindow2::drawTargetArrow()
{
    // Starting from no arrow avoids a second one and gives paging back if the conditions below no
    // longer hold. currentCollection must be set by now, as drawCollection() does.
    removeTargetArrow();
    const Collection& collection = *currentCollection;
    if (collection.getId() != FIRST_COLLECTION || wasRefused || creating.isHeld() ||
        !gathered().isComplete(collection) || !gathered().isEnableCollectionByPortalLevel(collection))
        return;
    targetArrow = buttonHolder->addChild($anim("tutor_arrow"));
    targetArrow->setScale(2);
    targetArrow->setTouchable(false);
    // Beside the button: above it lies what the collection makes.
    targetArrow->setRotation(-std::numbers::pi / 2);
    targetArrow->moveTo({btnCreate->x(), btnCreate->y() + btnCreate->height() / 2});
    setPagingTouchable(false);
}

void CollectionsWindow2::removeTargetArrow()
{
    // Without an arrow paging is left as it is.
    if (!targetArrow)
        return;
    std::exchange(targetArrow, nullptr)->removeFromParent(true);
    setPagingTouchable(true);
}

void CollectionsWindow2::setPagingTouchable(bool value)
{
    setBackBtnAvailable(value);
    carousel->setTouchable(value);
    // Bookmarks and carousel stay visible but take no touches, while the side buttons disappear
    // altogether.
    for (const Ref<Clip>& bookmark : bookmarks)
        bookmark->setTouchable(value);
    for (const Ref<ButtonClipOver>& button : {buttonLeft, buttonRight})
        if (button)
            button->setVisible(value);
}

// While the arrow leads to a complete collection, closing bakes it instead, just as the button
// would.
void CollectionsWindow2::onBtnClose()
{
    if (targetArrow && gathered().isComplete(*currentCollection))
        charge();
    else
        ShadeWindow::onBtnClose();
}

// On the screen

void CollectionsWindow2::onStageResize()
{
    ShadeWindow::onStageResize();
    // Bookmarks, slots and carousel are placed together, so nothing is done until the first
    // bookmark has made its carousel.
    if (!carousel)
        return;
    const Point area = contentArea();
    back->setWidth(area.x);
    back->setHeight(area.y);
    topLine->setWidth(area.x);
    for (const Ref<ClipText>& text : {title, description, albumText})
        text->setX((area.x - text->width()) / 2);
    // Has to precede placeCarousel(), which reads the height of the progress bar, and getTop() of
    // the slots placed below.
    progress->moveTo({(area.x - progress->width()) / 2, area.y - PROGRESS_TO_BOTTOM});
    placeDecorations(area);
    placeBookmarks(area);
    slots->place(area);
    placeCarousel(area);
}

void CollectionsWindow2::placeDecorations(Point area)
{
    DisplayObject& tray = getContent().need("overlay_down");
    for (DisplayObject* overlay : {&getContent().need("overlay_up"), &tray}) {
        overlay->setWidth(area.x);
        overlay->setX(0);
    }
    tray.setY(area.y - tray.height() - 20);
    getContent().need("sign").moveTo({area.x / 2, tray.y() + 30});
}

void CollectionsWindow2::placeBookmarks(Point area)
{
    const double room = area.x - TABS_MARGIN;
    // An area 3100 wide leaves room for 3000, or 750 a bookmark; divided by 625 that is 1.2, held
    // to 1. The step is then 625 and the row starts at (3000 - 2500 - 65) / 2 = 217.5.
    const double scale = std::clamp(room / BOOKMARKS_COUNT / (TAB_WIDTH - TAB_OVERLAP), 0.7, 1.0);
    const double step = TAB_WIDTH * scale - TAB_OVERLAP;
    double x = (room - BOOKMARKS_COUNT * step - TAB_OVERLAP) / 2;
    for (const Ref<Clip>& bookmark : bookmarks) {
        bookmark->setScale(scale);
        bookmark->setX(x);
        x += step;
    }
}

void CollectionsWindow2::placeCarousel(Point area)
{
    const auto [shape, largestScale, halfHeight] = rowOf(curTab);
    carousel->setShape(shape);
    const double scale = std::min(largestScale, area.x / shape.width() * carouselZoom());
    const double half = cut(halfHeight * scale);
    // The cards are centred between top and bottom. While baking, the lowest 350 units are kept
    // for button and slots; otherwise the row lies between the text and the progress bar.
    double top = 0, bottom = area.y - 350;
    if (!isForBaking()) {
        top = curTab == COLLECTED ? bottomOf(*description) : bottomOf(*albumText) - 100;
        bottom = progress->y();
    }
    list->setScale(scale);
    // In an area 1200 high the middle for baking is 425. At a scale of 1.8 half is about 448, so
    // the list starts near -23, slightly above the edge.
    list->moveTo({(area.x - shape.width() * scale) / 2, (top + bottom) / 2 - half});

    // Halfway between the lower end of the cards and the top of the middle part.
    buttonHolder->moveTo({area.x / 2, (list->y() + 2 * half + slots->getTop()) / 2});
    if (!buttonLeft)
        return;
    const double middle = list->y() + shape.height * scale / 2;
    buttonLeft->moveTo({100, middle});
    buttonRight->moveTo({area.x - 100, middle});
}

}
