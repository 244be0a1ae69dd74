/*
 * Answers small device calls on the spot: a set-up that reports success under the caller's
 * callback name, a notice written to the console, and a bar height of 0. Other functions return
 * none.
 */
#include "platform/extensions/HelpersExtension.h"

#include "platform/runtime/Outside.h"

namespace quenbrook {

Value HelpersExtension::call(std::string_view function, const ExtensionArguments& arguments)
{
    if (function == "initCustom")
        context.send(callbackNameIn(arguments), R"({"status":"ok"})");
    else if (function == "toast")
        writeToConsole("[toast] " + arguments.at(0).toText());
    else if (function == "getNavigationBarHeight")
        return 0;
    return {};
}

}
