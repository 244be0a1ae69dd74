#include "gui/windows/offers/OfferChestPrizeWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/LootChest.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/findItemsContainer/FindItemClip.h"
#include "gui/components/findItemsContainer/FindItemsContainer.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/Tween.h"
#include "staticData/maps/Map.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double SLOT_WIDTH = FindItemClip::WIDTH;
constexpr int SLOTS = 4;
// Around the picture of a place.
constexpr double FRAME = 20;
constexpr double FRAME_SHADOW = 12;

void shrinkAway(Ref<Clip> clip, double seconds)
{
    if (clip)
        tween(clip, seconds)
            .scale(0)
            .onComplete(Callback(clip.get(), [clip = clip.get()] { clip->removeFromParent(true); }))
            .start();
}

}

Ref<OfferChestPrizeWindow> OfferChestPrizeWindow::of(const std::string& title, OnOpen onOpen, bool inQueue)
{
    auto window = make<OfferChestPrizeWindow>(title, std::move(onOpen));
    window->show(inQueue);
    return window;
}

Ref<OfferChestPrizeWindow> OfferChestPrizeWindow::ofMap(const std::string& title, const Map& map,
                                                        OnOpen onOpen, bool inQueue)
{
    Ref<OfferChestPrizeWindow> window = of(title, std::move(onOpen), inQueue);
    window->part<Clip>("map_img")->addChild(
        map.getMapMovie(1, Callback(window.get(), &OfferChestPrizeWindow::onMapPicture)));
    return window;
}

OfferChestPrizeWindow::OfferChestPrizeWindow(std::string title, OnOpen onOpen)
    : CommonWindow($clip("chest_for_offer_content"),
                   {.params = {.marginTop = -100, .contentScale = BUILD_PHONE ? 0.8 : 0.7}}),
      titleText(std::move(title)),
      onOpen(std::move(onOpen))
{
}

OfferChestPrizeWindow::~OfferChestPrizeWindow() = default;

void OfferChestPrizeWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("title")->setShrinkingText(titleText);
    received->setShrinkingText($("you_received"));
    board->setAlpha(0);
    received->setAlpha(0);
    addReceiveButton();

    chest =
        holder->addChild(make<LootChest>($anim("chest_3_1", {}, "idle", false),
                                         LootChest::Look{.animScale = 2, .iconScale = 0.5, .isMagic = true}));
    holder->setButtonMode(true);
    holder->setOnClickCallback(Callback(this, &OfferChestPrizeWindow::askForPrize));
    addArrow();
    strip = FindItemsContainer::of(*stripHolder, {}, SLOTS * SLOT_WIDTH, 0.82);
    strip->showHideArrows(false);
    part<Clip>("fon")->addChild(Settings::getTreasureFonImage(3.15));
}

void OfferChestPrizeWindow::addReceiveButton()
{
    Ref<CommonButton> button =
        bottom->addChild(CommonButton::text($("receive"), "btn_green", Callback(this, [this] { hide(); })));
    button->moveTo({185, 403});
    button->setWidth(370);
    button->alignContentByWidth();
}

void OfferChestPrizeWindow::addArrow()
{
    arrow = part<Clip>("btn")->addChild($clip("complete_arrow"));
    arrow->need<ClipText>("text").setShrinkingText($("open_with_touch"));
    Timeline()
        .append(tween(arrow, 0.25).scale(0.75))
        .append(tween(arrow, 0.25).scale(1))
        .owner(arrow.get())
        .play();
}

void OfferChestPrizeWindow::onMapPicture(ClipLoader& picture)
{
    if (Ref<Image> blurred = SpriteUtils::getBlurred(picture, 2)) {
        blurred->setScale(1.29);
        Ref<DisplayObject> frame = $displayObject("plate_adventures_content_2");
        frame->setWidth(blurred->width() + 2 * FRAME);
        frame->setHeight(blurred->height() + 2 * FRAME + FRAME_SHADOW);
        frame->moveTo({-FRAME, -FRAME});
        Ref<Clip> holder = part<Clip>("map_img");
        holder->addChild(frame);
        holder->addChild(blurred);
    }
    picture.removeFromParent(true);
}

CommonWindow::Placement OfferChestPrizeWindow::showContentParams() const
{
    // The ribbon of the title stays on the screen.
    constexpr double ribbonTop = -36;
    Placement place = CommonWindow::showContentParams();
    place.y = std::max(place.y, -ribbonTop * place.scale);
    return place;
}

// The chest

void OfferChestPrizeWindow::askForPrize()
{
    holder->setOnClickCallback({});
    // The counters of the screen rise when the window has gone.
    Game::getUser()->setDispatchUpdate(false);
    if (BUILD_MOBILE) {
        loader = holder->addChild($anim("loader"));
        loader->setY(-90);
    }
    onOpen(Callback(this, &OfferChestPrizeWindow::open), Callback(this, &OfferChestPrizeWindow::hideLoader));
}

void OfferChestPrizeWindow::hideLoader()
{
    shrinkAway(std::exchange(loader, nullptr), 0.3);
}

void OfferChestPrizeWindow::open(const ItemCounts& won)
{
    hideLoader();
    shrinkAway(std::exchange(arrow, nullptr), 0.5);
    chest->open(static_cast<int>(won.size()),
                Callback(this, [lock = Game::touchLock()]() mutable { lock.release(); }));
    if (won.empty())
        return;
    tween(bottom, 0.5).y(300).start();
    tween(board, 0.5).alpha(1).start();
    tween(received, 0.5).alpha(1).start();
    strip->showHideArrows(won.size() > SLOTS);
    auto placeOf = [this](int slot) {
        const double x = slot < SLOTS ? (slot + 1) * SLOT_WIDTH + 20 : stripHolder->width() - 100;
        return Point{stripHolder->x() + x, stripHolder->y() + 380};
    };
    chest->giveOut(won, {.screen = &getContent(), .strip = strip, .placeOf = placeOf});
}

void OfferChestPrizeWindow::onHide()
{
    Game::getUser()->setDispatchUpdate(true);
}

}
