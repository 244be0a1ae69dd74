#include "gui/quests/QuestsController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Promise<> QuestsController::autoCompleteQuests(bool needLevelUpCheck)
{
    notBuiltYet("QuestsController.autoCompleteQuests");
    return Promise<>::resolved();
}

}
