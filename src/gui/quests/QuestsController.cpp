#include "gui/quests/QuestsController.h"

#include "core/Game.h"
#include "global/AMF.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/quests/QuestIcon.h"
#include "gui/quests/QuestsWindow2.h"
#include "gui/quests/TaskPlay.h"
#include "staticData/quests/Quest.h"
#include "userData/UserData.h"
#include "userData/quests/UserQuests.h"

namespace quenbrook {

namespace {

UserQuests& book()
{
    return *Game::getUser()->getQuests();
}

}

QuestsPanel* QuestsController::getPanel() const
{
    return Game::getMainContainer()->getHudContainer()->getQuestsPanel();
}

void QuestsController::onIconClick(QuestIcon& icon)
{
    activateQuest(icon.getUserQuest()).then(Callback(this, [this, userQuest = Ref(&icon.getUserQuest())] {
        // Behind a window that is opening already it would wait, and come in the midst of a level.
        if (!finishQuest(*userQuest) && Game::getMainContainer()->getWindowContainer()->isEmpty())
            showQuestsWindow(*userQuest);
    }));
}

void QuestsController::showQuestsWindow(UserQuest& userQuest)
{
    QuestsWindow2::of(userQuest);
}

bool QuestsController::onPlayClick(UserQuestTask& curTask, Callback<> hide)
{
    return TaskPlay(curTask, std::move(hide)).start();
}

// Taking quests

Promise<bool> QuestsController::activateQuest(UserQuest& userQuest)
{
    if (userQuest.getState() != UserQuestState::NOT_TAKEN)
        return Promise<bool>::resolved(false);
    return book().questActivate(userQuest);
}

Promise<QuestsController::UserQuestList> QuestsController::activateQuestByUserMap(UserMap& userMap)
{
    return activateAll(book().getQuestsToActivateByUserMap(userMap));
}

Promise<QuestsController::UserQuestList> QuestsController::activateQuestByUserMonster(UserMonster& monster)
{
    return activateAll(book().getQuestsToActivateByUserMonster(monster));
}

Promise<QuestsController::UserQuestList> QuestsController::activateAll(UserQuestList quests)
{
    std::vector<Promise<bool>> activations;
    for (const Ref<UserQuest>& userQuest : quests)
        activations.push_back(activateQuest(*userQuest));
    return all(activations).then(Callback(this, [quests = std::move(quests)] { return quests; }));
}

Promise<> QuestsController::activateQuestByPortal()
{
    UserQuest* userQuest = book().getPortalQuest();
    return userQuest ? activateQuest(*userQuest).then([] {}) : Promise<>::resolved();
}

// Prizes

void QuestsController::getPrizeForQuest(UserQuest& userQuest, Callback<> onClose)
{
    auto onReply = [this, userQuest = Ref(&userQuest), onClose](const Value& reply) {
        if (reply["error"].isSet())
            return onClose();
        showQuestFinishWindow(*userQuest, reply, onClose);
    };
    book().questPrize(userQuest.getQuest()->getId(), Callback(this, onReply));
}

void QuestsController::showQuestFinishWindow(UserQuest& userQuest, const Value& reply, Callback<> onClose)
{
    if (QuestsWindow2::of(userQuest, reply, onClose))
        return;
    AMF::changeUser(reply);
    onClose();
}

bool QuestsController::finishQuest(UserQuest& userQuest)
{
    if (!userQuest.isFinished())
        return false;
    getPrizeForQuest(userQuest);
    return true;
}

Promise<> QuestsController::autoCompleteQuests(bool needLevelUpCheck)
{
    Promise<> claimed = Promise<>::resolved();
    for (const Ref<UserQuest>& userQuest : book().getFinishedQuests()) {
        if (userQuest->getQuest()->getGroup()->isOffer() || !userQuest->isFinished())
            continue;
        claimed = claimed.then(Callback(this, [this, userQuest] {
            Deferred<> closed;
            getPrizeForQuest(*userQuest, Callback([closed] { closed.resolve(); }));
            return closed.promise();
        }));
    }
    return needLevelUpCheck ? claimed.then([] { return UserData::checkLevelUps(); }) : claimed;
}

}
