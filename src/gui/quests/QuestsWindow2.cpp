#include "gui/quests/QuestsWindow2.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/Upright.h"
#include "gui/quests/QuestTaskRows.h"
#include "gui/quests/QuestsController.h"
#include "gui/quests/TaskWays.h"
#include "gui/windows/BuyItemsWindow.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "otherutils/EventController.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Play.h"
#include "staticData/items/Item.h"
#include "staticData/quests/Quest.h"
#include "userData/UserData.h"
#include "userData/drops/DelayDrop.h"
#include "userData/items/UserItems.h"

#include <algorithm>

namespace quenbrook {

namespace {

// All in the content's units.
constexpr double MIN_ROW_WIDTH = 1200;
constexpr double MAX_ROW_WIDTH = 1500;
constexpr double BESIDE_ROWS = 1020;
// More than two tasks can be pulled up, away from the lower edge.
constexpr int TASKS_IN_VIEW = 2;
constexpr double ROOM_BELOW_TASKS = 300;
// Half of the shade there.
constexpr double LOWER_EDGE = 150;
constexpr double PERSON_HEIGHT = 1000;
// On tablets the tasks leave the middle, so that they don't cover a face.
constexpr double PERSON_WIDTH = 510;
// The person stands below them.
constexpr double BESIDE_ROWS_UPRIGHT = 300;
constexpr double LAYOUT_HEIGHT = 1300;
// From the middle of the screen.
constexpr double PRIZE_X = 260;
constexpr double PRIZE_WIDTH = 640;
constexpr double LETTERS_GROW = 50;

}

Ref<QuestsWindow2> QuestsWindow2::of(UserQuest& userQuest, const Value& data, Callback<> onClose)
{
    if (!Game::getMainContainer()->getAreaContainer()) {
        log("Was error on QuestsWindow2.of");
        return nullptr;
    }
    auto window = make<QuestsWindow2>(userQuest, data);
    window->setOnCloseCallback(std::move(onClose));
    window->show(true, 0);
    return window;
}

QuestsWindow2::QuestsWindow2(UserQuest& userQuest, const Value& data)
    : ShadeWindow($clip("quests_content_new")),
      currentQuest(&userQuest),
      data(data),
      needFirstAnim(userQuest.isNew()),
      needTaskAnim(!userQuest.getTasksToShowInWindow(false).empty()),
      needFinish(userQuest.isFinished())
{
}

QuestsWindow2::~QuestsWindow2() = default;

std::string QuestsWindow2::getWindowNameForReward() const
{
    return getClassName() + "_" + std::to_string(currentQuest->getQuest()->getId());
}

// What it shows

void QuestsWindow2::onMade()
{
    ShadeWindow::onMade();
    for (const Ref<DisplayObject>& part : Objects{topBack, title, winTitle, description, person, closeButton,
                                                  okButton, listHolder, oldListHolder})
        part->setAlpha(0);
    for (const Ref<DisplayObject>& part : Objects{winTitle, finishContainer, okButton})
        part->setVisible(needFinish);

    drawTexts();
    drawTasks();
    const Quest& quest = *currentQuest->getQuest();
    picture = person->addChild(needFinish ? quest.getFinishQuestPersonMovie(2.5, true)
                                          : quest.getPersonMovie(2.5, true));
    if (needFinish)
        drawFinishContainer();
    okButton->setOnClickCallback(Callback(this, [this] { hide(); }));
    lockWindow();
    EventController::addEventListener(Game::getInstance(), CommonWindowEvent::SHOW_START,
                                      Callback(this, &QuestsWindow2::onOtherWindow));
    EventController::addEventListener(Game::getInstance(), UserDataEvent::CHANGING,
                                      Callback(this, [this](Event&) { takePrize(); }));
}

// Somebody impatient opened it on the way to a level: it would lie on the board.
void QuestsWindow2::onOtherWindow(Event& event)
{
    if (!needFinish && event.dataAs<Ref<CommonWindow>>()->getClassName() == "GameEnterWindow")
        hide();
}

void QuestsWindow2::drawTexts()
{
    const Quest& quest = *currentQuest->getQuest();
    const Ref<ItemCount> money = getMoneyPrize();
    title->need<ClipText>("title").setShrinkingText(quest.getName());
    title->need<ClipText>("exp_prize").setShrinkingText(std::to_string(getExpPrize()));
    title->need<ClipText>("money_prize").setShrinkingText(std::to_string(money->getCount()));
    title->need<Clip>("money").addChild(money->getItem()->getIcon());
    winTitle->need<ClipText>("title").setShrinkingText($("complete"));
    description->editFormat([](TextFormat& format) { format.size += LETTERS_GROW; });
    // It was made for small letters.
    description->editStyle([](TextStyle& style) { style.softness = 0; });
    description->setShrinkingText(needFinish ? quest.getResultDescription() : quest.getDescription());
}

void QuestsWindow2::drawTasks()
{
    const QuestTaskItemClip::Options row = {.width = rowWidth(),
                                            .onPlay = Callback(this, &QuestsWindow2::onPlayClick),
                                            .onBuy = Callback(this, &QuestsWindow2::onBuy),
                                            .isQuestFinished = needFinish};
    const std::vector<Ref<UserQuestTask>> open = currentQuest->getActiveTasks();
    Layout layout = Layout::column();
    layout.isVirtual = false;
    layout.paddingBottom = ROOM_BELOW_TASKS * std::max(0, int(open.size()) - TASKS_IN_VIEW);
    list = listHolder->addChild(make<List>(layout, [row] { return make<QuestTaskItemClip>(row); }));
    list->setHorizontalScrolling(ScrollPolicy::Off);
    list->setData(open);

    if (needFirstAnim || needTaskAnim)
        oldList = oldListHolder->addChild(make<QuestTaskRows>(
            needFirstAnim ? currentQuest->getTasks() : currentQuest->getTasksToShowInWindow(true), row));
}

double QuestsWindow2::rowWidth() const
{
    const double beside = isUpright() ? BESIDE_ROWS_UPRIGHT : BESIDE_ROWS;
    return std::clamp(contentArea().x - beside, MIN_ROW_WIDTH, MAX_ROW_WIDTH);
}

void QuestsWindow2::onStageResize()
{
    ShadeWindow::onStageResize();
    const Point area = contentArea();
    topBack->setWidth(area.x);
    winTitle->setX(title->x());
    person->setY(area.y - PERSON_HEIGHT);

    const double width = rowWidth(), height = area.y - listHolder->y();
    for (const Ref<Clip>& holder : {listHolder, oldListHolder})
        holder->setX(std::max((area.x - width) / 2, isUpright() ? 0 : PERSON_WIDTH));
    list->setSize(width, height);
    for (ItemRenderer* row : list->getRenderers())
        if (row->width() != width)
            dynamic_cast<QuestTaskItemClip&>(*row).setRowWidth(width);
    list->scrollToPosition(0, 0, 0);
    const double tasksHeight = list->data()->length() * QuestTaskItemClip::HEIGHT;
    list->setVerticalScrolling(tasksHeight > height - LOWER_EDGE ? ScrollPolicy::On : ScrollPolicy::Off);

    finishContainer->setX(area.x / 2 + PRIZE_X);
    finishContainer->setY(770 + (area.y - LAYOUT_HEIGHT) / 2);
    arrangeOkBtn(*okButton);
    const double besidePrize = finishContainer->x() + (PRIZE_WIDTH + okButton->width()) / 2;
    okButton->setX(std::max(okButton->x(), besidePrize));
}

// The way in

void QuestsWindow2::onShow()
{
    showShades().then(Callback(this, [this] {
        picture->whenSettled().then(Callback(this, [this] { showPers(); }));
        after(0.08, Callback(this, &QuestsWindow2::dropTop));
        play(this, tween(0.55))
            .then(Callback(this, &QuestsWindow2::showTasks))
            .then(Callback(this, &QuestsWindow2::showFinishedTasks))
            .then(Callback(this, &QuestsWindow2::finishAnim))
            .then(Callback(this, &QuestsWindow2::onOpened));
    }));
}

void QuestsWindow2::dropTop()
{
    Objects top = {topBack, title, closeButton};
    if (!needFirstAnim)
        top.push_back(description);
    AnimHelper::showTop(top, topBack->height()).then(Callback(this, [this] { showAlpha(); }));
}

Promise<> QuestsWindow2::showTasks()
{
    if (needFirstAnim) {
        oldListHolder->setAlpha(1);
        return oldList->animateFirstTime().then(
            Callback(this, [this] { currentQuest->onWindowAnimComplete(); }));
    }
    Game::getSoundController()->playSoundQuestTaskIn();
    DisplayObject& tasks = oldList ? *oldListHolder : *listHolder;
    return play(this, tween(tasks, 0.5).x(tasks.x() + 300, tasks.x()).alpha(0, 1).ease(backOut()));
}

Promise<> QuestsWindow2::showFinishedTasks()
{
    if (!needTaskAnim) {
        unlockWindow();
        return Promise<>::resolved();
    }
    const Promise<> looked = needFirstAnim ? oldList->whenTyped() : play(this, tween(0.5));
    return looked.then(Callback(this, [this] { return oldList->hideFinished(); }));
}

void QuestsWindow2::onOpened()
{
    listHolder->setAlpha(1);
    listHolder->setVisible(!needFinish);
    unlockWindow();
    if (oldList)
        std::exchange(oldList, nullptr)->removeFromParent(true);
}

// The rows' buttons

void QuestsWindow2::onPlayClick(UserQuestTask& task)
{
    if (!list->isScrolling())
        Game::getQuestsController()->onPlayClick(task, Callback(this, [this] { hide(); }));
}

void QuestsWindow2::onBuy(UserQuestTask& task)
{
    Item* item = TaskWays::itemToBuy(*task.getTask());
    if (list->isScrolling() || !item)
        return;
    auto buy = [this](const ShopItemCount& offer) {
        Game::getUser()->getItems()->itemBuy(*offer.getShopItem(), offer.getCount(),
                                             Callback(this, [this] { hide(); }));
    };
    BuyItemsWindow::of(*item, task.getTask()->getNeedCount() - task.getCurrentProgress(),
                       Callback(this, buy));
}

// The way out

void QuestsWindow2::onHide()
{
    if (!data.isPresent())
        return;
    takePrize();
    if (!Game::getUser()->getDelayDropHelper()->getDropForWindow(getWindowNameForReward()))
        Game::getMainContainer()->getDropContainer()->dropFromServer(data);
}

}
