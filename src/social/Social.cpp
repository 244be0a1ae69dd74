#include "social/Social.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

std::string Social::domain()
{
    notBuiltYet("Social.domain");
    return {};
}

std::string Social::network()
{
    notBuiltYet("Social.network");
    return {};
}

std::string Social::linkedNetwork()
{
    notBuiltYet("Social.linkedNetwork");
    return {};
}

bool Social::isLogged()
{
    notBuiltYet("Social.isLogged");
    return false;
}

std::string Social::krvuid()
{
    notBuiltYet("Social.krvuid");
    return {};
}

void Social::setWallParams(const Value& value)
{
    notBuiltYet("Social.setWallParams");
}

}
