#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class ActiveRacingTask;
class ClipText;

// The race's task that the player is at, over the guild's button. One that he has finished is told of when he
// comes back to the map.
class HudCurrentTask : public Clip {
public:
    HudCurrentTask();
    ~HudCurrentTask() override;

protected:
    void onMade() override;

private:
    void update();
    void onTimer();
    void onToArea();

    Ref<Clip> content;
    Ref<ClipText> text;
    Ref<ClipText> timer;
    Ref<ActiveRacingTask> currentActiveTask;
    // Not told of yet.
    Ref<ActiveRacingTask> finishedTask;
};

}
