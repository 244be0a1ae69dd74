#pragma once

#include "game/combinations/Combination.h"

namespace quenbrook {

class Item;

// When and how long pieces leave the board, in seconds.
struct DestroyTiming {
    // From the beginning of the wave. The boost is that of the wave, the combination may be none.
    static double getDestroyDelay(const Item* boost, const GameObject& piece, const Combination* combination);
    // How long the wave waits for what a piece shows.
    static double getKindDelay(const GameObject& piece, const Combination& combination);

    // Of a special that goes in the blast of the one it was swapped with.
    static double getPartnerDelay(const Combination& combination, const GameObject& piece);

    static double getDestroyDuration(const GameObject& piece);
    static double getDestroyScaleTo(const GameObject& piece);
};

}
