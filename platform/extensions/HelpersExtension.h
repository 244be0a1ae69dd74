#pragma once

#include "platform/extensions/NativeExtension.h"

namespace quenbrook {

// Stands in for small things that a phone can do. A desk neither trembles nor has a navigation bar; notices
// go to the console.
class HelpersExtension : public NativeExtension {
public:
    using NativeExtension::NativeExtension;

    Value call(std::string_view function, const ExtensionArguments& arguments) override;
};

}
