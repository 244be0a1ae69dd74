#pragma once

#include "platform/display/OverlayItems.h"

namespace quenbrook {

class GameStats;
class Level;

// Shows all levels and lets them be tried. Not on phones.
class GameEditor : public OverlayControl {
public:
    // Over the whole display, with the score of the last try. The levels are fetched once.
    static void init(GameStats* lastStats);

    explicit GameEditor(int lastScore) : lastScore(lastScore) {}

protected:
    void onMade() override;

private:
    void play(Level& level);
    void close();

    int lastScore;
};

}
