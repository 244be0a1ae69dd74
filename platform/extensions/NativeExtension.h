#pragma once

#include "platform/extensions/ExtensionContext.h"

namespace quenbrook {

// The name that a call wants its answer under; "" for one that wants none.
std::string callbackNameIn(const ExtensionArguments& arguments);

// What stands behind a context: on a phone its own code, elsewhere a stand-in that behaves the same.
class NativeExtension {
public:
    explicit NativeExtension(ExtensionContext& context) : context(context) {}
    virtual ~NativeExtension() = default;
    NativeExtension(const NativeExtension&) = delete;
    NativeExtension& operator=(const NativeExtension&) = delete;

    virtual Value call(std::string_view function, const ExtensionArguments& arguments) = 0;
    // Whether the function covers the game with a screen of its own.
    virtual bool opensScreen(std::string_view function) const { return false; }

protected:
    ExtensionContext& context;
};

}
