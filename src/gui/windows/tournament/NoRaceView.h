#pragma once

#include "gui/windows/community/OrderWindowLayout.h"

namespace quenbrook {

class RacingCommunity;
class RacingSchedule;
class TournamentWindow;

// Shown in place of tasks and rewards while the player doesn't run: why, when the next race begins, and the
// way into one that is on.
class NoRaceView : public OrderWindowLayout {
public:
    NoRaceView(Ref<Clip> container, TournamentWindow& window);
    ~NoRaceView() override;

    void onSelect() override;

protected:
    void onMade() override;

private:
    void tellBetweenRaces();
    void tellInRace(const RacingCommunity& racing);
    void tell(const std::string& text);
    void onStartClick();
    void init(int animalId);

    void waitFor(Ref<RacingSchedule> schedule);
    void onWaitNewRacing();

    TournamentWindow* window;
    Ref<CommonButton> startButton;
    // The race that is counted down to, if any.
    Ref<RacingSchedule> nearestSchedule;
};

}
