#include "platform/net/CurlTransport.h"

#include "platform/net/PrivateHosts.h"

#include <curl/curl.h>

#include <stdexcept>

namespace quenbrook {

namespace {

constexpr long MAX_REDIRECTS = 5;
constexpr long BUFFER_SIZE = 256 << 10;

size_t onBody(char* bytes, size_t, size_t size, void* exchange)
{
    return static_cast<HttpExchange*>(exchange)->take(bytesOf({bytes, size})) ? size : 0;
}

size_t onHeader(char*, size_t, size_t size, void* exchange)
{
    static_cast<HttpExchange*>(exchange)->bytesSeen += size;
    return size;
}

// Each request passes here once it is known where it goes, redirected ones and those on an old connection
// included.
int beforeRequest(void* exchange, char* address, char*, int, int)
{
    auto& checked = *static_cast<HttpExchange*>(exchange);
    if (checked.firstHost.empty())
        checked.firstHost = address;
    // Whoever may name the art host may not go on from there to others.
    bool isAllowed =
        checked.mayReachPrivateHosts && (!checked.request.isForeign || checked.firstHost == address);
    if (isAllowed || !isPrivateAddress(address))
        return CURL_PREREQFUNC_OK;
    checked.fail(HttpFailure::Kind::Security, "a foreign address leads into the own network");
    return CURL_PREREQFUNC_ABORT;
}

HttpFailure::Kind kindOf(CURLcode error)
{
    switch (error) {
    case CURLE_UNSUPPORTED_PROTOCOL:
    case CURLE_URL_MALFORMAT:
    case CURLE_PEER_FAILED_VERIFICATION:
    case CURLE_SSL_ISSUER_ERROR:
    case CURLE_SSL_INVALIDCERTSTATUS:
        return HttpFailure::Kind::Security;
    default:
        return HttpFailure::Kind::Io;
    }
}

}

struct CurlTransport::Transfer {
    explicit Transfer(CURLM* transfers) : transfers(transfers), handle(curl_easy_init()) {}
    ~Transfer()
    {
        curl_multi_remove_handle(transfers, handle);
        curl_easy_cleanup(handle);
        curl_slist_free_all(headers);
    }

    void addHeader(const std::string& line) { headers = curl_slist_append(headers, line.c_str()); }

    CURLM* transfers;
    CURL* handle;
    curl_slist* headers = nullptr;
};

CurlTransport::CurlTransport()
{
    curl_global_init(CURL_GLOBAL_DEFAULT);
    transfers = curl_multi_init();
}

CurlTransport::~CurlTransport()
{
    running.clear();
    curl_multi_cleanup(transfers);
    curl_global_cleanup();
}

void CurlTransport::start(HttpExchange& exchange)
{
    auto transfer = std::make_unique<Transfer>(transfers);
    CURL* handle = transfer->handle;
    curl_easy_setopt(handle, CURLOPT_URL, exchange.request.address.c_str());
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(handle, CURLOPT_NOPROXY, "localhost,127.0.0.1,::1");
    curl_easy_setopt(handle, CURLOPT_BUFFERSIZE, BUFFER_SIZE);
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    // Otherwise stopping a request waits for the name server, and the game with it.
    curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);
    curl_easy_setopt(handle, CURLOPT_PRIVATE, &exchange);
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, onBody);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, &exchange);
    curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, onHeader);
    curl_easy_setopt(handle, CURLOPT_HEADERDATA, &exchange);
    curl_easy_setopt(handle, CURLOPT_PREREQFUNCTION, beforeRequest);
    curl_easy_setopt(handle, CURLOPT_PREREQDATA, &exchange);

    if (exchange.request.method == HttpMethod::Post) {
        transfer->addHeader("Content-Type: " + exchange.request.contentType);
        // Large bodies would wait for a permission that few servers give.
        transfer->addHeader("Expect:");
        curl_easy_setopt(handle, CURLOPT_HTTPHEADER, transfer->headers);
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(exchange.body.size()));
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, exchange.body.data());
    } else {
        curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(handle, CURLOPT_MAXREDIRS, MAX_REDIRECTS);
    }
    curl_multi_add_handle(transfers, handle);
    running[&exchange] = std::move(transfer);
}

void CurlTransport::stop(HttpExchange& exchange)
{
    running.erase(&exchange);
}

void CurlTransport::poll()
{
    int count = 0;
    curl_multi_perform(transfers, &count);
    while (CURLMsg* message = curl_multi_info_read(transfers, &count)) {
        if (message->msg != CURLMSG_DONE)
            continue;
        HttpExchange* exchange = nullptr;
        long status = 0;
        CURLcode error = message->data.result;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &exchange);
        curl_easy_getinfo(message->easy_handle, CURLINFO_RESPONSE_CODE, &status);
        exchange->status = static_cast<int>(status);
        exchange->isOver = true;
        // The library's general text for it, without the address.
        if (error != CURLE_OK)
            exchange->fail(kindOf(error), curl_easy_strerror(error));
        running.erase(exchange);
    }
}

}
