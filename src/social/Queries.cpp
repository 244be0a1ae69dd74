#include "social/Queries.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "global/logs/Log.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/LoaderWindow.h"
#include "localization/Localization.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"

namespace quenbrook {

// Phones show the failure themselves, with a way to send the request again.
void Queries::onQueryError(const std::string& kind)
{
    log("Error query " + kind);
    LoaderWindow::hide();
    if (!Game::isLoaded() || BUILD_MOBILE)
        return;
    GameTimer::stopOnline();
    // The request that failed still holds its touch lock.
    Game::touchUnlock(true);
    auto reload = CommonButton::text($("ok"), "btn_green", Callback([] {
                                         log("reload");
                                         Social::request(make<ReloadPage>());
                                     }));
    auto window = InfoWindow::of($("error_"), $("serverNotAvailable"),
                                 {.buttons = {reload}, .closeBtn = false, .maxWidth = 500});
    window->setBackBtnAvailable(false);
}

void Queries::logQuery(std::initializer_list<Value> values)
{
    if (*Settings::LOG_QUERIES)
        writeLog(values);
}

}
