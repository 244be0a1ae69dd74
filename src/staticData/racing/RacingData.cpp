#include "staticData/racing/RacingData.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

RacingData::RacingData(const Value&)
{
    notBuiltYet("RacingData");
}

}
