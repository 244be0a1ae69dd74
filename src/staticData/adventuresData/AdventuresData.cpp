#include "staticData/adventuresData/AdventuresData.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

AdventuresData::AdventuresData(const Value&)
{
    notBuiltYet("AdventuresData");
}

}
