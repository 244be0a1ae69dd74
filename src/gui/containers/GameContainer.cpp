#include "gui/containers/GameContainer.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

GameFieldController* GameContainer::getController() const
{
    notBuiltYet("GameContainer.getController");
    return nullptr;
}

TargetsPanel* GameContainer::getTargetsPanel() const
{
    notBuiltYet("GameContainer.getTargetsPanel");
    return nullptr;
}

BoostsPanel* GameContainer::getBoostsPanel() const
{
    notBuiltYet("GameContainer.getBoostsPanel");
    return nullptr;
}

bool GameContainer::isPVP() const
{
    notBuiltYet("GameContainer.isPVP");
    return false;
}

UserMap* GameContainer::getUserMap() const
{
    notBuiltYet("GameContainer.getUserMap");
    return nullptr;
}

UserMonster* GameContainer::getUserMonster() const
{
    notBuiltYet("GameContainer.getUserMonster");
    return nullptr;
}

void GameContainer::onStageResize()
{
    notBuiltYet("GameContainer.onStageResize");
}

}
