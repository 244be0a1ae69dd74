#pragma once

#include "game/cells/GameCell.h"

namespace quenbrook {

// A piece that a step put on the board.
struct ObjectAddedInfo {
    Ref<GameObject> gameObject;
    // Where it enters; none when it is made where it stays.
    Ref<GameCell> fromCell;
    Ref<GameCell> toCell;
    // The piece that produced it, if any.
    Ref<GameObject> creator;
    // It flies to its cell along a curve instead of falling.
    bool bezye = false;

    GameObject* getGameObject() const { return gameObject.get(); }
    GameCell* getFromCell() const { return fromCell.get(); }
    GameCell* getToCell() const { return toCell.get(); }
    GameObject* getCreator() const { return creator.get(); }
    bool isBezye() const { return bezye; }
};

// The additions of one step. The first entry of a piece stays.
class ObjectsAddedInfo {
public:
    void addAdded(GameObject& object, GameCell* fromCell, GameCell* toCell, GameObject* creator = nullptr,
                  bool bezye = false);
    void addListAdded(const GameObjects& objects);
    void delFromAdded(const GameObject& object);

    const ObjectAddedInfo* getAdded(const GameObject& object) const;
    bool exists(const GameObject& object) const { return getAdded(object) != nullptr; }
    const std::vector<ObjectAddedInfo>& getAll() const { return all; }
    bool isEmpty() const { return all.empty(); }
    void clear() { all.clear(); }

private:
    std::vector<ObjectAddedInfo> all;
};

}
