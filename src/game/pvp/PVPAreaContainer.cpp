#include "game/pvp/PVPAreaContainer.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

}
