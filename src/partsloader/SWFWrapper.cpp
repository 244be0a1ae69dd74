/*
 * Fetches one library, enters its symbols in the table `SWF::$` and tells those who wait. `load`
 * sends a request that ends in `onComplete` or `onError`; the latter calls `load` again while
 * addresses remain. Both ways end in `finish`.
 */
#include "partsloader/SWFWrapper.h"

#include "global/logs/Log.h"
#include "otherutils/Utils.h"
#include "partsloader/SWF.h"
#include "platform/data/Amf3.h"
#include "platform/net/Http.h"
#include "platform/runtime/Outside.h"

namespace quenbrook {

namespace {

void define(const std::string& name, const Value& symbol)
{
    if (name.empty())
        return;
    // The later definition replaces the earlier one.
    if (SWF::$->contains(name))
        log("Dublicate class name " + name);
    (*SWF::$)[name] = symbol;
}

}

void SWFWrapper::addCallbacks(const Callback<>& onLoad, const Callback<>& onFail)
{
    if (onLoad)
        Utils::addIfNotExists(onLoadHandlers, onLoad);
    if (onFail)
        Utils::addIfNotExists(onFailHandlers, onFail);
}

void SWFWrapper::load()
{
    if (urls.empty())
        return;
    log("start load " + withoutQueries(urls[0]));
    Http::current().send({
        .address = urls[0],
        .onComplete = Callback(this, &SWFWrapper::onComplete),
        .onError = Callback(this, [this](const HttpFailure& failure) { onError(failure.text); }),
        .onProgress = Callback(this, [this](size_t bytes) { bytesLoaded = bytes; }),
    });
}

void SWFWrapper::onComplete(const Bytes& library)
{
    std::optional<Value> symbols = Amf3::decode(library);
    // Undecodable data counts as a failed attempt, just like a network error.
    if (!symbols || !symbols->isList())
        return onError("no library of symbols");
    for (const auto& [index, symbol] : symbols->entries())
        define(symbol["className"].text().value_or(symbol["libraryName"].text().value_or("")), symbol);
    bytesLoaded = library.size();
    finish(State::Loaded, onLoadHandlers);
}

// From the fifth failure on, each one uses up an address.
void SWFWrapper::onError(const std::string& text)
{
    log(text);
    // The count isn't reset for the next address: with two addresses, the first gets five requests
    // and the second one.
    if (++attempts >= MAX_ATTEMPTS)
        urls.erase(urls.begin());
    if (urls.empty())
        finish(State::Failed, onFailHandlers);
    else
        load();
}

void SWFWrapper::finish(State end, std::vector<Callback<>>& handlers)
{
    state = end;
    // The list is emptied before the calls, so handlers may add others without disturbing this
    // loop.
    for (const Callback<>& handler : std::exchange(handlers, {}))
        handler();
}

}
