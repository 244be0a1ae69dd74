#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "platform/base/Promise.h"
#include "staticData/items/ItemCount.h"
#include "userData/offers/UserOfferDailyQuest.h"

namespace quenbrook {

class Task;
class UserQuestTask;

// A task of the day, with its prize.
class DailyQuestTaskItemClip : public Clip {
public:
    static constexpr double HEIGHT = 300;

    // Without a prize that part stays away.
    DailyQuestTaskItemClip(UserOfferDailyQuest::DayTask dayTask, ItemCount* prize,
                           Callback<UserQuestTask&> onPlay);
    ~DailyQuestTaskItemClip() override;

    void stretch(double rowWidth);

    // Done since the player was here last.
    bool isNewlyDone() const;
    Promise<> animateOnComplete();

protected:
    void onMade() override;

private:
    // None for a task whose prize was paid.
    UserQuestTask* getUserTask() const;
    const Task& getTask() const;
    void drawProgress();
    void drawPrize();
    void drawState();
    void showCheck();

    UserOfferDailyQuest::DayTask dayTask;
    Ref<ItemCount> prize;
    Callback<UserQuestTask&> onPlay;

    Ref<Clip> content;
    Ref<ClipText> text;
    Ref<Clip> prizePanel;
    Ref<ButtonClipOver> playButton;
    Ref<DisplayObject> check;
};

}
