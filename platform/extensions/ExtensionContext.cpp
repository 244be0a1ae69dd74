/*
 * Joins game code and a native extension: calls go through the host, and what the extension sends
 * is queued there with its turn and due time.
 */
#include "platform/extensions/ExtensionContext.h"

#include "platform/extensions/ExtensionHost.h"
#include "platform/extensions/NativeExtension.h"
#include "platform/runtime/Runtime.h"

#include <cmath>

namespace quenbrook {

std::string textAt(const ExtensionArguments& arguments, size_t number)
{
    return number < arguments.size() ? arguments[number].text().value_or("") : "";
}

ExtensionContext::ExtensionContext(ExtensionHost& host, std::string id) : host(host), name(std::move(id)) {}

ExtensionContext::~ExtensionContext() = default;

Value ExtensionContext::callWith(std::string_view function, ExtensionArguments arguments)
{
    // After dispose there is no native side, and calls answer an empty Value.
    return native ? host.call(*this, function, std::move(arguments)) : Value();
}

void ExtensionContext::send(std::optional<std::string> code, std::optional<std::string> level, double delay)
{
    if (isDisposed())
        return;
    int64_t due = Clock::current().microseconds() + std::llround(delay * 1e6);
    host.post({Weak(this), std::move(code), std::move(level), Loop::current().turnNumber(), due});
}

void ExtensionContext::dispose()
{
    EventDispatcher::dispose();
    // Emptied before the extension is destroyed, so a call made from its destructor finds native
    // null.
    auto ended = std::move(native);
}

}
