#pragma once

#include "game/gameObjects/GameObjectColorBombRow.h"

namespace quenbrook {

// Made by a colour bomb. It goes off by itself.
class GameObjectColorBombRowMini : public GameObjectColorBombRow {
public:
    using GameObjectColorBombRow::GameObjectColorBombRow;
};

}
