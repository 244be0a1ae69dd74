/*
 * Plays an advert as a question over the screen: loading is answered after a delay, while showing
 * reports the opening right away and, after the player's choice, the reward where earned and then
 * the closing.
 */
#include "platform/extensions/AdvertExtension.h"

#include "platform/extensions/NativeScreen.h"

namespace quenbrook {

namespace {

// In seconds, the unit of the delay in context.send.
constexpr double LOADING = 1;

}

Value AdvertExtension::call(std::string_view function, const ExtensionArguments& arguments)
{
    const int position = arguments.empty() ? 0 : arguments[0].toInt();
    if (function == LOAD)
        context.send(LOADED, std::to_string(position), LOADING);
    else if (function == SHOW)
        show(position);
    return {};
}

void AdvertExtension::show(int position)
{
    const std::string level = std::to_string(position);
    context.send(OPENED, level);
    std::vector<std::string> choices = {"Close"};
    if (position == REWARD)
        choices = {"Watch it to the end", "Close it early"};
    // The context may be gone by the time the player answers, so it is held weakly.
    auto onChoice = [context = Weak(&context), level, position](int choice) {
        if (!context.alive())
            return;
        // Only the first button of a reward advert pays, and the reward is sent before the
        // closing.
        if (position == REWARD && choice == 0)
            context->send(REWARDED, level);
        context->send(CLOSED, level);
    };
    NativeScreen::ask("An advert would play here.", choices, Callback(onChoice));
}

}
