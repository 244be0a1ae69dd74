#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace quenbrook::server {

// What a start of the server may set: `--port=8080` on the command line, keys in the environment, where other
// users of the machine don't see them.
struct Settings {
    static Settings read(const std::vector<std::string>& commandLine);

    std::string host = "127.0.0.1";
    // 0 takes any free one.
    int port = 0;
    // Accounts and players are kept here.
    std::filesystem::path data = "server-data";
    std::filesystem::path content = "content";
    std::filesystem::path art = "build/assets/swf";
    // QUENBROOK_SIGNING_KEY: what clients sign their requests with.
    std::string signingKey;
    // QUENBROOK_RESULT_SALT: what the check value of a level's result is made with.
    std::string resultSalt;
};

}
