#include "gui/windows/changeMode/ChangeModeTutorWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void ChangeModeTutorWindow::of(Callback<> onClose)
{
    notBuiltYet("ChangeModeTutorWindow.of", std::move(onClose));
}

}
