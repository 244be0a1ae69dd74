#include "otherutils/AnimHelper.h"

#include "core/Game.h"
#include "core/GameLoad.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"
#include "gui/components/CommonWindowEvent.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "platform/controls/ScrollContainer.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double stretch = 0.1;
constexpr double bounce = 12;

// An object with the place that it falls to.
struct Falling {
    Ref<DisplayObject> object;
    double y;
    double scaleY;
};

Callback<double> moveAll(const std::vector<Falling>& all,
                         void (*move)(const Falling&, double part, double offset), double offset)
{
    return Callback([=](double part) {
        for (const Falling& falling : all)
            move(falling, part, offset);
    });
}

void drop(const Falling& falling, double part, double offset)
{
    falling.object->setY(falling.y - offset * (1 - part));
    falling.object->setAlpha(part);
    falling.object->setScaleY(falling.scaleY + stretch * part);
}

void rise(const Falling& falling, double part, double offset)
{
    falling.object->setY(falling.y - offset * part);
    falling.object->setScaleY(falling.scaleY + stretch * (1 - part));
}

void settle(const Falling& falling, double part, double offset)
{
    falling.object->setY(falling.y - offset * (1 - part));
}

}

Promise<> AnimHelper::showBlur(Objects toAnim)
{
    Deferred<> shown;
    auto fade = [toAnim](double part) {
        for (const Ref<DisplayObject>& object : toAnim)
            object->setAlpha(part);
    };
    fade(0);
    tween(0.25).onUpdate(Callback(fade)).onComplete(Callback([shown] { shown.resolve(); })).start();
    return shown.promise();
}

Promise<> AnimHelper::showTop(Objects toAnim, double offsetY)
{
    std::vector<Falling> all;
    for (const Ref<DisplayObject>& object : toAnim) {
        all.push_back({object, object->y(), object->scaleY()});
        drop(all.back(), 0, offsetY);
    }
    Deferred<> shown;
    Timeline()
        .append(tween(0.26).onUpdate(moveAll(all, drop, offsetY)))
        .append(tween(0.1).onUpdate(moveAll(all, rise, bounce)))
        .append(tween(0.13).onUpdate(moveAll(all, settle, bounce)))
        .onComplete(Callback([shown] { shown.resolve(); }))
        .play();
    return shown.promise();
}

void AnimHelper::popUp(const Ref<DisplayObject>& picture, Point size)
{
    picture->setVisible(true);
    auto grow = [picture = picture.get(), place = Point{picture->x(), picture->y()}, size](double scale) {
        picture->setScale(scale);
        picture->moveTo(place + size * (0.5 * (1 - scale)));
    };
    Timeline popping;
    double from = 0.5;
    for (auto [scale, time] : {std::pair{1.18, 0.25}, {0.98, 0.08}, {1.02, 0.08}, {1.0, 0.12}})
        popping.append(
            tween(time).from(std::exchange(from, scale)).to(scale).onUpdate(Callback(picture.get(), grow)));
    popping.owner(picture.get()).play();
    tween(picture, 0.25).alpha(0, 1).start();
}

Ref<ClipAnim> AnimHelper::waitingAnim(const std::string& name, std::vector<std::string> labels, double scale)
{
    Ref<ClipAnim> anim = $anim(name, {}, labels.front());
    anim->playSequence(std::move(labels));
    anim->stop();
    anim->setScale(scale);
    anim->setTouchable(false);
    return anim;
}

Ref<ClipAnim> AnimHelper::waitingRibbon(const std::string& name, const std::string& slot, ClipText& text,
                                        double scale)
{
    Ref<ClipAnim> ribbon = waitingAnim(name, {"open", "idle"}, scale);
    text.alignPivot();
    text.moveTo({});
    Ref<Clip> sign = make<Clip>();
    sign->addChild(Ref(&text));
    ribbon->replaceSlot(slot, sign);
    return ribbon;
}

void AnimHelper::waitForStartShow(Callback<> callBack, CommonWindow* window)
{
    if (!callBack)
        return;
    if (window)
        window->setNeedShadeAnim(false);
    auto onShow = [callBack, lock = Game::touchLock()]() mutable {
        callBack();
        lock.release();
    };
    // A window that is closed before it shows gives the touches back, and so does a restart.
    Disposable* owner = window ? static_cast<Disposable*>(window) : &GameLoad::current();
    Game::getInstance()->once(CommonWindowEvent::SHOW_START, Callback(owner, std::move(onShow)));
}

void AnimHelper::waitForAllWindowsClosed(Callback<> callBack)
{
    MainContainer* root = Game::getMainContainer();
    WindowContainer* windows = root ? root->getWindowContainer() : nullptr;
    if (windows && (!windows->isEmpty() || CommonWindow::queueLength() > 0))
        Game::getInstance()->once(CommonWindowEvent::HIDE_ALL, inThisLoad([callBack] { callBack(); }));
    else
        callBack();
}

AnimHelper::Objects AnimHelper::getAllItemsFromList(const ScrollContainer* list)
{
    Objects items;
    for (int i = 0; list && i < list->viewPort().numChildren(); ++i)
        items.emplace_back(list->viewPort().getChildAt(i));
    return items;
}

int AnimHelper::getColorByDifficulty(int difficulty)
{
    if (difficulty == 2)
        return 0x0A5987;
    return difficulty == 3 ? 0x81030A : 0x974F0B;
}

}
