#pragma once

#include "platform/base/EventDispatcher.h"

namespace quenbrook {

class IPreloader;

// Takes the game from the blank loading screen to loaded data, and tells the screen how far it is.
class DataLoader : public EventDispatcher {
public:
    static constexpr auto LOAD_COMPLETE = "loadComplete";
    static constexpr auto LOAD_ERROR = "loadError";

    virtual void start() {}

    // Borrowed: whoever frees the loading screen sets none.
    IPreloader* getPreloader() const { return preloader; }
    void setPreloader(IPreloader* value) { preloader = value; }

protected:
    int getProgress() const { return progress; }
    void onProgress(int percent);
    void incProgress() { onProgress(progress + 5); }
    void onComplete() { dispatchEventWith(LOAD_COMPLETE); }
    void onError() { dispatchEventWith(LOAD_ERROR); }

private:
    IPreloader* preloader = nullptr;
    int progress = 0;
};

}
