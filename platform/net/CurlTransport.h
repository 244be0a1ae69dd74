#pragma once

#include "platform/net/HttpExchange.h"

#include <map>
#include <memory>

typedef void CURL;
typedef void CURLM;
struct curl_slist;

namespace quenbrook {

// Real requests, moved on once a turn.
class CurlTransport : public HttpTransport {
public:
    CurlTransport();
    ~CurlTransport() override;

    void start(HttpExchange& exchange) override;
    void stop(HttpExchange& exchange) override;
    void poll() override;

private:
    struct Transfer;

    CURLM* transfers;
    std::map<const HttpExchange*, std::unique_ptr<Transfer>> running;
};

}
