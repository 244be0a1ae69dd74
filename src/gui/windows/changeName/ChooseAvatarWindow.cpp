#include "gui/windows/changeName/ChooseAvatarWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void ChooseAvatarWindow::of(Callback<const std::string&>)
{
    notBuiltYet("ChooseAvatarWindow.of");
}

}
