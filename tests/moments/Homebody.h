#pragma once

#include "tests/tour/Newcomer.h"

#include <set>

namespace quenbrook {

// Whatever happened, he wants to get back to the map and play on. He closes what he can close, and plays a
// level to its end.
class Homebody : public Newcomer {
protected:
    Homebody() { inviting = {"btn_close", "btn_ok", "btn_play"}; }

    // It fails where there is no way.
    void goHome();

    // The screen and the windows on it, as in "MAP BankWindow".
    static std::string place();

private:
    // Notes which windows stand together.
    void look();
    void findTheMap();
    static bool rests();
    void goOnALittle();
    void leaveScreen();
    void playLevelOn();
    void playFromTheMap();

    std::set<std::string> seen;
    std::set<std::string> faults;
};

}
