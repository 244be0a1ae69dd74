#include "staticData/StaticData.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void StaticData::parse(const Value& reply)
{
    notBuiltYet("StaticData.parse");
}

Items* StaticData::getItems() const
{
    notBuiltYet("StaticData.getItems");
    return nullptr;
}

}
