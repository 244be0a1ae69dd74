#include "gui/windows/gameWindows/WinChest.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Season.h"
#include "gui/components/ClipLoader.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/Tween.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "utils/MathExt.h"

namespace quenbrook {

namespace {

constexpr double ANIM_SCALE = 3;
constexpr double PICTURE_RISE = 30;

}

WinChest::~WinChest() = default;

void WinChest::onMade()
{
    Clip::onMade();
    picture = addChild(make<Clip>());
    picture->setAlpha(0);
    picture->addChild(ClipLoader::of(
        "img/chest.png", 1, {.onLoad = Callback(picture.get(), [this] {
                                 picture->moveTo({-picture->width() / 2, -PICTURE_RISE - picture->height()});
                             })}));

    loot = make<Clip>();
    anim = $anim(Season::getChestAnim(type), {}, "in");
    if (!anim) {
        addChild(loot);
        return;
    }
    anim->setScale(ANIM_SCALE);
    anim->replaceSlot("loot", loot);
    anim->gotoRandomFrame();
    anim->stop();
    addChild(anim);
}

void WinChest::appear()
{
    if (anim)
        anim->playSequence({"in", "idle"});
    after(1, Callback(this, [this] { picture->setAlpha(1); }));
}

void WinChest::open(int count)
{
    Game::getSoundController()->playChestOpen();
    picture->setVisible(false);
    badge = addChild($clip("chest_item_count"));
    badge->moveTo({70, -70});
    tween(badge, 0.3).scale(0, 2).start();
    setCount(count);
    if (anim)
        anim->gotoAndPlay("open", 1);
}

void WinChest::setCount(int count)
{
    badge->need<ClipText>("text").setShrinkingText(std::to_string(count));
    if (count == 0)
        tween(badge, 0.2)
            .scale(0)
            .onComplete(Callback(badge.get(), [badge = badge.get()] { badge->removeFromParent(true); }))
            .start();
}

Ref<Clip> WinChest::letOut(const Item& item, double delay)
{
    Ref<Clip> icon = loot->addChild(make<Clip>());
    if (item.getType() == "coll_album")
        icon->addChild($anim("col_loot", {}, "idle"));
    icon->addChild(item.getIcon());
    icon->setTouchable(false);
    icon->setX(MathExt::getRandom(-30, 30));
    icon->setScale(0.25);
    tween(icon, 0.3).y(-30 - MathExt::getRandom(0, 30)).scale(0.7).delay(delay).start();
    return icon;
}

}
