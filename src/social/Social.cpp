#include "social/Social.h"

#include "social/Log.h"
#include "social/adapters/AdapterBuilder.h"
#include "social/adapters/MobileServerAdapter.h"
#include "social/request/ServiceProvider.h"

namespace quenbrook {

namespace {

struct State {
    Weak<EventDispatcher> root;
    Ref<IAdapter> adapter;
    Ref<IServiceProvider> provider;
    SocialOptions options;
    std::string bannersServerUrl;
    Value wallParams;
};

PerRun<State> state;

Value parameter(const char* name)
{
    return state->adapter ? state->adapter->flashVars()[name] : Value();
}

}

void Social::init(Start start, Callback<> onComplete)
{
    state->options = start.options;
    state->root = start.rootDisplayObject;
    Value flashVars = start.flashVars;
    AdapterBuilder::createAdapter(Callback([start = std::move(start), onComplete](IAdapter& made) {
                                      onAdapter(start, made);
                                      onComplete();
                                  }),
                                  flashVars);
}

void Social::onAdapter(const Start& start, IAdapter& made)
{
    state->adapter = Ref(&made);
    if (start.domain.empty())
        return;
    state->provider = make<ServiceProvider>(start.domain, start.mainEntryPoint, state->adapter,
                                            start.requestKey, start.options.timeouts);
    state->provider->setCallbackWrapper(start.options.callbackWrapper);
}

void Social::request(const std::string& path, QueryWrapper::OnReply onComplete, QueryWrapper::OnError onError)
{
    if (!state->provider)
        return social::Log::write("ServiceProvider isn't initialized");
    state->provider->request(Query{Action::ofSubUrl(path)}, std::move(onComplete), std::move(onError));
}

void Social::request(Query query, QueryWrapper::OnReply onComplete, QueryWrapper::OnError onError)
{
    if (!state->provider)
        return social::Log::write("ServiceProvider isn't initialized");
    if (!*isLocked)
        state->provider->request(std::move(query), std::move(onComplete), std::move(onError));
}

void Social::request(Ref<SocialAction> action, SocialActionWrapper::OnComplete onComplete,
                     SocialActionWrapper::OnError onError)
{
    if (!state->adapter)
        return social::Log::write("Adapter isn't initialized");
    state->adapter->request(std::move(action), std::move(onComplete), std::move(onError));
}

IServiceProvider* Social::provider()
{
    return state->provider.get();
}

void Social::setProvider(Ref<IServiceProvider> provider)
{
    state->provider = std::move(provider);
}

IAdapter* Social::adapter()
{
    return state->adapter.get();
}

void Social::setAdapter(Ref<IAdapter> adapter)
{
    state->adapter = std::move(adapter);
}

const SocialOptions& Social::getOptions()
{
    return state->options;
}

std::string Social::domain()
{
    return state->provider ? state->provider->getDomain() : "";
}

void Social::setDomain(const std::string& domain)
{
    if (state->provider)
        state->provider->setDomain(domain);
}

void Social::setVersion(const std::string& version)
{
    if (state->provider)
        state->provider->setVersion(version);
}

void Social::setDefaultErrorListener(QueryWrapper::OnError listener)
{
    if (state->provider)
        state->provider->setDefaultErrorListener(std::move(listener));
}

void Social::setAdditionalArguments(IServiceProvider::AdditionalArguments arguments)
{
    if (state->provider)
        state->provider->setAdditionalArguments(std::move(arguments));
}

void Social::clearQueriesQueue()
{
    if (state->provider)
        state->provider->clearQueue();
}

bool Social::isLogged()
{
    return state->adapter && state->adapter->isLogged();
}

std::string Social::uid()
{
    return state->adapter ? state->adapter->uid() : "";
}

std::string Social::authKey()
{
    return state->adapter ? state->adapter->authKey() : "";
}

std::string Social::krvuid()
{
    if (!state->adapter)
        return {};
    std::string server = state->adapter->krvUid();
    return server.empty() ? state->adapter->uid() : server;
}

bool Social::appUser()
{
    return state->adapter && state->adapter->appUser();
}

std::string Social::locale()
{
    return state->adapter ? state->adapter->locale() : "";
}

void Social::setLocale(const std::string& language)
{
    if (state->adapter)
        state->adapter->setLocale(language);
}

Value Social::flashVars()
{
    return state->adapter ? state->adapter->flashVars() : Value();
}

std::string Social::flashVarsReferrer()
{
    return state->adapter ? state->adapter->flashVarsReferrer() : "";
}

std::string Social::communityURL()
{
    return state->adapter ? state->adapter->communityURL() : "";
}

std::string Social::applicationUrl()
{
    return parameter("applink").text().value_or("");
}

std::string Social::bannersServerUrl()
{
    return parameter("bannersurl").text().value_or(state->bannersServerUrl);
}

void Social::setBannersServerUrl(const std::string& address)
{
    state->bannersServerUrl = address;
}

Value Social::wallParams()
{
    if (state->wallParams.isPresent())
        return state->wallParams;
    return state->adapter ? state->adapter->wallParams() : Value();
}

void Social::setWallParams(const Value& value)
{
    state->wallParams = value;
}

void Social::notify(const char* event)
{
    if (state->root.alive())
        state->root->dispatchEventWith(event);
}

}
