#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"
#include "userData/friends/UserRating.h"

namespace quenbrook {

// One weekly board: its best players, what they will win, and where the player stands.
class LegendsInfoWindow : public CommonWindow {
public:
    static Ref<LegendsInfoWindow> of(UserRatingAchivement& achievement);
    explicit LegendsInfoWindow(UserRatingAchivement& achievement);

    Ref<ServerLogsParams> getLogParams() const override;

protected:
    void onMade() override;

private:
    void drawRow(Clip& row, int place, const RatingUser& user);

    Ref<UserRatingAchivement> achievement;
};

}
