/*
 * Walks the pieces of one combination, takes each that still stands in its cell and, when it has a
 * colour, puts a small bomb of that colour there. The combination's type picks the kind of bomb.
 * Removed pieces and new bombs go into two lists, which the destruction wave copies into its own
 * record after run().
 */
#include "game/logic/LogicOperationChangeToBombs.h"

#include "game/canvas/GameFieldCanvas.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameObjectColorBomb9Mini.h"
#include "game/gameObjects/GameObjectColorBombColMini.h"
#include "game/gameObjects/GameObjectColorBombRowMini.h"
#include "game/gameObjects/GameObjectColorBombXMini.h"
#include "platform/base/Random.h"

namespace quenbrook {

LogicOperationResult LogicOperationChangeToBombs::run()
{
    for (const Ref<GameObject>& piece : combination.getObjects()) {
        GameCell& cell = *gameField.getMatrix()->getCellOnPosition(piece->getPosition());
        // Another combination of the wave has taken it.
        if (cell.getObject() != piece.get())
            continue;
        destroyed.push_back(gameField.getObjectDestroyInfo(*piece, combination));
        cell.setObject(nullptr);
        // A piece without a colour is removed all the same, and its cell stays empty.
        auto* colored = dynamic_cast<GameColorObject*>(piece.get());
        if (!colored)
            continue;
        Ref<GameObject> bomb = newBomb(colored->getColor());
        bomb->redraw();
        bomb->setPosition(piece->getPosition());
        cell.setObject(bomb);
        addedObjects.push_back(bomb);
    }
    return result = LogicOperationResult::SUCCESS;
}

Ref<GameObject> LogicOperationChangeToBombs::newBomb(int color) const
{
    if (combination.getType() == CombinationType::BOMB_RAINBOW_9)
        return make<GameObjectColorBomb9Mini>(color);
    if (combination.getType() == CombinationType::BOMB_RAINBOW_X)
        return make<GameObjectColorBombXMini>(color);
    // The remaining types give a line bomb: a draw below 0.5 a row, the rest a column.
    if (Random::current().next() < 0.5)
        return make<GameObjectColorBombRowMini>(color);
    return make<GameObjectColorBombColMini>(color);
}

}
