#pragma once

#include "platform/extensions/NativeExtension.h"

namespace quenbrook {

// Stands in for the screen of a help desk: tells where it would go, and what about, but not with what, since
// that holds keys.
class SupportExtension : public NativeExtension {
public:
    using NativeExtension::NativeExtension;

    Value call(std::string_view function, const ExtensionArguments& arguments) override;
    bool opensScreen(std::string_view function) const override { return function == "goToSupport"; }
};

}
