#include "social/Queries.h"

#include "global/Settings.h"
#include "global/logs/Log.h"
#include "gui/windows/LoaderWindow.h"

namespace quenbrook {

// Whoever asked tells what was refused, and the provider offers to send again what failed.
void Queries::onQueryError(const std::string& kind)
{
    log("Error query " + kind);
    LoaderWindow::hide();
}

void Queries::logQuery(std::initializer_list<Value> values)
{
    if (*Settings::LOG_QUERIES)
        writeLog(values);
}

}
