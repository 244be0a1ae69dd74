#pragma once

#include "game/gameObjects/GameObjectColorBombCol.h"

namespace quenbrook {

// Made by a colour bomb. It goes off by itself.
class GameObjectColorBombColMini : public GameObjectColorBombCol {
public:
    using GameObjectColorBombCol::GameObjectColorBombCol;
};

}
