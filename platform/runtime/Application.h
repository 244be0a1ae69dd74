#pragma once

#include "platform/base/EventDispatcher.h"

#include <deque>
#include <functional>
#include <vector>

namespace quenbrook {

// The application's life: in front or in the background, and its end. It only reports; stopping the display,
// motion and sound is up to those who listen to the native stage's "activate" and "deactivate".
class Application : public EventDispatcher {
public:
    // Of the present run.
    static Application& current();

    // From the start on.
    bool isActive() const { return active; }
    // At once while the application is active, else after the listeners of its next activation, in the order
    // given.
    void whenActive(Callback<> work);

    // Returns. "exiting" follows on the next turn; then the loop goes on while something must be handed over,
    // one second at most.
    void exit(int code);
    void finishBeforeExit(std::function<bool()> isBusy) { busy.push_back(std::move(isBusy)); }
    int exitCode() const { return code; }

    // Wishes to the system of a phone.
    void setKeepAwake(bool value);
    int userIdleThreshold = 300; // seconds
    bool runsInBackground = false;
    bool isAudioAmbient = false;

    // Told by the native stage.
    void setActive(bool value);

private:
    void runWaiting();
    void beginExit();
    void endWhenIdle();

    std::deque<Callback<>> waiting;
    std::vector<std::function<bool()>> busy;
    bool active = true;
    bool exiting = false;
    int code = 0;
    int64_t latestEnd = 0;
};

}
