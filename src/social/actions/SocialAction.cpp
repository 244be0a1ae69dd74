#include "social/actions/SocialAction.h"

#include "social/Log.h"
#include "social/Social.h"

namespace quenbrook {

namespace {

void callWhenAllowed(const Callback<>& listener)
{
    if (const IServiceProvider::CallbackWrapper& wrapper = Social::getOptions().callbackWrapper)
        wrapper(listener);
    else
        listener();
}

}

SocialActionWrapper::SocialActionWrapper(Ref<SocialAction> action, OnComplete onComplete, OnError onError)
    : action(std::move(action)),
      completeListener(std::move(onComplete)),
      errorListener(onError ? std::move(onError) : OnError(Callback([](const SocialError& error) {
          social::Log::write("Error: " + error.toText());
      })))
{
}

void SocialActionWrapper::onComplete(SocialAnswer answer) const
{
    callWhenAllowed(
        Callback([listener = completeListener, answer = std::move(answer)] { listener(answer); }));
}

void SocialActionWrapper::onError(SocialError error) const
{
    callWhenAllowed(Callback([listener = errorListener, error = std::move(error)] { listener(error); }));
}

}
