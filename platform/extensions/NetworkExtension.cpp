/*
 * Answers a game's calls to a social network with made-up people. Simple questions about the state
 * return their value directly; the rest is sent as JSON under the callback name that came with the
 * call, after a short delay. Logins and requests first put a question on a `NativeScreen`, and its
 * choice decides the answer. The login is a flag backed by a file in the storage, and tokens are
 * given out while that flag is set.
 */
#include "platform/extensions/NetworkExtension.h"

#include "platform/base/Text.h"
#include "platform/data/Json.h"
#include "platform/data/LoginToken.h"
#include "platform/extensions/NativeScreen.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

constexpr double ANSWER_TIME = 0.1;

}

// `loginFile` is built from the member, since the parameter has been moved from by then; this
// needs `network` declared before it. For "fb" the file is "device/login_fb", and its mere
// existence means that the player is logged in.
NetworkExtension::NetworkExtension(ExtensionContext& context, std::string network,
                                   std::unique_ptr<NetworkPeople> people)
    : NativeExtension(context),
      network(std::move(network)),
      loginFile("device/login_" + this->network),
      people(std::move(people)),
      logged(Runtime::current().files().storage().exists(loginFile))
{
}

bool NetworkExtension::opensScreen(std::string_view function) const
{
    return function == "login" || function == "appRequest" || function == "appInvite" || function == "share";
}

Value NetworkExtension::call(std::string_view function, const ExtensionArguments& arguments)
{
    const std::string callback = callbackNameIn(arguments);
    const std::string first = textAt(arguments, 0), second = textAt(arguments, 1);
    if (function == "checkConnect")
        return logged;
    if (function == "hasNetworkConnection")
        return Runtime::current().facts().hasNetwork();
    if (function == "getAccessToken")
        return logged ? Value(token()) : Value();
    if (function == "login") {
        logIn(callback);
    } else if (function == "logout") {
        keepLogin(false);
    } else if (function == "appRequest") {
        // Here the message comes first and the ids fourth; "appInvite" has the ids first and the
        // message second.
        sendRequest(callback, first, textAt(arguments, 3));
    } else if (function == "appInvite") {
        sendRequest(callback, second, first);
    } else if (function == "customGraphRequest") {
        // Parameters from the second argument are set after those in the address and so win:
        // "me/friends?limit=10" with {"limit": 5} looks up "me/friends" with a limit of 5. Text
        // that isn't JSON adds nothing.
        Value query = NetworkPeople::queryOf(first);
        for (const auto& [name, value] : Json::parse(second).value_or(Value::record()).entries())
            query.set(name, value);
        answer(callback, people->find(first.substr(0, first.find('?')), query));
    } else if (!callback.empty()) {
        // A function without a branch above still gets an empty record, so that a caller with a
        // callback isn't left waiting.
        answer(callback, Value::record());
    }
    return {};
}

void NetworkExtension::answer(const std::string& callback, const Value& reply) const
{
    // None can't tell the game what happened, so it goes out as {"status": "error"}.
    const Value told = reply.isPresent() ? reply : Value::record({{"status", "error"}});
    context.send(callback, Json::write(told), ANSWER_TIME);
}

void NetworkExtension::askToTell(const std::string& callback, const std::string& text,
                                 const Value& reply) const
{
    // The question may outlast the context, so `this` is touched only after the check.
    auto onChoice = [this, watched = Weak(&context), callback, reply](int choice) {
        if (watched.alive())
            answer(callback, choice == 0 ? reply : Value::record({{"status", "canceled"}}));
    };
    NativeScreen::ask(text, {"Send", "Cancel"}, Callback(onChoice));
}

// To some friends, or to those whom the player would choose.
void NetworkExtension::sendRequest(const std::string& callback, const std::string& message,
                                   const std::string& ids) const
{
    // Without ids nobody can be named, so the question shows the message alone and consent is
    // answered with an empty list.
    if (ids.empty())
        return askToTell(callback, message, Value::list());
    std::vector<std::string> names;
    Value invited = Value::list();
    for (const std::string& id : split(ids, ",")) {
        names.push_back(people->nameOf(id));
        invited.add(id);
    }
    askToTell(callback, "To " + join(names, ", ") + "\n" + message, invited);
}

// The login

void NetworkExtension::keepLogin(bool isLogged)
{
    // The flag serves this run and the file the next one, so both change together. The constructor
    // looks at the file's existence and not at the id in it.
    logged = isLogged;
    const Folder& storage = Runtime::current().files().storage();
    if (isLogged)
        storage.write(loginFile, people->userId());
    else
        storage.remove(loginFile);
}

void NetworkExtension::logIn(const std::string& callback)
{
    auto onChoice = [this, watched = Weak(&context), callback](int choice) {
        if (!watched.alive())
            return;
        // Cancel ends an earlier login too. The state is kept before the answer is sent, so
        // whoever hears the answer finds it settled.
        keepLogin(choice == 0);
        answer(callback, Value::record({{"status", choice == 0 ? "ok" : "canceled"}}));
    };
    NativeScreen::ask("Log in as " + people->nameOf(people->userId()) + "?", {"Log in", "Cancel"},
                      Callback(onChoice));
}

std::string NetworkExtension::token() const
{
    return LoginToken::make(network, people->userId(), Runtime::current().facts().key("networkKey"));
}

}
