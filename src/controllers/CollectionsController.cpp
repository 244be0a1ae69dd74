#include "controllers/CollectionsController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void CollectionsController::onMade()
{
    notBuiltYet("CollectionsController");
}

void CollectionsController::showWindow(Collection* collection)
{
    notBuiltYet("CollectionsController.showWindow");
}

}
