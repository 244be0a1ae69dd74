#pragma once

#include "game/gameObjects/GameColorObject.h"

namespace quenbrook {

class TextField;

// Ends the level when its moves have run out.
class GameObjectTimerBomb : public GameColorObject {
public:
    GameObjectTimerBomb(int color, int time);
    ~GameObjectTimerBomb() override;

    int getTime() const { return time; }
    void setTime(int value);

    // The turn in which it came doesn't count.
    bool isJustAdded() const { return justAdded; }
    void onTurnFinish() { justAdded = false; }

    Ref<Clip> getContent() override;

private:
    int time;
    bool justAdded = true;
    Ref<TextField> text;
};

}
