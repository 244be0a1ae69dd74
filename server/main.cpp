/*
 * Runs the game server until its input ends. It prints the address once the server listens, or
 * nothing when it was given a socket, and an error goes to stderr with exit code 1.
 */
#include "server/GameServer.h"
#include "server/http/HttpServer.h"

#include <sys/stat.h>
#include <unistd.h>

#include <cstdio>
#include <exception>

using namespace quenbrook;
using namespace quenbrook::server;

namespace {

// Whoever starts the server through a pipe ends it by closing that, or by ending itself.
void waitForEnd()
{
    struct stat input = {};
    if (fstat(STDIN_FILENO, &input) != 0 || !(S_ISFIFO(input.st_mode) || S_ISSOCK(input.st_mode)))
        for (;;)
            pause();
    char ignored[64];
    while (read(STDIN_FILENO, ignored, sizeof ignored) > 0) {
    }
}

}

int main(int count, char** arguments)
{
    try {
        const Settings settings = Settings::read({arguments + 1, arguments + count});
        GameServer game(settings);
        // Declared after the game and so destroyed first: its threads call the game until they
        // have ended.
        HttpServer http([&](const Request& request) { return game.answer(request); }, settings.art);
        if (settings.socket >= 0)
            http.start(settings.socket);
        else
            std::printf("%s\n", http.start(settings.host, settings.port).c_str());
        // Into a pipe the address would otherwise wait in the buffer.
        std::fflush(stdout);
        waitForEnd();
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
