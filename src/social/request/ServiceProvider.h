/*
 * Adds an account and a signature to the arguments that the base class hands over, taking the
 * account from the adapter and signing with the key.
 */
#pragma once

#include "social/request/AbstractServiceProvider.h"

namespace quenbrook {

class IAdapter;

// Signs the requests in the name of the adapter's account.
class ServiceProvider : public AbstractServiceProvider {
public:
    ServiceProvider(std::string domain, std::string mainEntryPoint, Ref<IAdapter> adapter, std::string key,
                    RequestTimeouts timeouts = {});
    // `IAdapter` is only declared here, so the destructor is defined where its full type is known.
    ~ServiceProvider() override;

protected:
    void addDefaultArguments(const Value& arguments) override;
    void addSignature(const Value& arguments) override;

private:
    void addUid(const Value& arguments);

    Ref<IAdapter> adapter;
    std::string key;
};

}
