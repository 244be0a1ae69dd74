#include "staticData/rating/Rating.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Rating::Rating(const Value&)
{
    notBuiltYet("Rating");
}

}
