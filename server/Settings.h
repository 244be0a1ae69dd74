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
    // A socket that listens already and outlives this program, in place of host and port.
    int socket = -1;
    // The same for the server of the channels.
    int channelPort = 0;
    int channelSocket = -1;
    // Accounts and players are kept here. By default these are the ones of the game on this machine.
    std::filesystem::path data;
    std::filesystem::path content = "content";
    std::filesystem::path art = "build/assets/swf";
    // How far the game's calendar is ahead of this machine's, in seconds: --now=2027-11-26.
    int64_t clockShift = 0;
    // QUENBROOK_SIGNING_KEY: what clients sign their requests with.
    std::string signingKey;
    // QUENBROOK_RESULT_SALT: what the check value of a level's result is made with.
    std::string resultSalt;
    // QUENBROOK_STORE_KEY: what the phone's store seals its receipts with.
    std::string storeKey;
    // QUENBROOK_NETWORK_KEY: what the social networks seal their logins with.
    std::string networkKey;
    // --receipts=unsigned: purchases count without a store, for tests.
    bool takesUnsignedReceipts = false;
    // QUENBROOK_TESTER: whoever plays here may use the tester's console.
    bool isForTesters = false;
};

}
