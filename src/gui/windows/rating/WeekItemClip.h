#pragma once

#include "customDisplayObjects/Clip.h"
#include "userData/friends/UserRating.h"

namespace quenbrook {

// A weekly board with who leads it now.
class WeekItemClip : public Clip {
public:
    // `onInfo` when more about the board is wanted.
    WeekItemClip(UserRatingAchivement& achievement, Callback<UserRatingAchivement&> onInfo);

protected:
    void onMade() override;

private:
    void drawLeader();

    Ref<UserRatingAchivement> achievement;
    Callback<UserRatingAchivement&> onInfo;
    Ref<Clip> content;
};

}
