#include "staticData/community/CommunitiesData.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

CommunitiesData::CommunitiesData(const Value&)
{
    notBuiltYet("CommunitiesData");
}

}
