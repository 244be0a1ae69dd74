#pragma once

#include "platform/base/Callback.h"

#include <string>

namespace quenbrook {

class NativeStage;
struct UncaughtErrorEvent;

// Logs every error that nobody caught, and has the log sent once a run, 3 s after the first of them.
class UncaughtErrorEventListener : public Disposable {
public:
    using Report = Callback<const std::string&>;

    UncaughtErrorEventListener(NativeStage& stage, Report onErrorCallback);

protected:
    void onMade() override;

private:
    void onUncaughtError(UncaughtErrorEvent& event);

    NativeStage& stage;
    Report onErrorCallback;
};

}
