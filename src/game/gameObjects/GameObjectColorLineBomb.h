#pragma once

#include "game/gameObjects/GameColorObject.h"

namespace quenbrook {

class GameFieldMatrix;

// A coloured piece that blasts others when it is destroyed.
class GameObjectColorLineBomb : public GameColorObject {
public:
    // What the blast takes when it is fired from there.
    virtual GameObjects getDestroyObjects(const GameFieldMatrix& matrix, const Position& position) const = 0;
    // A code of `CombinationType`.
    virtual int getCombinationType() const = 0;

    Ref<Clip> getContent() override;

protected:
    // The art holds a chip of the piece's colour.
    GameObjectColorLineBomb(int color, int type, std::string art)
        : GameColorObject(color), art(std::move(art))
    {
        this->type = type;
    }

private:
    std::string art;
};

}
