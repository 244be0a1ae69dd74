#include "server/channels/ChannelServer.h"

#include "platform/base/Run.h"
#include "platform/data/Amf3.h"

#include <asio.hpp>

#include <algorithm>
#include <array>
#include <chrono>
#include <deque>
#include <set>
#include <vector>

namespace quenbrook::server {

namespace {

using asio::ip::tcp;

// Many systems give a program 1024 descriptors, and requests need theirs.
constexpr size_t MOST_CLIENTS = 700;
constexpr size_t MOST_OF_AN_ADDRESS = MOST_CLIENTS / 2;
constexpr size_t MOST_CHANNELS = 20;
constexpr size_t LONGEST_LINE = 256;
// Whoever reads so slowly connects anew.
constexpr size_t MOST_UNSENT = 1 << 20;
constexpr int MOST_HELD_BY_SYSTEM = 256 << 10;
constexpr auto PAUSE_AFTER_FAILURE = std::chrono::milliseconds(100);

constexpr std::string_view POLICY_REQUEST = "<policy-file-request/>";
constexpr std::string_view SUBSCRIBE = "subscribe ";
constexpr std::string_view UNSUBSCRIBE = "unsubscribe ";

using Frame = std::shared_ptr<const std::string>;

Frame frameOf(std::string_view message)
{
    return std::make_shared<std::string>("$" + std::to_string(message.size()) + "\r\n" +
                                         std::string(message));
}

tcp::acceptor listenOn(asio::io_context& io, const std::string& host, int port)
{
    const auto found = tcp::resolver(io).resolve(host, std::to_string(port));
    return tcp::acceptor(io, *found.begin());
}

}

class ChannelServer::Hub {
public:
    Hub(Gate gate, const std::string& host, int port)
        : gate(std::move(gate)), acceptor(listenOn(io, host, port))
    {
    }
    Hub(Gate gate, int listening) : gate(std::move(gate)), acceptor(io, tcp::v4(), listening) {}

    void accept();
    void remove(const std::shared_ptr<Client>& client) { std::erase(clients, client); }
    // An address has room for a number of clients, and so has the server: beyond it the oldest that hears
    // nothing makes place. False when all hear something: they would throw each other out for ever.
    bool makePlaceFor(const std::string& address);

    const Gate gate;
    asio::io_context io;
    tcp::acceptor acceptor;
    asio::steady_timer pause{io};
    std::vector<std::shared_ptr<Client>> clients;
};

class ChannelServer::Client : public std::enable_shared_from_this<Client> {
public:
    Client(tcp::socket socket, std::string address, Hub& hub)
        : address(std::move(address)), socket(std::move(socket)), hub(hub)
    {
        std::error_code ignored;
        this->socket.set_option(asio::socket_base::send_buffer_size(MOST_HELD_BY_SYSTEM), ignored);
        // A phone that has lost its network says no goodbye, and would keep its place.
        this->socket.set_option(asio::socket_base::keep_alive(true), ignored);
    }

    void read()
    {
        auto onRead = [self = shared_from_this()](std::error_code error, size_t size) {
            if (error)
                return self->end();
            self->received.append(self->chunk.data(), size);
            self->takeLines();
        };
        socket.async_read_some(asio::buffer(chunk), onRead);
    }

    void send(const Frame& frame)
    {
        unsent += frame->size();
        if (unsent > MOST_UNSENT)
            return end();
        queue.push_back(frame);
        if (queue.size() == 1)
            sendNext();
    }

    bool hears(const std::string& channel) const { return channels.contains(channel); }
    void dismiss(const std::string& channel) { channels.erase(channel); }
    int64_t owner() const { return player; }

    void end()
    {
        std::error_code ignored;
        socket.close(ignored);
        hub.remove(shared_from_this());
    }

    const std::string address;

private:
    void sendNext()
    {
        auto onSent = [self = shared_from_this()](std::error_code error, size_t size) {
            if (error)
                return self->end();
            self->unsent -= size;
            self->queue.pop_front();
            if (!self->queue.empty())
                self->sendNext();
            else if (self->isLeaving)
                self->end();
            else if (std::exchange(self->isBusy, false))
                self->takeLines();
        };
        asio::async_write(socket, asio::buffer(*queue.front()), onSent);
    }

    // The next one waits until the client has taken what it asked for before.
    void takeLines()
    {
        if (received.starts_with(POLICY_REQUEST))
            return tellPolicy();
        for (size_t end = received.find('\n'); end != std::string::npos; end = received.find('\n')) {
            isBusy = !queue.empty();
            if (isBusy)
                return;
            std::string line = received.substr(0, end);
            received.erase(0, end + 1);
            if (line.ends_with('\r'))
                line.pop_back();
            if (!carryOut(line))
                return;
        }
        // No game sends longer ones.
        if (received.size() > LONGEST_LINE)
            return end();
        read();
    }

    void tellPolicy()
    {
        const std::string port = std::to_string(hub.acceptor.local_endpoint().port());
        std::string document = "<?xml version=\"1.0\"?><cross-domain-policy>"
                               "<allow-access-from domain=\"*\" to-ports=\"" +
                               port + "\"/></cross-domain-policy>";
        document += '\0';
        isLeaving = true;
        send(std::make_shared<std::string>(document));
    }

    // False when nobody can tell now what the client may hear: it should try again.
    bool carryOut(const std::string& line)
    try {
        if (line.starts_with(UNSUBSCRIBE))
            dismiss(line.substr(UNSUBSCRIBE.size()));
        else if (line.starts_with(SUBSCRIBE) && channels.size() < MOST_CHANNELS)
            subscribe(line.substr(SUBSCRIBE.size()));
        return true;
    } catch (...) {
        reportError(std::current_exception());
        end();
        return false;
    }

    void subscribe(const std::string& channel)
    {
        if (channels.contains(channel))
            return;
        if (const int64_t known = hub.gate.ownerOf(channel))
            player = known;
        const Value welcome = player == 0 ? Value() : hub.gate.welcome(player, channel);
        if (!welcome.isPresent())
            return;
        channels.insert(channel);
        send(frameOf(textOf(Amf3::encode(welcome))));
    }

    tcp::socket socket;
    Hub& hub;
    std::array<char, 1024> chunk;
    std::string received;
    std::deque<Frame> queue;
    size_t unsent = 0;
    bool isLeaving = false;
    // Lines wait.
    bool isBusy = false;
    std::set<std::string> channels;
    int64_t player = 0;
};

void ChannelServer::Hub::accept()
{
    acceptor.async_accept([this](std::error_code error, tcp::socket made) {
        if (error == asio::error::operation_aborted)
            return;
        if (error) {
            // No descriptor is free: some will be.
            pause.expires_after(PAUSE_AFTER_FAILURE);
            return pause.async_wait([this](std::error_code) { accept(); });
        }
        std::error_code isGone;
        const std::string address = made.remote_endpoint(isGone).address().to_string();
        if (!isGone && makePlaceFor(address)) {
            clients.push_back(std::make_shared<Client>(std::move(made), address, *this));
            clients.back()->read();
        }
        accept();
    });
}

bool ChannelServer::Hub::makePlaceFor(const std::string& address)
{
    auto isStranger = [&](const auto& client) { return client->address != address; };
    std::vector<std::shared_ptr<Client>> rivals = clients;
    std::erase_if(rivals, isStranger);
    if (rivals.size() < MOST_OF_AN_ADDRESS) {
        if (clients.size() < MOST_CLIENTS)
            return true;
        rivals = clients;
    }
    const auto silent = std::ranges::find(rivals, 0, [](const auto& client) { return client->owner(); });
    if (silent == rivals.end())
        return false;
    (*silent)->end();
    return true;
}

ChannelServer::ChannelServer(Gate gate, const std::string& host, int port)
    : hub(std::make_unique<Hub>(std::move(gate), host, port))
{
    run();
}

ChannelServer::ChannelServer(Gate gate, int listeningSocket)
    : hub(std::make_unique<Hub>(std::move(gate), listeningSocket))
{
    run();
}

ChannelServer::~ChannelServer()
{
    hub->io.stop();
    thread.join();
}

void ChannelServer::run()
{
    hub->accept();
    thread = std::thread([this] { hub->io.run(); });
}

int ChannelServer::port() const
{
    return hub->acceptor.local_endpoint().port();
}

void ChannelServer::tell(const std::string& channel, Bytes message)
{
    asio::post(hub->io, [hub = hub.get(), channel, frame = frameOf(textOf(message))] {
        for (const auto& client : std::vector(hub->clients))
            if (client->hears(channel))
                client->send(frame);
    });
}

void ChannelServer::tellPlayer(int64_t player, Bytes message)
{
    asio::post(hub->io, [hub = hub.get(), player, frame = frameOf(textOf(message))] {
        for (const auto& client : std::vector(hub->clients))
            if (client->owner() == player)
                client->send(frame);
    });
}

void ChannelServer::dismiss(int64_t player, const std::string& channel)
{
    asio::post(hub->io, [hub = hub.get(), player, channel] {
        for (const auto& client : hub->clients)
            if (client->owner() == player)
                client->dismiss(channel);
    });
}

}
