#pragma once

#include "game/gameObjects/GameObject.h"
#include "staticData/levels/Level.h"

namespace quenbrook {

class GameFieldMatrix;

// Makes the pieces of one level from the objects of its record.
class GameObjectFactory {
public:
    // The level editor has no board.
    GameObjectFactory(const Level& level, const GameFieldMatrix* matrix);

    // What is left of the level's own order of new pieces. The refill takes from its front.
    Level::SpawnQueue& getSpawnQueue() { return spawnQueue; }

    // Without an object it takes that of the cell, then the next of the queue. None where nothing is to be.
    Ref<GameObject> of(const LevelCell* levelCell, const std::optional<Position>& position,
                       LevelObject* levelObject = nullptr, bool redraw = true);
    // By the object as it is; unknown ids give a placeholder.
    Ref<GameObject> getGameObjectByLevelObject(const LevelObject& levelObject) const;

private:
    const LevelColors& colors() const;
    Ref<LevelObject> withColors(LevelObject& levelObject) const;
    Ref<GameObject> newGenerator(int id) const;

    const Level& level;
    const GameFieldMatrix* matrix;
    Level::SpawnQueue spawnQueue;
};

}
