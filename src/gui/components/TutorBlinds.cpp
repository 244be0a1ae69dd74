#include "gui/components/TutorBlinds.h"

#include "core/Game.h"
#include "core/GameLoad.h"
#include "otherutils/EventController.h"
#include "platform/display/Stage.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

void TutorBlinds::onMade()
{
    Sprite::onMade();
    setTouchable(false);
    topBlind = addChild(make<Quad>(1, 1, 0));
    bottomBlind = addChild(make<Quad>(1, 1, 0));
    EventController::addEventListener(Game::getStage(), Stage::RESIZE,
                                      Callback(this, &TutorBlinds::onStageResize));
    onStageResize();
}

double TutorBlinds::getBlindHeight()
{
    return Game::getStage()->stageHeight() / 5.0;
}

void TutorBlinds::show(double time)
{
    Game::getStage()->addChild(*this);
    GameLoad::current().own(Ref(this));
    slideTo(1, time, {});
}

void TutorBlinds::hide(double time, Callback<> callback)
{
    slideTo(0, time, Callback(this, [this, callback] {
                removeFromParent();
                callback();
            }));
}

void TutorBlinds::slideTo(double part, double time, Callback<> onComplete)
{
    auto slide = [this](double value) {
        shownPart = value;
        onStageResize();
    };
    startIn(sliding, tween(time)
                         .from(shownPart)
                         .to(part)
                         .onUpdate(Callback(this, slide))
                         .onComplete(std::move(onComplete)));
}

void TutorBlinds::onStageResize()
{
    const Stage& stage = *Game::getStage();
    const double height = getBlindHeight() * shownPart;
    for (const Ref<Quad>& blind : {topBlind, bottomBlind}) {
        blind->setWidth(stage.stageWidth());
        blind->setHeight(height);
    }
    bottomBlind->setY(stage.stageHeight() - height);
}

}
