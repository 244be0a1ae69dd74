#include "userData/community/Communities.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void Communities::update(const Value&)
{
    notBuiltYet("Communities.update");
}

}
