/*
 * Creates contexts for listed ids, gives each its extension, and routes calls and messages between
 * the two sides. A call is recorded, then answered by a script if there is one for its id and
 * function, otherwise by the extension. Messages share one queue, worked through in the loop's
 * results phase; one is delivered when a later turn has come, its delay has passed and somebody
 * listens. Contexts are held weakly, so the host doesn't keep them alive, yet its destructor
 * disposes those still around.
 */
#include "platform/extensions/ExtensionHost.h"

#include "platform/base/Text.h"
#include "platform/extensions/AdvertExtension.h"
#include "platform/extensions/AttributionExtension.h"
#include "platform/extensions/DeviceExtension.h"
#include "platform/extensions/FacebookExtension.h"
#include "platform/extensions/FirebaseExtension.h"
#include "platform/extensions/GamesExtension.h"
#include "platform/extensions/HelpersExtension.h"
#include "platform/extensions/NativeScreen.h"
#include "platform/extensions/StoreExtension.h"
#include "platform/extensions/SupportExtension.h"
#include "platform/extensions/VkontakteExtension.h"
#include "platform/extensions/WebViewExtension.h"
#include "platform/runtime/Runtime.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr size_t REMEMBERED_CALLS = 1000;

template <typename Extension>
std::unique_ptr<NativeExtension> standIn(ExtensionContext& context)
{
    return std::make_unique<Extension>(context);
}

PerRun<std::unique_ptr<ExtensionHost>> present([] { return std::make_unique<ExtensionHost>(); });

}

// Callback names stand last, in one call first.
std::string callbackNameIn(const ExtensionArguments& arguments)
{
    auto isName = [](const Value& value) {
        return value.kind() == Value::Kind::Text && value.toText().starts_with("callback");
    };
    // Searched from the end, so of two names the later one wins; without any the result is empty.
    auto name = std::find_if(arguments.rbegin(), arguments.rend(), isName);
    return name == arguments.rend() ? "" : name->toText();
}

ExtensionHost& ExtensionHost::current()
{
    return **present;
}

ExtensionHost::ExtensionHost()
{
    provide("pushnotification", standIn<DeviceExtension>);
    provide("inapppurchase", standIn<StoreExtension>);
    provide("admob", standIn<AdvertExtension>);
    provide("airfacebook", standIn<FacebookExtension>);
    provide("airvkontakte", standIn<VkontakteExtension>);
    provide("firebase", standIn<FirebaseExtension>);
    provide("playgames", standIn<GamesExtension>);
    provide("appsflyer", standIn<AttributionExtension>);
    provide("supportkrv", standIn<SupportExtension>);
    provide("customkrv", standIn<HelpersExtension>);
    provide("webview", standIn<WebViewExtension>);
    Loop::current().join(Phase::RESULTS, Callback([this] { deliver(); }));
}

ExtensionHost::~ExtensionHost()
{
    // The list is taken out first, so code run by a dispose doesn't meet it half walked; the Ref
    // keeps the context alive through its own dispose.
    for (const Weak<ExtensionContext>& context : std::exchange(contexts, {}))
        if (Ref<ExtensionContext> open(context.get()); open)
            open->dispose();
}

void ExtensionHost::provide(std::string_view idPart, Factory factory)
{
    factories.emplace_back(lower(idPart), std::move(factory));
}

Ref<ExtensionContext> ExtensionHost::createContext(const std::string& id)
{
    const std::vector<std::string>& listed = Runtime::current().facts().extensions;
    if (refused.contains(id) || std::find(listed.begin(), listed.end(), id) == listed.end())
        return nullptr;
    // "MyAdMob" becomes "myadmob", which contains the part "admob"; the check against the
    // descriptor above heeds case.
    std::string name = lower(id);
    // What was provided last holds.
    auto found = std::find_if(factories.rbegin(), factories.rend(),
                              [&](const auto& entry) { return name.find(entry.first) != name.npos; });
    if (found == factories.rend())
        return nullptr;
    auto context = make<ExtensionContext>(*this, id);
    context->native = found->second(*context);
    // Contexts that died are dropped here, so the list doesn't grow with each one ever made.
    std::erase_if(contexts, [](const Weak<ExtensionContext>& context) { return !context.alive(); });
    contexts.push_back(context);
    return context;
}

Value ExtensionHost::call(ExtensionContext& context, std::string_view function, ExtensionArguments arguments)
{
    std::string name(function);
    // Recorded before the answer, so scripted calls are listed too; the 1001st pushes out the
    // oldest.
    made.push_back({context.id(), name, arguments});
    if (made.size() > REMEMBERED_CALLS)
        made.pop_front();

    auto script = scripts.find({context.id(), name});
    if (script == scripts.end())
        return context.native->call(function, arguments);
    // The extension isn't run, so the screen it would have opened is passed here in its place.
    if (context.native->opensScreen(function))
        NativeScreen::pass();
    return play(context, script->second, arguments);
}

Value ExtensionHost::play(ExtensionContext& context, const ScriptedAnswer& answer,
                          const ExtensionArguments& arguments)
{
    // Without a level nothing is sent, which is how never() and returning() stay silent.
    if (answer.level)
        context.send(answer.code.empty() ? callbackNameIn(arguments) : answer.code, answer.level,
                     answer.delay);
    return answer.result;
}

void ExtensionHost::script(const std::string& id, const std::string& function, ScriptedAnswer answer)
{
    scripts[{id, function}] = std::move(answer);
}

void ExtensionHost::send(const std::string& id, std::optional<std::string> code,
                         std::optional<std::string> level)
{
    for (const Weak<ExtensionContext>& context : contexts)
        if (context.alive() && context->id() == id)
            context->send(code, level);
}

bool ExtensionHost::isReady(const Message& message) const
{
    // A message sent on turn 7 waits for turn 8 at the earliest, even with no delay, so what
    // listeners cause during deliver isn't heard in the same pass.
    return message.turn < Loop::current().turnNumber() && message.due <= Clock::current().microseconds() &&
           message.context->hasEventListener(StatusEvent::STATUS);
}

void ExtensionHost::deliver()
{
    std::erase_if(messages, [](const Message& message) { return !message.context.alive(); });
    // Listeners may end contexts and make extensions say more.
    for (size_t i = 0; i < messages.size();) {
        // A message that isn't ready is stepped over, so a delayed one doesn't hold up those
        // behind it.
        if (!messages[i].context.alive() || !isReady(messages[i])) {
            ++i;
            continue;
        }
        // Taken out before dispatch, because listeners may add to the queue and references into it
        // would no longer hold. The index stays, as the next message moves into this place.
        Message message = std::move(messages[i]);
        messages.erase(messages.begin() + static_cast<std::ptrdiff_t>(i));
        message.context->dispatchEvent(StatusEvent(message.code, message.level));
    }
}

}
