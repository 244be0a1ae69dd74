#pragma once

#include "platform/base/Random.h"
#include "platform/base/Value.h"
#include "server/Settings.h"
#include "server/content/Content.h"
#include "server/content/StaticFiles.h"
#include "server/http/Request.h"
#include "server/store/Store.h"

#include <functional>
#include <mutex>

namespace quenbrook::server {

// Answers what clients send. Each request is carried out in one transaction, one after the other; it may be
// called from any thread.
class GameServer {
public:
    using Clock = std::function<int64_t()>;

    explicit GameServer(Settings settings, Clock clock = secondsSince1970);

    Bytes answer(const Request& request);

private:
    static int64_t secondsSince1970();

    Value registerGuest();
    Value logIn(const Request& request);
    Bytes play(const Request& request);
    Value carryOut(const Request& request, int64_t player, int64_t session);

    const Settings settings;
    const Clock clock;
    const Content content;
    const StaticFiles files;
    std::mutex mutex;
    Store store;
    Random random;
};

}
