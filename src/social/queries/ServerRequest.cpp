#include "social/queries/ServerRequest.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/AMF.h"
#include "gui/windows/LoaderWindow.h"
#include "social/Queries.h"
#include "social/Social.h"

namespace quenbrook {

void ServerRequest::ask(std::string action, Value get, OnReply onComplete, Loader loader)
{
    ServerRequest{.action = std::move(action), .get = std::move(get), .lock = true, .loader = loader}.send(
        std::move(onComplete));
}

void ServerRequest::send(OnReply onComplete) const
{
    if (loader == Loader::ALWAYS || (loader == Loader::MOBILE && BUILD_MOBILE))
        LoaderWindow::show(true);
    auto held = std::make_shared<TouchLock>();
    if (lock)
        *held = Game::touchLock();

    auto onReply = [held, usesLoader = loader != Loader::NONE, onComplete](const Bytes& reply) {
        if (usesLoader)
            LoaderWindow::hide();
        held->release();
        onComplete(reply);
    };
    Query query = {isPath ? Action::ofSubUrl(action) : Action::of(action), Arguments(get, post), idleTimeout};
    QueryWrapper::OnError onError;
    if (!isQuiet)
        onError = Callback([](const SocialError& error) { Queries::onQueryError(error.type); });
    Social::request(std::move(query), Callback(onReply), std::move(onError));
}

void ServerRequest::sendDecoded(OnDecoded onComplete) const
{
    send(Callback([onComplete](const Bytes& reply) { onComplete(AMF::read(reply)); }));
}

}
