#pragma once

#include "customDisplayObjects/Clip.h"

#include <vector>

namespace quenbrook {

class Quest;
class QuestIcon;
class UserQuest;

// The column of quest icons at the map's edge. The play button leads to its first one.
class QuestsPanel : public Clip {
public:
    static constexpr double LEFT_PADDING = 10;

    QuestsPanel();
    ~QuestsPanel() override;

    // All of them, from the top down. Those for which the screen has no room aren't shown.
    const std::vector<Ref<QuestIcon>>& getIcons() const { return icons; }
    // None when the quest has no icon.
    QuestIcon* getIconByQuest(const Quest& quest) const;

    // Each changes the column once no window is open.
    void onQuestUpdate();
    void onQuestFinish(const Quest& quest);

    // Every second.
    void onTimer();
    void onStageResize();

    void show();
    void hide();
    bool isShown() const { return isShow; }

protected:
    void onMade() override;

private:
    void rebuild();
    void add(UserQuest& userQuest);
    void remove(QuestIcon& icon);
    void correctIcons();

    std::vector<Ref<QuestIcon>> icons;
    int showIconsCount = 4;
    bool isShow = false;
    // Seconds since the ribbons showed last.
    int pastTime = 0;
    TweenHandle sliding;
};

}
