#include "staticData/areas/Area.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

std::string Area::getName() const
{
    notBuiltYet("Area.getName");
    return "";
}

}
