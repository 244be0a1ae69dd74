#include "gui/windows/gameWindows/WinChest.h"

#include "customDisplayObjects/ClipAnim.h"
#include "global/Season.h"
#include "gui/components/ClipLoader.h"
#include "platform/tween/DelayedCalls.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double PICTURE_RISE = 30;

}

WinChest::WinChest(int type)
    : LootChest($anim(Season::getChestAnim(type), {}, "in"), {.animScale = 3,
                                                              .badgeScale = 2,
                                                              .iconScale = 0.7,
                                                              .spread = 30,
                                                              .partScale = 1.5,
                                                              .albumFlight = 3})
{
}

void WinChest::onMade()
{
    LootChest::onMade();
    if (anim)
        anim->stop();
    picture = make<Clip>();
    addChildAt(picture, 0);
    picture->setAlpha(0);
    picture->addChild(ClipLoader::of(
        "img/chest.png", 1, {.onLoad = Callback(picture.get(), [this] {
                                 picture->moveTo({-picture->width() / 2, -PICTURE_RISE - picture->height()});
                             })}));
}

void WinChest::appear()
{
    if (anim)
        anim->playSequence({"in", "idle"});
    after(1, Callback(this, [this] { picture->setAlpha(1); }));
}

void WinChest::open(int count)
{
    picture->setVisible(false);
    LootChest::open(count);
}

}
