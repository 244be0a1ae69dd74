#pragma once

#include "platform/controls/Control.h"
#include "platform/tween/TweenHandle.h"

namespace quenbrook {

class Clip;
class RacingParticipant;
class ScrollContainer;
class TournamentDragon;

// A row of a scrolling view on which a pet walks to its stars. What stands beside the track stays in view
// while the track moves sideways.
class RaceTrack : public Control {
public:
    static constexpr double HEIGHT = 176;
    // Of the part that is seen.
    static constexpr double VIEW_WIDTH = 1286;
    static constexpr double VIEW_HEIGHT = 870;

    // There is a lane for each discipline, by its number after the name.
    RaceTrack(std::string lane, double length, ScrollContainer& view);
    ~RaceTrack() override;

    // From the stars that the pet's bubble shows to those that there are now.
    void updateDragonX();
    // Moves the view there, if this is the pet to follow.
    void showDragon();

protected:
    void onMade() override;

    // Stars: what the pet has, and what the end of the track stands for.
    virtual int getScore() const = 0;
    virtual int getScale() const = 0;
    virtual void onDragonMoved(double) {}
    // Puts what stays in view beside the track, which the view shows from this x on.
    virtual void pin(double x) = 0;

    void putDragon(const RacingParticipant* member, int stars);
    double placeOf(double stars) const;
    Clip& getContent() const { return *content; }
    ScrollContainer& getView() const { return *view; }

private:
    void moveDragon(double stars);
    void onScroll();

    const std::string lane;
    const double length;
    ScrollContainer* view;
    Ref<Clip> content;
    Ref<TournamentDragon> dragon;
    TweenHandle walk;
};

}
