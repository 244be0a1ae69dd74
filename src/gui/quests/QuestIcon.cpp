#include "gui/quests/QuestIcon.h"

#include "controllers/TutorController.h"
#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameTimer.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/hint/Hint.h"
#include "gui/containers/MainContainer.h"
#include "gui/quests/QuestsController.h"
#include "gui/quests/QuestsPanel.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "platform/base/Text.h"
#include "platform/runtime/Timer.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/Tween.h"
#include "staticData/quests/Quest.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/quests/UserQuests.h"

namespace quenbrook {

namespace {

std::string frameOf(const UserQuest& userQuest)
{
    if (userQuest.isTimeQuest())
        return "quest_frame_timer";
    return userQuest.getQuest()->isMainQuest() ? "quest_frame_main" : "quest_frame";
}

}

QuestIcon::QuestIcon(UserQuest& userQuest, QuestsPanel& panel)
    : userQuest(&userQuest), panel(panel), content($clip(frameOf(userQuest)))
{
}

QuestIcon::~QuestIcon() = default;

void QuestIcon::onMade()
{
    Clip::onMade();
    addChild(content);
    content->need<Clip>("icon").addChild(userQuest->getQuest()->getIcon(0.55));
    const bool isTimed = userQuest->isTimeQuest() && userQuest->getState() == UserQuestState::ACTIVE &&
                         !userQuest->isFinished();
    if (auto* time = content->find("time"))
        time->setVisible(isTimed);
    if (isTimed)
        EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                          Callback(this, &QuestIcon::checkTime));
    checkTime();
    setButtonMode(true);
    setOnClickCallback(Callback(this, [this] { Game::getQuestsController()->onIconClick(*this); }));

    EventController::addEventListener(
        Game::getInstance(), UserDataEvent::QUEST_UPDATED, Callback(this, [this](Event& event) {
            if (event.dataAs<Ref<UserQuest>>()->getQuest() == userQuest->getQuest())
                showProgress();
        }));
    onProgress();
}

void QuestIcon::checkTime()
{
    if (userQuest->isFinished() || userQuest->isAvailable())
        return;
    Game::getUser()->getQuests()->onQuestTimeOut(*userQuest);
    panel.onQuestFinish(*userQuest->getQuest());
}

// How far it is

void QuestIcon::onProgress()
{
    auto& holder = content->need<Clip>("qicon");
    SpriteUtils::removeAllChilds(&holder);
    const bool isNew = userQuest->getState() == UserQuestState::NOT_TAKEN;
    if (isNew || userQuest->isFinished())
        holder.addChild($clip(isNew ? "new_quest_icon" : "finish_quest_icon"))->setScale(0.5);
    if (!BUILD_MOBILE)
        Hint::headerTextHint(this, userQuest->getQuest()->getName(), getHintText());
    if (TutorController* tutor = Game::getTutorControlelr())
        tutor->onRedrawQuestIcon(*this);
}

std::string QuestIcon::getHintText() const
{
    const std::string bullet = " • ";
    if (userQuest->isFinished())
        return bullet + $("quest_finish");
    if (userQuest->getState() == UserQuestState::NOT_TAKEN)
        return bullet + $("newQuestHint");
    std::vector<std::string> lines;
    for (const Ref<UserQuestTask>& task : userQuest->getActiveTasks())
        lines.push_back(bullet + task->getTask()->getDescription());
    return join(lines, "\n");
}

void QuestIcon::showProgress()
{
    MainContainer* root = Game::getMainContainer();
    if (!root || !root->getWindowContainer())
        return;
    if (userQuest->getProgress() > 0 || userQuest->getState() == UserQuestState::NOT_TAKEN)
        AnimHelper::waitForAllWindowsClosed(Callback(this, &QuestIcon::showRibbon));
}

void QuestIcon::showRibbon()
{
    if (statusMovie || userQuest->isFinished())
        return;
    const bool isNew = userQuest->getState() == UserQuestState::NOT_TAKEN;
    if (!isNew)
        userQuest->updateSort();
    statusMovie = $clip("quest_progress_movie");
    statusMovie->setScale(0.6);
    statusMovie->moveTo({-200, 40});
    statusMovie->setTouchable(false);
    statusMovie->need<ClipText>("text").setShrinkingText($(isNew ? "newQuest" : "progress"));
    addChildAt(statusMovie, 0);
    auto end = [this] { std::exchange(statusMovie, nullptr)->removeFromParent(true); };
    Timeline()
        .append(tween(statusMovie, 1).x(110).ease(backOut()))
        .append(tween(statusMovie, 1).x(-300).ease(backIn()), 2)
        .onComplete(Callback(this, end))
        .play();
}

// Moves

void QuestIcon::moveToSlot(double y)
{
    if (this->y() == y)
        return arriveAtSlot();
    setTouchable(false);
    startIn(tweenForIcon,
            tween(this, 1).y(y).ease(backOut()).onComplete(Callback(this, &QuestIcon::arriveAtSlot)));
}

void QuestIcon::arriveAtSlot()
{
    auto settle = [this] { setTouchable(true); };
    if (x() == QuestsPanel::LEFT_PADDING) {
        tweenForIcon.stop();
        return settle();
    }
    startIn(tweenForIcon,
            tween(this, 1).x(QuestsPanel::LEFT_PADDING).ease(backOut()).onComplete(Callback(this, settle)));
}

void QuestIcon::leave()
{
    setTouchable(false);
    auto end = [this] { removeFromParent(true); };
    startIn(tweenForIcon, tween(this, 1).x(-width() - 10).onComplete(Callback(this, end)));
}

}
