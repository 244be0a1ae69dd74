#include "gui/containers/GameContainer.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

GameFieldController* GameContainer::getController() const
{
    notBuiltYet("GameContainer.getController");
    return nullptr;
}

void GameContainer::onStageResize()
{
    notBuiltYet("GameContainer.onStageResize");
}

}
