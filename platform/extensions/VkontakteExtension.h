#pragma once

#include "platform/extensions/NetworkExtension.h"

namespace quenbrook {

class VkontaktePeople : public NetworkPeople {
public:
    Value find(const std::string& method, const Value& query) const override;

protected:
    Value describe(const Value& person) const override;
};

class VkontakteExtension : public NetworkExtension {
public:
    explicit VkontakteExtension(ExtensionContext& context)
        : NetworkExtension(context, "vk", std::make_unique<VkontaktePeople>())
    {
    }

    Value call(std::string_view function, const ExtensionArguments& arguments) override;
};

}
