#include "staticData/StaticData.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void StaticData::onMade()
{
    notBuiltYet("StaticData");
}

}
