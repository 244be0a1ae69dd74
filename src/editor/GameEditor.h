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
    // In place of what was shown before.
    void startPage(const std::string& title, const std::string& wayBack, Callback<> onBack);
    void showLevels();
    void showLevel(Level& level);
    void play(Level& level);
    void close();

    int lastScore;
    Ref<Sprite> page;
};

}
