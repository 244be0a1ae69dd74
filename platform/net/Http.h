#pragma once

#include "platform/net/HttpExchange.h"

#include <memory>
#include <vector>

namespace quenbrook {

// Requests to web servers. Several run at once; their order and any repeats are the caller's matter.
//
// When everybody who waits for a reply is gone, a GET is ended. A POST is not: the server may have acted on
// it already.
class Http : public Disposable {
public:
    // Of the present run.
    static Http& current();

    void send(HttpRequest request);

    // Milliseconds without a byte, for requests that name none.
    void setIdleTimeout(int milliseconds) { idleTimeout = milliseconds; }
    // Foreign addresses may lead to the host of this one, though it is a private one.
    void setArtAddress(std::string_view address);
    // Tests bring their own.
    void setTransport(std::unique_ptr<HttpTransport> transport);

    bool isIdle() const { return requests.empty(); }
    // A program that ends waits for what the server must hear.
    bool hasPostsUnderWay() const;

    void dispose() override;

protected:
    void onMade() override;

private:
    struct Running;

    void update();
    void startWaiting();
    void follow(const std::shared_ptr<Running>& running);
    void finish(const std::shared_ptr<Running>& running);

    std::vector<std::shared_ptr<Running>> requests;
    // Goes first: it points to the requests.
    std::unique_ptr<HttpTransport> transport;
    int idleTimeout = 30000;
    std::string artHost;
};

}
