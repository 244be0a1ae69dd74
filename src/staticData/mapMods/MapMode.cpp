#include "staticData/mapMods/MapMode.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

std::string MapMode::getName() const
{
    notBuiltYet("MapMode.getName");
    return {};
}

}
