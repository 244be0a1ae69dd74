#pragma once

#include "gui/windows/community/OrderWindowLayout.h"

namespace quenbrook {

class Community;

// The stairs of race leagues, with the player's community on its step, and what it has won so far.
class TournamentLeaguesView : public OrderWindowLayout {
public:
    explicit TournamentLeaguesView(Ref<Clip> container);
    ~TournamentLeaguesView() override;

    void onSelect() override;

protected:
    void onMade() override;

private:
    void drawPictures();
    void markLeague();
    void updateResult();

    // The player's when the window opened; he may leave it meanwhile.
    Ref<Community> community;
    int curLeague = 1;
    bool isDrawn = false;
};

}
