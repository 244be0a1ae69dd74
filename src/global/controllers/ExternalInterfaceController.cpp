#include "global/controllers/ExternalInterfaceController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void ExternalInterfaceController::onMade()
{
    notBuiltYet("ExternalInterfaceController");
}

}
