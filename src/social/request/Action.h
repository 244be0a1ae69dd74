#pragma once

#include <string>

namespace quenbrook {

struct ActionFlags {
    // Queued requests travel one at a time, in order.
    bool queued = true;
    // How many sends a failed connection may use up.
    int attempts = 1;
    // The account and the signature.
    bool fixedArgs = false;
    bool seq = false;
};

// Where a request goes and how it is treated on the way.
struct Action {
    // An action of the server's entry point.
    static Action of(std::string name);
    // Signed, but without the account.
    static Action ofSignatureOnly(std::string name);
    // Another script of the server.
    static Action ofSubUrl(std::string path, ActionFlags flags = {});
    static Action ofGlobalUrl(std::string address, ActionFlags flags = {});

    std::string action = {};
    std::string sub = {};
    std::string globalUrl = {};
    bool queued = true;
    // Goes to the head of the queue.
    bool firstPush = false;
    int attempts = 1;
    bool needFixedArgs = false;
    bool needOnlySignature = false;
    // The next number of the session.
    bool needSeq = true;
};

}
