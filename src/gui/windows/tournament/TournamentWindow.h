#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

// The race of the communities, in six tabs.
class TournamentWindow : public CommonWindow {
public:
    static constexpr int BOOKMARK_PET = 4;

    // With `forTakePrize` it shows only the rewards of the race that is over.
    static void of(bool forTakePrize = false);

    int getCurrentBookmark() const;
    // The pets' money on their tab.
    Clip* getAnimalCrystalClip() const;
};

}
