#include "gui/quests/QuestTaskItemClip.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/TypeWriter.h"
#include "gui/components/hint/Hint.h"
#include "gui/quests/TaskWays.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "platform/skeleton/Armature.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Play.h"
#include "staticData/quests/Task.h"
#include "userData/UserData.h"
#include "userData/collections/UserCollections.h"
#include "userData/quests/UserQuest.h"

namespace quenbrook {

namespace {

// What the row has beside each of its parts.
constexpr double AROUND_BAR = 112;
constexpr double AROUND_TEXT = 514;
constexpr double PICTURE_WIDTH = 210;

}

QuestTaskItemClip::QuestTaskItemClip(Options options)
    : SymbolRow("task_item_content_new"),
      options(std::move(options)),
      textFormat(text->format()),
      textY(text->y())
{
    textFormat.verticalAlign = VerticalAlign::Top;
}

void QuestTaskItemClip::onMade()
{
    SymbolRow::onMade();
    setRowWidth(options.width);
    part("modeIcon")->setVisible(false);

    playButton->setOnClickCallback(Callback(this, [this] { this->options.onPlay(*data<UserQuestTask>()); }));
    buyButton->setOnClickCallback(Callback(this, [this] { this->options.onBuy(*data<UserQuestTask>()); }));
}

void QuestTaskItemClip::setRowWidth(double width)
{
    const double barWidth = width - AROUND_BAR;
    bar->need("back").setWidth(barWidth);
    bar->need("img").setX(barWidth - PICTURE_WIDTH);
    text->setWidth(width - AROUND_TEXT);
    playButton->setX(width - AROUND_BAR);
    setSize(width, HEIGHT);
    if (const UserQuestTask* userTask = data<UserQuestTask>())
        showText(userTask->getTask()->getDescription());
}

// What it shows

void QuestTaskItemClip::fill(UserQuestTask& userTask)
{
    const Task& task = *userTask.getTask();
    showText(task.getDescription());

    auto& icon = ring->need<Clip>("icon");
    SpriteUtils::removeAllChilds(&icon);
    icon.addChild(task.getIcon(2));

    auto& place = ring->need<Clip>("anim");
    SpriteUtils::removeAllChilds(&place);
    openAnim = place.addChild($anim("btn_open", {}, "idle"));
    openAnim->setScale(1.3);
    openAnim->getArmature()->animation().setTimeScale(1.5);
    openAnim->stop();

    showButtons(userTask);
}

// It is typed from its first line on, and yet it stands in the middle.
void QuestTaskItemClip::showText(const std::string& description)
{
    text->setFormat(textFormat);
    text->setShrinkingText(description);
    text->saveScale();
    text->setY(textY + (text->height() - text->textBounds().height) / 2);
}

void QuestTaskItemClip::showButtons(const UserQuestTask& userTask)
{
    const Task& task = *userTask.getTask();
    const bool isFinished = userTask.isFinished();
    playButton->need("play_arrow").setVisible(!isFinished);
    playButton->need("ok").setVisible(isFinished);
    playButton->setLock(isLocked(userTask), Locked::GREY);
    // An unlocked button shows itself.
    playButton->setVisible(isFinished || task.getType() != TaskType::USE_ITEM);
    // The spot that it lies on.
    bar->need("img").setVisible(playButton->visible());
    buyButton->setVisible(!isFinished && TaskWays::itemToBuy(task));
    if (const std::string hint = BUILD_MOBILE ? "" : getPlayHint(task); !hint.empty())
        Hint::textHint(playButton.get(), $(hint));
    else
        Hint::remove(*playButton);
}

bool QuestTaskItemClip::isLocked(const UserQuestTask& userTask) const
{
    const Task& task = *userTask.getTask();
    if (TaskWays::needsMonster(task) && !TaskWays::monster(task))
        return true;
    const Collection* collection = TaskWays::collection(task);
    return collection && !options.isQuestFinished &&
           !Game::getUser()->getCollections()->isComplete(*collection) &&
           !userTask.getUserQuest()->isLastActiveTask(userTask);
}

std::string QuestTaskItemClip::getPlayHint(const Task& task)
{
    if (TaskWays::collection(task))
        return "goToCollections";
    if (task.getType() == TaskType::MONSTER_ITEMS && task.getNeedItem())
        return "attackMonster";
    if (task.getNeedMap() && task.getType() != TaskType::PHENOMEN)
        return "discover";
    const bool isPortal = task.getType() == TaskType::PORTAL && TaskWays::hasItem(task);
    return isPortal || task.getType() == TaskType::GO_TO_AREA ? "toQuest" : "";
}

// How it comes and goes

Promise<> QuestTaskItemClip::animateFirstTime()
{
    if (!data<UserQuestTask>())
        return Promise<>::resolved();
    for (const Ref<DisplayObject>& part :
         {Ref<DisplayObject>(bar), Ref<DisplayObject>(text), Ref<DisplayObject>(playButton)})
        part->setAlpha(0);
    const double scale = playButton->scale();
    after(0.85, Callback(this, &QuestTaskItemClip::type));
    return play(this, Timeline()
                          .insert(tween(ring, 0.5).scale(0, 1.2).alpha(0, 1).ease(sineOut), 0)
                          .insert(tween(ring, 0.3)
                                      .scale(1)
                                      .ease(backOut(5))
                                      .onStart(Callback(this, &QuestTaskItemClip::openRing)),
                                  0.5)
                          .insert(tween(bar, 0.35).scaleX(0, 1).alpha(0, 1).ease(sineOut), 0.5)
                          .insert(tween(playButton, 0.3).scale(0, scale + 0.2).alpha(0, 1).ease(sineOut), 0.7)
                          .insert(tween(playButton, 0.3).scale(scale).ease(backOut(5)), 1));
}

void QuestTaskItemClip::openRing()
{
    Game::getSoundController()->playSoundQuestTaskIn();
    openAnim->setOnComplete(Callback(this, [this] { openAnim->removeFromParent(true); }));
    openAnim->gotoAndPlay("idle", 1);
}

void QuestTaskItemClip::type()
{
    tween(text, 0.7).alpha(1).start();
    TypeWriter::run(text.get(), text->text()).then(Callback(this, [this] { typingDeferred.resolve(); }));
}

Promise<> QuestTaskItemClip::animateHide()
{
    auto sound = [] { Game::getSoundController()->playSoundQuestTaskHide(); };
    Timeline()
        .insert(tween(playButton, 0.36).scale(0).alpha(0).ease(backIn(2)), 0)
        .insert(tween(text, 0.2).alpha(0), 0.1)
        .insert(tween(bar, 0.3).scaleX(0).alpha(0).ease(sineOut), 0.1)
        .insert(tween(ring, 0.33).scale(0).alpha(0).ease(backIn(2)).onStart(Callback(this, sound)), 0.3)
        .owner(this)
        .play();
    // The next one may move while the ring still shrinks.
    return play(this, tween(0.5));
}

}
