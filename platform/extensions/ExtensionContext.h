#pragma once

#include "platform/base/EventDispatcher.h"
#include "platform/base/Value.h"

#include <memory>
#include <optional>

namespace quenbrook {

class ExtensionHost;
class NativeExtension;

using ExtensionArguments = std::vector<Value>;
// "" for what is missing or no text.
std::string textAt(const ExtensionArguments& arguments, size_t number);

// Answers and news of an extension.
struct StatusEvent : Event {
    static constexpr auto STATUS = "status";

    StatusEvent(std::optional<std::string> code, std::optional<std::string> level)
        : Event(STATUS), code(std::move(code)), level(std::move(level))
    {
    }
    const std::optional<std::string> code;
    const std::optional<std::string> level;
};

// The way to one native extension. Calls return at once; what it tells later comes as "status" events, one by
// one, on later turns. What it says before anybody listens waits for the first listener.
class ExtensionContext : public EventDispatcher {
public:
    ExtensionContext(ExtensionHost& host, std::string id);

    const std::string& id() const { return name; }

    // Arguments are texts, numbers, flags, lists of texts and null, which is passed on. The answer is none, a
    // flag, a number or a text.
    template <typename... Arguments>
    Value call(std::string_view function, Arguments&&... arguments)
    {
        return callWith(function, {Value(std::forward<Arguments>(arguments))...});
    }
    Value callWith(std::string_view function, ExtensionArguments arguments);

    // For the native side.
    void send(std::optional<std::string> code, std::optional<std::string> level, double delay = 0);

    void dispose() override;

protected:
    ~ExtensionContext() override;

private:
    friend class ExtensionHost;

    ExtensionHost& host;
    std::string name;
    std::unique_ptr<NativeExtension> native;
};

}
