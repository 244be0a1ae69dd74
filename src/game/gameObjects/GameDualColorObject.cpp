#include "game/gameObjects/GameDualColorObject.h"

#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

GameDualColorObject::GameDualColorObject(int state)
    : GameObject(GameObjectType::DUAL_COLOR_OBJECT), color1(state / 10), color2(state % 10)
{
    movable = true;
    selectable = true;
}

bool GameDualColorObject::onColorActivate(int color)
{
    bool isCleared = false;
    for (int* half : {&color1, &color2})
        if (*half == color && color != 0) {
            *half = 0;
            isCleared = true;
        }
    return isCleared;
}

void GameDualColorObject::redraw()
{
    GameObject::redraw();
    redrawColors();
}

void GameDualColorObject::redrawColors()
{
    auto* clip = dynamic_cast<ClipAnim*>(content.get());
    if (!clip)
        return;
    auto half = [this](int color) {
        return PieceArt::still("complex_7_" + (isComplete() ? "r" : std::to_string(color)), "cur");
    };
    Ref<ClipAnim> left = half(color1);
    Ref<ClipAnim> right = half(color2);
    if (!left || !right)
        return;
    // The slot places what it holds, so the half is mirrored inside.
    right->setScaleX(-1);
    Ref<Sprite> mirror = make<Sprite>();
    mirror->addChild(right);
    clip->replaceSlot("left", left);
    clip->replaceSlot("right", mirror);
}

Ref<Clip> GameDualColorObject::getContent()
{
    return PieceArt::playing("gameobject_" + std::to_string(type), "cur");
}

}
