#pragma once

#include "gui/windows/community/OrderWindowLayout.h"
#include "userData/racing/RacingCommunity.h"

namespace quenbrook {

class List;
class ScrollContainer;

// The page of tasks: the community's board, what its members are at, what the player has done, and an order
// slip of the task that is selected, with whatever can be done about it.
class TournamentTasksView : public OrderWindowLayout {
public:
    explicit TournamentTasksView(Ref<Clip> container);
    ~TournamentTasksView() override;

    void onSelect() override;

    // For its tiles.
    void onClick(RacingTask& task);
    const RacingTask* getSelectedTask() const { return selectedTask.get(); }

protected:
    void onMade() override;

private:
    // What the slip says instead of the task, or beside it.
    enum class Slip { EMPTY, RUNNING, RESTING, NO_TASKS_LEFT, TASK };

    // The lists
    void refresh();
    void updateInfo();
    void drawActiveTasks();
    void drawProtocol();
    template <typename Action>
    void forTiles(Action action) const;
    void onTimer();

    // The slip
    Slip findSlip() const;
    void updateSlip();
    void fillSlip();
    void showTime();

    // What the player may do, and does
    bool canInit() const;
    bool canDelete() const;
    bool canBuyTask() const;
    void onGetClick();
    void onDeleteClick();
    void deleteTask(const Ref<RacingTask>& task);
    void onSpeedupClick();
    void onBuyAdditionalTask();

    // The race for which the page was built; another one has other tasks.
    Ref<RacingCommunity> racing;
    Ref<RacingTask> selectedTask;
    Slip slip = Slip::EMPTY;

    Ref<CommonButton> getButton;
    Ref<CommonButton> deleteButton;
    // Ends a slot's rest, or buys one more task.
    Ref<CommonButton> payButton;

    Ref<ScrollContainer> scroll;
    Ref<List> board;
    Ref<Clip> activePanel;
    Ref<List> activeList;
    RacingCommunity::Tasks activeTasks;
    Ref<Clip> protocolPanel;
};

}
