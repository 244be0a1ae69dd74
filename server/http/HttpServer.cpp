/*
 * Serves files from a folder below "/art/" and hands POST requests to the answer function, on top
 * of the HTTP library's server. The constructor registers the handlers, start gets or takes over a
 * listening socket, and run accepts on a thread of its own. An accepted socket stays with one pool
 * thread, where Listener loops over its requests. Replies leave through content providers that
 * share ownership of the file or the bytes, since the library asks for them after the handler has
 * returned.
 */
#include "server/http/HttpServer.h"

#include "platform/base/Run.h"
#include "server/http/Connection.h"
#include "server/http/Request.h"
#include "server/store/Database.h"

#include <sys/socket.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <fstream>
#include <stdexcept>

namespace quenbrook::server {

namespace {

// A connection holds a thread as long as it stays open.
constexpr size_t MOST_CONNECTIONS = 256;
constexpr size_t LARGEST_BODY = 1 << 20;
// What is held of a file for each client that loads it.
constexpr size_t PIECE_OF_FILE = 64 << 10;

constexpr int INSUFFICIENT_STORAGE = 507;

int statusOf(std::exception_ptr error)
{
    try {
        std::rethrow_exception(error);
    } catch (const StoreError&) {
        return INSUFFICIENT_STORAGE;
    } catch (...) {
        return 500;
    }
}

// The query comes from the raw target and not from the library's own parameters, so that readQuery
// alone decides how it is decoded: "/a?b=1+2" gives the path "a" and b as "1+2". The "/" that
// substr(1) drops is there because the route's pattern demands it.
Request readRequest(const httplib::Request& request)
{
    const size_t question = request.target.find('?');
    return {
        request.path.substr(1),
        request.get_header_value("Host"),
        readQuery(question == std::string::npos ? "" : std::string_view(request.target).substr(question + 1)),
        {}};
}

// Whoever wants several parts of a file gets all of it, once: the parts could be the whole file a thousand
// times. A form is a body like any other.
void simplify(httplib::Request& request)
{
    if (request.ranges.size() > 1)
        request.ranges.clear();
    request.headers.erase("Content-Type");
}

const char* typeOf(const std::filesystem::path& file)
{
    const std::string ending = file.extension();
    if (ending == ".png")
        return "image/png";
    return ending == ".jpg" ? "image/jpeg" : "application/octet-stream";
}

// Compares whole components, so "a/../b" is refused and "a..b" is not. An absolute path has to be
// refused too, because joining one to a folder with "/" drops the folder.
bool isBelowFolder(const std::filesystem::path& path)
{
    return path.is_relative() && std::ranges::find(path, "..") == path.end();
}

// Read as the client takes it.
void sendFile(const std::filesystem::path& file, httplib::Response& response)
{
    std::error_code isMissing;
    auto input = std::make_shared<std::ifstream>(file, std::ios::binary);
    if (!std::filesystem::is_regular_file(file, isMissing) || !*input) {
        response.status = 404;
        return;
    }
    const size_t size = std::filesystem::file_size(file);
    if (size == 0)
        return;
    // Each call seeks for itself and sends at most one piece: a file of 150000 bytes goes out as
    // 65536, 65536 and 18928. Answering false ends the transfer, as when the file has shrunk since
    // its size was taken and nothing is left to read.
    auto sendPiece = [input](size_t offset, size_t left, httplib::DataSink& sink) {
        std::array<char, PIECE_OF_FILE> piece;
        input->seekg(static_cast<std::streamoff>(offset));
        input->read(piece.data(), static_cast<std::streamsize>(std::min(left, piece.size())));
        return input->gcount() > 0 && sink.write(piece.data(), static_cast<size_t>(input->gcount()));
    };
    response.set_content_provider(size, typeOf(file), sendPiece);
}

void sendReply(Bytes reply, httplib::Response& response)
{
    if (reply.empty())
        return;
    const size_t size = reply.size();
    auto held = std::make_shared<const Bytes>(std::move(reply));
    auto sendPiece = [held](size_t offset, size_t left, httplib::DataSink& sink) {
        return sink.write(reinterpret_cast<const char*>(held->data()) + offset, left);
    };
    response.set_content_provider(size, "application/octet-stream", sendPiece);
}

}

// The library's server, with our connections.
class HttpServer::Listener : public httplib::Server {
public:
    void takeSocket(int listening) { svr_sock_ = listening; }
    // stop comes first because it makes svr_sock_ invalid: a connection that stopReading wakes
    // then finds its loop's condition false and takes no further request.
    void end()
    {
        stop();
        connections.stopReading();
    }

private:
    bool process_and_close_socket(socket_t socket) override
    {
        Connection connection(socket);
        // Declared after the connection and so destroyed before it: the place is given up while
        // the connection still exists.
        const OpenConnections::Place place(connections, connection);
        bool isClosed = false;
        bool isRight = true;
        while (isRight && !isClosed && svr_sock_ != INVALID_SOCKET && connection.awaitRequest())
            isRight = process_request(connection, false, isClosed, simplify);
        return isRight;
    }

    OpenConnections connections;
};

HttpServer::HttpServer(Answer answer, const std::filesystem::path& artFolder)
    : answer(std::move(answer)), server(std::make_unique<Listener>())
{
    server->new_task_queue = [] { return new httplib::ThreadPool(MOST_CONNECTIONS); };
    server->set_keep_alive_max_count(1'000'000);
    server->set_keep_alive_timeout(1);
    server->set_payload_max_length(LARGEST_BODY);
    server->set_socket_options([this](int made) {
        const int yes = 1;
        setsockopt(made, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
        socket = made;
    });
    server->Get("/art/(.+)", [artFolder](const httplib::Request& request, httplib::Response& response) {
        const std::filesystem::path path = request.matches[1].str();
        if (isBelowFolder(path))
            sendFile(artFolder / path, response);
        else
            response.status = 404;
    });
    server->set_exception_handler([](const auto&, httplib::Response& response, std::exception_ptr error) {
        reportError(error);
        response.status = statusOf(error);
    });
    // With a reader of its own a body is neither taken for a form nor cut at a form's limit.
    server->Post("/.*", [this](const httplib::Request& received, httplib::Response& response,
                               const httplib::ContentReader& read) {
        Request request = readRequest(received);
        // Answering false stops the library's reading, and read then returns false as well. A body
        // that is cut short or grows beyond the limit doesn't reach the answer function.
        const bool isWhole = read([&](const char* data, size_t size) {
            request.body.insert(request.body.end(), data, data + size);
            return request.body.size() <= LARGEST_BODY;
        });
        if (!isWhole)
            return;
        sendReply(this->answer(request), response);
    });
}

// listen_after_bind returns only once the server is stopped, so end has to come before the join.
// The thread isn't joinable when no start got as far as run.
HttpServer::~HttpServer()
{
    server->end();
    if (thread.joinable())
        thread.join();
}

std::string HttpServer::start(const std::string& host, int port)
{
    if (port == 0)
        port = server->bind_to_any_port(host);
    else if (!server->bind_to_port(host, port))
        port = -1;
    if (port < 0)
        throw std::runtime_error("can't listen on " + host);
    // The library queues only five new connections.
    ::listen(socket, SOMAXCONN);
    run();
    return "http://" + host + ":" + std::to_string(port) + "/";
}

// The socket must already be bound and listening, since run only accepts on it.
void HttpServer::start(int listeningSocket)
{
    server->takeSocket(listeningSocket);
    run();
}

void HttpServer::run()
{
    thread = std::thread([this] { server->listen_after_bind(); });
    // Before that it would not notice a stop.
    while (!server->is_running())
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

}
