#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class UserOffer;
class UserOfferDailyQuest;

// One offer in the column: its picture, its time, a sign when something waits, and, for one that comes later, the
// level at which it does. An offer whose time is over ends here.
class OfferIcon : public Clip {
public:
    explicit OfferIcon(UserOffer& offer);
    ~OfferIcon() override;

    UserOffer& getData() const { return *offer; }
    // Every second.
    void onTimer();

    void dispose() override;

protected:
    void onMade() override;

private:
    void draw();
    void showTime(int left);
    void showState(UserOfferDailyQuest& daily);
    void end();

    // A label that slides out of the column while a prize of the day waits.
    void countForProgress(const UserOfferDailyQuest& daily);
    void showProgress();

    Ref<UserOffer> offer;
    // None until the kind's own art is there.
    Ref<Clip> icon;
    int pastTime = 0;
    int curState = 0;
    Ref<Clip> statusMovie;
};

}
