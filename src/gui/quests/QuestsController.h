#pragma once

#include "platform/base/Promise.h"
#include "userData/quests/UserQuest.h"

namespace quenbrook {

class QuestIcon;
class QuestsPanel;
class UserMap;
class UserMonster;
class Value;

// Where the player's gestures meet the quest book: it activates quests, claims their prizes and leads to
// where a task is done.
class QuestsController : public Disposable {
public:
    using UserQuestList = std::vector<Ref<UserQuest>>;

    // The column of icons beside the map.
    QuestsPanel* getPanel() const;

    // Takes a new quest, claims a finished one's prize, and shows any other.
    void onIconClick(QuestIcon& icon);
    void showQuestsWindow(UserQuest& userQuest);
    // The play button of a task. `hide` closes the window that it lies in. Answers whether a way leads there.
    bool onPlayClick(UserQuestTask& curTask, Callback<> hide);

    // Answers whether the quest waited to be taken.
    Promise<bool> activateQuest(UserQuest& userQuest);
    // Quests that what the player is about to do would bring on. Answers those that were taken.
    Promise<UserQuestList> activateQuestByUserMap(UserMap& userMap);
    Promise<UserQuestList> activateQuestByUserMonster(UserMonster& userMonster);
    Promise<> activateQuestByPortal();

    // The prize of a finished quest. `onClose` runs when the player has seen it, or when there was none.
    void getPrizeForQuest(UserQuest& userQuest, Callback<> onClose = {});
    // True when a claim was started.
    bool finishQuest(UserQuest& userQuest);
    // All that wait but those of offers, one after the other, and then the windows of new levels.
    Promise<> autoCompleteQuests(bool needLevelUpCheck = true);

private:
    // Shows what the reply brings, which the player's state lacks until then.
    void showQuestFinishWindow(UserQuest& userQuest, const Value& reply, Callback<> onClose);
    Promise<UserQuestList> activateAll(UserQuestList quests);
};

}
