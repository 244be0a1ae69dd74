#include "game/gameObjects/GameColorObject.h"

#include "core/Game.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "platform/tween/Tween.h"
#include "userData/offers/UserOfferDiamonds.h"

namespace quenbrook {

namespace {

constexpr double FADE_TIME = 0.3;

// The offer doesn't count in fights.
bool mayBeDiamond()
{
    const MainContainer* main = Game::getMainContainer();
    const GameContainer* screen = main ? main->getGameContainer() : nullptr;
    return !screen || (!screen->isPVP() && !screen->getUserMonster());
}

}

GameColorObject::GameColorObject(int color)
    : GameObject(color), diamond(mayBeDiamond() && UserOfferDiamonds::isDiamond())
{
    matchColor = color;
    movable = true;
    selectable = true;
}

void GameColorObject::setColor(int value, bool needRedraw)
{
    matchColor = value;
    if (GameObjectType::isCommon(type))
        type = value;
    if (!needRedraw)
        return;
    if (Clip* old = content.get()) {
        auto remove = [old] { old->removeFromParent(true); };
        tween(old, FADE_TIME).alpha(0).onComplete(Callback(old, remove)).start();
    }
    content = getContent();
    if (!content)
        return;
    addChildAt(content, 0);
    tween(content, FADE_TIME).alpha(0, 1).start();
}

void GameColorObject::redrawBroken()
{
    if (isBrokenContent == broken)
        return;
    redraw();
}

std::string GameColorObject::getBaseAnimClassName() const
{
    return diamond ? UserOfferDiamonds::getGameObjectName(getColor())
                   : "gameobject_" + std::to_string(getColor());
}

Ref<Clip> GameColorObject::getContent()
{
    isBrokenContent = broken;
    return broken ? PieceArt::entering("complex_2_" + std::to_string(getColor()))
                  : PieceArt::still(getBaseAnimClassName());
}

std::string GameColorObject::toString() const
{
    return GameObject::toString() + " | color=" + std::to_string(getColor());
}

}
