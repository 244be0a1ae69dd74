#pragma once

#include "mobile/ane/frame/CallbacksController.h"
#include "platform/base/EventDispatcher.h"
#include "platform/base/Run.h"
#include "platform/extensions/ExtensionContext.h"

namespace quenbrook {

// The typed way to one of the maker's extensions. Only phones have them; elsewhere, and where the system
// refuses the extension, every operation answers in a harmless way of its own. What the extension writes
// is told as `LogEvent`.
class AneWrapper : public EventDispatcher {
public:
    static bool isAndroid();
    static bool isIOS();
    // Whether it runs on a phone at all.
    static bool isSupported() { return isAndroid() || isIOS(); }

protected:
    AneWrapper(std::string name, std::string extensionId, bool isLogging);
    ~AneWrapper() override;
    void onMade() override;

    // Where the system has just refused the extension, the next one to ask tries again.
    template <typename Wrapper>
    static Ref<Wrapper> instanceOf(const PerRun<Ref<Wrapper>>& instance);

    // Whether calls reach anybody. What stands in for an extension off the phone overrides both, and answers
    // through `onStatus`.
    virtual bool isConnected() const { return context != nullptr; }
    virtual Value callWith(std::string_view function, ExtensionArguments arguments);
    void onStatus(const std::optional<std::string>& code, const std::optional<std::string>& level);
    // News that nobody waits for.
    virtual void onNews(const std::string& code, const std::optional<std::string>& level) {}

    // Calls and returns the answer, which is none without an extension.
    template <typename... Arguments>
    Value call(std::string_view function, Arguments&&... arguments)
    {
        return callWith(function, {Value(std::forward<Arguments>(arguments))...});
    }
    // Calls with the name of a callback behind the arguments, and hands the answer to one of the handlers.
    void ask(std::string_view function, ExtensionArguments arguments, AneHandler success, AneHandler error,
             std::string traceInfo = "");
    // Only the name, for calls that want it elsewhere.
    std::string saveCallback(AneHandler success, AneHandler error, std::string traceInfo = "");
    static Value makeUnsupportedError();

    void log(const std::string& message) const;

private:
    bool isRefused() const { return isSupported() && !context; }

    const std::string name;
    const std::string extensionId;
    const bool isLogging;
    Ref<ExtensionContext> context;
    CallbacksController callbacksController;
};

template <typename Wrapper>
Ref<Wrapper> AneWrapper::instanceOf(const PerRun<Ref<Wrapper>>& instance)
{
    if (*instance)
        return *instance;
    Ref<Wrapper> made = make<Wrapper>();
    if (!made->isRefused())
        *instance = made;
    return made;
}

}
