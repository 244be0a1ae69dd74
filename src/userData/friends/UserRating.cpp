#include "userData/friends/UserRating.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserRating::update(const Value&)
{
    notBuiltYet("UserRating.update");
}

}
