#include "platform/extensions/SupportExtension.h"

#include "platform/base/Text.h"
#include "platform/data/Json.h"
#include "platform/extensions/NativeScreen.h"

namespace quenbrook {

namespace {

constexpr auto OK = R"({"status":"ok"})";

std::string namesIn(const std::string& parameters)
{
    return join(Json::parse(parameters).value_or(Value()).keys(), ", ");
}

}

// Address, parameters, on iOS translations, then the callback's name.
Value SupportExtension::call(std::string_view function, const ExtensionArguments& arguments)
{
    const std::string name = callbackNameIn(arguments);
    if (function != "goToSupport") {
        context.send(name, OK);
        return {};
    }
    auto onClosed = [watched = Weak(&context), name] {
        if (watched.alive())
            watched->send(name, OK);
    };
    NativeScreen::ask("The help desk would open here:\n" + arguments.at(0).toText() +
                          "\nIt is told: " + namesIn(arguments.at(1).toText()),
                      {"Back to the game"}, Callback(onClosed));
    return {};
}

}
