/*
 * Starts the game on this machine with a LocalServer beside it and runs it to its end. The command
 * line settles the facts before server and runtime are made from them, and a standard exception
 * ends the program with its message on stderr and exit code 1.
 */
#include "core/LocalServer.h"
#include "core/Qdmatch3Mobile.h"
#include "core/buildSettings/BuildType.h"
#include "platform/runtime/LaunchSettings.h"
#include "platform/runtime/Runtime.h"
#include "platform/runtime/ShiftedClock.h"

#include <algorithm>
#include <cstdio>

using namespace quenbrook;

namespace {

int play(const std::vector<std::string>& commandLine)
{
    // Unless it is told otherwise, it is an Android phone on a desk.
    Facts facts = Facts::ofThisMachine();
    facts.actAs(BuildType::MOBILE_ANDROID);
    facts = applyLaunchSettings(facts, commandLine);
    // Made before the runtime and so destroyed after it, because the callback joined to the loop
    // holds a reference to it.
    LocalServer server(facts);
    Runtime runtime(std::make_unique<ShiftedClock>(facts.parameters["now"]), facts);
    runtime.loop().join(Phase::RESULTS, Callback([&server](double) { server.keepRunning(); }));
    Ref<Qdmatch3Mobile> application = make<Qdmatch3Mobile>(runtime.nativeStage());
    int exitCode = runtime.run();
    application->dispose();
    return exitCode;
}

}

int main(int count, char** arguments)
{
    const std::vector<std::string> commandLine(arguments + 1, arguments + count);
    if (std::ranges::find(commandLine, "--help") != commandLine.end()) {
        std::printf("quenbrook [OPTION]...\n%s", launchHelp().c_str());
        return 0;
    }
    try {
        return play(commandLine);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
