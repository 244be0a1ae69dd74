#include "global/Cheats.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void Cheats::onMade()
{
    notBuiltYet("Cheats");
}

}
