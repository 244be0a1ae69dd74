#pragma once

#include "partsloader/SWFWrapper.h"
#include "platform/base/EventDispatcher.h"
#include "platform/base/Run.h"
#include "platform/base/Value.h"

#include <map>

namespace quenbrook {

// Loads libraries of symbols by address and keeps what they define in one table. Phones have all symbols in
// their packs: nothing starts it there, and the table stays empty.
class SWF : public EventDispatcher {
public:
    // The addresses of one library.
    using Urls = std::vector<std::string>;

    // Definitions by name.
    inline static const PerRun<std::map<std::string, Value>> $;

    // A library for each address. An error while the loader exists.
    static void init(const std::vector<std::string>& urls, Callback<> onComplete = {});
    static SWF* getInstance();
    // Forgets all libraries and what they defined.
    static void free();
    static size_t getBytesLoaded();

    // Answers at once for a library that has been loaded or has failed.
    void add(const Urls& url, const Callback<>& onLoad = {}, const Callback<>& onFail = {});
    bool isSWFLoaded(const Urls& url) const { return is(url, SWFWrapper::State::Loaded); }
    bool isNowLoading(const Urls& url) const { return is(url, SWFWrapper::State::Loading); }
    bool isFailed(const Urls& url) const { return is(url, SWFWrapper::State::Failed); }
    // The library counts as not loaded; its definitions stay.
    void deleteFile(const std::string& url);

private:
    SWFWrapper* find(const Urls& url) const;
    bool is(const Urls& url, SWFWrapper::State state) const;
    void onLoaded(const Urls& url);

    std::vector<Ref<SWFWrapper>> parts;
    Callback<> onComplete;
};

}
