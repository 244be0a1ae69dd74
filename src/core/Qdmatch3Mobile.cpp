/*
 * Waits for the native stage to be added, asks for full screen outside the web, and then makes the
 * MainMobile that runs the game. Log lines of the run are routed before that.
 */
#include "core/Qdmatch3Mobile.h"

#include "core/MainMobile.h"
#include "global/logs/Log.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

Qdmatch3Mobile::Qdmatch3Mobile(NativeStage& nativeStage) : nativeStage(nativeStage) {}

Qdmatch3Mobile::~Qdmatch3Mobile() = default;

void Qdmatch3Mobile::onMade()
{
    RunScope::current().onLogLine = [](const std::string& line) { log(line); };
    nativeStage.once(NativeStage::ADDED_TO_STAGE, Callback(this, &Qdmatch3Mobile::onAddedToStage));
}

void Qdmatch3Mobile::onAddedToStage()
{
    if (!Runtime::current().facts().isWeb())
        nativeStage.setDisplayState("fullScreenInteractive");
    main = make<MainMobile>(nativeStage);
}

void Qdmatch3Mobile::dispose()
{
    Disposable::dispose();
    // Still null if the stage was never added.
    if (main)
        main->dispose();
}

}
