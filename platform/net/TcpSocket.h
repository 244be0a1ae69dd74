#pragma once

#include "platform/base/Bytes.h"
#include "platform/base/Callback.h"

#include <memory>
#include <string>
#include <string_view>

namespace quenbrook {

// One plain TCP connection. Its callbacks come on the game's thread, a few kilobytes a time.
class TcpSocket : public Disposable {
public:
    struct Handlers {
        Callback<> onConnect;
        Callback<ByteView> onData;
        // Once: it was refused, broke, took too long or was closed by the other side.
        Callback<> onClose;
    };

    explicit TcpSocket(Handlers handlers);
    ~TcpSocket() override;

    // Once for each socket.
    void open(const std::string& host, int port);
    bool isOpen() const;
    // It counts as broken unless something arrives within so many seconds.
    void expectAnswer(double seconds);
    void write(std::string_view bytes);
    // Nobody is told.
    void close();

    void dispose() override;

private:
    class Network;
    class Connection;

    // What it runs on outlives the connection.
    Ref<Network> network;
    std::shared_ptr<Connection> connection;
    Handlers handlers;
};

}
