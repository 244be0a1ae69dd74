#include "gui/hud/HudBuffs.h"

#include "controllers/BuffsController.h"
#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameTimer.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/hint/Hint.h"
#include "gui/hud/HudContainer.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "otherutils/TextFormating.h"
#include "platform/runtime/Timer.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/buffs/UserBuffs.h"

namespace quenbrook {

namespace {

constexpr double fadeTime = 0.3;
constexpr double refreshDelay = 1;
constexpr double iconScale = 0.85;
constexpr Point contentPlace{327, 17};
constexpr double firstSlot = 60;
constexpr double slotStep = 120;

}

struct HudBuffs::Slot {
    Ref<Clip> clip;
    Ref<Item> item = {};
    TweenHandle fade = {};
    TweenHandle move = {};
};

HudBuffs::HudBuffs(HudContainer& hud) : hud(&hud) {}
HudBuffs::~HudBuffs() = default;

void HudBuffs::onMade()
{
    Clip::onMade();
    content = addChild($clip("buff_content"));
    content->setScale(0.6);
    content->moveTo(contentPlace);
    for (int i = 0; i < BUFFS_COUNT; ++i) {
        Slot slot{.clip = Ref(&content->need<Clip>("item_" + std::to_string(i)))};
        for (const char* unused : {"plus", "normal", "red", "green"})
            slot.clip->need(unused).setVisible(false);
        slot.clip->need<ClipText>("time").setAutoScale(true);
        slot.clip->setVisible(false);
        slots.push_back(std::move(slot));
    }
    setVisible(false);
    setAlpha(0);
    EventController::addEventListener(
        Game::getInstance(), UserDataEvent::UPDATE_BUFFS, Callback(this, [this] {
            refreshing.stop();
            refreshing = after(refreshDelay, Callback(this, &HudBuffs::refresh));
        }));
    refresh();
}

void HudBuffs::show()
{
    if (Game::inGame() || std::exchange(isShown, true))
        return;
    setVisible(true);
    startIn(fading, tween(*this, fadeTime).alpha(1));
}

void HudBuffs::hide()
{
    isShown = false;
    startIn(fading,
            tween(*this, fadeTime).alpha(0).onComplete(Callback(this, [this] { setVisible(false); })));
}

size_t HudBuffs::slotFor(const Item& item) const
{
    for (size_t i = 0; i < slots.size(); ++i)
        if (const Item* shown = slots[i].item.get();
            shown && (shown == &item || shown->getType() == item.getType()))
            return i;
    return freeSlot();
}

size_t HudBuffs::freeSlot() const
{
    const auto free = std::ranges::find(slots, nullptr, [](const Slot& slot) { return slot.item.get(); });
    return free == slots.end() ? 0 : free - slots.begin();
}

Clip* HudBuffs::getBuffItemByItem(const Item& item) const
{
    return slots[slotFor(item)].clip.get();
}

Clip* HudBuffs::getFreeItem() const
{
    return slots[freeSlot()].clip.get();
}

void HudBuffs::refresh()
{
    const std::vector<UserBuff*> buffs = BuffsController::getActiveBuffs();
    if (!buffs.empty()) {
        for (UserBuff* buff : buffs)
            place(*buff);
        if (!std::exchange(isCounting, true))
            EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                              Callback(this, &HudBuffs::onTick));
        show();
        hud->onBuffChange();
    }
    onTick();
}

void HudBuffs::place(UserBuff& buff)
{
    Item& item = *buff.getItem();
    Slot& slot = slots[slotFor(item)];
    if (slot.item != &item) {
        clear(slot);
        slot.item = Ref(&item);
        slot.clip->need<Clip>("icon").addChild(item.getIcon(iconScale));
        Hint::headerTextHint(slot.clip.get(), item.getName(), item.getDescription());
    }
    showBuffIcon(slot);
}

void HudBuffs::clear(Slot& slot)
{
    SpriteUtils::removeAllChilds(&slot.clip->need<Clip>("icon"));
    Hint::remove(*slot.clip);
    slot.item = nullptr;
}

void HudBuffs::showBuffIcon(Slot& slot)
{
    if (slot.clip->visible())
        return;
    slot.clip->setVisible(true);
    startIn(slot.fade, tween(slot.clip, fadeTime).alpha(0, 1));
}

void HudBuffs::onTick()
{
    for (Slot& slot : slots) {
        if (!slot.item)
            continue;
        if (const UserBuff* buff = Game::getUser()->getBuffs()->getBuffByType(slot.item->getType()))
            slot.clip->need<ClipText>("time").setText(TextFormating::getNumericTime(buff->getTimeLeft()));
        else
            fadeOut(slot);
    }
    if (!BuffsController::getActiveBuffs().empty() || !isCounting)
        return;
    isCounting = false;
    EventController::removeEventListener(GameTimer::getTimer(), Timer::TIMER,
                                         Callback(this, &HudBuffs::onTick));
    hud->onBuffChange();
    hide();
}

void HudBuffs::fadeOut(Slot& slot)
{
    if (!slot.clip->visible() || slot.fade.isRunning())
        return;
    startIn(slot.fade,
            tween(slot.clip, fadeTime).alpha(0).onComplete(Callback(this, [this, clip = slot.clip.get()] {
                onFaded(clip);
            })));
}

void HudBuffs::onFaded(Clip* clip)
{
    clip->setVisible(false);
    clear(*std::ranges::find(slots, clip, [](const Slot& slot) { return slot.clip.get(); }));
    reorder();
}

void HudBuffs::reorder()
{
    std::ranges::stable_partition(slots, [](const Slot& slot) { return slot.item != nullptr; });
    for (size_t i = 0; i < slots.size(); ++i)
        if (const double x = firstSlot + slotStep * i; slots[i].clip->x() != x)
            startIn(slots[i].move, tween(slots[i].clip, fadeTime).x(x));
    hud->onBuffChange();
}

}
