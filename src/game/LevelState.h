#pragma once

namespace quenbrook {

enum class LevelPhase {
    // The screen comes in, up to the end of the start ribbon.
    OPENING,
    // The player's move is awaited.
    IDLE,
    // He has picked a boost and not used it yet.
    AIMING,
    // The board moves: the first wave, a swap or a boost.
    MOVING,
    // No move follows. Pieces that still fly to the targets decide how the level ends.
    LANDING,
    // Out of moves, or a bomb went off: more may be bought.
    RESCUE,
    // What was bought is on its way to the moves counter.
    REFILL,
    // The ribbon of a win
    WON,
    // The bonus blast
    BLAST,
    // The result stands. It is reported and shown, and then the screen goes.
    OVER
};

// Tells who may act in a level. It is in one phase at a time.
class LevelState {
public:
    LevelPhase getPhase() const { return phase; }
    bool is(LevelPhase other) const { return phase == other; }
    // False, and nothing changes, where the present phase doesn't lead there.
    bool pass(LevelPhase next);

    // An end is under way. Only what is bought leads back from there.
    bool isFinished() const;
    // The board takes touches.
    bool isBoardOpen() const;
    // The panel of boosts does. Only an idle player picks one.
    bool isPanelOpen() const;
    // The player may be asked whether he wants to leave.
    bool canLeave() const;

private:
    LevelPhase phase = LevelPhase::OPENING;
};

}
