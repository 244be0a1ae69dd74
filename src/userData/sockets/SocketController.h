#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Run.h"
#include "userData/sockets/SocketFrames.h"

#include <string>
#include <vector>

namespace quenbrook {

class SocketPolicy;
class TcpSocket;

// Where a socket server listens.
struct UserSocketSettings {
    std::string id;
    std::string host;
    int port = 0;
    int policyPort = 0;
};

// The connection to one socket server. It subscribes to channels by name and gets what is told there.
class SocketController : public Disposable {
public:
    inline static const PerRun<std::string> SUBSCRIBE_COMMAND{[] { return std::string("subscribe"); }};
    inline static const PerRun<std::string> UNSUBSCRIBE_COMMAND{[] { return std::string("unsubscribe"); }};

    struct Handlers {
        Callback<SocketController&> onConnect;
        Callback<SocketController&> onDisconnect;
        Callback<const Bytes&> onData;
    };
    SocketController(UserSocketSettings settings, Handlers handlers);
    ~SocketController() override;

    // Anew, whatever became of the last attempt.
    void connect();
    bool isConnected() const;
    const UserSocketSettings& getSettings() const { return settings; }
    std::string toString() const;

    // Nothing while it isn't connected.
    void subscribe(const std::string& channel);
    void unsubscribe(const std::string& channel);
    // Tells a server that has forgotten them all channels again.
    void reconnect();

    void dispose() override;

private:
    void onPolicy(bool isGranted);
    void openSocket();
    void onOpen();
    void onArrival(ByteView bytes);
    void onClosed();
    std::string address() const;

    const UserSocketSettings settings;
    const Handlers handlers;
    bool mayConnect = false;
    Ref<SocketPolicy> policy;
    Ref<TcpSocket> socket;
    SocketFrames frames;
    std::vector<std::string> subscribedChannels;
};

}
