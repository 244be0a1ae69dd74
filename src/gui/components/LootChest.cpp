#include "gui/components/LootChest.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/findItemsContainer/FindItemsContainer.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "otherutils/SpriteUtils.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "utils/Bezye.h"
#include "utils/MathExt.h"

namespace quenbrook {

namespace {

// Seconds
constexpr double RISE_DELAY = 0.5;
constexpr double RISE_STEP = 0.2;
constexpr double RISE_TIME = 0.3;
constexpr double FLY_DELAY = 0.5;
constexpr double FLY_STEP = 0.4;
// Where they wait for each other.
constexpr double TURN_STEP = 0.5;

bool isOfAlbum(const Item& item)
{
    return item.getType() == "coll_album";
}

}

LootChest::LootChest(Ref<ClipAnim> anim, Look look) : anim(std::move(anim)), look(look) {}

LootChest::~LootChest() = default;

void LootChest::onMade()
{
    Clip::onMade();
    loot = make<Clip>();
    if (!anim) {
        addChild(loot);
        return;
    }
    anim->setScale(look.animScale);
    anim->replaceSlot("loot", loot);
    anim->gotoRandomFrame();
    addChild(anim);
}

void LootChest::open(int count, Callback<> onOpened)
{
    Game::getSoundController()->playChestOpen();
    badge = addChild($clip("chest_item_count"));
    badge->moveTo({70, -70});
    tween(badge, 0.3).scale(0, look.badgeScale).start();
    setCount(*badge, count);
    if (!anim)
        return onOpened();
    anim->gotoAndPlay("open", 1);
    anim->setOnComplete(Callback([onOpened] { onOpened(); }));
}

void LootChest::close()
{
    anim->gotoAndPlay("idle");
}

void LootChest::setAsleep(bool value)
{
    if (anim->getLabel() != "idle")
        return;
    if (value)
        anim->stopAnimation();
    else
        anim->playAnimation();
}

void LootChest::setCount(Clip& badge, int count)
{
    badge.need<ClipText>("text").setShrinkingText(std::to_string(count));
    if (count == 0)
        tween(&badge, 0.2)
            .scale(0)
            .onComplete(Callback(&badge, [&badge] { badge.removeFromParent(true); }))
            .start();
}

void LootChest::giveOut(const ItemCounts& rewards, const Way& way)
{
    const int count = static_cast<int>(rewards.size());
    const double allRisen = RISE_DELAY + (count - 1) * RISE_STEP + RISE_TIME;
    onTheirWay += count;
    for (int index = 0; index < count; ++index) {
        const Ref<ItemCount>& reward = rewards[index];
        const int order = count - 1 - index;
        const double delay = RISE_DELAY + index * RISE_STEP;
        const double risen = delay + RISE_TIME;
        if (reward->getItem()->getCollection())
            after(risen, Callback(this, [this, reward] { sendToBook(*reward); }));
        after(look.waitsForAll ? allRisen + order * TURN_STEP : risen + FLY_DELAY + order * FLY_STEP,
              Callback(this, [=, this, badge = badge, icon = rise(*reward->getItem(), delay)] {
                  setCount(*badge, index);
                  fly(*icon, reward, way, order);
              }));
    }
}

Ref<Clip> LootChest::rise(const Item& item, double delay)
{
    Ref<Clip> icon = loot->addChild(make<Clip>());
    if (isOfAlbum(item))
        icon->addChild($anim("col_loot", {}, "idle"));
    icon->addChild(item.getIcon());
    icon->setTouchable(false);
    icon->setX(MathExt::getRandom(-look.spread, look.spread));
    icon->setScale(0.25);
    icon->setAlpha(0);
    tween(icon, RISE_TIME)
        .y(-30 - MathExt::getRandom(0, 30))
        .scale(look.iconScale)
        .alpha(1)
        .delay(delay)
        .start();
    return icon;
}

void LootChest::sendToBook(const ItemCount& part)
{
    DropContainer& drops = *Game::getMainContainer()->getDropContainer();
    if (DropMovie* piece = drops.dropItem(part, localToGlobal({0, -120}), true))
        piece->setScale(look.partScale);
}

void LootChest::fly(Clip& icon, Ref<ItemCount> reward, const Way& way, int order)
{
    SpriteUtils::changeParent(icon, *way.screen.get());
    const Point from{icon.x(), icon.y()};
    auto onWay = [&icon, curve = Bezye::through(from, from + Point{100, -100}, way.placeOf(order))](
                     double part) { icon.moveTo(curve.get(part)); };
    if (look.isMagic)
        Game::getSoundController()->playMagic();
    const double time = isOfAlbum(*reward->getItem()) ? look.albumFlight : 1;
    tween(icon, time).scale(1).onUpdate(Callback(&icon, onWay)).start();
    after(time - 0.1, Callback(this, [way, reward] { way.strip->addItem(reward); }));
    after(time, Callback(this, [this, way, icon = Ref(&icon)] {
              Game::getSoundController()->playGiftLanding();
              icon->removeFromParent(true);
              if (--onTheirWay == 0)
                  way.onAllLanded();
          }));
}

}
