/*
 * Runs the opening of chests and gathers what they give in a strip at the bottom. A derived window
 * calls waitForPrize while the answer is pending, then open with the items won. The first prizes
 * bring the board and its caption into view, and found carries the number of items from one chest
 * to the next so that each lands in its own place. User updates are held back from waitForPrize
 * until onHide.
 */
#include "gui/windows/offers/OfferLootWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "global/Settings.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/LootChest.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/findItemsContainer/FindItemClip.h"
#include "gui/components/findItemsContainer/FindItemsContainer.h"
#include "localization/Localization.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double SLOT_WIDTH = FindItemClip::WIDTH;
// How many items the strip shows before it needs arrows.
constexpr size_t SLOTS = 4;

}

OfferLootWindow::OfferLootWindow(const char* symbol, std::string title)
    : CommonWindow($clip(symbol), {.params = {.marginTop = -100, .contentScale = BUILD_PHONE ? 0.75 : 0.7}}),
      titleText(std::move(title))
{
}

OfferLootWindow::~OfferLootWindow() = default;

void OfferLootWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("title")->setShrinkingText(titleText);
    received->setShrinkingText($("you_received"));
    // Both stay transparent until open has something to show.
    board->setAlpha(0);
    received->setAlpha(0);
    addReceiveButton();
    strip = FindItemsContainer::of(*stripHolder, {}, SLOTS * SLOT_WIDTH, 0.82);
    strip->showHideArrows(false);
    part<Clip>("fon")->addChild(Settings::getTreasureFonImage(3.15));
}

void OfferLootWindow::addReceiveButton()
{
    Ref<CommonButton> button =
        bottom->addChild(CommonButton::text($("receive"), "btn_green", Callback(this, [this] { hide(); })));
    button->moveTo({185, 403});
    button->setWidth(370);
    button->alignContentByWidth();
}

CommonWindow::Placement OfferLootWindow::showContentParams() const
{
    // The ribbon of the title stays on the screen.
    constexpr double ribbonTop = -36;
    // Pushes the content down if the ribbon would be cut off: at a scale of 0.7, y becomes at
    // least 36 * 0.7 = 25.2.
    Placement place = CommonWindow::showContentParams();
    place.y = std::max(place.y, -ribbonTop * place.scale);
    return place;
}

Ref<ClipAnim> OfferLootWindow::waitForPrize(Clip& chestHolder)
{
    // onHide must turn this on again, or the updates stay held back after the window.
    Game::getUser()->setDispatchUpdate(false);
    // Callers must expect null here; shrinkAway accepts it.
    if (!BUILD_MOBILE)
        return nullptr;
    Ref<ClipAnim> loader = chestHolder.addChild($anim("loader"));
    loader->setY(-90);
    return loader;
}

void OfferLootWindow::open(LootChest& chest, const ItemCounts& won, Callback<> onOpened)
{
    // The lock is taken as the callback is built, before the chest starts to open, and released
    // before onOpened runs, so that onOpened finds touches free of it.
    chest.open(static_cast<int>(won.size()), Callback(this, [lock = Game::touchLock(), onOpened]() mutable {
                   lock.release();
                   onOpened();
               }));
    // An empty chest still opens and calls onOpened, but the strip stays as it was.
    if (won.empty())
        return;
    tween(bottom, 0.5).y(300).start();
    tween(board, 0.5).alpha(1).start();
    tween(received, 0.5).alpha(1).start();
    // Counted before the items land, so a chest opened meanwhile continues behind them: with 2
    // found and 3 won, these take slots 2 to 4, and the total of 5 brings the arrows.
    const size_t before = std::exchange(found, found + won.size());
    strip->showHideArrows(found > SLOTS);
    auto placeOf = [this, before](int order) {
        const size_t slot = before + static_cast<size_t>(order);
        // Slots 0 to 3 have places of their own; later items all fly towards the right end of the
        // strip.
        const double x =
            slot < SLOTS ? (static_cast<double>(slot) + 1) * SLOT_WIDTH + 20 : stripHolder->width() - 100;
        return Point{stripHolder->x() + x, stripHolder->y() + 380};
    };
    chest.giveOut(won, {.screen = &getContent(), .strip = strip, .placeOf = placeOf});
}

void OfferLootWindow::shrinkAway(Ref<Clip> clip, double seconds)
{
    if (clip)
        tween(clip, seconds)
            .scale(0)
            .onComplete(Callback(clip.get(), [clip = clip.get()] { clip->removeFromParent(true); }))
            .start();
}

void OfferLootWindow::onHide()
{
    Game::getUser()->setDispatchUpdate(true);
}

}
