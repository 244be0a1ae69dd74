#include "staticData/gameOffers/GameOffers.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

GameOffers::GameOffers(const Value&)
{
    notBuiltYet("GameOffers");
}

}
