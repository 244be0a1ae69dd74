#include "gui/components/CommonWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void CommonWindow::show(bool inQueue, double tweenTime, bool sound)
{
    notBuiltYet("CommonWindow.show");
}

void CommonWindow::hide()
{
    notBuiltYet("CommonWindow.hide");
}

void CommonWindow::setId(const std::string& id)
{
    notBuiltYet("CommonWindow.setId");
}

void CommonWindow::setBackBtnAvailable(bool value)
{
    notBuiltYet("CommonWindow.setBackBtnAvailable");
}

void CommonWindow::checkQueue()
{
    notBuiltYet("CommonWindow.checkQueue");
}

int CommonWindow::queueLength()
{
    notBuiltYet("CommonWindow.queueLength");
    return 0;
}

void CommonWindow::setNeedShadeAnim(bool)
{
    notBuiltYet("CommonWindow.setNeedShadeAnim");
}

}
