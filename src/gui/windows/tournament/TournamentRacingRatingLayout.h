#pragma once

#include "gui/windows/community/OrderWindowLayout.h"

#include <vector>

namespace quenbrook {

class RacingCommunity;
class RacingRatingItemClip;
class ScrollContainer;
class TournamentWindow;

// The page of the race itself: a track for each community. Its pet starts where the player saw it last.
class TournamentRacingRatingLayout : public OrderWindowLayout {
public:
    TournamentRacingRatingLayout(Ref<Clip> container, TournamentWindow& window);
    ~TournamentRacingRatingLayout() override;

    void show() override;
    void hide() override;
    void onSelect() override;

private:
    void refresh();
    void addTrack(const Ref<RacingCommunity>& community);
    void update();
    void onNewCommunity();

    TournamentWindow* window;
    // The race for which the page was built.
    Ref<RacingCommunity> racing;
    Ref<ScrollContainer> scroll;
    std::vector<Ref<RacingRatingItemClip>> items;
    // Since it was hidden last.
    bool wasShow = false;
};

}
