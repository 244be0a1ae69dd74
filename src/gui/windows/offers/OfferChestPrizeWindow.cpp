/*
 * Shows a single chest that asks its owner for the prize when touched. The touch puts up a loader
 * and calls onOpen with two answers: one opens the chest with what was won, the other merely takes
 * the loader away. With a map, a blurred picture of the place is set behind it in a frame once it
 * has loaded.
 */
#include "gui/windows/offers/OfferChestPrizeWindow.h"

#include "gui/components/ClipLoader.h"
#include "gui/components/LootChest.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/Tween.h"
#include "staticData/maps/Map.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

// Around the picture of a place.
constexpr double FRAME = 20;
// Added once to the height: a picture 200 high gets a frame of 200 + 40 + 12 = 252.
constexpr double FRAME_SHADOW = 12;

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
    // The loader is put into the clip first and replaced by onMapPicture when its picture is
    // there.
    window->part<Clip>("map_img")->addChild(
        map.getMapMovie(1, Callback(window.get(), &OfferChestPrizeWindow::onMapPicture)));
    return window;
}

OfferChestPrizeWindow::OfferChestPrizeWindow(std::string title, OnOpen onOpen)
    : OfferLootWindow("chest_for_offer_content", std::move(title)), onOpen(std::move(onOpen))
{
}

OfferChestPrizeWindow::~OfferChestPrizeWindow() = default;

void OfferChestPrizeWindow::onMade()
{
    OfferLootWindow::onMade();
    chest =
        holder->addChild(make<LootChest>($anim("chest_3_1", {}, "idle", false),
                                         LootChest::Look{.animScale = 2, .iconScale = 0.5, .isMagic = true}));
    holder->setButtonMode(true);
    holder->setOnClickCallback(Callback(this, &OfferChestPrizeWindow::askForPrize));
    addArrow();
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
    // When no blurred image comes back, the place is left without picture and frame.
    if (Ref<Image> blurred = SpriteUtils::getBlurred(picture, 2)) {
        blurred->setScale(1.29);
        Ref<DisplayObject> frame = $displayObject("plate_adventures_content_2");
        frame->setWidth(blurred->width() + 2 * FRAME);
        frame->setHeight(blurred->height() + 2 * FRAME + FRAME_SHADOW);
        frame->moveTo({-FRAME, -FRAME});
        Ref<Clip> holder = part<Clip>("map_img");
        // The frame is added before the picture so that it lies behind it.
        holder->addChild(frame);
        holder->addChild(blurred);
    }
    picture.removeFromParent(true);
}

// The chest

void OfferChestPrizeWindow::askForPrize()
{
    // Dropped before asking, so a second touch can't ask for the prize again. It isn't set again,
    // not even after a refusal.
    holder->setOnClickCallback({});
    loader = waitForPrize(*holder);
    onOpen(Callback(this, &OfferChestPrizeWindow::onWon), Callback(this, &OfferChestPrizeWindow::hideLoader));
}

void OfferChestPrizeWindow::hideLoader()
{
    // The field is emptied at once, while the clip itself is still shrinking.
    shrinkAway(std::exchange(loader, nullptr), 0.3);
}

void OfferChestPrizeWindow::onWon(const ItemCounts& won)
{
    hideLoader();
    shrinkAway(std::exchange(arrow, nullptr), 0.5);
    // Only here does the chest open, since its contents aren't known before the answer.
    open(*chest, won);
}

}
