#pragma once

#include "customDisplayObjects/Clip.h"
#include "userData/quests/UserQuest.h"

namespace quenbrook {

class QuestsPanel;

// One of the player's quests in the column.
class QuestIcon : public Clip {
public:
    QuestIcon(UserQuest& userQuest, QuestsPanel& panel);
    ~QuestIcon() override;

    UserQuest& getUserQuest() const { return *userQuest; }

    // Shows anew how far the quest is.
    void onProgress();
    // A ribbon that tells of a new quest or of progress, once no window is open.
    void showProgress();

    // In the column. It takes no taps while it moves.
    void moveToSlot(double y);
    // To the left, where it ends.
    void leave();

protected:
    void onMade() override;

private:
    void arriveAtSlot();
    void checkTime();
    void showRibbon();
    std::string getHintText() const;

    Ref<UserQuest> userQuest;
    QuestsPanel& panel;
    Ref<Clip> content;
    Ref<Clip> statusMovie;
    TweenHandle tweenForIcon;
};

}
