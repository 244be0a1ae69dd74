/*
 * Adds Facebook's own queries, descriptions of people and sharing to the general network
 * extension, which handles the remaining calls.
 */
#pragma once

#include "platform/extensions/NetworkExtension.h"

namespace quenbrook {

class FacebookPeople : public NetworkPeople {
public:
    Value find(const std::string& method, const Value& query) const override;

protected:
    Value describe(const Value& person) const override;
};

class FacebookExtension : public NetworkExtension {
public:
    // The base class receives the people object by unique_ptr, so nothing here holds on to it.
    explicit FacebookExtension(ExtensionContext& context)
        : NetworkExtension(context, "fb", std::make_unique<FacebookPeople>())
    {
    }

    Value call(std::string_view function, const ExtensionArguments& arguments) override;

    // What a shared link shows of its page.
    static std::string previewOf(const std::string& link);
};

}
