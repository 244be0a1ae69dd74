#pragma once

#include "game/canvas/GameFieldAnimation.h"
#include "game/combinations/Combination.h"

namespace quenbrook {

class GameObjectBoomStar;
class SkipMegaBoomText;
class TargetsPanel;

// The bonus blast after a win. First all specials go off, again and again while there are some; then a star
// falls on the board for each move left, and the stars go off one by one from the top.
class MegaBoom : private GameFieldAnimation {
public:
    explicit MegaBoom(GameFieldCanvas& canvas);
    ~MegaBoom();
    void free();

    // The callback ends the level, when the player skips the rest.
    void init(Callback<> onSkip);
    SkipMegaBoomText* getSkipText() const { return skipMegaBoomText.get(); }

    // The cascade of a blast has come to rest.
    void onBoardAtRest();
    // What follows once no special is left.
    void setPending(Callback<> onComplete) { destroyingAllBombsCallback = std::move(onComplete); }

private:
    bool isSkipped() const;
    TargetsPanel* targetsPanel() const;
    Combinations allBombs() const;

    void destroyAllBombs(Callback<> onComplete);
    void spawnStars();
    void spawnStar(Ref<GameObject> piece, Point from, int movesLeft, bool isLast);
    void onStarArrived(GameObjectBoomStar& star, GameObject& piece);
    void starBoom();
    void explode(GameObjectBoomStar& star);

    // Specials go off, not stars.
    bool isDestroyingAllBombs = false;
    Callback<> destroyingAllBombsCallback;
    Ref<SkipMegaBoomText> skipMegaBoomText;
    // Over the moves counter, while stars come out of it.
    Ref<DisplayObject> counterLight;
    // On the board and not yet gone off.
    std::vector<Ref<GameObjectBoomStar>> boomObjects;
};

}
