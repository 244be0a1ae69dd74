#include "game/canvas/TesterShortcuts.h"

#include "core/Game.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/gameObjects/GameObjectColorBomb9.h"
#include "game/gameObjects/GameObjectColorBombCol.h"
#include "game/gameObjects/GameObjectColorBombRow.h"
#include "game/gameObjects/GameObjectColorBombX.h"
#include "game/gameObjects/GameObjectRainbowBomb.h"
#include "game/gameObjects/GameObjectType.h"
#include "platform/display/Touch.h"
#include "userData/UserData.h"

namespace quenbrook {

bool TesterShortcuts::apply(GameCell& cell, const TouchEvent& event)
{
    if (!(event.ctrlKey || event.shiftKey) || !Game::getUser() || !Game::getUser()->isTester())
        return false;
    if (event.ctrlKey)
        changeColor(cell);
    else
        changeBomb(cell);
    return true;
}

void TesterShortcuts::changeColor(GameCell& cell)
{
    if (auto* colored = dynamic_cast<GameColorObject*>(cell.getObject()))
        colored->setColor(colored->getColor() % GameObjectType::COLOR_YELLOW + 1);
}

Ref<GameObject> TesterShortcuts::nextBomb(const GameObject* piece) const
{
    if (dynamic_cast<const GameObjectColorBombCol*>(piece))
        return make<GameObjectColorBombRow>(lastColor);
    if (dynamic_cast<const GameObjectColorBombRow*>(piece))
        return make<GameObjectColorBombX>(lastColor);
    if (dynamic_cast<const GameObjectColorBombX*>(piece))
        return make<GameObjectColorBomb9>(lastColor);
    if (dynamic_cast<const GameObjectColorBomb9*>(piece))
        return make<GameObjectRainbowBomb>();
    if (isAny<GameObjectRainbowBomb, GameColorObject>(piece))
        return make<GameObjectColorBombCol>(lastColor);
    return nullptr;
}

void TesterShortcuts::changeBomb(GameCell& cell)
{
    Ref<GameObject> old(cell.getObject());
    if (auto* colored = dynamic_cast<GameColorObject*>(old.get()))
        lastColor = colored->getColor();
    Ref<GameObject> bomb = nextBomb(old.get());
    if (!bomb)
        return;
    bomb->redraw();
    bomb->setPosition(old->getPosition());
    old->free();
    cell.setObject(bomb);
    canvas.getObjectsContent().addObject(cell, *bomb);
}

}
