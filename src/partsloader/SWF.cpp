/*
 * Keeps one loader per run and its list of libraries. `add` either answers from a known part's
 * state or creates a part and starts it; the part then reports to `onLoaded`, which tells
 * listeners and checks whether others are still loading. `init` must come before `getInstance`
 * gives a loader, and `free` makes another `init` possible.
 */
#include "partsloader/SWF.h"

#include "partsloader/SWFEvent.h"

#include <algorithm>
#include <stdexcept>

namespace quenbrook {

namespace {

PerRun<Ref<SWF>> instance;

}

void SWF::init(const std::vector<std::string>& urls, Callback<> onComplete)
{
    if (*instance)
        throw std::logic_error("SWF loader is already inited");
    *instance = make<SWF>();
    (*instance)->onComplete = std::move(onComplete);
    for (const std::string& url : urls)
        (*instance)->add({url});
}

SWF* SWF::getInstance()
{
    return instance->get();
}

void SWF::free()
{
    // The instance is emptied first, so `getInstance` gives null while the parts are disposed of.
    // The local reference keeps the old loader alive until the end.
    Ref<SWF> old = std::exchange(*instance, nullptr);
    if (!old)
        return;
    for (const Ref<SWFWrapper>& part : old->parts)
        part->dispose();
    old->dispose();
    $->clear();
}

size_t SWF::getBytesLoaded()
{
    size_t sum = 0;
    if (SWF* loader = getInstance())
        for (const Ref<SWFWrapper>& part : loader->parts)
            sum += part->getState() == SWFWrapper::State::Failed ? 0 : part->getBytesLoaded();
    return sum;
}

void SWF::add(const Urls& url, const Callback<>& onLoad, const Callback<>& onFail)
{
    SWFWrapper* known = find(url);
    if (known && known->getState() == SWFWrapper::State::Loading)
        return known->addCallbacks(onLoad, onFail);
    if (known && known->getState() == SWFWrapper::State::Failed)
        return onFail();
    if (known) {
        onLoad();
        return dispatchEvent(SWFEvent(SWFEvent::LOAD_ONE, url));
    }
    Ref<SWFWrapper> part = make<SWFWrapper>(url);
    parts.push_back(part);
    // The loader's own handler goes in first: on a fresh load, listeners hear `LOAD_ONE` before
    // the caller's `onLoad` runs.
    part->addCallbacks(Callback(this, [this, url] { onLoaded(url); }), {});
    part->addCallbacks(onLoad, onFail);
    part->load();
}

void SWF::onLoaded(const Urls& url)
{
    dispatchEvent(SWFEvent(SWFEvent::LOAD_ONE, url));
    auto isLoading = [](const Ref<SWFWrapper>& part) {
        return part->getState() == SWFWrapper::State::Loading;
    };
    // The part that has just loaded no longer counts as loading, because it changes its state
    // before it calls handlers.
    if (std::ranges::none_of(parts, isLoading))
        fireOnce(onComplete);
}

SWFWrapper* SWF::find(const Urls& url) const
{
    // Whole lists are compared, order included: a library added with two addresses isn't found by
    // one of them. `deleteFile` needs just one match.
    auto found = std::ranges::find(parts, url, [](const Ref<SWFWrapper>& part) { return part->getUrls(); });
    return found == parts.end() ? nullptr : found->get();
}

bool SWF::is(const Urls& url, SWFWrapper::State state) const
{
    SWFWrapper* part = find(url);
    return part && part->getState() == state;
}

void SWF::deleteFile(const std::string& url)
{
    auto holds = [&url](const Ref<SWFWrapper>& part) {
        return part->getState() == SWFWrapper::State::Loaded && std::ranges::count(part->getUrls(), url) > 0;
    };
    if (auto found = std::ranges::find_if(parts, holds); found != parts.end())
        parts.erase(found);
}

}
