#include "userData/community/CommunitiesBySearch.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void CommunitiesBySearch::update(const Value&)
{
    notBuiltYet("CommunitiesBySearch.update");
}

}
