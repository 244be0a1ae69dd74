#include "platform/net/TcpSocket.h"

#include "platform/base/Run.h"
#include "platform/runtime/Loop.h"

#include <asio.hpp>

#include <array>
#include <chrono>

namespace quenbrook {

namespace {

constexpr double LONGEST_CONNECT = 10;
constexpr size_t CHUNK = 16 << 10;
// Somebody who sends without end must not stop the game.
constexpr int STEPS_A_TURN = 64;
// What waits for a peer that reads nothing.
constexpr size_t MOST_UNSENT = 1 << 20;

}

// Moves all connections on, once a turn.
class TcpSocket::Network : public Disposable {
public:
    void onMade() override { Loop::current().join(Phase::RESULTS, Callback(this, &Network::update)); }

    asio::io_context io;

private:
    void update()
    {
        io.restart();
        for (int step = 0; step < STEPS_A_TURN && io.poll_one() > 0; ++step) {
        }
    }
};

// Lives until the last of its operations has heard that it was closed.
class TcpSocket::Connection : public std::enable_shared_from_this<Connection> {
public:
    Connection(asio::io_context& io, const Handlers& handlers)
        : socket(io), resolver(io), timer(io), handlers(handlers)
    {
    }

    void open(const std::string& host, int port)
    {
        expectAnswer(LONGEST_CONNECT);
        auto onFound = [self = shared_from_this()](std::error_code error, const Addresses& found) {
            if (self->goesOn(error))
                self->connect(found);
        };
        resolver.async_resolve(host, std::to_string(port), onFound);
    }

    void expectAnswer(double seconds)
    {
        timer.expires_after(std::chrono::milliseconds(static_cast<int64_t>(seconds * 1000)));
        timer.async_wait([self = shared_from_this()](std::error_code error) {
            if (!error)
                self->fail();
        });
    }

    void write(std::string_view bytes)
    {
        if (waiting.size() + bytes.size() > MOST_UNSENT)
            return asio::post(timer.get_executor(), [self = shared_from_this()] { self->fail(); });
        waiting += bytes;
        if (sending.empty())
            send();
    }

    void close()
    {
        isOver = true;
        std::error_code ignored;
        timer.cancel();
        resolver.cancel();
        socket.close(ignored);
    }

    bool isOpen() const { return isConnected && !isOver; }

private:
    using Addresses = asio::ip::tcp::resolver::results_type;

    // What was under way when the connection was closed changes nothing more.
    bool goesOn(std::error_code error)
    {
        if (error && !isOver)
            fail();
        return !isOver;
    }

    void fail()
    {
        if (isOver)
            return;
        close();
        handlers.onClose();
    }

    void connect(const Addresses& addresses)
    {
        auto onConnect = [self = shared_from_this()](std::error_code error, const asio::ip::tcp::endpoint&) {
            if (!self->goesOn(error))
                return;
            self->timer.cancel();
            self->isConnected = true;
            std::error_code ignored;
            self->socket.set_option(asio::ip::tcp::no_delay(true), ignored);
            self->socket.set_option(asio::socket_base::keep_alive(true), ignored);
            guarded([&] { self->handlers.onConnect(); });
            self->receive();
        };
        asio::async_connect(socket, addresses, onConnect);
    }

    void receive()
    {
        if (isOver)
            return;
        auto onData = [self = shared_from_this()](std::error_code error, size_t size) {
            if (!self->goesOn(error))
                return;
            self->timer.cancel();
            guarded([&] { self->handlers.onData(ByteView(self->chunk).first(size)); });
            self->receive();
        };
        socket.async_read_some(asio::buffer(chunk), onData);
    }

    void send()
    {
        std::swap(sending, waiting);
        auto onSent = [self = shared_from_this()](std::error_code error, size_t) {
            self->sending.clear();
            if (self->goesOn(error) && !self->waiting.empty())
                self->send();
        };
        asio::async_write(socket, asio::buffer(sending), onSent);
    }

    asio::ip::tcp::socket socket;
    asio::ip::tcp::resolver resolver;
    asio::steady_timer timer;
    const Handlers handlers;
    std::array<uint8_t, CHUNK> chunk;
    std::string sending;
    std::string waiting;
    bool isConnected = false;
    bool isOver = false;
};

TcpSocket::TcpSocket(Handlers handlers) : handlers(std::move(handlers))
{
    static const PerRun<Ref<Network>> shared{[] { return make<Network>(); }};
    network = *shared;
}

TcpSocket::~TcpSocket()
{
    close();
}

void TcpSocket::open(const std::string& host, int port)
{
    if (isDisposed() || connection)
        return;
    connection = std::make_shared<Connection>(network->io, handlers);
    connection->open(host, port);
}

bool TcpSocket::isOpen() const
{
    return connection && connection->isOpen();
}

void TcpSocket::expectAnswer(double seconds)
{
    if (isOpen())
        connection->expectAnswer(seconds);
}

void TcpSocket::write(std::string_view bytes)
{
    if (isOpen())
        connection->write(bytes);
}

void TcpSocket::close()
{
    if (connection)
        connection->close();
}

void TcpSocket::dispose()
{
    close();
    Disposable::dispose();
}

}
