#pragma once

#include "tests/tour/TourKit.h"

namespace quenbrook {

// Somebody who reads nothing: he touches what an arrow points at, else the button that invites him, and on
// the map the play button.
class Newcomer : public TourKit {
protected:
    // Neither a level nor an animation keeps him busy.
    static bool isIdle();
    // His next touch where no move is awaited. It fails when nothing comes of the same touch again and again.
    void goOn();
    // Where the last one went.
    std::string last;
    // What he would rather touch comes first.
    std::vector<std::string> inviting{"btn_play", "btn_ok", "btn_close"};

private:
    void touchOne(const DisplayObject& button);
    void touchOne(const std::string& name, Point place);

    Weak<const CommonWindow> lastWindow;
    int tries = 0;
    int repeated = 0;
};

}
