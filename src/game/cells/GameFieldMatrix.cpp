#include "game/cells/GameFieldMatrix.h"

#include "utils/NotBuiltYet.h"

#include <stdexcept>

namespace quenbrook {

GameFieldController& GameFieldMatrix::getController() const
{
    throw std::logic_error("not built yet: GameFieldMatrix.getController");
}

int GameFieldMatrix::getObjectsCountById(int) const
{
    notBuiltYet("GameFieldMatrix.getObjectsCountById");
    return 0;
}

}
