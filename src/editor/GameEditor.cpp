#include "editor/GameEditor.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void GameEditor::init(GameStats*)
{
    notBuiltYet("GameEditor.init");
}

}
