#include "staticData/racing/AnimalsData.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

AnimalsData::AnimalsData(const Value&)
{
    notBuiltYet("AnimalsData");
}

}
