#pragma once

#include "game/gameObjects/GameObject.h"
#include "staticData/levels/LevelObject.h"

namespace quenbrook {

// The third hit turns it and some other pieces into the kind that it shows.
class GameObjectGenerator : public GameObject {
public:
    static constexpr int GENERATED_OBJECTS_COUNT = 2;

    // Both may be missing.
    GameObjectGenerator(Ref<GameObject> generatedGameObject, Ref<LevelObject> generatedLevelObject);

    int getMaxState() const { return 3; }
    bool isMaxState() const { return state == getMaxState(); }
    LevelObject* getGeneratedLevelObject() const { return generatedLevelObject.get(); }
    GameObject* getGeneratedGameObject() const { return generatedGameObject.get(); }

    bool isNearActivate(const GameObject&) const override { return true; }
    bool isCanBeDestroyedByBomb(int) const override { return true; }
    bool canBeShaked(const GameCell&) const override { return false; }
    void onChangeState(int value) override;
    Ref<Clip> getContent() override;

private:
    Ref<GameObject> generatedGameObject;
    Ref<LevelObject> generatedLevelObject;
    // Lies over the piece shown.
    Ref<Clip> front;
};

}
