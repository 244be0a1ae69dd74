#pragma once

#include "game/GameConst.h"
#include "game/gameObjects/GameObject.h"

namespace quenbrook {

// Chains the pieces in a line with each fourth turn.
class GameObjectChainLineGenerator : public GameObject {
public:
    // The turn in which it shows that it is about to.
    static constexpr int CHARGED = 3;

    // Direction and length as digits: 1 up, 2 right, 3 down, 4 left.
    explicit GameObjectChainLineGenerator(int state);

    int getCellNum() const { return cellNum; }
    // (0, 0) for an unknown direction.
    GameConst::Step getDirectionVector() const;
    void activate();

    bool canBeShaked(const GameCell&) const override { return false; }
    void onChangeState(int turns) override;
    Ref<Clip> getContent() override;

private:
    int direction;
    int cellNum;
};

}
