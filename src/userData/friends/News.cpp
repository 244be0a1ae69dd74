#include "userData/friends/News.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void News::update(const Value&)
{
    notBuiltYet("News.update");
}

}
