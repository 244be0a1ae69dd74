#pragma once

#include "platform/extensions/ExtensionContext.h"

#include <deque>
#include <functional>
#include <map>
#include <set>

namespace quenbrook {

struct ExtensionCall {
    std::string id;
    std::string function;
    ExtensionArguments arguments;
};

// Answers one call in place of the extension.
struct ScriptedAnswer {
    // Answers of an asynchronous call, as JSON or what should be.
    static ScriptedAnswer ok() { return saying(R"({"status":"ok"})"); }
    static ScriptedAnswer error() { return saying(R"({"status":"error"})"); }
    static ScriptedAnswer canceled() { return saying(R"({"status":"canceled"})"); }
    static ScriptedAnswer garbage() { return saying(R"({"status":)"); }
    static ScriptedAnswer saying(std::string level) { return {{}, std::move(level)}; }
    static ScriptedAnswer never() { return {}; }
    // What the call itself returns.
    static ScriptedAnswer returning(Value result) { return {std::move(result), {}}; }

    ScriptedAnswer after(double seconds) const
    {
        ScriptedAnswer later = *this;
        later.delay = seconds;
        return later;
    }

    // For extensions that don't answer by callback names.
    ScriptedAnswer under(std::string fixedCode) const
    {
        ScriptedAnswer other = *this;
        other.code = std::move(fixedCode);
        return other;
    }

    Value result = {};
    std::optional<std::string> level = {};
    double delay = 0;
    std::string code = {};
};

// Makes the contexts of native extensions and carries their messages to the loop.
class ExtensionHost {
public:
    using Factory = std::function<std::unique_ptr<NativeExtension>(ExtensionContext& context)>;

    // Of the present run.
    static ExtensionHost& current();

    // None when the build's descriptor doesn't list the id, or nothing stands behind it.
    Ref<ExtensionContext> createContext(const std::string& id);
    // What stands behind ids that contain this text, whatever the case.
    void provide(std::string_view idPart, Factory factory);

    // For tests.
    void script(const std::string& id, const std::string& function, ScriptedAnswer answer);
    void refuse(const std::string& id) { refused.insert(id); }
    void send(const std::string& id, std::optional<std::string> code, std::optional<std::string> level);
    const std::deque<ExtensionCall>& calls() const { return made; }

    ExtensionHost();
    ~ExtensionHost();
    ExtensionHost(const ExtensionHost&) = delete;
    ExtensionHost& operator=(const ExtensionHost&) = delete;

private:
    friend class ExtensionContext;

    struct Message {
        Weak<ExtensionContext> context;
        std::optional<std::string> code;
        std::optional<std::string> level;
        int64_t turn;
        int64_t due; // in microseconds
    };

    Value call(ExtensionContext& context, std::string_view function, ExtensionArguments arguments);
    Value play(ExtensionContext& context, const ScriptedAnswer& answer, const ExtensionArguments& arguments);
    void post(Message message) { messages.push_back(std::move(message)); }
    void deliver();
    bool isReady(const Message& message) const;

    std::vector<std::pair<std::string, Factory>> factories;
    std::vector<Weak<ExtensionContext>> contexts;
    std::deque<Message> messages;

    std::map<std::pair<std::string, std::string>, ScriptedAnswer> scripts;
    std::set<std::string> refused;
    std::deque<ExtensionCall> made;
};

}
