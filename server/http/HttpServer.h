#pragma once

#include "platform/base/Bytes.h"

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <thread>

namespace quenbrook::server {

struct Request;

// Listens for clients. `answer` runs on several threads at once.
class HttpServer {
public:
    using Answer = std::function<Bytes(const Request&)>;

    // Files of the folder are handed out below "art/".
    HttpServer(Answer answer, const std::filesystem::path& artFolder);
    // Ends with the replies that are on their way.
    ~HttpServer();

    // Port 0 takes any free one. Answers the address; an error when it can't be had.
    std::string start(const std::string& host, int port);
    // On a socket that whoever started the program holds open beyond its end.
    void start(int listeningSocket);

private:
    class Listener;

    void run();

    Answer answer;
    std::unique_ptr<Listener> server;
    std::thread thread;
    int socket = -1;
};

}
