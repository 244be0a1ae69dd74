/*
 * Completes the arguments of a request before it leaves. The account is written first and the
 * signature last, because the signature is made from the arguments as they stand at that moment.
 */
#include "social/request/ServiceProvider.h"

#include "platform/base/Random.h"
#include "social/Utils.h"
#include "social/adapters/IAdapter.h"

namespace quenbrook {

namespace {

constexpr int RANDOM_BOUND = 100000000;

}

ServiceProvider::ServiceProvider(std::string domain, std::string mainEntryPoint, Ref<IAdapter> adapter,
                                 std::string key, RequestTimeouts timeouts)
    : AbstractServiceProvider(std::move(domain), std::move(mainEntryPoint), timeouts),
      adapter(std::move(adapter)),
      key(std::move(key))
{
}

ServiceProvider::~ServiceProvider() = default;

void ServiceProvider::addDefaultArguments(const Value& arguments)
{
    addUid(arguments);
    addSignature(arguments);
}

void ServiceProvider::addUid(const Value& arguments)
{
    // A non-empty `krvUid` takes precedence over the adapter's own uid. With both empty no account
    // is written, yet the request is still signed.
    bool isServerAccount = !adapter->krvUid().empty();
    if (!isServerAccount && adapter->uid().empty())
        return;
    arguments.set("uid", isServerAccount ? adapter->krvUid() : adapter->uid());
    arguments.set("auth_key", isServerAccount ? adapter->krvAuthKey() : adapter->authKey());
}

void ServiceProvider::addSignature(const Value& arguments)
{
    arguments.set("rnd", Random::general().whole(0, RANDOM_BOUND - 1));
    // Arguments signed before still carry the old signature, which must not enter the new one.
    arguments.remove("sig");
    arguments.set("sig", social::Utils::generateSignature(arguments, key));
}

}
