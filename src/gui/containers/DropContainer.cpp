#include "gui/containers/DropContainer.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

}
