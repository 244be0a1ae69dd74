#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class RacingTask;

// Rises over everything for a moment when the player has done a task of the race.
class HudFinishedTask : public Clip {
public:
    explicit HudFinishedTask(Ref<RacingTask> task);
    ~HudFinishedTask() override;

protected:
    void onMade() override;

private:
    void animate();
    void onStageResize();
    void free();

    Ref<RacingTask> task;
    Ref<Clip> content;
};

}
