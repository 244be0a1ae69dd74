#pragma once

#include "platform/extensions/NativeExtension.h"

namespace quenbrook {

// Stands in for a messaging and analytics service: events are only remembered by the host, and nothing ever
// arrives unless a test sends it.
class FirebaseExtension : public NativeExtension {
public:
    using NativeExtension::NativeExtension;

    Value call(std::string_view function, const ExtensionArguments& arguments) override;
    bool opensScreen(std::string_view function) const override { return function == "invite"; }

private:
    void askForInvite(const ExtensionArguments& arguments);
};

}
