#include "staticData/areas/Areas.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Areas::Areas(const Value&)
{
    notBuiltYet("Areas");
}

Area* Areas::getById(int) const
{
    notBuiltYet("Areas.getById");
    return nullptr;
}

}
