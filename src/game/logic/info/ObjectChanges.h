#pragma once

#include "game/combinations/Combination.h"
#include "game/gameObjects/GameColorObject.h"

namespace quenbrook {

// A piece that takes a new state: a count of levels or colours, a timer.
struct ObjectChangeState {
    Ref<GameObject> object;
    int state;
    // What caused it; none for changes by the turn.
    Ref<Combination> combination;
};

// A coloured piece that takes a new colour. The animation that replays the record writes it.
struct ObjectChangeColor {
    Ref<GameColorObject> object;
    int color;
    // The piece that sends the colour, if any.
    Ref<GameObject> fromObject;
};

}
