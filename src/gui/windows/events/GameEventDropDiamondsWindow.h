#pragma once

#include "gui/windows/events/EventDropWindow.h"

namespace quenbrook {

class UserOfferDiamonds;

// Explains the offer for which diamonds are gathered on the board.
class GameEventDropDiamondsWindow : public EventDropWindow {
public:
    static void of(UserOfferDiamonds& offer);

    explicit GameEventDropDiamondsWindow(UserOfferDiamonds& offer);

protected:
    void onMade() override;
};

}
