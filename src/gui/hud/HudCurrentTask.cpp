#include "gui/hud/HudCurrentTask.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameTimer.h"
#include "global/gameEvents/GameEvent.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/hint/Hint.h"
#include "gui/hud/HudFinishedTask.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "otherutils/TextFormating.h"
#include "platform/runtime/Timer.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/racing/GlobalRacing.h"

namespace quenbrook {

namespace {

constexpr double ICON_SCALE = 0.75;

ActiveRacingTask* findTask()
{
    const RacingCommunity* racing = Game::getUser()->getGlobalRacing()->getMyRacing();
    const RacingParticipant* me = racing ? racing->getUser(Game::getUser()->getUid()) : nullptr;
    return me ? me->getActiveTask() : nullptr;
}

}

HudCurrentTask::HudCurrentTask() = default;
HudCurrentTask::~HudCurrentTask() = default;

void HudCurrentTask::onMade()
{
    Clip::onMade();
    content = addChild($clip("tournaments_current_task"));
    text = content->part<ClipText>("text");
    timer = content->part<ClipText>("timer");
    for (const char* news : {UserDataEvent::RACING_UPDATE, UserDataEvent::UPDATE_COMMUNITY})
        EventController::addEventListener(Game::getInstance(), news, Callback(this, &HudCurrentTask::update));
    EventController::addEventListener(Game::getInstance(), GameEventTypes::TO_AREA,
                                      Callback(this, &HudCurrentTask::onToArea));
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                      Callback(this, &HudCurrentTask::onTimer));
    update();
}

void HudCurrentTask::update()
{
    if (currentActiveTask && currentActiveTask->state() == RacingTask::COMPLETE)
        finishedTask = currentActiveTask;
    currentActiveTask = Ref(findTask());
    content->setVisible(currentActiveTask != nullptr);
    if (!currentActiveTask)
        return;
    const RacingTask& task = *currentActiveTask;
    const std::string count = std::to_string(task.getProgress()) + "/" + std::to_string(task.getCount());
    text->setShrinkingText(count);
    Clip& icon = content->need<Clip>("icon");
    SpriteUtils::removeAllChilds(&icon);
    icon.addChild(task.getIcon(ICON_SCALE));
    Hint::textHint(content.get(), task.getTitle() + " " + task.getDesc() + "\n" + count);
    onTimer();
}

void HudCurrentTask::onTimer()
{
    if (!currentActiveTask)
        return;
    // Its time has run out.
    if (currentActiveTask->state() != RacingTask::RUNNING)
        return update();
    timer->setShrinkingText(TextFormating::getNumericTime(int(currentActiveTask->getTimeLeft())));
}

void HudCurrentTask::onToArea()
{
    if (finishedTask)
        make<HudFinishedTask>(std::exchange(finishedTask, nullptr));
}

}
