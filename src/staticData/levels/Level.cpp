#include "staticData/levels/Level.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

int Level::getId() const
{
    notBuiltYet("Level.getId");
    return 0;
}

}
