#include "gui/components/DropMovie.h"

#include "core/Game.h"
#include "core/GameLoad.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "platform/base/Numbers.h"
#include "platform/base/Random.h"
#include "platform/display/Stage.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Tween.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "utils/Bezye.h"

namespace quenbrook {

namespace {

constexpr double ICON_SCALE = 0.75;
constexpr double SCALE_ON_ARRIVAL = 0.5;
constexpr double FALL_TIME = 1;

// Up to `width` to either side of a point.
double around(double middle, double width)
{
    return middle + Random::current().next() * 2 * width - width;
}

// Where a piece comes to rest: below its start, and well inside the stage.
Point landingPoint(Point start)
{
    constexpr double SIDE = 50, TOP = 200;
    const Stage& stage = *Game::getStage();
    int x = cut(start.x) + nearest(Random::current().next() * 200) - 100;
    int y = cut(start.y) + nearest(Random::current().next() * 100) + 50;
    return {std::max(SIDE, std::min<double>(x, stage.stageWidth() - SIDE)),
            std::max(TOP, std::min<double>(y, stage.stageHeight() - TOP))};
}

}

void DropMovie::onMade()
{
    Clip::onMade();
    setTouchable(false);
    Ref<Clip> content = addChild($clip("collection_item"));
    content->need<Clip>("icon").addChild(getItem().getIcon(ICON_SCALE));
    content->need<ClipText>("text").setVisible(false);
    if (getItem().getCollection())
        content->addChildAt($anim("col_loot", {}, "idle", false), 0);
}

void DropMovie::fall(Callback<> onRest)
{
    const Point start{x(), y()}, end = landingPoint(start);
    auto onWay = [this, way = Bezye(start, {end.x, start.y - 100}, end)](double part) {
        moveTo(way.get(part));
    };
    falling = tween(FALL_TIME)
                  .ease(bounceOut)
                  .onUpdate(Callback(this, onWay))
                  .onComplete(Callback(this,
                                       [this, onRest] {
                                           setTouchable(true);
                                           onRest();
                                       }))
                  .start();
}

void DropMovie::collect(Point target, Callback<DropMovie&> onCollect)
{
    if (std::exchange(collected, true))
        return;
    falling.stop();
    setTouchable(false);
    const Point start = localToGlobal({});
    Game::getStage()->addChild(*this);
    GameLoad::current().own(Ref(this));
    moveTo(start);
    const Bezye way(start, {around(target.x, 150), around(start.y, 150)}, target);
    auto onWay = [this, way, from = scale()](double part) {
        moveTo(way.get(part));
        setScale(from + (SCALE_ON_ARRIVAL - from) * part);
    };
    tween(1 + Random::current().next())
        .onUpdate(Callback(this, onWay))
        .onComplete(Callback(this, [this, onCollect] { onCollect(*this); }))
        .start();
}

}
