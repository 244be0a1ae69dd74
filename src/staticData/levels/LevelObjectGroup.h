#pragma once

#include "staticData/levels/LevelObject.h"

namespace quenbrook {

// Stands for any one of its members, chosen by weight when the board places or spawns a piece.
class LevelObjectGroup : public LevelObject {
public:
    explicit LevelObjectGroup(int id = 0, double probability = 1);

    // None when nothing is left to pick. Excluded objects are compared by identity.
    LevelObject* get(const LevelColors& colors, const Objects* excluded,
                     const GameFieldMatrix* board) override;
    Ref<LevelObject> copy() const override;
    // Direct members only.
    void applyState(int value) override;

    void addObject(Ref<LevelObject> object);
    void removeObject(const LevelObject& object);
    const Objects& getObjects() const { return objects; }

    // The first member of the same id and state, searched depth first.
    LevelObject* getObjectIfExist(const LevelObject& object) const;
    bool contains(const LevelObject& object) const { return getObjectIfExist(object) != nullptr; }

private:
    double weightOf(const LevelObject& member, const LevelColors& colors, const GameFieldMatrix* board,
                    bool hasGroups) const;

    Objects objects;
};

}
