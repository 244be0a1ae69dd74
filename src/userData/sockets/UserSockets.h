#pragma once

#include "platform/base/Value.h"
#include "userData/sockets/SocketController.h"

namespace quenbrook {

// A subscription: it holds whether its server is there or not.
struct UserSocketChannel {
    std::string name;
    Ref<SocketController> socket;
};

// The channels on which the server tells news without being asked. A message changes the player's state as
// any reply does.
class UserSockets : public Disposable {
public:
    // The servers and command words of the lookup. Once a run.
    static void initSocketServers(const Value& lookup);

    // The player's own channels.
    void update(const Value& user);
    void subscribe(const std::string& serverId, const std::string& channelName);
    void unsubscribe(const std::string& channelName);
    const std::vector<UserSocketChannel>& getChannels() const { return channels; }
    void free();

    void dispose() override;

private:
    struct Connection {
        Ref<SocketController> socket;
        // Subscribed as soon as it is there.
        std::vector<std::string> waiting;
    };

    Connection* connectionTo(const std::string& serverId);
    Connection& connectionOf(const SocketController& socket);
    void onConnect(SocketController& socket);
    void onDisconnect(SocketController& socket);
    static void onData(const Bytes& message);

    std::vector<Connection> connections;
    std::vector<UserSocketChannel> channels;
    // Since any of them was there.
    int disconnectedCount = 0;
};

}
