#pragma once

#include "gui/windows/tournament/RaceTrack.h"

namespace quenbrook {

class CommunityEmblemClip;
class RacingCommunity;
class RacingThresholds;
class TournamentWindow;

// A community's track, with the stars at which it gets presents.
class RacingRatingItemClip : public RaceTrack {
public:
    static constexpr double WIDTH = 3000;

    // Where the league has no thresholds for so many members, the best community gives the scale.
    RacingRatingItemClip(TournamentWindow& window, ScrollContainer& view, Ref<RacingCommunity> community,
                         const RacingThresholds* thresholds);
    ~RacingRatingItemClip() override;

    const Ref<RacingCommunity>& getCommunity() const { return community; }
    bool isCurrentCommunity() const;

protected:
    void onMade() override;
    int getScore() const override;
    int getScale() const override;
    void onDragonMoved(double x) override;
    void pin(double x) override;

private:
    void drawThresholds();
    const RacingParticipant* findRunner() const;
    void onInfoClick();

    TournamentWindow* window;
    Ref<RacingCommunity> community;
    const RacingThresholds* thresholds;
    Ref<CommunityEmblemClip> emblem;
    Ref<Clip> infoButton;
};

}
