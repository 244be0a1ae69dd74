/*
 * Shows a letter with a separate colour mark on it and decides which matches beside it count. Once
 * removeColor has set the colour to 0, isNearActivate accepts a neighbour of any kind.
 */
#include "game/gameObjects/GameObjectColoredLetter.h"

#include "game/gameObjects/GameColorObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double FADE_TIME = 0.3;

}

GameObjectColoredLetter::GameObjectColoredLetter(int color)
    : GameObject(GameObjectType::CHOCOLATE_KISS), color(color)
{
    movable = true;
    selectable = true;
}

void GameObjectColoredLetter::removeColor()
{
    color = 0;
    // The member is emptied at once, so a second call starts no second fade; the mark itself stays
    // on the letter until the tween has shrunk it.
    if (Ref<Clip> mark = std::exchange(colorClip, nullptr)) {
        auto remove = [mark = mark.get()] { mark->removeFromParent(true); };
        tween(mark, FADE_TIME).scale(0).onComplete(Callback(mark.get(), remove)).start();
    }
}

bool GameObjectColoredLetter::isNearActivate(const GameObject& nearObject) const
{
    auto* colored = dynamic_cast<const GameColorObject*>(&nearObject);
    return color == 0 || (colored && colored->getColor() == color);
}

Ref<Clip> GameObjectColoredLetter::getContent()
{
    Ref<Clip> letter = make<Clip>();
    if (Ref<ClipAnim> plain = $anim("gameobject_" + std::to_string(type)))
        letter->addChild(plain);
    colorClip = color != 0 ? Ref<Clip>($anim("complex_15_" + std::to_string(color))) : nullptr;
    if (colorClip)
        letter->addChild(colorClip);
    return letter;
}

}
