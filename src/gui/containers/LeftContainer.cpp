#include "gui/containers/LeftContainer.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void LeftContainer::onStageResize()
{
    notBuiltYet("LeftContainer.onStageResize");
}

}
