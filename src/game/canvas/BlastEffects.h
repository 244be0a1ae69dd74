#pragma once

#include "game/canvas/GameFieldAnimation.h"
#include "game/logic/info/ObjectDestroyInfo.h"
#include "platform/tween/Timeline.h"

namespace quenbrook {

class LogicOperationDestroy;

// What specials, their pairs and boosts show while they destroy: explosions, lines, lightning.
class BlastEffects : private GameFieldAnimation {
public:
    using GameFieldAnimation::GameFieldAnimation;

    // Once for each wave.
    void boostAnimation(const LogicOperationDestroy& wave);
    // For each destroyed piece; whether it is one that goes off. What it adds to the way of the piece keeps
    // the wave from ending.
    bool destroyBomb(Timeline& pieceWay, const ObjectDestroyInfo& info);

private:
    // How the special itself goes.
    struct Finish {
        double delay = 0;
        double scaleX = 1;
        double scaleY = 1;
    };

    bool destroyDoubleBombs(const ObjectDestroyInfo& info, Finish& finish);
    bool destroyRainbowBomb(const ObjectDestroyInfo& info, Finish& finish);
    bool destroyPotionBomb(const ObjectDestroyInfo& info, Finish& finish);
    bool destroyLineBomb(const ObjectDestroyInfo& info, Finish& finish);
    void finishBomb(Timeline& pieceWay, const ObjectDestroyInfo& info, const Finish& finish);

    // Of one colour at one place. Angles are in degrees, clockwise, 0 points right.
    struct Blast {
        int color;
        Position position;
        std::vector<double> lines = {};
        std::vector<double> rays = {};
        // Three lines each way.
        bool isGrid = false;
        bool isDiamond = false;
    };
    void play(const Blast& blast, double delay);
    void playLine(int color, const Position& position, double angle);
    void playExplosion(int color, const Position& position);
    void playDiamond(int color, const Position& position, double scale);
    void playLightnings(const GameObject& source, GameObjects targets, int color);

    void showLineBoost(const Position& position, bool isRow);
    void showMagnet(const LogicOperationDestroy& wave);
};

}
