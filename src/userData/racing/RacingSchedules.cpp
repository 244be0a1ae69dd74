#include "userData/racing/RacingSchedules.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void RacingSchedules::update(const Value&)
{
    notBuiltYet("RacingSchedules.update");
}

}
