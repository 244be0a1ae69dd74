#include "userData/areas/UserAreas.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserAreas::update(const Value&)
{
    notBuiltYet("UserAreas.update");
}

}
