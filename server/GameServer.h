#pragma once

#include "platform/base/Random.h"
#include "platform/base/Value.h"
#include "server/Settings.h"
#include "server/channels/ChannelServer.h"
#include "server/content/Content.h"
#include "server/content/StaticFiles.h"
#include "server/http/Request.h"
#include "server/store/Store.h"

#include <functional>
#include <mutex>
#include <optional>

namespace quenbrook::server {

class News;

// Answers what clients send. Each request is carried out in one transaction, one after the other; it may be
// called from any thread.
class GameServer {
public:
    using Clock = std::function<int64_t()>;

    // Without a clock it takes the machine's, shifted as the settings say.
    explicit GameServer(Settings settings, Clock clock = {});

    // Fails with a `StoreError` while players can't be kept.
    Bytes answer(const Request& request);

    // 0 when there is none.
    int channelPort() const { return channels ? channels->port() : 0; }

    // Before its folder is moved or this process copied: the next request opens the files anew.
    void closeStore();

private:
    void openStore();
    void openChannels();
    Value registerGuest();
    Value logIn(const Request& request);
    Value link(const Request& request);
    Bytes play(const Request& request);
    Value carryOut(const Request& request, int64_t player, int64_t session, Transaction& transaction,
                   News& news);

    const Settings settings;
    const Clock clock;
    const Content content;
    const StaticFiles files;
    std::mutex mutex;
    // Opened for the first request, and anew after it failed.
    std::optional<Store> store;
    Random random;
    // It asks the store who may hear what, so it ends first.
    std::optional<ChannelServer> channels;
};

}
