#include "gui/quests/QuestsController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void QuestsController::onMade()
{
    notBuiltYet("QuestsController");
}

}
