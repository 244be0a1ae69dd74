#pragma once

#include "gui/windows/tournament/RaceTrack.h"

namespace quenbrook {

class ButtonClipOver;
class RacingCommunity;

// The track of a member, whom leaders may remove here.
class RacingRatingParticipantItemClip : public RaceTrack {
public:
    static constexpr double WIDTH = 1280;

    RacingRatingParticipantItemClip(ScrollContainer& view, Ref<RacingCommunity> community,
                                    Ref<RacingParticipant> member);
    ~RacingRatingParticipantItemClip() override;

    // What the race tells by now.
    void update();

protected:
    void onMade() override;
    int getScore() const override;
    int getScale() const override;
    void pin(double x) override;

private:
    void drawAvatar();
    void drawRemoveButton();
    std::string getFirstName() const;
    void onRemoveClick();
    void remove();

    Ref<RacingCommunity> community;
    Ref<RacingParticipant> player;
    Ref<Clip> avatar;
    // Only for those who may.
    Ref<ButtonClipOver> removeButton;
};

}
