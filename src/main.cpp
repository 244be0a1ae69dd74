#include "core/LocalServer.h"
#include "core/Qdmatch3Mobile.h"
#include "platform/runtime/LaunchSettings.h"
#include "platform/runtime/Runtime.h"

#include <cstdio>

using namespace quenbrook;

namespace {

int play(const std::vector<std::string>& commandLine)
{
    Facts facts = applyLaunchSettings(Facts::ofThisMachine(), commandLine);
    LocalServer server(facts);
    Runtime runtime(std::make_unique<SystemClock>(), facts);
    Ref<Qdmatch3Mobile> application = make<Qdmatch3Mobile>(runtime.nativeStage());
    int exitCode = runtime.run();
    application->dispose();
    return exitCode;
}

}

int main(int count, char** arguments)
{
    try {
        return play({arguments + 1, arguments + count});
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
