#include "gui/windows/gameWindows/GameWinWindow2.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void GameWinWindow2::of(UserMap& userMap, GameStats& stats, const Value& dataFromServer,
                        Callback<> playCallback)
{
    notBuiltYet("GameWinWindow2.of", playCallback);
}

}
