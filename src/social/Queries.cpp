#include "social/Queries.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void Queries::onQueryError(const Value& reply)
{
    notBuiltYet("Queries.onQueryError");
}

void Queries::logOnServer(const std::string& text)
{
    notBuiltYet("Queries.logOnServer");
}

void Queries::sendLog()
{
    notBuiltYet("Queries.sendLog");
}

void Queries::online()
{
    notBuiltYet("Queries.online");
}

}
