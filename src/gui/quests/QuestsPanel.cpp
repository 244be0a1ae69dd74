#include "gui/quests/QuestsPanel.h"

#include "core/Game.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/quests/QuestIcon.h"
#include "otherutils/AnimHelper.h"
#include "platform/display/Stage.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Tween.h"
#include "staticData/quests/Quest.h"
#include "userData/UserData.h"
#include "userData/quests/UserAdventures.h"
#include "userData/quests/UserQuests.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double ICON_HEIGHT = 97;
// They overlap.
constexpr double ICONS_SPACE = -10;
constexpr double PITCH = ICON_HEIGHT + ICONS_SPACE;
constexpr double TOP_PADDING = 130;
constexpr double BOTTOM_PADDING = 50;
// Seconds between the ribbons of quests that nobody takes.
constexpr int UPDATE_INTERVAL = 25;

// Of the adventure whose time runs; or 0.
int adventureQuestId()
{
    const auto adventures = Game::getUser()->getAdventures()->getActiveTimeAdventures(false);
    const UserQuest* userQuest = adventures.empty() ? nullptr : adventures.front()->getUserQuest();
    return userQuest ? userQuest->getQuest()->getId() : 0;
}

}

QuestsPanel::QuestsPanel() = default;
QuestsPanel::~QuestsPanel() = default;

void QuestsPanel::onMade()
{
    Clip::onMade();
    setX(-300);
    onQuestUpdate();
}

// The quests

QuestIcon* QuestsPanel::getIconByQuest(const Quest& quest) const
{
    for (const Ref<QuestIcon>& icon : icons)
        if (icon->getUserQuest().getQuest() == &quest)
            return icon.get();
    return nullptr;
}

void QuestsPanel::onQuestUpdate()
{
    AnimHelper::waitForAllWindowsClosed(Callback(this, &QuestsPanel::rebuild));
    onTimer();
}

void QuestsPanel::onQuestFinish(const Quest& quest)
{
    AnimHelper::waitForAllWindowsClosed(Callback(this, [this, quest = Ref(&quest)] {
        if (QuestIcon* icon = getIconByQuest(*quest))
            remove(*icon);
        onQuestUpdate();
    }));
}

void QuestsPanel::rebuild()
{
    const auto quests = Game::getUser()->getQuests()->getAllWithFinishedQuests();
    for (const Ref<UserQuest>& userQuest : quests)
        if (QuestIcon* icon = getIconByQuest(*userQuest->getQuest()))
            icon->onProgress();
        else
            add(*userQuest);

    // The same quest may have come back with a new record: that gets an icon of its own.
    const auto gone = std::ranges::find_if(icons, [&](const Ref<QuestIcon>& icon) {
        return std::ranges::find(quests, Ref(&icon->getUserQuest())) == quests.end();
    });
    if (gone != icons.end()) {
        remove(**gone);
        return onQuestUpdate();
    }
    correctIcons();
}

void QuestsPanel::add(UserQuest& userQuest)
{
    Ref<QuestIcon> icon = make<QuestIcon>(userQuest, *this);
    icon->setX(LEFT_PADDING);
    icon->setTouchable(false);
    icons.insert(icons.begin(), icon);
    icon->showProgress();
    correctIcons();
}

void QuestsPanel::remove(QuestIcon& icon)
{
    icon.leave();
    std::erase(icons, Ref(&icon));
    correctIcons();
}

// What matters most comes first.
void QuestsPanel::correctIcons()
{
    auto rank = [adventureQuest = adventureQuestId()](const Ref<QuestIcon>& icon) {
        const UserQuest& userQuest = icon->getUserQuest();
        const Quest& quest = *userQuest.getQuest();
        return std::tuple(!quest.isMainQuest(), quest.getId() != adventureQuest, !userQuest.isFinished(),
                          userQuest.getState() != UserQuestState::NOT_TAKEN, -userQuest.getSort(),
                          -userQuest.getTimeLeft(), !quest.isRandomQuest(), quest.getId());
    };
    std::ranges::stable_sort(icons, {}, rank);
    for (int i = 0; i < int(icons.size()); ++i) {
        if (i >= showIconsCount) {
            icons[i]->removeFromParent();
            continue;
        }
        addChildAt(icons[i], 0);
        icons[i]->moveToSlot(i * PITCH + TOP_PADDING);
    }
}

void QuestsPanel::onTimer()
{
    if (++pastTime <= UPDATE_INTERVAL)
        return;
    pastTime = 0;
    if (!isShow || !Game::getMainContainer()->getWindowContainer()->isEmpty())
        return;
    for (const Ref<QuestIcon>& icon : icons)
        if (icon->getUserQuest().getState() != UserQuestState::ACTIVE)
            icon->showProgress();
}

// The column

void QuestsPanel::onStageResize()
{
    const double room = Game::getStage()->stageHeight() - TOP_PADDING - BOTTOM_PADDING;
    if (!icons.empty())
        showIconsCount = static_cast<int>(std::max(3.0, room / PITCH - 1));
    onQuestUpdate();
}

void QuestsPanel::show()
{
    isShow = true;
    setVisible(true);
    startIn(sliding, tween(this, 1).x(0).ease(backOut()));
}

void QuestsPanel::hide()
{
    isShow = false;
    auto end = [this] { setVisible(false); };
    startIn(sliding, tween(this, 1).x(-width() - 300).onComplete(Callback(this, end)));
}

}
