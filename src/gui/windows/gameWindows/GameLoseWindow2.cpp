#include "gui/windows/gameWindows/GameLoseWindow2.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void GameLoseWindow2::of(UserMap*, UserMonster*, GameStats&, bool, Callback<> onClose, Callback<>)
{
    notBuiltYet("GameLoseWindow2.of", std::move(onClose));
}

}
