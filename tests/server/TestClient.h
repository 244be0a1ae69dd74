#pragma once

#include "platform/base/Value.h"
#include "server/http/Request.h"

#include <httplib.h>

#include <memory>
#include <string>

namespace quenbrook::server {

// A game as the server sees it: it signs, numbers its requests and keeps its keys.
class TestClient {
public:
    TestClient(const std::string& address, std::string signingKey);

    // Registers when it has no account yet, and logs in.
    void start();
    Value act(const std::string& action, Variables query = {}, const std::string& body = "");
    // Sends the last request again, as after a lost reply.
    Value repeat();

    // The server started anew.
    void moveTo(const std::string& address);

    Bytes send(const std::string& path, Variables query, const std::string& body);

    std::string guestId;
    std::string guestKey;
    std::string player;
    std::string key;

private:
    std::unique_ptr<httplib::Client> http;
    std::string signingKey;
    int number = 0;
    Variables lastQuery;
    std::string lastBody;
};

}
