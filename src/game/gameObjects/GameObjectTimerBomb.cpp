/*
 * A coloured piece drawn in three layers: the bomb, a skull on it and a counter in place of a bone
 * of the skull. The number lives in time, and text is the field that shows it, so setTime works
 * with or without art.
 */
#include "game/gameObjects/GameObjectTimerBomb.h"

#include "game/gameObjects/GameObjectType.h"
#include "platform/display/TextField.h"
#include "swfParser/Builders.h"

namespace quenbrook {

GameObjectTimerBomb::GameObjectTimerBomb(int color, int time) : GameColorObject(color), time(time)
{
    // Set to the bare family base; the colour is added only for the art, as in 40 + 3 = 43.
    type = GameObjectType::TIMERBOMB;
}

GameObjectTimerBomb::~GameObjectTimerBomb() = default;

void GameObjectTimerBomb::setTime(int value)
{
    time = value;
    if (text)
        text->setText(std::to_string(time));
}

Ref<Clip> GameObjectTimerBomb::getContent()
{
    // Lets go of the former art's field, so that an early return leaves setTime nothing stale to
    // write to.
    text = nullptr;
    // Not from the pool: the counter is laid over it.
    Ref<ClipAnim> bomb =
        $anim("gameobject_" + std::to_string(GameObjectType::TIMERBOMB + getColor()), {}, "idle");
    Ref<ClipAnim> skull = $anim("skull", {}, "idle");
    if (!bomb || !skull)
        return bomb;
    bomb->addChild(skull);
    Ref<Clip> counter = $clip("timer_bomb_text");
    text = Ref(counter->find<TextField>("text"));
    if (text)
        text->setAutoScale(true);
    skull->replaceBone("object_2", counter);
    setTime(time);
    return bomb;
}

}
