#include "gui/hud/HudFinishedTask.h"

#include "core/Game.h"
#include "core/GameLoad.h"
#include "customDisplayObjects/ClipText.h"
#include "otherutils/EventController.h"
#include "platform/display/Stage.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/racing/RacingTask.h"

namespace quenbrook {

HudFinishedTask::HudFinishedTask(Ref<RacingTask> task) : task(std::move(task)) {}

HudFinishedTask::~HudFinishedTask() = default;

void HudFinishedTask::onMade()
{
    Clip::onMade();
    setTouchable(false);
    content = addChild($clip("tournaments_task_complete"));
    content->setScale(0.5);
    content->need<ClipText>("txt_title").setShrinkingText(task->getTitle());
    content->need<ClipText>("txt_count")
        .setShrinkingText(std::to_string(task->getAward() + task->getBonus()));
    content->need<Clip>("icon").addChild(task->getIcon(1.5));
    Game::getStage()->addChild(*this);
    GameLoad::current().own(Ref(this));
    EventController::addEventListener(Game::getStage(), Stage::RESIZE,
                                      Callback(this, &HudFinishedTask::onStageResize));
    onStageResize();
    animate();
}

void HudFinishedTask::onStageResize()
{
    moveTo({double(Game::getStage()->stageWidth()) / 2, double(Game::getStage()->stageHeight())});
}

void HudFinishedTask::animate()
{
    const Ref<Clip> check = content->part<Clip>("check");
    check->setScale(0);
    setAlpha(0);
    Timeline()
        .insert(tween(this, 0.5).alpha(1), 0)
        .insert(tween(check, 0.4).scale(1.5).ease(backOut()), 0.5)
        .insert(tween(this, 0.5).alpha(0), 2.9)
        .onComplete(Callback(this, &HudFinishedTask::free))
        .play();
}

void HudFinishedTask::free()
{
    // The server has thought better of it meanwhile.
    if (task->state() < 0)
        Game::getUser()->getSettings()->saveNearestNotifyTaskId(0);
    removeFromParent(true);
}

}
