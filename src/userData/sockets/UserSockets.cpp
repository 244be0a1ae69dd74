#include "userData/sockets/UserSockets.h"

#include "core/Game.h"
#include "global/AMF.h"
#include "global/logs/Log.h"
#include "global/logs/ObjectLog.h"
#include "global/logs/ServerLogs.h"
#include "platform/data/Amf3.h"
#include "platform/tween/DelayedCalls.h"
#include "userData/sockets/UserSocketEvent.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Seconds until the next try, and after so many tries.
constexpr double RECONNECT_TIMEOUT = 5;
constexpr int QUICK_TRIES = 5;
constexpr double SLOW_TIMEOUT = 30;

PerRun<std::vector<UserSocketSettings>> servers;

}

void UserSockets::initSocketServers(const Value& lookup)
{
    if (!servers->empty())
        return;
    if (const Value words = lookup["cmd"]; words.isPresent()) {
        *SocketController::SUBSCRIBE_COMMAND = words["subscribe"].toText();
        *SocketController::UNSUBSCRIBE_COMMAND = words["unsubscribe"].toText();
    }
    for (const auto& [id, server] : lookup["servers"].entries())
        servers->push_back({.id = id,
                            .host = server["host"].toText(),
                            .port = server["port"].toInt(),
                            .policyPort = server["policy_port"].toInt()});
}

// Channels

void UserSockets::update(const Value& user)
{
    const Value given = user["channels"];
    if (servers->empty() || !given.isPresent())
        return;
    for (const Value& channel : user["chat"].isSet() ? std::vector{given} : given.values())
        subscribe(channel["db"].toText(), channel["name"].toText());
}

void UserSockets::subscribe(const std::string& serverId, const std::string& name)
{
    if (isDisposed() || std::ranges::count(channels, name, &UserSocketChannel::name) > 0)
        return;
    Connection* connection = connectionTo(serverId);
    if (!connection)
        return log("Unkonown socket server " + serverId);
    const Ref<SocketController> socket = connection->socket;
    channels.push_back({name, socket});
    if (socket->isConnected())
        socket->subscribe(name);
    else
        connection->waiting.push_back(name);
}

void UserSockets::unsubscribe(const std::string& name)
{
    auto channel = std::ranges::find(channels, name, &UserSocketChannel::name);
    if (channel == channels.end())
        return;
    const Ref<SocketController> socket = channel->socket;
    channels.erase(channel);
    std::erase(connectionOf(*socket).waiting, name);
    socket->unsubscribe(name);
}

// Connections

UserSockets::Connection* UserSockets::connectionTo(const std::string& serverId)
{
    auto isOfServer = [&](const Connection& made) { return made.socket->getSettings().id == serverId; };
    if (auto made = std::ranges::find_if(connections, isOfServer); made != connections.end())
        return &*made;
    auto server = std::ranges::find(*servers, serverId, &UserSocketSettings::id);
    if (server == servers->end())
        return nullptr;
    const SocketController::Handlers handlers = {.onConnect = Callback(this, &UserSockets::onConnect),
                                                 .onDisconnect = Callback(this, &UserSockets::onDisconnect),
                                                 .onData = Callback(&UserSockets::onData)};
    Connection& made = connections.emplace_back(make<SocketController>(*server, handlers));
    made.socket->connect();
    return &made;
}

UserSockets::Connection& UserSockets::connectionOf(const SocketController& socket)
{
    return *std::ranges::find(connections, &socket, [](const Connection& made) { return made.socket.get(); });
}

void UserSockets::onConnect(SocketController& socket)
{
    disconnectedCount = 0;
    for (const std::string& name : std::exchange(connectionOf(socket).waiting, {}))
        socket.subscribe(name);
    socket.reconnect();
    Game::getLogs()->socketConnect();
    Game::getInstance()->dispatchEvent(UserSocketEvent(UserSocketEvent::CONNECTED, socket));
}

void UserSockets::onDisconnect(SocketController& socket)
{
    const double wait = disconnectedCount++ < QUICK_TRIES ? RECONNECT_TIMEOUT : SLOW_TIMEOUT;
    after(wait, Callback(&socket, &SocketController::connect));
    Game::getInstance()->dispatchEvent(UserSocketEvent(UserSocketEvent::DISCONNECTED, socket));
}

void UserSockets::onData(const Bytes& message)
{
    log("[Socket]: some data received");
    const std::optional<Value> value = Amf3::decode(message);
    if (!value)
        return log("[Socket] receive : " + std::string(textOf(message)));
    if (!value->isSet())
        return;
    log("[Socket]: received amf ->");
    const Value applied = AMF::read(*value);
    if (!applied["error"].isPresent())
        ObjectLog::of(applied);
}

void UserSockets::free()
{
    for (const Connection& connection : std::exchange(connections, {}))
        connection.socket->dispose();
    channels.clear();
}

void UserSockets::dispose()
{
    free();
    Disposable::dispose();
}

}
