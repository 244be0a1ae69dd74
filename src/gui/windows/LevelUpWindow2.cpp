#include "gui/windows/LevelUpWindow2.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void LevelUpWindow2::of(int, const Value&, Callback<> onClose)
{
    notBuiltYet("LevelUpWindow2.of", std::move(onClose));
}

}
