#include "userData/sockets/SocketController.h"

#include "global/logs/Log.h"
#include "otherutils/Utils.h"
#include "platform/base/Text.h"
#include "platform/net/SocketPolicy.h"
#include "platform/net/TcpSocket.h"

namespace quenbrook {

namespace {

constexpr size_t LOGGED_NAME = 12;

}

SocketController::SocketController(UserSocketSettings settings, Handlers handlers)
    : settings(std::move(settings)), handlers(std::move(handlers))
{
}

SocketController::~SocketController() = default;

// Coming up and down

void SocketController::connect()
{
    log("[Socket]: start connect " + address());
    if (socket)
        socket->dispose();
    frames = {};
    if (mayConnect)
        return openSocket();
    policy = make<SocketPolicy>(settings.host, settings.policyPort, settings.port,
                                Callback(this, &SocketController::onPolicy));
}

void SocketController::onPolicy(bool isGranted)
{
    mayConnect = isGranted;
    if (isGranted)
        openSocket();
    else
        onClosed();
}

void SocketController::openSocket()
{
    socket = make<TcpSocket>(TcpSocket::Handlers{.onConnect = Callback(this, &SocketController::onOpen),
                                                 .onData = Callback(this, &SocketController::onArrival),
                                                 .onClose = Callback(this, &SocketController::onClosed)});
    socket->open(settings.host, settings.port);
}

void SocketController::onOpen()
{
    log("[Socket]: connected to " + toString());
    handlers.onConnect(*this);
}

void SocketController::onClosed()
{
    log("[Socket]: closed " + toString());
    log("[Socket]: try to connect once again");
    handlers.onDisconnect(*this);
}

void SocketController::onArrival(ByteView bytes)
{
    while (!isDisposed() && frames.next(bytes)) {
        // What one message breaks must not cost the next ones.
        guarded([this, message = frames.takeMessage()] { handlers.onData(message); });
    }
    if (isDisposed() || !frames.isBroken())
        return;
    log("[Socket]: a message without a length");
    socket->close();
    onClosed();
}

void SocketController::dispose()
{
    if (isConnected())
        log("[Socket]: disconnect " + address());
    if (policy)
        policy->dispose();
    if (socket)
        socket->dispose();
    Disposable::dispose();
}

bool SocketController::isConnected() const
{
    return socket && socket->isOpen();
}

std::string SocketController::address() const
{
    return "host=" + settings.host + ":" + std::to_string(settings.port);
}

std::string SocketController::toString() const
{
    return std::string("[Socket]: connected: ") + (isConnected() ? "true" : "false") +
           ", adress:" + settings.host + ":" + std::to_string(settings.port);
}

// Channels

void SocketController::subscribe(const std::string& channel)
{
    if (!isConnected())
        return;
    // The log is posted, and a player's own channel has a name that nobody else may know.
    log("[Socket " + settings.host + ":" + std::to_string(settings.port) + "]:  subscribe to " +
        cut(channel, LOGGED_NAME));
    Utils::addIfNotExists(subscribedChannels, channel);
    socket->write(*SUBSCRIBE_COMMAND + " " + channel + "\r\n");
}

void SocketController::unsubscribe(const std::string& channel)
{
    std::erase(subscribedChannels, channel);
    if (!isConnected())
        return;
    log("[Socket]:  unsubscribe to " + cut(channel, LOGGED_NAME));
    socket->write(*UNSUBSCRIBE_COMMAND + " " + channel + "\r\n");
}

void SocketController::reconnect()
{
    for (const std::string& channel : subscribedChannels)
        if (isConnected())
            socket->write(*SUBSCRIBE_COMMAND + " " + channel + "\r\n");
}

}
