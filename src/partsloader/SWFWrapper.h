#pragma once

#include "platform/base/Bytes.h"
#include "platform/base/Callback.h"

#include <string>
#include <vector>

namespace quenbrook {

// One library of symbols. It may lie at several addresses, tried in order.
class SWFWrapper : public Disposable {
public:
    static constexpr int MAX_ATTEMPTS = 5;

    enum class State { Loading, Loaded, Failed };

    explicit SWFWrapper(std::vector<std::string> urls) : baseUrls(urls), urls(std::move(urls)) {}

    // Each is kept and called once.
    void addCallbacks(const Callback<>& onLoad, const Callback<>& onFail);
    void load();

    State getState() const { return state; }
    size_t getBytesLoaded() const { return bytesLoaded; }
    const std::vector<std::string>& getUrls() const { return baseUrls; }

private:
    void onComplete(const Bytes& library);
    void onError(const std::string& text);
    void finish(State end, std::vector<Callback<>>& handlers);

    std::vector<std::string> baseUrls;
    // Those left to try.
    std::vector<std::string> urls;
    int attempts = 0;
    State state = State::Loading;
    size_t bytesLoaded = 0;
    std::vector<Callback<>> onLoadHandlers;
    std::vector<Callback<>> onFailHandlers;
};

}
