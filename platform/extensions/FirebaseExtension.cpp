/*
 * Answers through the context under the callback name found in the arguments: known functions with
 * fixed JSON, an invitation with the player's choice. Other functions cause no message, and the
 * call itself returns an empty Value in every case.
 */
#include "platform/extensions/FirebaseExtension.h"

#include "platform/extensions/NativeScreen.h"

#include <map>

namespace quenbrook {

namespace {

const std::map<std::string_view, const char*>& answers()
{
    static const std::map<std::string_view, const char*> answers = {
        {"fcmGetToken", R"({"token":"messaging-token"})"},
        {"getAdvertId", R"({"advertId":"00000000-0000-0000-0000-000000000000"})"},
        {"fcmCheckOnCreate", "{}"},
        {"fcmSubscribeToTopic", R"({"status":"ok"})"},
        {"registerPushNotif", R"({"status":"ok"})"},
        {"checkInvite", "{}"},
    };
    return answers;
}

}

Value FirebaseExtension::call(std::string_view function, const ExtensionArguments& arguments)
{
    if (function == "invite")
        askForInvite(arguments);
    else if (const auto answer = answers().find(function); answer != answers().end())
        context.send(callbackNameIn(arguments), answer->second);
    return {};
}

// Title, message, link, picture, what the button says.
void FirebaseExtension::askForInvite(const ExtensionArguments& arguments)
{
    // The name is copied now, because the choice may come when the arguments are gone.
    auto onChoice = [context = Weak(&context), name = callbackNameIn(arguments)](int choice) {
        if (context.alive())
            context->send(name, choice == 0 ? R"({"status":"ok"})" : R"({"status":"canceled"})");
    };
    // Five arguments are required: at() throws std::out_of_range for fewer.
    NativeScreen::ask(arguments.at(0).toText() + "\n" + arguments.at(1).toText(),
                      {arguments.at(4).toText(), "Cancel"}, Callback(onChoice));
}

}
