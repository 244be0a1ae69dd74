#pragma once

#include "gui/components/CommonWindow.h"

#include <vector>

namespace quenbrook {

class RacingCommunity;
class RacingRatingParticipantItemClip;
class TournamentWindow;

// All who run for one community, each on a track. It covers the race window meanwhile.
class RacingRatingParticipantWindow : public CommonWindow {
public:
    static Ref<RacingRatingParticipantWindow> of(TournamentWindow& race, RacingCommunity& community);

    RacingRatingParticipantWindow(TournamentWindow& race, RacingCommunity& community);
    ~RacingRatingParticipantWindow() override;

protected:
    void onMade() override;
    void onShow() override;
    void onHide() override;

private:
    RacingRatingParticipantWindow(Ref<Clip> content, TournamentWindow& race, RacingCommunity& community);

    void drawTracks();
    void update();

    Ref<TournamentWindow> race;
    Ref<RacingCommunity> community;
    std::vector<Ref<RacingRatingParticipantItemClip>> items;
};

}
