#include "gui/windows/InfoWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Ref<InfoWindow> InfoWindow::of(const std::string& header, const std::string& text, InfoWindowOptions options)
{
    notBuiltYet("InfoWindow.of");
    return make<InfoWindow>();
}

}
