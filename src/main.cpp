#include "core/Qdmatch3Mobile.h"
#include "platform/runtime/LaunchSettings.h"
#include "platform/runtime/Runtime.h"

using namespace quenbrook;

int main(int count, char** arguments)
{
    std::vector<std::string> commandLine(arguments + 1, arguments + count);
    Runtime runtime(std::make_unique<SystemClock>(),
                    applyLaunchSettings(Facts::ofThisMachine(), commandLine));
    Ref<Qdmatch3Mobile> application = make<Qdmatch3Mobile>(runtime.nativeStage());
    int exitCode = runtime.run();
    application->dispose();
    return exitCode;
}
