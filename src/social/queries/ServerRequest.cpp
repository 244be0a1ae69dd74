/*
 * Turns a request description into a Query for Social and clears the waiting signs before the
 * caller gets the reply. The ways to send it differ in how they read the returned bytes, and they
 * all meet in request(), which alone deals with loader, touch lock and error listener.
 */
#include "social/queries/ServerRequest.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/AMF.h"
#include "gui/windows/LoaderWindow.h"
#include "platform/data/Compression.h"
#include "social/Queries.h"
#include "social/Social.h"

namespace quenbrook {

namespace {

// Nobody can read what is no archive: the caller finds that out.
Bytes unpacked(Bytes archive)
{
    if (!Compression::inflate(archive))
        archive.clear();
    return archive;
}

}

void ServerRequest::ask(std::string action, Value get, OnReply onComplete, Loader loader)
{
    ServerRequest{.action = std::move(action), .get = std::move(get), .lock = true, .loader = loader}.send(
        std::move(onComplete));
}

void ServerRequest::send(OnReply onComplete) const
{
    request(Callback([onComplete, isZipped = isZipped](const Bytes& reply) {
        onComplete(AMF::read(isZipped ? unpacked(reply) : reply));
    }));
}

void ServerRequest::sendRaw(OnReply onComplete) const
{
    request(Callback([onComplete](const Bytes& reply) { onComplete(AMF::read(reply, false)); }));
}

void ServerRequest::tell() const
{
    // The bytes never reach AMF::read(), so a change of the player that the reply carries is not
    // applied.
    request({});
}

void ServerRequest::request(QueryWrapper::OnReply onComplete) const
{
    if (loader == Loader::ALWAYS || (loader == Loader::MOBILE && BUILD_MOBILE))
        LoaderWindow::show(true);
    // Shared, so that every copy of the reply callback releases the same lock.
    auto held = std::make_shared<TouchLock>();
    if (lock)
        *held = Game::touchLock();

    auto onReply = [held, usesLoader = loader != Loader::NONE, onComplete](const Bytes& reply) {
        if (usesLoader)
            LoaderWindow::hide();
        held->release();
        onComplete(reply);
    };
    // A path takes the default ActionFlags and so travels without account and sequence number; a
    // named action carries both.
    Query query = {isPath ? Action::ofSubUrl(action) : Action::of(action), Arguments(get, post), idleTimeout};
    QueryWrapper::OnError onError;
    if (!isQuiet)
        onError = Callback([](const SocialError& error) { Queries::onQueryError(error.type); });
    Social::request(std::move(query), Callback(onReply), std::move(onError));
}

}
