#pragma once

#include "customDisplayObjects/ClipAnim.h"

namespace quenbrook {

class RacingParticipant;

// A pet on the race's track, with its stars in a bubble.
class TournamentDragon : public Clip {
public:
    // Without a member it is the first pet.
    explicit TournamentDragon(const RacingParticipant* member);

    void walk();
    void stay();
    void updateCount(int stars);
    // What the bubble shows.
    int getScore() const { return score; }

protected:
    void onMade() override;

private:
    void play(const char* label);

    const int petId;
    int score = 0;
    // None for a pet without one.
    Ref<ClipAnim> figure;
    Ref<Clip> bubble;
};

}
