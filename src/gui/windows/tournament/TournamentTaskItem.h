#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/SymbolRow.h"
#include "userData/racing/RacingTask.h"

namespace quenbrook {

class ActiveRacingTask;
class NewRacingTask;
class TournamentTasksView;

// A tile of the task page: a slot of the board, which may still rest, or a task that somebody is at.
class TournamentTaskItem : public SymbolRow<RacingTask> {
public:
    static constexpr double WIDTH = 231;
    static constexpr double HEIGHT = 250;

    explicit TournamentTaskItem(TournamentTasksView& page);
    ~TournamentTaskItem() override;

    // Once a second.
    void onTimer();
    // The page has another task selected.
    void updateGlow();

private:
    void onMade() override;
    void fill(RacingTask& task) override;
    void fillSlot(const NewRacingTask& slot);
    void fillRunning(const ActiveRacingTask& task);
    void showTime(const RacingTask& task);

    TournamentTasksView* page;
    // When it was drawn.
    bool wasAvailable = false;

    Ref<Clip> card = part<Clip>("normal");
    Ref<DisplayObject> tray = part("normal.order_task");
    Ref<Clip> icon = part<Clip>("icon");
    Ref<ClipText> stars = part<ClipText>("txt_stars");
    Ref<DisplayObject> starIcon = part("star_icon");
    Ref<DisplayObject> question = part("question");
    Ref<ClipText> timeToStart = part<ClipText>("txt_time_to_start");
    Ref<ClipText> timeLeft = part<ClipText>("txt_timer");
    Ref<ClipText> level = part<ClipText>("level");
    Ref<Clip> user = part<Clip>("user");
};

}
