#pragma once

#include "game/gameObjects/GameColorObject.h"
#include "game/gameObjects/GameObjectType.h"

namespace quenbrook {

class Level;
class LevelObjectGroup;

// Leaves something by chance where it was destroyed.
class GameObjectColorHat : public GameColorObject {
public:
    explicit GameObjectColorHat(int color) : GameColorObject(color) { type = GameObjectType::HAT; }

    // Where there are portals, nothing comes out that can't move.
    static LevelObjectGroup& getAvailableGroup(const Level& level);

    Ref<Clip> getContent() override;
};

}
