#include "controllers/CollectionsController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void CollectionsController::onMade()
{
    notBuiltYet("CollectionsController");
}

}
