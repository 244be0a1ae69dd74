#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Value.h"

#include <string>

namespace quenbrook {

enum class HttpMethod { Get, Post };

struct HttpFailure {
    // A refused certificate or address is a matter of security, all else of input and output.
    enum class Kind { Io, Security };

    Kind kind;
    // Never holds the address, which carries keys.
    std::string text;
};

struct HttpRequest {
    std::string address;
    HttpMethod method = HttpMethod::Get;
    // Of a POST: a record goes as a form, texts and bytes go as they are, none as an empty form.
    Value body = {};
    std::string contentType = {};

    // Milliseconds without a single byte received; 0 stands for the client's own.
    int idleTimeout = 0;
    size_t sizeLimit = 256 << 20;
    // An address from another player: small replies only, and never from this machine or its neighbours.
    bool isForeign = false;

    // Exactly one of these two comes, on a later turn.
    Callback<const Bytes&> onComplete = {};
    Callback<const HttpFailure&> onError = {};
    // Before either of them, when there was a reply.
    Callback<int> onStatus = {};
    // Bytes received so far.
    Callback<size_t> onProgress = {};
};

}
