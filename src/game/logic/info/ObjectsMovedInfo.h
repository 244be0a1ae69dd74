#pragma once

#include "game/cells/GameCell.h"

namespace quenbrook {

class ObjectsAddedInfo;

// One step of a path.
struct FromToCell {
    Ref<GameCell> fromCell;
    Ref<GameCell> toCell;
};

// The whole path of one piece within one step of the logic.
class ObjectMoveInfo {
public:
    explicit ObjectMoveInfo(Ref<GameObject> gameObject) : gameObject(std::move(gameObject)) {}

    void add(GameCell& fromCell, GameCell& toCell);

    GameObject* getGameObject() const { return gameObject.get(); }
    const std::vector<FromToCell>& getPath() const { return path; }
    // In cells; a slide counts 2, a portal 1.
    int getPathLength() const { return pathLength; }
    // None for an empty path.
    GameCell* getMovedTo() const { return path.empty() ? nullptr : path.back().toCell.get(); }

private:
    Ref<GameObject> gameObject;
    int pathLength = 0;
    std::vector<FromToCell> path;
};

// The moves of one step, a record a piece, in the order of each piece's first move.
class ObjectsMovedInfo {
public:
    void addMoved(GameObject& object, GameCell& fromCell, GameCell& toCell);
    // New pieces begin their path at the cell they enter by.
    void addAdded(const ObjectsAddedInfo& added);

    // Puts every piece at the end of its way, all at once: one may go where another stands.
    void apply() const;

    const ObjectMoveInfo* getMoved(const GameObject& object) const;
    bool exists(const GameObject& object) const { return getMoved(object) != nullptr; }
    GameCell* getMovedTo(const GameObject& object) const;
    int getMovedPathLength(const GameObject& object) const;
    const std::vector<ObjectMoveInfo>& getAll() const { return all; }
    bool isEmpty() const { return all.empty(); }
    void clear() { all.clear(); }

private:
    std::vector<ObjectMoveInfo> all;
};

}
