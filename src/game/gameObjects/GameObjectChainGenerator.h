#pragma once

#include "game/gameObjects/GameObject.h"
#include "staticData/levels/LevelObject.h"

namespace quenbrook {

// A match beside it chains its neighbours. Worn out, it gives way to what it holds.
class GameObjectChainGenerator : public GameObject {
public:
    explicit GameObjectChainGenerator(Ref<LevelObject> generatedLevelObject);

    int getMaxState() const { return 2; }
    LevelObject* getGeneratedLevelObject() const { return generatedLevelObject.get(); }

    bool isNearActivate(const GameObject&) const override { return true; }
    bool canBeShaked(const GameCell&) const override { return false; }
    void redraw() override;
    void onChangeState(int value) override;
    Ref<Clip> getContent() override;

private:
    Ref<LevelObject> generatedLevelObject;
};

}
